import { loader, type Texture } from '#engine';

const BY_FOLDER: Partial<Record<string, string>> = {
  hero: 'ui_awaited_head',
  herocard: 'ui_awaited_card',
  item: 'ui_awaited_icon',
  skill: 'ui_awaited_icon',
};

/** The picture to show while an icon is loading. */
export function placeholderFor(iconPath: string): Texture | undefined {
  const name = BY_FOLDER[iconPath.slice(0, iconPath.indexOf('/'))];
  return name ? loader.getTexture(name) : undefined;
}
