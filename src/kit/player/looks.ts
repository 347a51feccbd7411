import { escapeMarkup } from '#engine';
import { getNameByZoneAndStr } from '#framework/util/StringUtil';
import type { HeadInfo } from '#items/widgets/HeadSlot';
import { lookOf } from '#looks/catalogues';
import { lookType } from '#looks/lookIds';

/** The name styles end here. */
const HIGHEST_OFFICE = 13;

/** Any record that describes another player. A `HeadSlot` takes it too. */
export interface ShownPlayer extends HeadInfo {
  name: string;
  zone_id?: number;
  /** For a record without looks. */
  vip?: number;
}

/** How a name is given its server: "S1.名", "[S1]名" or "名 S1". */
export type ServerMark = 'prefix' | 'bracket' | 'suffix';

export const titleOf = (player: HeadInfo | undefined): number => lookOf(player?.looks, lookType.title);

export const officeOf = ({ looks, vip = 0 }: Pick<ShownPlayer, 'looks' | 'vip'>): number =>
  Math.min(lookOf(looks, lookType.vip) || vip, HIGHEST_OFFICE);

/** Plain text, for a label's `text`. A record without a server gets no mark. */
export function nameText({ name, zone_id }: Pick<ShownPlayer, 'name' | 'zone_id'>, mark?: ServerMark): string {
  if (!mark || !zone_id) return name;
  const marked = {
    prefix: getNameByZoneAndStr(zone_id, name),
    bracket: `[S${zone_id}]${name}`,
    suffix: `${name} S${zone_id}`,
  };
  return marked[mark];
}

/** The same for rich text, such as a tip or a line of a log. */
export const nameMarkup = (...named: Parameters<typeof nameText>): string => escapeMarkup(nameText(...named));
