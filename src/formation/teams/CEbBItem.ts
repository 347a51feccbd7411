/*
 * Draws the tab of one team and leaves it to the owner to tell each tab whether it is selected.
 */
import { Widget } from '#framework';
import { defineSkin, label, picture } from '#ui';

const skin = defineSkin(
  'comembattle/CEbBSk',
  { width: 76, height: 88, solid: true },
  picture('kf_bg_zllv2', { when: { selected: { source: 'kf_bg_zllv1' } } }),
  label('lb', { style: 'newfontStyle85', centerX: 0, top: 24, when: { selected: { style: 'outlinedGold' } } }),
);

/** A team's pennant, which works as its tab. */
export class CEbBItem extends Widget.of(skin) {
  constructor(index: number) {
    super();
    // The index counts from 0, so index 0 reads 1队.
    this.parts.lb.text = `${index + 1}队`;
  }

  setSelect(isSelected: boolean): void {
    // `selected` must match the key in the skin, which changes picture and text style together.
    this.currentState = isSelected ? 'selected' : '';
  }
}
