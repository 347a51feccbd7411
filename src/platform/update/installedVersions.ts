import { storage } from '#engine';
import type { Branch, VersionManifest } from './patchRules';
import { VERSION_KEYS } from './UpdateConst';

type Kind = keyof typeof VERSION_KEYS;

/** A key that marks a patch as unpacked: the branch, followed by the patch's version. */
const UNPACKED_MARK = /^(normal|taste)\d+\.\d+\.\d+$/;

const byKind = (manifest: VersionManifest): [Kind, string][] => [
  ['normal', manifest.version],
  ['taste', manifest.tasteVersion],
  ['base', manifest.baseVersion],
];

/** What the device remembers about the installed package and the patches for it. */
export const installed = {
  /** The stored version, or an empty text if there is none. */
  version: (kind: Kind): string => storage.get(VERSION_KEYS[kind]) ?? '',

  setVersion: (kind: Kind, version: string): void => storage.set(VERSION_KEYS[kind], version),

  isUnpacked: (branch: Branch, version: string): boolean => storage.get(branch + version) === 'true',

  markUnpacked: (branch: Branch, version: string): void => storage.set(branch + version, 'true'),

  /**
   * Whether the stored versions belong to the installed package. False on a first run, and after a new package was
   * installed over a patched one.
   */
  belongsTo({ baseVersion }: VersionManifest): boolean {
    const base = installed.version('base');
    return base ? base === baseVersion : baseVersion <= installed.version('normal');
  },

  fillFrom(manifest: VersionManifest): void {
    for (const [kind, version] of byKind(manifest)) if (!installed.version(kind)) installed.setVersion(kind, version);
  },

  /**
   * Forgets all patches, because their files have been deleted. This includes patches that an interrupted update had
   * already unpacked.
   */
  resetTo(manifest: VersionManifest): void {
    for (const key of storage.keys()) if (UNPACKED_MARK.test(key)) storage.remove(key);
    for (const [kind, version] of byKind(manifest)) installed.setVersion(kind, version);
  },
};
