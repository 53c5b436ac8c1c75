import { AppConfig } from '#/core/platform/config';
import type { JoinedRoom, RoomToJoin } from './videoRoomProps';

export type Signal =
  | { kind: 'welcome'; others: string[] }
  | { kind: 'description'; from: string; description: RTCSessionDescriptionInit }
  | { kind: 'gone'; from: string };

/** Waits for all ICE candidates. The description then contains them, and no further messages are needed. */
const whenGathered = (peer: RTCPeerConnection) =>
  new Promise<void>(resolve => {
    const check = () => peer.iceGatheringState === 'complete' && resolve();
    peer.addEventListener('icegatheringstatechange', check);
    check();
  });

/** Joins a room of the local platform, where browsers send each other video and sound directly. */
export function joinRoom({ name, token, stream, events }: RoomToJoin): Promise<JoinedRoom> {
  const address = `${AppConfig.CALLS_URL.replace(/^http/, 'ws')}/carevia/rooms/${encodeURIComponent(name)}`;
  const socket = new WebSocket(`${address}?token=${encodeURIComponent(token)}`);
  const peers = new Map<string, RTCPeerConnection>();

  const drop = (id: string) => {
    const peer = peers.get(id);
    peers.delete(id);
    for (const { track } of peer?.getReceivers() ?? []) events.onTrackGone(id, track.id);
    peer?.close();
  };

  function meet(id: string): RTCPeerConnection {
    const peer = new RTCPeerConnection();
    peers.set(id, peer);
    for (const track of stream.getTracks()) peer.addTrack(track, stream);
    peer.addEventListener('track', ({ track }) => events.onTrack(id, track.id, track));
    peer.addEventListener('connectionstatechange', () => peer.connectionState === 'failed' && drop(id));
    return peer;
  }

  /** Sends an offer, or the answer to an offer. */
  async function describe(to: string, peer: RTCPeerConnection) {
    await peer.setLocalDescription();
    await whenGathered(peer);
    if (socket.readyState === WebSocket.OPEN) {
      socket.send(JSON.stringify({ to, description: peer.localDescription }));
    }
  }

  async function hear(from: string, description: RTCSessionDescriptionInit) {
    const peer = peers.get(from) ?? meet(from);
    await peer.setRemoteDescription(description);
    if (description.type === 'offer') await describe(from, peer);
  }

  return new Promise((resolve, reject) => {
    const room: JoinedRoom = {
      leave: () => socket.close(),
      changeVideo: picture => {
        for (const peer of peers.values()) {
          const sender = peer.getSenders().find(({ track }) => track?.kind === 'video');
          sender?.replaceTrack(picture).catch(() => {});
        }
      },
    };
    socket.addEventListener('message', ({ data }) => {
      const signal: Signal = JSON.parse(data);
      if (signal.kind === 'gone') return drop(signal.from);
      if (signal.kind === 'description') {
        return hear(signal.from, signal.description).catch(() => drop(signal.from));
      }
      resolve(room);
      for (const id of signal.others) describe(id, meet(id)).catch(() => drop(id));
    });
    socket.addEventListener('close', () => {
      for (const id of [...peers.keys()]) drop(id);
      reject(new Error('The room is closed'));
      events.onDisconnect();
    });
  });
}
