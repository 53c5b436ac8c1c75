import Mic from 'lucide-react-native/icons/mic';
import MicOff from 'lucide-react-native/icons/mic-off';
import PhoneOff from 'lucide-react-native/icons/phone-off';
import SwitchCamera from 'lucide-react-native/icons/switch-camera';
import X from 'lucide-react-native/icons/x';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { Loader } from '#/components/waiting/Loader';
import type { SceneParams } from '#/core/navigation/router';
import { router } from '#/core/navigation/router';
import { useStayAwake } from '#/device/useStayAwake';
import { howToAllow, OthersVideo, OwnVideo, VideoRoom } from '#/device/VideoRoom';
import type { RemoteVideo, VideoRoomControls } from '#/device/videoRoomProps';

type Status = 'asking' | 'refused' | 'connecting' | 'connected' | 'disconnected';

/** The video call of an appointment. Closing the scene ends the call. */
export default function AppointmentVideo({ token, room_name }: SceneParams['careviaAppointmentVideo']) {
  const room = useRef<VideoRoomControls>(null);
  const [status, setStatus] = useState<Status>('asking');
  const [isAudioEnabled, setAudioEnabled] = useState(true);
  const [videoTracks, setVideoTracks] = useState<ReadonlyMap<string, RemoteVideo>>(new Map());
  useStayAwake();

  useEffect(() => {
    const { current } = room;
    current?.askForCamera().then(isAllowed => {
      setStatus(isAllowed ? 'connecting' : 'refused');
      if (isAllowed) current.connect(room_name, token);
    });
  }, [room_name, token]);

  const mute = async () => {
    if (room.current) setAudioEnabled(await room.current.setAudio(!isAudioEnabled));
  };
  const add = (video: RemoteVideo) =>
    setVideoTracks(tracks => new Map(tracks).set(video.videoTrackSid, video));
  const remove = ({ videoTrackSid }: RemoteVideo) =>
    setVideoTracks(tracks => new Map([...tracks].filter(([id]) => id !== videoTrackSid)));
  const hasEnded = status === 'refused' || status === 'disconnected';

  return (
    <Screen header={null} background={Colors.BLACK}>
      <VideoRoom
        ref={room}
        onConnect={() => setStatus('connected')}
        onDisconnect={() => setStatus('disconnected')}
        onFail={() => setStatus('disconnected')}
        onVideoAdded={add}
        onVideoRemoved={remove}
      />
      {status === 'connected' && <Others videos={[...videoTracks.values()]} />}
      {hasEnded && (
        <View style={styles.middle}>
          <Text style={styles.text}>
            {status === 'refused'
              ? `A video call needs your camera and your microphone. ${howToAllow}`
              : 'Disconnected'}
          </Text>
          <IconButton
            icon={X}
            label="Close"
            color={Colors.WHITE}
            onPress={router.pop}
            style={styles.button}
          />
        </View>
      )}
      {(status === 'asking' || status === 'connecting') && (
        <View style={styles.middle}>
          <Loader color={Colors.WHITE} />
          <Text style={styles.text}>Connecting...</Text>
        </View>
      )}
      {(status === 'connecting' || status === 'connected') && (
        <View style={styles.controls}>
          <View style={styles.own}>
            <OwnVideo />
          </View>
          <View style={styles.row}>
            <IconButton
              icon={isAudioEnabled ? Mic : MicOff}
              label={isAudioEnabled ? 'Mute' : 'Unmute'}
              color={Colors.WHITE}
              onPress={mute}
              style={styles.button}
            />
            <IconButton
              icon={PhoneOff}
              label="End call"
              color={Colors.WHITE}
              onPress={router.pop}
              style={[styles.button, styles.end]}
            />
            <IconButton
              icon={SwitchCamera}
              label="Flip camera"
              color={Colors.WHITE}
              onPress={() => room.current?.flipCamera()}
              style={styles.button}
            />
          </View>
        </View>
      )}
    </Screen>
  );
}

/** Each video fills the screen, and the next one is below it. */
function Others({ videos }: { videos: RemoteVideo[] }) {
  const [height, setHeight] = useState(0);
  return (
    <ScrollView
      style={StyleSheet.absoluteFill}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
    >
      {videos.map(video => (
        <View key={video.videoTrackSid} style={{ height }}>
          <OthersVideo {...video} />
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 32 },
  text: { color: Colors.WHITE, fontSize: 18, textAlign: 'center' },
  controls: { position: 'absolute', right: 0, bottom: 0, left: 0, pointerEvents: 'box-none' },
  own: {
    alignSelf: 'flex-end',
    width: 125,
    height: 200,
    marginRight: 16,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 12,
    borderColor: Colors.WHITE,
    backgroundColor: Colors.GREY_3,
  },
  row: { flexDirection: 'row', justifyContent: 'center', gap: 28, paddingVertical: 24 },
  button: { width: 60, height: 60, borderRadius: 30, backgroundColor: Colors.GREY_3 },
  end: { backgroundColor: Colors.ERROR },
});
