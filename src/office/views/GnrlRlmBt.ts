/*
 * Draws one realm's banner and reports taps on it through backFun. It doesn't select itself: the
 * owner calls setSelect, which turns the halo, the looping effect and the bobbing on or off
 * together.
 */
import { Ease, Tween } from '#engine';
import { discardChildren, Widget } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, roundButton } from '#ui';
import { GnrlConst, OfficeEffect } from '../GnrlConst';
import { GnrlCtrl } from '../GnrlCtrl';

/**
 * Pixels of the rise, and the time for each direction, so a full bob takes 2000 ms.
 */
const BOB = { height: 20, ms: 1000 };

const skin = defineSkin(
  'generaloffice/GnrlRlmBtSk',
  { width: 124, height: 400 },
  group(
    'realmGroup',
    { width: 124, height: 340, solid: true },
    image('halo', 'ui_radiance', { size: 340, centerX: 0, centerY: -40, visible: false, touchable: false }),
    image('realmImg'),
    group('effectGroup', { x: 62, y: 144, size: 0, touchable: false }),
  ),
  roundButton('lookBtn', 'search', { centerX: 0, bottom: 0 }),
);

/** The banner of a realm to summon from, and the button that shows its odds. */
export class GnrlRlmBt extends Widget.of(skin) {
  /**
   * While this is unset, a tap on the banner does nothing.
   */
  backFun: ((realm: number) => unknown) | undefined;

  constructor(readonly realm: number) {
    super();
    this.parts.realmImg.source = GnrlConst.BTIMG_SGC[realm] ?? '';
    this.addVTapLit(this, () => this.backFun?.(realm));
    this.tap(this.parts.lookBtn, () => GnrlCtrl.gInst().openProUi(realm));
  }

  setSelect(isSelected: boolean): void {
    const { realmGroup, effectGroup, halo } = this.parts;
    // Clears everything first, even when selecting, so that choosing the same banner twice doesn't
    // stack effects or tweens. Removing a tween leaves the banner wherever it was, say at -13,
    // hence the reset of y.
    discardChildren(effectGroup);
    Tween.remove(realmGroup);
    realmGroup.y = 0;
    halo.visible = isSelected;
    if (!isSelected) return;
    playEffect(effectGroup, OfficeEffect.realmChosen, { loop: true });
    Tween.of(realmGroup, { loop: true })
      .to({ y: -BOB.height }, BOB.ms, Ease.sineInOut)
      .to({ y: 0 }, BOB.ms, Ease.sineInOut);
  }
}
