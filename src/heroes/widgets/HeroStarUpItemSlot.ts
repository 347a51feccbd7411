import { scaleValue, Widget } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin, label, redDot, strip, widget } from '#ui';
import type { MaterialNode } from '../growth/materials';
import { HeroConst } from '../roster/HeroConst';
import { heroIcon } from './cardRecord';
import { HeroEffect } from './HeroEffect';
import { HeroItemSlot } from './HeroItemSlot';
import { CARD_HEIGHT, CARD_WIDTH } from './HeroItemSlot.skin';

const MIDDLE = { x: CARD_WIDTH / 2, y: CARD_HEIGHT / 2 };

const skin = defineSkin(
  'hero/HeroStarUpItemSlotSkin',
  { width: CARD_WIDTH, height: CARD_HEIGHT + 44, solid: true, touchChildren: false },
  widget('card', () => new HeroItemSlot(true), { ...MIDDLE, anchorCenter: true }),
  strip(
    { minWidth: CARD_WIDTH, minHeight: 40, padding: 0, centerX: 0, bottom: 0 },
    label('count', { style: 'lightLarge' }),
  ),
  redDot('redImg'),
);

/**
 * A material slot of a star-up, a wake or a fusion, 150 x 244. It shows which heroes it takes, and how many of them
 * have been chosen.
 */
export class HeroStarUpItemSlot extends Widget.of(skin) {
  node: MaterialNode | undefined;

  /** Shows an empty material slot. */
  updateData(node: MaterialNode, onTap?: (node: MaterialNode) => unknown): void {
    const { card } = this.parts;
    this.node = node;
    card.updateData({ base_id: 0, star: node.star });
    card.setFace(
      node.name,
      node.base_id ? heroIcon(node) : 'randomcard',
      node.realm ? HeroConst.HREICLS_SGC[node.realm] : '',
    );
    this.setNum(0, node.num);
    if (onTap) this.tap(this, () => onTap(node), scaleValue);
  }

  setNum(chosen: number, need: number): void {
    this.parts.count.text = `${chosen}/${need}`;
    this.parts.card.setGray(chosen > 0);
  }

  setRed(isShown: boolean): void {
    this.parts.redImg.visible = isShown;
  }

  /** Makes the card pop, as when material is put in. */
  setTween(): void {
    this.parts.card.setTween();
    playEffect(this, HeroEffect.materialIn, MIDDLE);
  }

  /** Makes the card burn, as when its material is fused. */
  playRongHeEffect(): void {
    playEffect(this, HeroEffect.materialFused, MIDDLE);
  }
}
