export const RESOURCE_ROOT = 'resource/';
export const RESOURCE_VERSION = '1.01.52';
export const VERSION_LIST_ADDRESS = `${RESOURCE_ROOT}${RESOURCE_VERSION.replace('.', '_')}_version.json`;

/** For each resource path without its "assets/" or "config/", the hashed name without the extension. */
export type VersionList = Record<string, string>;

/** The address of a resource in the published build. A resource that is missing from `list` keeps its name. */
export function mapAddress(address: string, list: VersionList): string {
  const at = address.indexOf(RESOURCE_ROOT);
  if (at < 0) return address;
  const root = address.slice(0, at + RESOURCE_ROOT.length);
  const [path = ''] = address.slice(root.length).split('?v=');
  const folder = ['assets/', 'config/'].find((name) => path.startsWith(name)) ?? '';
  const key = path.slice(folder.length);
  return root + folder + (Object.hasOwn(list, key) ? list[key] + key.slice(key.lastIndexOf('.')) : key);
}
