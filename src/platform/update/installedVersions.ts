import { storage } from '#engine';
import type { Branch, VersionManifest } from './patchRules';
import { VERSION_KEYS } from './UpdateConst';

type Kind = keyof typeof VERSION_KEYS;

/** A branch, followed by the version of a patch. */
const UNPACKED_MARK = /^(normal|taste)\d+\.\d+\.\d+$/;

const byKind = (manifest: VersionManifest): [Kind, string][] => [
  ['normal', manifest.version],
  ['taste', manifest.tasteVersion],
  ['base', manifest.baseVersion],
];

/** What the device remembers of the patches on top of its package. */
export const installed = {
  /** The empty text when none is stored. */
  version: (kind: Kind): string => storage.get(VERSION_KEYS[kind]) ?? '',

  setVersion: (kind: Kind, version: string): void => storage.set(VERSION_KEYS[kind], version),

  isUnpacked: (branch: Branch, version: string): boolean => storage.get(branch + version) === 'true',

  markUnpacked: (branch: Branch, version: string): void => storage.set(branch + version, 'true'),

  /** False after another package has been installed over the one that was patched, and on a first run. */
  belongsTo({ baseVersion }: VersionManifest): boolean {
    const base = installed.version('base');
    return base ? base === baseVersion : baseVersion <= installed.version('normal');
  },

  fillFrom(manifest: VersionManifest): void {
    for (const [kind, version] of byKind(manifest)) if (!installed.version(kind)) installed.setVersion(kind, version);
  },

  /** The downloads are gone, so the package is all that there is. An update that broke off has marks of newer patches. */
  resetTo(manifest: VersionManifest): void {
    for (const key of storage.keys()) if (UNPACKED_MARK.test(key)) storage.remove(key);
    for (const [kind, version] of byKind(manifest)) installed.setVersion(kind, version);
  },
};
