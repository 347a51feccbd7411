import { clock, EventDispatcher, host, Socket, type Timer } from '#engine';
import { contain, report } from '#engine/report';
import { daysBetween } from '#engine/time/calendar';
import { ByteBuffer } from './ByteBuffer';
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
import { NOTHING_SINCE, RequestLedger, type Since } from './RequestLedger';

const MAX_FRAME_BYTES = 16 * 1024 * 1024;
const TICK_MS = 1000 / 60;
const MOST_PER_TICK = 12;
/** If the player has come back to the game and the server says nothing for this long, the connection is closed. */
const SILENCE_MS = 10_000;
/**
 * The most that a single tick adds to `silentMs`. During a long frame, or while the device sleeps, the client can't
 * hear anything.
 */
const MOST_SILENCE_PER_TICK_MS = 1000;
/** Messages that need no handler. They only confirm what the player has done or can see anyway. */
const NEEDS_NO_HANDLER = [NProtoNum.R11102, NProtoNum.R11202, NProtoNum.R12215, NProtoNum.R12225];

interface SocketEvents {
  [NNetConst.socketConnectedEvent]: undefined;
  [NNetConst.socketClosedEvent]: undefined;
  [NNetConst.socketErrorEvent]: undefined;
}

function frameOf(command: SendId, record?: object): Uint8Array | undefined {
  const schema = GProtoSendMsg[command];
  const frame = schema && writeFrame(command, schema, record);
  if (!frame) report(`Request ${command} does not fit its schema`);
  return frame ?? undefined;
}

/** The connection to the game server, with its heartbeat and the server's clock. */
export class NetMgr extends EventDispatcher<SocketEvents> {
  private static instance: NetMgr | undefined;

  /** In a reply handler: what the player has done since the request was made. */
  since = NOTHING_SINCE;
  /**
   * Notes where the player is, and returns a function that tells what the player has done since. The framework sets
   * this.
   */
  lookAround: () => () => Since = () => () => NOTHING_SINCE;

  private socket: Socket | undefined;
  private readonly reader = new FrameReader(MAX_FRAME_BYTES);
  private readonly handlers = new Map<number, (event: never) => void>();
  /**
   * Keeps track of the requests that are under way. After each one it asks for the server's info, whose reply serves as
   * a receipt: it is short, and always comes.
   */
  private readonly ledger = new RequestLedger(
    () => this.write(NProtoNum.S10012),
    () => this.lookAround(),
  );
  private isDispatching = false;
  /**
   * Messages that have no handler yet, while features are still loading. Undefined once all handlers have been added.
   */
  private unheard: Frame[] | undefined;
  /** Messages that may lack a handler without a report, or whose missing handler has been reported already. */
  private readonly ignored = new Set<number>(NEEDS_NO_HANDLER);
  /**
   * True if the connection has ended, but the close event hasn't been raised yet. The messages that have already
   * arrived are handled first.
   */
  private closePending = false;
  private address = '';
  private isWss = false;
  private lastHeartbeat = 0;
  private lastHeartbeatReply = 0;
  /** How often the player has come back to the game without an answer from the server since. */
  private unansweredReturns = 0;
  /** For how long the server has said nothing since the player came back, in ms. */
  private silentMs = 0;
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
      if (netData?.open_time) this.openTime = netData.open_time;
      this.ledger.receiptArrived();
    });
  }

  setServerIpAndPort(host: string, port: number): void {
    this.address = `${host}:${port}`;
  }

  setIsWss(isWss: boolean): void {
    this.isWss = isWss;
  }

  /** Connects to the server, and closes an earlier connection. One of the socket events tells the result. */
  connectServer(): void {
    this.resetSocket();
    this.socket = new Socket(`${this.isWss ? 'wss' : 'ws'}://${this.address}`, {
      onOpen: () => {
        this.lastHeartbeat = clock.now();
        this.lastHeartbeatReply = clock.now();
        // Raise this event before the ledger sends a request. The listener sends the login, which must be the first
        // request on the connection.
        this.emit(NNetConst.socketConnectedEvent);
        this.ledger.begin();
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

  /**
   * Checks the connection when the player comes back to the game, because it can die without notice while a phone is
   * locked. A working connection must not be closed just because heartbeats were missing in the meantime.
   */
  playerReturned(): void {
    if (!this.isConnecting()) return;
    this.lastHeartbeatReply = clock.now();
    this.askForHeartbeat();
    // Only the answer to a new request proves that the connection works. A reply to an earlier heartbeat may still be
    // waiting to be read.
    this.unansweredReturns++;
    this.whenAnswered(() => this.unansweredReturns--);
  }

  /** Closes the connection. The close event follows on a later tick. Messages that have not been read are dropped. */
  closeSocket(): void {
    const wasOpen = this.socket !== undefined || this.closePending;
    this.resetSocket();
    this.closePending = wasOpen;
  }

  /** Closes the connection without raising an event. */
  resetSocket(): void {
    // Drop the messages of the old connection that still wait for their handlers.
    this.unheard &&= [];
    this.socket?.close();
    this.socket = undefined;
    this.closePending = false;
    this.reader.clear();
    this.ledger.clear();
    this.unansweredReturns = 0;
    this.silentMs = 0;
  }

  /**
   * Sends a request, and returns whether it was sent. Nothing is sent while the connection is down, or while an equal
   * request is still under way: this way a double tap pays only once. In a reply handler every request is sent, since
   * the server may answer differently now.
   */
  sendMsg<Id extends SendId>(command: Id, ...[record]: SendArgs<Id>): boolean {
    const frame = this.isConnecting() && frameOf(command, record);
    if (!frame || (!this.isDispatching && this.ledger.isRepeat(command, frame))) return false;
    this.send(command, frame);
    return true;
  }

  /**
   * Like `sendMsg`, but also sends a request while an equal one is under way. Use it for a button that the player can
   * hold down, where each repeat counts.
   */
  sendAgain<Id extends SendId>(command: Id, ...[record]: SendArgs<Id>): boolean {
    const frame = this.isConnecting() && frameOf(command, record);
    if (frame) this.send(command, frame);
    return Boolean(frame);
  }

  /** Whether the server is still working on a request with this id. */
  isUnderWay(command: SendId): boolean {
    return this.ledger.isUnderWay(command);
  }

  /**
   * Calls back when all requests so far have been answered. If the connection ends before that, it never calls back.
   */
  whenAnswered(callback: () => void): void {
    if (this.isConnecting()) this.ledger.whenAnswered(() => contain('What waited for the server', callback));
  }

  /**
   * Watches the requests that the current task sends. The returned function tells whether some of them are still
   * unanswered. With `withNext`, it also counts the requests that the handlers of their replies send.
   */
  watchAnswers(withNext = false): () => boolean {
    const isUnderWay = this.ledger.watch(withNext);
    // While a reply handler runs, the oldest request has been answered already.
    return () => isUnderWay(!this.isDispatching);
  }

  /** Sets the handler of a message until the game is closed. Only the first handler of a message counts. */
  addNetEventListener<Id extends RecvId>(command: Id, handler: (event: NetEvent<Id>) => void, owner?: object): void {
    if (!this.handlers.has(command)) this.handlers.set(command, handler.bind(owner));
  }

  keepUnheard(): void {
    this.unheard = [];
  }

  /** Passes on the messages that arrived before their handlers. Call this when all handlers have been added. */
  dispatchUnheard(): void {
    const frames = this.unheard ?? [];
    this.unheard = undefined;
    for (const frame of frames) this.dispatch(frame);
  }

  /** Sets the server's clock. From then on the clock runs by itself, even without a connection. */
  setTime(seconds: number): void {
    this.secondTimer?.cancel();
    this.serverTime = seconds;
    this.secondTimer = clock.everySteady(1000, () => this.serverTime++, this);
  }

  /** The server's time, in seconds since 1970 (UTC). 0 until the server has sent it. */
  getTime(): number {
    return this.serverTime;
  }

  /** When the server opened for the first time, in seconds. Until the server has said so, this is the current time. */
  getOpenServerTime(): number {
    return this.openTime ?? this.serverTime;
  }

  /** Counts the days since the server opened. The first day is 1. */
  getTheServerDay(): number {
    return daysBetween(this.getOpenServerTime(), this.serverTime) + 1;
  }

  private send(command: SendId, frame: Uint8Array): void {
    this.socket?.send(frame);
    this.ledger.add(command, frame, this.since);
  }

  private write(command: SendId): void {
    const frame = this.isConnecting() && frameOf(command);
    if (frame) this.socket?.send(frame);
  }

  /**
   * Handles one message per tick, so that many messages at once don't block the screen.
   * After a long frame it handles one for each tick that was missed, up to `MOST_PER_TICK`. Otherwise a slow device
   * would take half a minute for the hundreds of replies after a login, and the player's first request would wait
   * behind them.
   * While the page is hidden, there is no such limit. Otherwise the heartbeat's reply would wait so long that the
   * connection was closed.
   */
  private checkRecvStream(elapsed: number): void {
    const most = host.isHidden ? Infinity : MOST_PER_TICK;
    const due = Math.min(Math.floor(elapsed / TICK_MS), most);
    let taken = 1;
    while (this.takeFrame() && taken < due) taken++;
  }

  /** Handles the next message, and returns whether there was one. */
  private takeFrame(): boolean {
    this.takeReceipts();
    const frame = this.reader.next();
    if (frame === 'oversized') {
      report('The server announced a frame that is too long');
      this.closeSocket();
    } else if (frame) {
      this.dispatch(frame);
      this.takeReceipts();
    } else if (this.closePending) {
      this.resetSocket();
      this.emit(NNetConst.socketClosedEvent);
    }
    return typeof frame === 'object';
  }

  /**
   * Handles the receipts that follow a reply, still in the reply's own tick. They take no time. If a receipt waited for
   * the next tick, a page that opens in between couldn't send its request again.
   */
  private takeReceipts(): void {
    while (this.reader.nextCommand === NProtoNum.R10012) {
      const frame = this.reader.next();
      if (typeof frame !== 'object') return;
      this.dispatch(frame);
    }
  }

  private dispatch({ command, payload }: Frame): void {
    this.silentMs = 0;
    const schema = GProtoRecvMsg[command];
    if (!schema) return;
    if (this.unheard && !this.handlers.has(command)) {
      this.unheard.push({ command, payload: new ByteBuffer(payload.bytes.slice()) });
      return;
    }
    if (!this.handlers.has(command) && !this.ignored.has(command)) {
      this.ignored.add(command);
      report(`No controller hears message ${command}`);
    }
    const netData = StreamParse.decode(schema, payload);
    if (!netData && schema.length > 0) report(`Message ${command} does not decode`);
    const event = { type: String(command), netData };
    this.isDispatching = true;
    this.since = this.ledger.since;
    contain(`The handler of ${command}`, () => this.handlers.get(command)?.(event as never));
    this.since = NOTHING_SINCE;
    this.isDispatching = false;
  }

  private checkHeartbeat(elapsed: number): void {
    if (!this.isConnecting()) return;
    const now = clock.now();
    if (this.unansweredReturns > 0) this.silentMs += Math.min(elapsed, MOST_SILENCE_PER_TICK_MS);
    if (now - this.lastHeartbeatReply > NNetConst.CLOSE_TIME || this.silentMs > SILENCE_MS) this.closeSocket();
    else if (now - this.lastHeartbeat > NNetConst.HEART_TIME) this.askForHeartbeat();
  }

  private askForHeartbeat(): void {
    this.lastHeartbeat = clock.now();
    this.write(NProtoNum.S10010);
  }
}
