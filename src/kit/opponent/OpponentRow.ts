/*
 * Shows one opponent as a card: rank, name, lines and button at the top, portraits below. The list
 * hands its item to `dataChanged`, which sets the parts from it, including those for which the
 * item has no data, because a row is reused for other opponents.
 */
import { VRdBase } from '#framework';
import { button, card, column, defineSkin, label, row, widget } from '#ui';
import { LineUpHeads, type ShownLineUp } from '../player/LineUpPreview';
import { PlayerName } from '../player/PlayerName';
import { RankMark } from '../rank/RankMark';
import type { Opponent } from './opponent';

export interface ListedOpponent extends Opponent {
  rank?: number;
  heroes: ShownLineUp;
}

const skin = defineSkin(
  'kit/OpponentRow',
  card(
    column(
      { width: '100%', gap: 8 },
      row(
        { width: '100%', gap: 8 },
        widget('mark', RankMark),
        column(
          { width: '100%', align: 'start' },
          widget('playerName', PlayerName, { showsTitle: false }),
          label('linesLab', { style: 'small', width: '100%' }),
        ),
        button('actionBtn', '', { tone: 'primary', size: 'small' }),
      ),
      widget('heads', LineUpHeads, { scale: 0.78 }),
    ),
  ),
);

/** An opponent in a list, with the portraits of the heroes in the line-up. */
export class OpponentRow extends VRdBase.of(skin)<ListedOpponent> {
  protected override dataChanged({ player, server, rank, lines, heroes, action }: ListedOpponent): void {
    const { mark, playerName, linesLab, actionBtn, heads } = this.parts;
    // Only a missing rank hides the mark; a rank of 0 would still show it. The 0 passed below
    // merely satisfies `show` while the mark is hidden.
    mark.visible = rank !== undefined;
    mark.show(rank ?? 0);
    playerName.server = server;
    playerName.show(player);
    linesLab.text = lines.join('\n');
    heads.show(heroes);
    actionBtn.visible = Boolean(action);
    actionBtn.label = action?.caption ?? '';
    this.tap(actionBtn, () => action?.run());
  }
}
