import { createHash } from 'node:crypto';
import { unzipSync } from 'fflate';
import type { DeviceInfo, NativeAnswer, NativeRequest } from '#platform/messages';
import { EUpdateCode } from '#platform/update/UpdateConst';
import { issueToken } from '#server/web/accounts';
import type { Player } from './Player';

type Request<Name> = NativeRequest & { evtName: Name };

/** This function runs in the page, before the game's script. */
function installShell(nativeRuntime: boolean): void {
  const ask = (message: string): Promise<string[]> => Reflect.get(globalThis, 'askShell')(message);
  globalThis.nativeShell = {
    nativeRuntime,
    call(name, message) {
      if (name !== 'callNative') throw new Error(`The game told the shell: ${message}`);
      const answered = ask(message).then((answers) => answers.map((answer) => nativeCallback?.('callTs', answer)));
      Reflect.get(globalThis, 'probe').track(answered);
    },
  };
  // Channel builds connect with TLS only, which the local server does not speak. So the addresses are noted here and
  // reached without TLS.
  const secured: string[] = [];
  const plain = (address: string) => {
    if (/^(wss|https):/.test(address)) secured.push(address);
    return address.replace(/^(ws|http)s:/, '$1:');
  };
  const { fetch, WebSocket } = globalThis;
  Object.assign(globalThis, {
    secured,
    fetch: (address: string, options?: RequestInit) => fetch(plain(address), options),
    WebSocket: class extends WebSocket {
      constructor(address: string) {
        super(plain(address));
      }
    },
  });
}

/** Stands in for the native app around the game: a channel's SDK, the device's data and the installer of patches. */
export class StandInShell {
  /** The user that the SDK reports. The name contains characters that must be encoded in a query string. */
  user = '玩家 1&2+3';
  isNormal = true;
  readonly device: DeviceInfo = { channelId: '12', deviceNum: 'device#1', deviceType: '机型 A&B', deviceOS: '14' };
  private readonly requests: NativeRequest[] = [];
  /** Patched files by their path below the page. */
  private readonly files = new Map<string, Uint8Array>();

  constructor(private readonly player: Player) {}

  /**
   * With `nativeRuntime` the shell can install updates; without it, it is a plain web view. With `isLate` it appears
   * only after the game has started.
   */
  async attach({ nativeRuntime = false, isLate = false } = {}): Promise<this> {
    const { page } = this.player;
    await page.exposeFunction('askShell', (text: string) => {
      const request: NativeRequest = JSON.parse(text);
      this.requests.push(request);
      return this.answer(request).map((answer) => JSON.stringify(answer));
    });
    if (isLate) await page.evaluate(installShell, nativeRuntime);
    else await page.addInitScript(installShell, nativeRuntime);
    await page.route(
      ({ pathname }) => this.files.has(pathname.slice(1)),
      (route) =>
        route.fulfill({ body: Buffer.from(this.files.get(new URL(route.request().url()).pathname.slice(1)) ?? []) }),
    );
    return this;
  }

  /** What the game has sent under an event name, oldest first. */
  heard<Name extends NativeRequest['evtName']>(name: Name): Request<Name>[] {
    return this.requests.filter((request): request is Request<Name> => request.evtName === name);
  }

  /** The addresses that the game tried to reach over TLS. */
  securedAddresses(): Promise<string[]> {
    return this.player.page.evaluate(() => Reflect.get(globalThis, 'secured'));
  }

  /** Sends messages that the game has not asked for. */
  async say(...messages: (NativeAnswer | string)[]): Promise<void> {
    const texts = messages.map((message) => (typeof message === 'string' ? message : JSON.stringify(message)));
    await this.player.page.evaluate((all) => all.map((text) => nativeCallback?.('callTs', text)), texts);
    await this.player.wait(0);
  }

  /** Fetches, verifies and unpacks the patches last asked for. `finishUpdate` then has the game restart. */
  async installPatches(): Promise<void> {
    const { updateInfo = [], patchUrl } = this.heard('updateZip').at(-1) ?? {};
    const progress = (code: number, params?: string) => this.say({ evtName: 'updateZip', code, params });
    const archives = new Map<string, Uint8Array>();
    for (const { version, time, size, sha256 } of updateInfo) {
      const bytes = new Uint8Array(await (await fetch(`${patchUrl}${version}/${time}/patch.zip`)).arrayBuffer());
      const isIntact =
        bytes.length === size && (!sha256 || createHash('sha256').update(bytes).digest('hex') === sha256);
      if (!isIntact) return progress(EUpdateCode.patchSizeErr);
      archives.set(version, bytes);
      await progress(EUpdateCode.patchDownSize, String(size));
    }
    await progress(EUpdateCode.startCompess);
    for (const [version, archive] of archives) {
      for (const [path, content] of Object.entries(unzipSync(archive))) {
        this.files.set(path, content);
        await progress(EUpdateCode.compessFile);
      }
      await progress(EUpdateCode.compessSuccess, version);
    }
  }

  async finishUpdate(): Promise<void> {
    await this.say({ evtName: 'updateZip', code: EUpdateCode.updateSucess });
    const restarted = this.player.page.waitForEvent('load');
    // The game's restart reloads the page while this wait runs, so the wait may fail.
    await this.player.wait(200).catch(() => {});
    await restarted;
  }

  private answer({ evtName }: NativeRequest): NativeAnswer[] {
    const { user: uid, device, isNormal } = this;
    switch (evtName) {
      case 'deviceInfo':
        // The game never asks the publisher's own SDK for the height of the notch, so the SDK sends it together with
        // the device's data.
        return [
          { evtName, ...device },
          { evtName: 'hairSize', height: 0, isNormal },
        ];
      case 'hairSize':
        return [{ evtName, height: 0, isNormal }];
      case 'activeDevice':
        return [{ evtName, ...device }];
      case 'login':
      case 'switchAccount':
        return [{ evtName, isSuccess: true, uid, channelId: device.channelId, token: issueToken(uid), timestamp: 1 }];
      case 'logout':
      case 'quit':
        return [{ evtName }];
      case 'clearDir':
        this.files.clear();
        return [{ evtName, isSuccess: true }];
      default:
        return [];
    }
  }
}
