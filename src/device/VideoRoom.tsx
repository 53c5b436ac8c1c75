import { Camera } from 'expo-camera';
import { useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import {
  type TrackEventCbArgs,
  TwilioVideo,
  TwilioVideoLocalView,
  TwilioVideoParticipantView,
} from 'react-native-twilio-video-webrtc';
import { muteAppSounds } from './sounds';
import type { RemoteVideo, VideoRoomProps } from './videoRoomProps';

export const howToAllow = 'Please allow both in the settings of your device, then call again.';

const videoOf = ({ participant, track }: TrackEventCbArgs): RemoteVideo => ({
  participantSid: participant.sid,
  videoTrackSid: track.trackSid,
});

export function VideoRoom({
  ref,
  onConnect,
  onDisconnect,
  onFail,
  onVideoAdded,
  onVideoRemoved,
}: VideoRoomProps) {
  const room = useRef<TwilioVideo>(null);
  useImperativeHandle(ref, () => ({
    askForCamera: async () => {
      const camera = await Camera.requestCameraPermissionsAsync();
      return camera.granted && (await Camera.requestMicrophonePermissionsAsync()).granted;
    },
    connect: (roomName, accessToken) => room.current?.connect({ roomName, accessToken }),
    leave: () => room.current?.disconnect(),
    setAudio: async isEnabled => (await room.current?.setLocalAudioEnabled(isEnabled)) ?? isEnabled,
    flipCamera: () => room.current?.flipCamera(),
  }));
  // On iPhones the sound of a new message would take the microphone away from the call.
  useLayoutEffect(() => muteAppSounds(), []);
  // A layout effect, because `disconnect` needs the native view, which is gone when other effects clean up.
  useLayoutEffect(() => {
    const joined = room.current;
    return () => joined?.disconnect();
  }, []);
  return (
    <TwilioVideo
      ref={room}
      onRoomDidConnect={onConnect}
      onRoomDidDisconnect={onDisconnect}
      onRoomDidFailToConnect={onFail}
      onParticipantAddedVideoTrack={event => onVideoAdded(videoOf(event))}
      onParticipantRemovedVideoTrack={event => onVideoRemoved(videoOf(event))}
    />
  );
}

export const OwnVideo = () => <TwilioVideoLocalView enabled applyZOrder style={StyleSheet.absoluteFill} />;

export const OthersVideo = (video: RemoteVideo) => (
  <TwilioVideoParticipantView trackIdentifier={video} style={StyleSheet.absoluteFill} />
);
