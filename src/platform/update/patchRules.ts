/** Versions have the form M.mm.pp, so they can be compared as texts. */

/** The two clients that live side by side on a device; "taste" serves the pioneer servers. */
export type Branch = 'normal' | 'taste';

/** The patch information, which is the reply of "ver.php". */
export interface PatchInfo {
  /** The newest version of the normal branch. `res_time` is a part of the path to its patches. */
  res_version: string;
  res_time?: string;
  taste_res_version?: string;
  taste_res_time?: string;
  /** The oldest package that can still be updated. */
  parent_version?: string;
  /** The pioneer servers. Each text names several of them as "platform-zone-zone...". */
  taste_group?: string[];
  /** Channels that skip the update. */
  ban_channelids?: string[];
  /** Channels that keep their own login art. */
  res_channelids?: string[];
  /** Channels without the announcement service. */
  scsm_channelids?: string[];
  /** Channels without the customer-service button. */
  kfb_channelids?: string[];
  /** Channels whose customer service shows no contact lines. */
  akfb_channelids?: string[];
  /** Channels that pay with the store's product ids. */
  mpay_channelids?: string[];
  /** For each server platform, the last zone whose new players are spread over the recommended servers. */
  rd_channelids?: Record<string, number | string>;
  /** "1" allows the city's channel gift. */
  xcopen?: string;
}

export interface VersionManifest {
  version: string;
  tasteVersion: string;
  baseVersion: string;
}

export interface PatchVersionEntry {
  patchSize: number;
  patchTime: string;
  fileCount: number;
  /** The version that this patch updates from. */
  prevVerCode?: string;
  sha256?: string;
}

export type PatchChain = Record<string, PatchVersionEntry | undefined>;

export interface PatchItem {
  version: string;
  size: number;
  time: string;
  /** The checksum with which the shell verifies the download. */
  sha256?: string;
}

export interface PatchPlan {
  /** The patches to install, the oldest first. */
  patches: PatchItem[];
  bytes: number;
  files: number;
}

/**
 * Finds the patches that lead from the installed version to `target`. If the chain doesn't lead there, returns an error
 * text for the player.
 */
export function planPatches(
  chain: PatchChain,
  installed: string,
  target: string,
  isUnpacked: (version: string) => boolean,
): PatchPlan | string {
  const plan: PatchPlan = { patches: [], bytes: 0, files: 0 };
  const walked = new Set<string>();
  for (let version = target; version !== installed; ) {
    if (walked.has(version)) return '更新包信息解析失败!';
    walked.add(version);
    const entry = chain[version];
    if (!entry) return '更新包前置搜索信息缺失!';
    if (!isUnpacked(version)) {
      plan.patches.unshift({ version, size: entry.patchSize, time: entry.patchTime, sha256: entry.sha256 });
      plan.bytes += Number(entry.patchSize);
      plan.files += Number(entry.fileCount);
    }
    if (!entry.prevVerCode) return '更新包后置搜索信息缺失!';
    version = entry.prevVerCode;
  }
  return plan;
}

/** Writes a size as "500K" or "1.25M". `total` decides the unit. */
export function sizeText(bytes: number, total: number): string {
  const [unit, letter] = Math.ceil(total / 1024) < 1000 ? [1024, 'K'] : [1024 * 1024, 'M'];
  return `${Math.ceil((bytes * 100) / unit) / 100}${letter}`;
}

export function isPioneerServer(info: PatchInfo | undefined, platform: string, zoneId: number | string): boolean {
  const groups = Array.isArray(info?.taste_group) ? info.taste_group : [];
  return groups.some((group) => {
    const [groupPlatform, ...zones] = String(group).split('-');
    return groupPlatform === platform && zones.map(Number).includes(Number(zoneId));
  });
}
