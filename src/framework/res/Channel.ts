import type { ResourceType } from '#engine/formats';
import { EResHttpItemType } from './NResMgrConst';

export interface RemoteRequest {
  path: string;
  type: ResourceType;
  itemType: EResHttpItemType;
  requester: object | undefined;
  callback: ((resource: unknown, path: string) => void) | undefined;
  /** True requests the file again after a failure, until it arrives. The callback then never hears of a failure. */
  isPatient?: boolean;
}

/** A loading channel: the request that is being carried out, and those that are waiting. */
export class Channel {
  /** True until the download has ended, even if the request has been cancelled. */
  busy = false;
  /** The request for which a file is being downloaded. Undefined if that request has been cancelled. */
  current: RemoteRequest | undefined;
  waiting: RemoteRequest[] = [];

  /** `urgent` lists the types of files that are loaded before all others, the most urgent type first. */
  constructor(private readonly urgent: EResHttpItemType[]) {}

  get idle(): boolean {
    return !this.busy && this.waiting.length === 0;
  }

  enqueue(request: RemoteRequest): void {
    const rank = this.rank(request);
    // Put a mini map before all waiting requests, even those for other mini maps: only the newest one is still needed.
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
