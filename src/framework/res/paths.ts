import type { ResourceType } from '#engine/formats';
import { EResHttpItemType, EResHttpType } from './NResMgrConst';

export const UI_FOLDER = 'assets/ui/';
export const ICON_FOLDER = 'assets/icon/';

/** The path of a picture in the UI folder. Use it as the `source` of an image. */
export const sourceOf = (file: string) => `${UI_FOLDER}${file}`;

const TYPES = new Map<string, ResourceType>([
  ['json', 'json'],
  ['manifest', 'json'],
  ['jpg', 'image'],
  ['png', 'image'],
  ['webp', 'image'],
  ['avif', 'image'],
  ['jmap', 'bytes'],
  ['m4a', 'sound'],
]);

export const extensionOf = (path: string): string => path.slice(path.lastIndexOf('.') + 1);

export const resourceTypeOf = (path: string): ResourceType | undefined => TYPES.get(extensionOf(path));

/** The channel on which a frame-animated clip's files are loaded. */
export const clipChannel = (itemType: EResHttpItemType): EResHttpType =>
  itemType === EResHttpItemType.mc ? EResHttpType.model : EResHttpType.effect;
