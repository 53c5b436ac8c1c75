import type { IncomingMessage, Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';

type Welcome = (socket: WebSocket, request: IncomingMessage) => void;

/** WebSocket connections. The beginning of the path decides which service gets a connection. */
export class Sockets {
  private readonly server = new WebSocketServer({ noServer: true });
  private readonly services = new Map<string, Welcome>();

  on(path: string, welcome: Welcome) {
    this.services.set(path, welcome);
  }

  attach(server: Server) {
    server.on('upgrade', (request, connection, head) => {
      const [, welcome] = [...this.services].find(([path]) => request.url?.startsWith(path)) ?? [];
      if (!welcome) return connection.destroy();
      this.server.handleUpgrade(request, connection, head, socket => {
        socket.on('error', () => socket.terminate());
        welcome(socket, request);
      });
    });
  }

  /** Cuts every connection, as a lost network does. */
  disconnect() {
    for (const socket of this.server.clients) socket.terminate();
  }
}
