/*
 * Lets the browsers in a video room find each other and exchange connection descriptions. A
 * newcomer gets the ids of those already there, descriptions are then passed on by id, and the
 * others hear when somebody leaves. The rooms live in memory, separately for each platform.
 */
import type { WebSocket } from 'ws';
import type { Signal } from '#/device/peerRoom';
import { newName } from '../../media';
import type { Feature } from '../../platform';

/** Passes WebRTC signals between browsers. Video and sound go directly from one browser to the other. */
export const videoRooms: Feature = platform => {
  const rooms = new Map<string, Map<string, WebSocket>>();

  platform.sockets.on('/carevia/rooms/', (socket, { url = '' }) => {
    // The request's url is only a path, and `URL` needs a base to parse it. The host is not used.
    const { pathname, searchParams } = new URL(url, 'http://localhost');
    const name = decodeURIComponent(pathname.split('/').at(-1) ?? '');
    const token = searchParams.get('token') ?? '';
    // The token must belong to this very room. Code 1008 stands for a policy violation.
    if (platform.state.carevia.roomTokens.get(token) !== name) return socket.close(1008);

    const id = newName();
    const members = rooms.get(name) ?? new Map<string, WebSocket>();
    const tell = (member: WebSocket | undefined, signal: Signal) => member?.send(JSON.stringify(signal));
    // Sent before the newcomer is added, so `others` doesn't contain its own id.
    tell(socket, { kind: 'welcome', others: [...members.keys()] });
    rooms.set(name, members.set(id, socket));

    socket.on('message', text => {
      const { to, description } = JSON.parse(String(text));
      // `from` is set here and not taken from the message. If the addressee has left, `tell` does
      // nothing.
      tell(members.get(to), { kind: 'description', from: id, description });
    });
    socket.on('close', () => {
      // Removed first, so the farewell goes only to those who remain.
      members.delete(id);
      for (const member of members.values()) tell(member, { kind: 'gone', from: id });
    });
  });
};
