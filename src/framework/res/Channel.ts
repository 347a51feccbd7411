import type { ResourceType } from '#engine/formats';
import { EResHttpItemType } from './NResMgrConst';

export interface RemoteRequest {
  path: string;
  type: ResourceType;
  itemType: EResHttpItemType;
  requester: object | undefined;
  callback: ((resource: unknown, path: string) => void) | undefined;
  /** Made again a while after a failure, of which the callback then never hears. */
  isPatient?: boolean;
}

/** One loading channel: the request that it carries and those that wait for it. */
export class Channel {
  /** Stays set until the download ends, even when its request was cancelled. */
  busy = false;
  /** The request to answer when the download ends. */
  current: RemoteRequest | undefined;
  waiting: RemoteRequest[] = [];

  /** `urgent` lists the item types that wait ahead of the rest, most urgent first. */
  constructor(private readonly urgent: EResHttpItemType[]) {}

  get idle(): boolean {
    return !this.busy && this.waiting.length === 0;
  }

  enqueue(request: RemoteRequest): void {
    const rank = this.rank(request);
    // Only the newest mini map is still wanted, so it overtakes its own kind too.
    const overtakes = request.itemType === EResHttpItemType.mini && this.urgent.includes(request.itemType);
    const place = overtakes ? 0 : this.waiting.findLastIndex((other) => this.rank(other) <= rank) + 1;
    this.waiting.splice(place, 0, request);
  }

  has(matches: (request: RemoteRequest) => boolean): boolean {
    return (this.current !== undefined && matches(this.current)) || this.waiting.some(matches);
  }

  cancelWaiting(matches: (request: RemoteRequest) => boolean): void {
    this.waiting = this.waiting.filter((request) => !matches(request));
  }

  cancelCurrent(matches: (request: RemoteRequest) => boolean): void {
    if (this.current && matches(this.current)) this.current = undefined;
  }

  private rank({ itemType }: RemoteRequest): number {
    const rank = this.urgent.indexOf(itemType);
    return rank < 0 ? this.urgent.length : rank;
  }
}
