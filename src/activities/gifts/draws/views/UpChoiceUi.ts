/*
 * Lets the player tick one candidate of a draw and hands the choice back through a callback. The
 * window keeps no state: the tick is an argument of `show`, which starts with the draw's present
 * choice.
 */
import { ViewUiBase } from '#framework';
import { cancelOr, defineSkin, dialog, list } from '#ui';
import { ChoiceCell } from '../../views/ChoiceCell';
import type { EventDraw } from '../EventDraws';

const skin = defineSkin(
  'swingGift/UpChoiceSkin',
  dialog({}, list('choices', ChoiceCell, { direction: 'horizontal' }), cancelOr('确定')),
);

/** The window in which the player chooses the hero or the artifact that a draw features. */
export class UpChoiceUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
  }

  show(draw: EventDraw, choose: (baseId: number) => unknown, ticked = draw.ups[0]?.base_id): void {
    const { titleLabel, choices, okBtn } = this.parts;
    const is_hero = draw.kind !== 'chosenArtifact';
    titleLabel.text = is_hero ? '选择UP武将' : '选择心愿神器';
    choices.items = draw.up_list.map(({ base_id }) => ({
      base_id,
      is_hero,
      isChosen: base_id === ticked,
      // A pick only shows the window again with another tick. `choose` runs when the player
      // confirms.
      pick: () => this.show(draw, choose, base_id),
    }));
    this.tap(okBtn, () => {
      // With nothing ticked, as when the draw has no choice yet, confirming does nothing.
      if (ticked) choose(ticked);
    });
  }
}
