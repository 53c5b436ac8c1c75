import type { Ref } from 'react';

/** The video of another participant. */
export interface RemoteVideo {
  participantSid: string;
  videoTrackSid: string;
}

export interface VideoRoomControls {
  /** Asks the user for camera and microphone; false when they can't be used. Browsers also start them. */
  askForCamera: () => Promise<boolean>;
  /** The result comes as an event: `onConnect` or `onFail`. */
  connect: (name: string, token: string) => void;
  /** Also stops the camera. */
  leave: () => void;
  /** Resolves with whether the microphone is on now. */
  setAudio: (isEnabled: boolean) => Promise<boolean>;
  flipCamera: () => void;
}

/** Unmounting the room also ends the call. */
export interface VideoRoomProps {
  ref: Ref<VideoRoomControls>;
  onConnect: () => void;
  onDisconnect: () => void;
  onFail: () => void;
  onVideoAdded: (video: RemoteVideo) => void;
  onVideoRemoved: (video: RemoteVideo) => void;
}

/** The events of a room in browsers, the same for each video service. */
interface RoomEvents {
  onTrack: (participant: string, id: string, track: MediaStreamTrack) => void;
  onTrackGone: (participant: string, id: string) => void;
  onDisconnect: () => void;
}

export interface RoomToJoin {
  name: string;
  token: string;
  /** The user's own video and sound. */
  stream: MediaStream;
  events: RoomEvents;
}

export interface JoinedRoom {
  leave: () => void;
  /** Replaces the video track that the user sends. */
  changeVideo: (track: MediaStreamTrack) => void;
}
