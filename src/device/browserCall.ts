import { AppConfig } from '#/core/platform/config';
import type { JoinedRoom, VideoRoomControls, VideoRoomProps } from './videoRoomProps';

export const OWN = 'own';

/** Track id -> the stream that a video element on the page shows. */
export const pictures = new Map<string, MediaStream>();

const stop = (stream?: MediaStream) => {
  for (const track of stream?.getTracks() ?? []) track.stop();
};

/** The code for calls loads with the first call. */
const service = () => (AppConfig.CALLS_URL ? import('./peerRoom') : import('./twilioRoom'));

/** One call in a browser, from the request for the camera to the end of the call. */
export function startCall(events: () => Omit<VideoRoomProps, 'ref'>): VideoRoomControls {
  const sounds = new Map<string, HTMLAudioElement>();
  let stream: MediaStream | undefined;
  let room: JoinedRoom | undefined;
  let hasEnded = false;
  let isFlipping = false;
  let facingMode = 'user';

  /** Returns false if the call had already ended. */
  function end(): boolean {
    if (hasEnded) return false;
    hasEnded = true;
    stop(stream);
    for (const sound of sounds.values()) sound.srcObject = null;
    room?.leave();
    return true;
  }

  async function join(name: string, token: string, own: MediaStream) {
    const { joinRoom } = await service();
    const joined = await joinRoom({
      name,
      token,
      stream: own,
      events: {
        onTrack: (participantSid, id, track) => {
          if (hasEnded) return;
          const media = new MediaStream([track]);
          if (track.kind === 'video') {
            pictures.set(id, media);
            return events().onVideoAdded({ participantSid, videoTrackSid: id });
          }
          const sound = new Audio();
          sound.srcObject = media;
          sound.play().catch(() => {});
          sounds.set(id, sound);
        },
        onTrackGone: (participantSid, id) => {
          sounds.delete(id);
          if (pictures.delete(id) && !hasEnded) {
            events().onVideoRemoved({ participantSid, videoTrackSid: id });
          }
        },
        onDisconnect: () => {
          if (room && end()) events().onDisconnect();
        },
      },
    });
    room = joined;
    if (hasEnded) joined.leave();
    else events().onConnect();
  }

  async function flip(own: MediaStream) {
    const [before] = own.getVideoTracks();
    // Phones can open only one camera at a time.
    before?.stop();
    const next = facingMode === 'user' ? 'environment' : 'user';
    const flipped = await navigator.mediaDevices.getUserMedia({ video: { facingMode: next } });
    const [picture] = flipped.getVideoTracks();
    if (hasEnded || !picture) return stop(flipped);
    facingMode = next;
    if (before) own.removeTrack(before);
    own.addTrack(picture);
    room?.changeVideo(picture);
  }

  return {
    askForCamera: async () => {
      try {
        const opened = await navigator.mediaDevices.getUserMedia({ audio: true, video: { facingMode } });
        if (hasEnded) {
          stop(opened);
          return false;
        }
        stream = opened;
        pictures.set(OWN, opened);
        return true;
      } catch {
        return false;
      }
    },
    connect: (name, token) => {
      if (!stream || hasEnded) return;
      join(name, token, stream).catch(() => {
        if (end()) events().onFail();
      });
    },
    leave: () => {
      end();
    },
    setAudio: async isEnabled => {
      for (const track of stream?.getAudioTracks() ?? []) track.enabled = isEnabled;
      return isEnabled;
    },
    flipCamera: () => {
      if (!stream || isFlipping || hasEnded) return;
      isFlipping = true;
      flip(stream)
        .catch(() => {})
        .finally(() => {
          isFlipping = false;
        });
    },
  };
}
