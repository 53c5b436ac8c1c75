import type { Ref } from 'react';

/** A picture that somebody else in the room sends. */
export interface RemoteVideo {
  participantSid: string;
  videoTrackSid: string;
}

export interface VideoRoomControls {
  /** Asks the user for camera and microphone, and starts them; false when they can't be used. */
  askForCamera: () => Promise<boolean>;
  /** How it went comes as an event. */
  connect: (name: string, token: string) => void;
  /** Stops the camera as well. */
  leave: () => void;
  /** Resolves with whether the user is heard now. */
  setAudio: (isEnabled: boolean) => Promise<boolean>;
  flipCamera: () => void;
}

/** Whatever unmounts the room also leaves it. */
export interface VideoRoomProps {
  ref: Ref<VideoRoomControls>;
  onConnect: () => void;
  onDisconnect: () => void;
  onFail: () => void;
  onVideoAdded: (video: RemoteVideo) => void;
  onVideoRemoved: (video: RemoteVideo) => void;
}

/** What the rooms of browsers tell, whichever service holds them. */
interface RoomEvents {
  onTrack: (participant: string, id: string, track: MediaStreamTrack) => void;
  onTrackGone: (participant: string, id: string) => void;
  onDisconnect: () => void;
}

export interface RoomToJoin {
  name: string;
  token: string;
  /** The user's own picture and sound. */
  stream: MediaStream;
  events: RoomEvents;
}

export interface JoinedRoom {
  leave: () => void;
  /** Sends another picture in place of the first. */
  changeVideo: (track: MediaStreamTrack) => void;
}
