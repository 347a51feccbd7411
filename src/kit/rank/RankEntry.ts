import { assign } from '#engine/assign';
import { RoleCtrl, VRdBase, Widget } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { card, column, defineSkin, type Label, label, widget } from '#ui';
import type { ServerMark, ShownPlayer } from '../player/looks';
import { PlayerName } from '../player/PlayerName';
import { RankMark } from './RankMark';

/** A line of a ranking. All texts are plain text, not markup. */
export interface RankLine {
  /** The rank; 0 if the player is not ranked. */
  rank: number;
  /** The player, or the leader of a guild. Without one, the line has no portrait and no name. */
  player?: ShownPlayer;
  server?: ServerMark;
  /** The name of a guild or a realm, shown above the player's name. The player's VIP badge is then hidden. */
  heading?: string;
  hidesTitle?: boolean;
  /** A text below the name. */
  note?: string;
  /** The text above the value, at the right of the line. */
  caption?: string;
  value: string;
  /** The text below the value. */
  detail?: string;
}

/** The player's own data, for the line with the player's own rank. */
export function ownPlayer(): ShownPlayer | undefined {
  const role = RoleCtrl.gInst().getRoleInfo();
  return role && { role_id: role.rid, name: role.name, lev: role.lev, looks: role.looks, zone_id: role.zone_id };
}

/** Sets a label's text, and hides the label if the text is empty. */
export const write = (target: Label, text = '') => assign(target, { text, visible: text !== '' });

/** The parts that say who a line is about: portrait, heading, name and note. */
export const whoParts = (nameWidth: number) => [
  widget('item', HeadSlot, { scale: 0.84 }),
  column(
    { width: '100%', padding: [0, 0, 0, 8], align: 'start', touchable: false },
    label('headingLab', { style: 'strong', maxLines: 1, maxWidth: nameWidth + 36 }),
    widget('playerName', PlayerName, { nameWidth }),
    label('noteLab', { style: 'small', maxLines: 1 }),
  ),
];

type WhoParts = { item: HeadSlot; headingLab: Label; playerName: PlayerName; noteLab: Label };

export function showWho({ item, headingLab, playerName, noteLab }: WhoParts, line: RankLine): void {
  const { player, server, heading, hidesTitle, note } = line;
  item.updateData(player);
  write(headingLab, heading);
  write(noteLab, note);
  assign(playerName, { visible: Boolean(player), server, showsBadge: !heading, showsTitle: !hidesTitle });
  if (player) playerName.show(player);
}

const entrySkin = defineSkin(
  'kit/RankEntrySkin',
  { layout: 'row', width: '100%', minHeight: 88, gap: 10, align: 'center' },
  widget('mark', RankMark),
  whoParts(188),
  column(
    { align: 'end', touchable: false },
    label('descLabel', { style: 'note' }),
    label('scoreLab', { style: 'accent', maxWidth: 140, align: 'right' }),
    label('detailLab', { style: 'small' }),
  ),
);

/** The contents of a line in a ranking, without a background: rank, portrait, name and value. */
export class RankEntry extends Widget.of(entrySkin) {
  show(line: RankLine): void {
    const { parts } = this;
    parts.mark.show(line.rank);
    showWho(parts, line);
    write(parts.descLabel, line.caption);
    write(parts.scoreLab, line.value);
    write(parts.detailLab, line.detail);
  }
}

export const ENTRY_PADDING = [10, 18, 14, 10] as const;

const rowSkin = defineSkin('kit/RankItemSkin', card({ padding: ENTRY_PADDING }, widget('entry', RankEntry)));

export class RankItem extends VRdBase.of(rowSkin)<RankLine> {
  protected override dataChanged(line: RankLine): void {
    this.parts.entry.show(line);
  }
}

/** The line with the player's own rank, on a highlighted card. `name` becomes the name of its `RankEntry`. */
export const ownLine = <Name extends string>(name: Name) =>
  card({ tone: 'lit', padding: ENTRY_PADDING }, widget(name, RankEntry, { visible: false }));
