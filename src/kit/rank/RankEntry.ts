import { assign } from '#engine/assign';
import { RoleCtrl, VRdBase, Widget } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { card, column, defineSkin, type Label, label, widget } from '#ui';
import type { ServerMark, ShownPlayer } from '../player/looks';
import { PlayerName } from '../player/PlayerName';
import { RankMark } from './RankMark';

/** One place of any board. All its texts are plain. */
export interface RankLine {
  /** 0 for not ranked. */
  rank: number;
  /** For a guild, its leader. Absent leaves out the head and the name. */
  player?: ShownPlayer;
  server?: ServerMark;
  /** Above the name: a guild's or a realm's. The name then goes without its badge. */
  heading?: string;
  hidesTitle?: boolean;
  /** Beneath the name. */
  note?: string;
  /** At the right: the value, with a caption above and a detail beneath. */
  caption?: string;
  value: string;
  detail?: string;
}

/** The player, for the own line. */
export function ownPlayer(): ShownPlayer | undefined {
  const role = RoleCtrl.gInst().getRoleInfo();
  return role && { role_id: role.rid, name: role.name, lev: role.lev, looks: role.looks, zone_id: role.zone_id };
}

/** An empty text takes no room. */
export const write = (target: Label, text = '') => assign(target, { text, visible: text !== '' });

/** Who a line is about: head, heading, name and note. */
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

/** What a row or the own line holds, without a ground: place, head, name and value. */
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

/** The player's own line, on its lit card. The part is the `RankEntry`. */
export const ownLine = <Name extends string>(name: Name) =>
  card({ tone: 'lit', padding: ENTRY_PADDING }, widget(name, RankEntry, { visible: false }));
