import { afterEach, beforeEach, expect, vi } from 'vitest';
import { onReport } from '#engine/report';

interface Download {
  address: string;
  options: RequestInit | undefined;
  respond(response: Response): void;
}

/** Waits until all promises that can settle have settled. */
const settle = (): Promise<void> => new Promise((resolve) => setImmediate(resolve));

/** Stands in for the network in unit tests: a download ends only when the test answers it. */
export class FakeFiles {
  /**
   * The content of each address. Any other address answers 404. Images may have any content, and count as 100 by 50
   * pixels.
   */
  readonly files = new Map<string, unknown>();
  /** Every address asked for in this test, in order. */
  asked: string[] = [];
  open: Download[] = [];
  private reports: string[] = [];

  /**
   * Create one for all tests of a file. A test fails if it leaves a report that it has not taken with `takeReports`.
   */
  constructor() {
    onReport(({ message }) => this.reports.push(message));
    vi.stubGlobal('createImageBitmap', async () => ({ width: 100, height: 50 }));
    vi.stubGlobal('fetch', (address: string, options?: RequestInit) => this.fetch(address, options));
    beforeEach(() => {
      this.files.clear();
      this.asked = [];
    });
    afterEach(() => expect(this.takeReports()).toEqual([]));
  }

  add(files: Record<string, unknown>): void {
    for (const [address, content] of Object.entries(files)) this.files.set(address, content);
  }

  takeReports(): string[] {
    return this.reports.splice(0);
  }

  /** Ends the open downloads of one address. */
  async answer(address: string): Promise<void> {
    await settle();
    const content = this.files.get(address);
    const body = typeof content === 'string' ? content : JSON.stringify(content);
    for (const download of this.open.filter((each) => each.address === address)) {
      download.respond(new Response(body, { status: content === undefined ? 404 : 200 }));
    }
    await settle();
  }

  /** Ends all downloads, including those that start while it runs. */
  async answerAll(): Promise<void> {
    await settle();
    for (let next = this.open[0]; next; next = this.open[0]) await this.answer(next.address);
  }

  private fetch(address: string, options: RequestInit | undefined): Promise<Response> {
    this.asked.push(address);
    const { signal } = options ?? {};
    let download: Download;
    return new Promise<Response>((respond, fail) => {
      download = { address, options, respond };
      this.open.push(download);
      signal?.addEventListener('abort', () => fail(signal.reason));
    }).finally(() => {
      this.open = this.open.filter((each) => each !== download);
    });
  }
}
