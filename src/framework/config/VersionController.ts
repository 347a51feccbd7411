import { host } from '#engine';
import { Singleton } from '../core/Singleton';
import { Http } from '../http/Http';
import { mapAddress, RESOURCE_VERSION, VERSION_LIST_ADDRESS, type VersionList } from './versions';

/** Translates resource addresses for a published build, whose file names contain hashes. */
export class VersionController extends Singleton {
  readonly curVer = RESOURCE_VERSION;
  private list: VersionList | undefined;

  /** Loads the version list. Rejects if the list can't be loaded. */
  async init(): Promise<void> {
    const text = (await host.takeVersionList()) || (await this.ask());
    this.list = JSON.parse(text ?? '');
  }

  getVirtualUrl(address: string): string {
    return this.list ? mapAddress(address, this.list) : address;
  }

  /** Whether the site has been built anew since the page was opened. The files that the page needs may then be gone. */
  async isOutdated(): Promise<boolean> {
    try {
      const list: VersionList = JSON.parse((await this.ask()) ?? '');
      return JSON.stringify(list) !== JSON.stringify(this.list);
    } catch {
      return false;
    }
  }

  private ask(): Promise<string | undefined> {
    return new Promise((resolve, reject) => {
      Http.gInst().httpGet(VERSION_LIST_ADDRESS, 3, resolve, () => reject(new Error('No version list')));
    });
  }
}
