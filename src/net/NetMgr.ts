import { clock, EventDispatcher, Socket, type Timer } from '#engine';
import { contain, report } from '#engine/report';
import { type Frame, FrameReader, writeFrame } from './frames';
import { NNetConst } from './NNetConst';
import {
  GProtoRecvMsg,
  GProtoSendMsg,
  type NetEvent,
  NProtoNum,
  type RecvId,
  type SendArgs,
  type SendId,
  StreamParse,
} from './protocol';

const MAX_FRAME_BYTES = 16 * 1024 * 1024;
const DAY_SECONDS = 86_400;

interface SocketEvents {
  [NNetConst.socketConnectedEvent]: undefined;
  [NNetConst.socketClosedEvent]: undefined;
  [NNetConst.socketErrorEvent]: undefined;
}

/** The one connection to the game server, with its heartbeat and the server's clock. */
export class NetMgr extends EventDispatcher<SocketEvents> {
  private static instance: NetMgr | undefined;

  private socket: Socket | undefined;
  private readonly reader = new FrameReader(MAX_FRAME_BYTES);
  private readonly handlers = new Map<number, (event: never) => void>();
  /** The connection has ended; the event waits for the frames that arrived before. */
  private closePending = false;
  private address = '';
  private isWss = false;
  private lastHeartbeat = 0;
  private lastHeartbeatReply = 0;
  private serverTime = 0;
  private secondTimer: Timer | undefined;
  private openTime: number | undefined;

  static gInst(): NetMgr {
    NetMgr.instance ??= new NetMgr();
    return NetMgr.instance;
  }

  constructor() {
    super();
    clock.addTick(this.checkRecvStream, this);
    clock.addTick(this.checkHeartbeat, this);
    this.addNetEventListener(NProtoNum.R10010, ({ netData }) => {
      this.lastHeartbeatReply = clock.now();
      if (netData?.now) this.setTime(netData.now);
    });
    this.addNetEventListener(NProtoNum.R10012, ({ netData }) => {
      this.openTime = netData?.open_time ?? this.openTime;
    });
  }

  setServerIpAndPort(host: string, port: number): void {
    this.address = `${host}:${port}`;
  }

  setIsWss(isWss: boolean): void {
    this.isWss = isWss;
  }

  /** Opens a connection in place of any earlier one. The outcome arrives as one of the socket events. */
  connectServer(): void {
    this.resetSocket();
    this.socket = new Socket(`${this.isWss ? 'wss' : 'ws'}://${this.address}`, {
      onOpen: () => {
        this.lastHeartbeat = clock.now();
        this.lastHeartbeatReply = clock.now();
        // The listener sends the login, which must be the first request on the wire.
        this.emit(NNetConst.socketConnectedEvent);
        this.sendMsg(NProtoNum.S10012);
      },
      onData: (bytes) => this.reader.push(bytes),
      onError: () => this.emit(NNetConst.socketErrorEvent),
      onClose: () => {
        this.socket = undefined;
        this.closePending = true;
      },
    });
  }

  /** Whether the connection is open. */
  isConnecting(): boolean {
    return this.socket?.connected ?? false;
  }

  /** Ends the connection; the closed event follows in a later tick. Unread frames go: they are a left account's. */
  closeSocket(): void {
    const wasOpen = this.socket !== undefined || this.closePending;
    this.resetSocket();
    this.closePending = wasOpen;
  }

  /** Ends the connection without an event. */
  resetSocket(): void {
    this.socket?.close();
    this.socket = undefined;
    this.closePending = false;
    this.reader.clear();
  }

  /** Sends one frame. A request made while the connection is down is lost. */
  sendMsg<Id extends SendId>(command: Id, ...[record]: SendArgs<Id>): void {
    if (!this.isConnecting()) return;
    const schema = GProtoSendMsg[command];
    const frame = schema && writeFrame(command, schema, record);
    if (frame) this.socket?.send(frame);
    else report(`Request ${command} does not fit its schema`);
  }

  /** A command has one handler for the whole run: the first one registered. */
  addNetEventListener<Id extends RecvId>(command: Id, handler: (event: NetEvent<Id>) => void, owner?: object): void {
    if (!this.handlers.has(command)) this.handlers.set(command, handler.bind(owner));
  }

  /** Sets the server's clock, which then goes on by itself, connected or not. */
  setTime(seconds: number): void {
    this.secondTimer?.cancel();
    this.serverTime = seconds;
    this.secondTimer = clock.everySteady(1000, () => this.serverTime++, this);
  }

  /** The server time in seconds since the Unix epoch; 0 until the server has told it. */
  getTime(): number {
    return this.serverTime;
  }

  /** When the server opened; until it has said so, it counts as opening now. */
  getOpenServerTime(): number {
    return this.openTime ?? this.serverTime;
  }

  /** 1 during the first 24 hours after the opening, then 2, and so on. */
  getTheServerDay(): number {
    return Math.floor((this.serverTime - this.getOpenServerTime()) / DAY_SECONDS) + 1;
  }

  /** One frame a tick, so that a burst never stalls the screen. */
  private checkRecvStream(): void {
    const frame = this.reader.next();
    if (frame === 'oversized') {
      report('The server announced a frame that is too long');
      this.closeSocket();
    } else if (frame) {
      this.dispatch(frame);
    } else if (this.closePending) {
      this.resetSocket();
      this.emit(NNetConst.socketClosedEvent);
    }
  }

  private dispatch({ command, payload }: Frame): void {
    const schema = GProtoRecvMsg[command];
    if (!schema) return;
    const netData = StreamParse.decode(schema, payload);
    if (!netData && schema.length > 0) report(`Message ${command} does not decode`);
    const event = { type: String(command), netData };
    contain(`The handler of ${command}`, () => this.handlers.get(command)?.(event as never));
  }

  private checkHeartbeat(): void {
    if (!this.isConnecting()) return;
    const now = clock.now();
    if (now - this.lastHeartbeatReply > NNetConst.CLOSE_TIME) {
      this.closeSocket();
    } else if (now - this.lastHeartbeat > NNetConst.HEART_TIME) {
      this.lastHeartbeat = now;
      this.sendMsg(NProtoNum.S10010);
    }
  }
}
