import { Ease, Tween } from '#engine';
import { assign } from '#engine/assign';
import { discardChildren, Widget } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, label, row, widget } from '#ui';
import { HeroConst } from '../roster/HeroConst';
import { getHName } from '../roster/rosterRules';
import { heroBases } from '../roster/tables';
import type { CardRecord } from './cardRecord';
import { HeroEffect } from './HeroEffect';
import { HeroFigure } from './HeroFigure';
import { HeroStars } from './HeroStars';

/** The height of the name board at the bottom of a stage's picture. */
export const BOARD_HEIGHT = 54;
const FEET = { centerX: 0, bottom: BOARD_HEIGHT + 8 } as const;
const BOB = { low: 130, high: 160, ms: 800 };

const skin = defineSkin(
  'hero/PodiumSkin',
  { width: 320, height: 360, touchable: false },
  group('underfoot', { ...FEET, size: 0 }),
  group('modelGroup', { ...FEET, size: 0 }),
  image('picImg', { centerX: 0, bottom: BOB.low }),
  group('effectGroup', { ...FEET, size: 0 }),
  row(
    'infoGroup',
    { centerX: 0, bottom: 8, height: 42, gap: 4 },
    image('realmImg', { size: 32 }),
    label('nameLabel', { style: 'lightHeading', fontSize: 28 }),
    label('levLabel', { style: 'lightSmall' }),
    widget('stars', HeroStars, { scale: 0.7 }),
  ),
);

/**
 * A place on a stage: a hero's figure above its name, or a sign that bobs until somebody stands there. The signs'
 * pictures are in the sheet of the general's office.
 */
export class Podium extends Widget.of(skin) {
  /** A negative scale turns the figure to the left. */
  figureScale = 1.3;

  constructor() {
    super();
    this.clear();
  }

  /** Shows a hero, who appears in the effect `entrance` if that is given. */
  show(hero: CardRecord, entrance?: number): void {
    const { modelGroup, effectGroup, infoGroup, realmImg, nameLabel, levLabel, stars } = this.parts;
    const { name = '', realm = 0 } = heroBases.row(hero.base_id) ?? {};
    this.clear();
    modelGroup.scaleX = this.figureScale;
    modelGroup.scaleY = Math.abs(this.figureScale);
    modelGroup.addChild(new HeroFigure()).show(hero);
    infoGroup.visible = true;
    realmImg.source = HeroConst.HREICLS_SGC[realm] ?? '';
    nameLabel.text = getHName(hero.wakeLev, name);
    levLabel.text = hero.lev ? `Lv.${hero.lev}` : '';
    stars.show(hero.star, hero.wakeLev);
    if (entrance) playEffect(effectGroup, entrance, { scale: 1.5 });
  }

  /** Shows the sign for a hero that the player has yet to pick or, with `unknown`, for a result that is still open. */
  showVacant(unknown = false): void {
    const { picImg, underfoot } = this.parts;
    this.clear();
    playEffect(underfoot, HeroEffect.vacant, { loop: true });
    assign(picImg, { source: unknown ? 'jjf_pic_wh' : 'jjf_pic_gth', visible: true, bottom: BOB.low });
    Tween.of(picImg, { loop: true })
      .to({ bottom: BOB.high }, BOB.ms, Ease.sineInOut)
      .to({ bottom: BOB.low }, BOB.ms, Ease.sineInOut);
  }

  /** Plays an effect in front of the hero. */
  play(effect: number): void {
    playEffect(this.parts.effectGroup, effect, { scale: 2 });
  }

  clear(): void {
    const { underfoot, modelGroup, effectGroup, picImg, infoGroup } = this.parts;
    for (const layer of [underfoot, modelGroup, effectGroup]) discardChildren(layer);
    Tween.remove(picImg);
    picImg.visible = infoGroup.visible = false;
  }
}
