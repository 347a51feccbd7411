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
/** For so long the server may say nothing once the player is back. */
const SILENCE_MS = 10_000;
/** More of one tick doesn't count as silence: nothing is heard during a long frame, nor while the device sleeps. */
const MOST_SILENCE_PER_TICK_MS = 1000;
/** These only confirm what the player has done or sees anyway. */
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

/** The one connection to the game server, with its heartbeat and the server's clock. */
export class NetMgr extends EventDispatcher<SocketEvents> {
  private static instance: NetMgr | undefined;

  /** In a handler: what the player has done since the request was made that is being answered. */
  since = NOTHING_SINCE;
  /** Notes where the player is; the function tells what he has done since. Whoever has a screen puts it here. */
  lookAround: () => () => Since = () => () => NOTHING_SINCE;

  private socket: Socket | undefined;
  private readonly reader = new FrameReader(MAX_FRAME_BYTES);
  private readonly handlers = new Map<number, (event: never) => void>();
  /** The server's info is cheap and always answered, so asking for it serves as the receipt. */
  private readonly ledger = new RequestLedger(
    () => this.write(NProtoNum.S10012),
    () => this.lookAround(),
  );
  private isDispatching = false;
  /** While handlers are still to come: the frames of this connection that had none. */
  private unheard: Frame[] | undefined;
  /** The commands whose missing handler is not to be reported, or has been. */
  private readonly ignored = new Set<number>(NEEDS_NO_HANDLER);
  /** The connection has ended; the event waits for the frames that arrived before. */
  private closePending = false;
  private address = '';
  private isWss = false;
  private lastHeartbeat = 0;
  private lastHeartbeatReply = 0;
  /** How often the player has come back and the server has yet to answer what was asked then. */
  private unansweredReturns = 0;
  /** How long it has said nothing at all meanwhile. */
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
      this.openTime = netData?.open_time ?? this.openTime;
      this.ledger.receiptArrived();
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
   * The player is back in the game. A phone that was locked may have a connection that has died without a word, or one
   * that is well but has not been asked for a heartbeat all the while.
   */
  playerReturned(): void {
    if (!this.isConnecting()) return;
    this.lastHeartbeatReply = clock.now();
    this.askForHeartbeat();
    // A heartbeat's reply may still lie unread from before. This answer can't.
    this.unansweredReturns++;
    this.whenAnswered(() => this.unansweredReturns--);
  }

  /** Ends the connection; the closed event follows in a later tick. Unread frames go: they are a left account's. */
  closeSocket(): void {
    const wasOpen = this.socket !== undefined || this.closePending;
    this.resetSocket();
    this.closePending = wasOpen;
  }

  /** Ends the connection without an event. */
  resetSocket(): void {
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
   * Sends a request, and tells whether it left. It does not while the connection is down, nor while the same request
   * is still under way, so a double tap spends once. What a handler asks for always leaves: the server has had news.
   */
  sendMsg<Id extends SendId>(command: Id, ...[record]: SendArgs<Id>): boolean {
    const frame = this.isConnecting() && frameOf(command, record);
    if (!frame || (!this.isDispatching && this.ledger.isRepeat(command, frame))) return false;
    this.send(command, frame);
    return true;
  }

  /** The same for what is meant as often as it is asked for, as by a held button. */
  sendAgain<Id extends SendId>(command: Id, ...[record]: SendArgs<Id>): boolean {
    const frame = this.isConnecting() && frameOf(command, record);
    if (frame) this.send(command, frame);
    return Boolean(frame);
  }

  /** Whether the server has yet to deal with a request of this command. */
  isUnderWay(command: SendId): boolean {
    return this.ledger.isUnderWay(command);
  }

  /** Calls back when all that has been asked so far is answered; never, if the connection ends first. */
  whenAnswered(callback: () => void): void {
    if (this.isConnecting()) this.ledger.whenAnswered(() => contain('What waited for the server', callback));
  }

  /**
   * Notes what the running task asks for. The function tells, in a later one, whether answers are still to come:
   * `withNext` also those to what the handlers of the first ones ask for.
   */
  watchAnswers(withNext = false): () => boolean {
    const isUnderWay = this.ledger.watch(withNext);
    // A handler has the answer to the oldest request.
    return () => isUnderWay(!this.isDispatching);
  }

  /** A command has one handler for the whole run: the first one registered. */
  addNetEventListener<Id extends RecvId>(command: Id, handler: (event: NetEvent<Id>) => void, owner?: object): void {
    if (!this.handlers.has(command)) this.handlers.set(command, handler.bind(owner));
  }

  keepUnheard(): void {
    this.unheard = [];
  }

  /** The last handlers have been added: they hear what they have missed. */
  dispatchUnheard(): void {
    const frames = this.unheard ?? [];
    this.unheard = undefined;
    for (const frame of frames) this.dispatch(frame);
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

  /** 1 during the first day after the opening, then 2, and so on. */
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
   * One frame a tick, so that a burst never stalls the screen. A slow screen makes up for the ticks that it has missed:
   * else a login of some hundred answers would keep the player's first request waiting for half a minute. A hidden one
   * makes up for all: else the heartbeat's answer would lie behind them for so long that the connection was given up.
   */
  private checkRecvStream(elapsed: number): void {
    const most = host.isHidden ? Infinity : MOST_PER_TICK;
    const due = Math.min(Math.floor(elapsed / TICK_MS), most);
    let taken = 1;
    while (this.takeFrame() && taken < due) taken++;
  }

  /** Tells whether there was one. */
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

  /** They are no work, and go with the answer before them: a page that opened in between would ask in vain. */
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
