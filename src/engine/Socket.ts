import { track } from './inFlight';

export interface SocketHandlers {
  onOpen(): void;
  onData(bytes: Uint8Array): void;
  /** The connection failed or broke; `onClose` follows. */
  onError?(): void;
  /** The connection has ended or could not be made. Not called after `close()`. */
  onClose(): void;
}

/** One binary WebSocket connection. It starts connecting at once and never calls a handler from its constructor. */
export class Socket {
  private socket: WebSocket | undefined;
  private handlers: SocketHandlers | undefined;

  constructor(address: string, handlers: SocketHandlers) {
    this.handlers = handlers;
    void track(new Promise<void>((settled) => this.connect(address, settled)));
  }

  get connected(): boolean {
    return this.socket !== undefined && this.socket.readyState === this.socket.OPEN;
  }

  /** Sends the bytes. If the connection is not open, drops them and returns false. */
  send(bytes: Uint8Array): boolean {
    if (!this.connected) return false;
    this.socket?.send(bytes as Uint8Array<ArrayBuffer>);
    return true;
  }

  /** Ends the connection; no handler is called afterwards. */
  close(): void {
    this.handlers = undefined;
    this.socket?.close();
  }

  private connect(address: string, settled: () => void): void {
    const closed = () => {
      settled();
      this.handlers?.onClose();
    };
    try {
      this.socket = new WebSocket(address);
    } catch {
      // `WebSocket` throws for a malformed or forbidden address. Report this a moment later, as for an address that
      // can't be reached.
      queueMicrotask(() => {
        this.handlers?.onError?.();
        closed();
      });
      return;
    }
    this.socket.binaryType = 'arraybuffer';
    this.socket.onopen = () => {
      settled();
      this.handlers?.onOpen();
    };
    this.socket.onmessage = ({ data }) => {
      if (data instanceof ArrayBuffer) this.handlers?.onData(new Uint8Array(data));
    };
    this.socket.onerror = () => this.handlers?.onError?.();
    this.socket.onclose = closed;
  }
}
