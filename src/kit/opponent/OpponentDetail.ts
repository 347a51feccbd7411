/*
 * Lays out an opponent's portrait, name, lines and figure above the defending line-up and a row of
 * artifacts. `show` hands each part its share of the data; the artifacts take two passes, first
 * the items and then their levels.
 */
import { Widget } from '#framework';
import type { HeroData } from '#heroes/roster/HeroData';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { RewardRow } from '#items/widgets/RewardRow';
import { column, defineSkin, heading, label, panel, row, widget } from '#ui';
import { LineUpPreview, type ShownLineUp } from '../player/LineUpPreview';
import { PlayerFigure } from '../player/PlayerFigure';
import { PlayerName } from '../player/PlayerName';
import type { Opponent } from './opponent';

/**
 * Takes over three fields of `Opponent` but not its action, since nothing here starts a fight.
 */
interface Inspected extends Pick<Opponent, 'player' | 'server' | 'lines'> {
  heroes: ShownLineUp<HeroData>;
  artifacts?: readonly { base_id: number; lev: number; star: number }[];
  /** Called when the player taps a hero's card. */
  lookAt?(hero: HeroData): unknown;
}

const skin = defineSkin(
  'kit/OpponentDetail',
  { layout: 'column', width: '100%', gap: 10, align: 'center' },
  panel(
    { tone: 'well', width: '100%', padding: [12, 16] },
    row(
      { width: '100%', gap: 20 },
      widget('head', () => new HeadSlot(true)),
      column(
        { width: '100%', align: 'start', gap: 4 },
        widget('playerName', PlayerName, { nameWidth: 220 }),
        label('linesLab', { style: 'body' }),
      ),
      widget('figure', PlayerFigure, { touchable: false }),
    ),
  ),
  heading('', '防守阵容'),
  widget('lineUp', LineUpPreview, { scale: 0.9 }),
  widget('artifacts', RewardRow, { slotScale: 0.7, touchable: false }),
);

/** The contents of a dialog that shows an opponent before the fight. */
export class OpponentDetail extends Widget.of(skin) {
  show({ player, server, lines, heroes, artifacts = [], lookAt }: Inspected): void {
    const { parts } = this;
    parts.head.updateData(player);
    parts.playerName.server = server;
    parts.playerName.show(player);
    parts.linesLab.text = lines.join('\n');
    parts.figure.show(player);
    parts.lineUp.show(heroes, lookAt);
    // Without artifacts, the row is hidden instead of leaving an empty band in the column.
    parts.artifacts.visible = artifacts.length > 0;
    parts.artifacts.show(artifacts.map(({ base_id, star }) => ({ base_id, star })));
    // Levels are matched to slots by index, so this has to follow the `show` that fills the row.
    // An artifact for which there is no slot is skipped. An artifact with `lev` 7 gets the text
    // "7".
    for (const [index, { lev }] of artifacts.entries()) parts.artifacts.slots[index]?.setLevStr(String(lev));
  }
}
