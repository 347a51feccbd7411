import { escapeMarkup } from '#engine';
import { getNameByZoneAndStr } from '#framework/util/StringUtil';
import type { HeadInfo } from '#items/widgets/HeadSlot';
import { lookOf } from '#looks/catalogues';
import { lookType } from '#looks/lookIds';

/** The highest VIP level with a text style and a badge of its own. */
const HIGHEST_OFFICE = 13;

/** A record that describes another player, from any message. You can also pass it to a `HeadSlot`. */
export interface ShownPlayer extends HeadInfo {
  name: string;
  zone_id?: number;
  /** The VIP level, for records without `looks`. */
  vip?: number;
}

/** How a name shows the player's server: as "S1.名", "[S1]名" or "名 S1". */
export type ServerMark = 'prefix' | 'bracket' | 'suffix';

export const titleOf = (player: HeadInfo | undefined): number => lookOf(player?.looks, lookType.title);

export const officeOf = ({ looks, vip = 0 }: Pick<ShownPlayer, 'looks' | 'vip'>): number =>
  Math.min(lookOf(looks, lookType.vip) || vip, HIGHEST_OFFICE);

/** A player's name as plain text, for a label's `text`. The server is added if the record has one. */
export function nameText({ name, zone_id }: Pick<ShownPlayer, 'name' | 'zone_id'>, mark?: ServerMark): string {
  if (!mark || !zone_id) return name;
  const marked = {
    prefix: getNameByZoneAndStr(zone_id, name),
    bracket: `[S${zone_id}]${name}`,
    suffix: `${name} S${zone_id}`,
  };
  return marked[mark];
}

/** A player's name for use in markup, such as a tip or a line of a log. */
export const nameMarkup = (...named: Parameters<typeof nameText>): string => escapeMarkup(nameText(...named));
