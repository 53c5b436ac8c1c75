import { connect, type RemoteParticipant, type RemoteTrack } from 'twilio-video';
import type { JoinedRoom, RoomToJoin } from './videoRoomProps';

/** A room of the video service. */
export async function joinRoom({ name, token, stream, events }: RoomToJoin): Promise<JoinedRoom> {
  const room = await connect(token, { name, tracks: stream.getTracks() });
  const { localParticipant } = room;
  const add = (track: RemoteTrack | null, { sid }: RemoteParticipant) => {
    if (track && track.kind !== 'data') events.onTrack(sid, track.sid, track.mediaStreamTrack);
  };
  for (const participant of room.participants.values()) {
    for (const { track } of participant.tracks.values()) add(track, participant);
  }
  room.on('trackSubscribed', (track, _publication, participant) => add(track, participant));
  room.on('trackUnsubscribed', (track, _publication, { sid }) => events.onTrackGone(sid, track.sid));
  room.on('disconnected', events.onDisconnect);
  return {
    leave: () => room.disconnect(),
    changeVideo: picture => {
      for (const { track } of localParticipant.videoTracks.values()) localParticipant.unpublishTrack(track);
      localParticipant.publishTrack(picture).catch(() => {});
    },
  };
}
