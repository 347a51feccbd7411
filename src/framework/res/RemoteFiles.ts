import { clock, loader, RETRY_MS, type Spare, type Timer } from '#engine';
import { contain, report } from '#engine/report';
import { updatePort } from '../ports';
import { Channel, type RemoteRequest } from './Channel';
import { EResHttpItemType, EResHttpType } from './NResMgrConst';
import { resourceTypeOf } from './paths';

const SWEEP_INTERVAL = 240_000;

/**
 * Files that are loaded while the game runs. They come through four channels with a queue each, their uses are counted,
 * and unused ones are destroyed from time to time.
 */
export class RemoteFiles {
  /** How many uses each loaded file has. 0 means that nobody uses the file; without an entry, it is not loaded. */
  private readonly uses = new Map<string, number>();
  /** When each file arrived, or when its last user gave it back. */
  private readonly givenBack = new Map<string, number>();
  private readonly channels = {
    [EResHttpType.map]: new Channel([EResHttpItemType.mini]),
    [EResHttpType.model]: new Channel([EResHttpItemType.bones]),
    [EResHttpType.effect]: new Channel([EResHttpItemType.roundFightEft, EResHttpItemType.uiEft]),
    [EResHttpType.icon]: new Channel([EResHttpItemType.sound]),
  };
  private readonly all = Object.values(this.channels);
  /**
   * While one of these channels is idle, it may carry a request of another channel. The icon channel isn't one of them,
   * so that small files never wait behind a large one.
   */
  private readonly lendable = [
    this.channels[EResHttpType.effect],
    this.channels[EResHttpType.model],
    this.channels[EResHttpType.map],
  ];
  /** Failed requests that will be made again, each with its timer. */
  private readonly resting = new Map<RemoteRequest, Timer>();
  private nextSweep: number | undefined;

  constructor(private readonly addressOf: (path: string) => string) {}

  /** How many requests are waiting for a channel. */
  get waiting(): number {
    return this.all.reduce((sum, channel) => sum + channel.waiting.length, 0);
  }

  /** The number of uses of each file that is in use. */
  usage(): Map<string, number> {
    return new Map([...this.uses].filter(([, uses]) => uses > 0));
  }

  start(): void {
    if (this.nextSweep === undefined) clock.addTick(this.tick, this);
    this.nextSweep = clock.now() + SWEEP_INTERVAL;
  }

  isLoaded(path: string): boolean {
    return this.uses.has(path);
  }

  request(channelType: EResHttpType, asked: Omit<RemoteRequest, 'type'>): void {
    const { path, requester, callback } = asked;
    if (this.isPending(path, requester)) return;
    const type = resourceTypeOf(path);
    if (!type) {
      report(`${path} is of no known file type`);
      callback?.(undefined, path);
      return;
    }
    const request = { ...asked, type };
    if (this.isLoaded(path)) this.deliver(request);
    else if (channelType !== EResHttpType.none) this.place(request, this.channels[channelType]);
  }

  release(path: string, requester: object | undefined, now: boolean): void {
    if (requester && this.isPending(path, requester)) {
      const matches = (request: RemoteRequest) => request.path === path && request.requester === requester;
      for (const channel of this.all) {
        channel.cancelWaiting(matches);
        channel.cancelCurrent(matches);
      }
      this.cancelResting(matches);
      return;
    }
    const uses = this.uses.get(path);
    if (uses) {
      this.uses.set(path, uses - 1);
      this.givenBack.set(path, clock.now());
    }
    if (now) this.destroyIfUnused(path);
  }

  destroyIfUnused(path: string): void {
    if (this.uses.get(path) === 0) this.destroy(path);
  }

  sweep(): void {
    for (const path of this.uses.keys()) this.destroyIfUnused(path);
    if (this.nextSweep !== undefined) this.nextSweep = clock.now() + SWEEP_INTERVAL;
  }

  /** The files that nobody uses, so that they can be destroyed when memory runs short. */
  spares(): Spare[] {
    return [...this.uses]
      .filter(([, uses]) => uses === 0)
      .map(([path]) => ({ since: this.givenBack.get(path) ?? 0, free: () => this.destroyIfUnused(path) }));
  }

  forceClear(path: string, channelType: EResHttpType): void {
    if (channelType === EResHttpType.none) return;
    const matches = (request: RemoteRequest) => request.path === path;
    this.channels[channelType].cancelWaiting(matches);
    for (const channel of this.all) channel.cancelCurrent(matches);
    this.cancelResting(matches);
    if (this.uses.has(path)) this.destroy(path);
  }

  private isPending(path: string, requester: object | undefined): boolean {
    const matches = (request: RemoteRequest) => request.path === path && request.requester === requester;
    return this.all.some((channel) => channel.has(matches)) || [...this.resting.keys()].some(matches);
  }

  private cancelResting(matches: (request: RemoteRequest) => boolean): void {
    for (const [request, timer] of this.resting) {
      if (!matches(request)) continue;
      timer.cancel();
      this.resting.delete(request);
    }
  }

  private makeAgain(request: RemoteRequest, channel: Channel): void {
    const make = () => {
      this.resting.delete(request);
      this.place(request, channel);
    };
    this.resting.set(request, clock.after(RETRY_MS, make));
  }

  private place(request: RemoteRequest, own: Channel): void {
    const channel = own.busy ? this.spareChannel() : own;
    if (channel) this.begin(request, channel);
    else own.enqueue(request);
  }

  private spareChannel(): Channel | undefined {
    return this.lendable.find((channel) => channel.idle);
  }

  private tick(): void {
    for (const channel of this.all) if (!channel.busy) this.beginHead(channel, channel);
    for (const channel of this.all) if (channel.waiting.length > 0) this.beginHead(channel, this.spareChannel());
    if (this.nextSweep !== undefined && clock.now() >= this.nextSweep) this.sweep();
  }

  private beginHead(queue: Channel, carrier: Channel | undefined): void {
    const request = carrier && queue.waiting.shift();
    if (carrier && request) this.begin(request, carrier);
  }

  private begin(request: RemoteRequest, channel: Channel): void {
    const { path, type } = request;
    if (this.isLoaded(path)) {
      contain(`The receiver of ${path}`, () => this.deliver(request));
      return;
    }
    channel.busy = true;
    channel.current = request;
    void loader.loadUrl(this.addressOf(path), type).then((resource) => this.finish(channel, path, resource));
  }

  private finish(channel: Channel, path: string, resource: unknown): void {
    const request = channel.current;
    channel.busy = false;
    channel.current = undefined;
    const arrived = resource !== undefined;
    if (!arrived && loader.isGone(this.addressOf(path))) updatePort.noticeUpdate();
    // Count the file as loaded only if it still is: if two requests shared this download, the first one's callback may
    // have destroyed the file already.
    if (!this.isLoaded(path) && loader.get(this.addressOf(path)) !== undefined) {
      this.uses.set(path, 0);
      this.givenBack.set(path, clock.now());
      loader.keep(this.addressOf(path));
    }
    if (!request) return;
    if (arrived) this.begin(request, channel);
    else if (request.isPatient) this.makeAgain(request, channel);
    else contain(`The receiver of ${path}`, () => request.callback?.(undefined, path));
  }

  private deliver({ path, callback }: RemoteRequest): void {
    if (!callback) return;
    this.uses.set(path, (this.uses.get(path) ?? 0) + 1);
    callback(loader.get(this.addressOf(path)), path);
  }

  private destroy(path: string): void {
    this.uses.delete(path);
    this.givenBack.delete(path);
    loader.release(this.addressOf(path));
  }
}
