/*
 * Draws an opponent as a column of figure, name panel, action button and price. All data comes in
 * through `show`, which takes the whole opponent or undefined and sets the parts anew, so one card
 * can go from an opponent to a vacant place and back.
 */
import { Widget } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { ItemCost } from '#items/widgets/ItemCost';
import { button, column, defineSkin, group, label, panel, widget } from '#ui';
import { PlayerFigure } from '../player/PlayerFigure';
import { PlayerName } from '../player/PlayerName';
import type { Opponent } from './opponent';

const skin = defineSkin(
  'kit/OpponentCard',
  { layout: 'column', width: 216, align: 'center', gap: 6 },
  column(
    'roleGroup',
    { solid: true, touchChildren: false, gap: 2 },
    group({ width: 216, height: 184 }, widget('figure', PlayerFigure, { centerX: 0, bottom: 0 })),
    panel(
      { tone: 'shade', width: 212, height: 92, padding: [0, 4], gap: 3, align: 'center', justify: 'center' },
      widget('playerName', PlayerName, { ground: 'dark', showsTitle: false, showsBadge: false, nameWidth: 204 }),
      label('linesLab', { style: 'outlinedSmall', align: 'center' }),
    ),
  ),
  button('actionBtn', '', { tone: 'primary', size: 'small' }),
  widget('cost', ItemCost, { mode: 'need', scale: 0.9 }),
);

/** An opponent's figure, with the name and a button below. It is 216 pixels wide and needs a bright scene behind it. */
export class OpponentCard extends Widget.of(skin) {
  /** Shows an opponent. Without one, the card says "虚位以待". */
  show(opponent: Opponent | undefined): void {
    const { roleGroup, figure, cost, playerName, linesLab, actionBtn } = this.parts;
    const action = opponent?.action;
    figure.show(opponent?.player);
    playerName.visible = Boolean(opponent);
    playerName.server = opponent?.server;
    // A vacant card keeps the old name inside the widget; hiding it above is what removes it from
    // view.
    if (opponent) playerName.show(opponent.player);
    // Only a missing opponent gives the fallback: empty `lines` join to '', which leaves the label
    // blank.
    linesLab.text = opponent?.lines.join('\n') ?? '虚位以待';
    cost.show(action?.cost);
    if (action) notePrice(actionBtn, action.cost?.num ?? 0);
    actionBtn.visible = Boolean(action);
    actionBtn.label = action?.caption ?? '';
    // Both taps are set again in `show`, so that they act on the opponent passed last.
    this.addVTapLit(roleGroup, () => opponent?.look?.());
    this.tap(actionBtn, () => action?.run());
  }
}
