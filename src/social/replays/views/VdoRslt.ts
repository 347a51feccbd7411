/*
 * Shows a popup with both fighters and a verdict over each. The constructor only wires the buttons
 * and starts the rays turning; the names, heads and outcome arrive with `EVT0`, from which `show`
 * fills both sides.
 */
import { Tween } from '#engine';
import { FightCtrl } from '#fight/FightCtrl';
import { ViewUiBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { verdictPicture } from '#kit/replay/Versus';
import { button, defineSkin, dialog, group, image, label, nested, picture, repeat, row, widget } from '#ui';
import type { VdoRsltInfo } from '../VdoConst';
import { VdoCtrl } from '../VdoCtrl';

const TURN_MS = 3000;

const skin = defineSkin(
  'video/VdoRsltSk',
  dialog(
    { title: '战斗结果', gap: 24 },
    group(
      { width: '100%', height: 240 },
      image('shine', 'ui_radiance', { size: 300, centerY: -20, anchorCenter: true, touchable: false }),
      picture('lx_versus', { size: 80, center: true }),
      repeat('side', 2, (name, index) =>
        nested(
          name,
          { layout: 'column', width: 220, gap: 8, centerX: index ? 160 : -160, centerY: 0 },
          image('resultImg', { size: 80 }),
          widget('head', () => new HeadSlot(true)),
          label('nameLabel', { style: 'strong', maxLines: 1 }),
        ),
      ),
    ),
    row({ gap: 40 }, button('countBtn', '战斗统计'), button('replayBtn', '再看一遍', { tone: 'primary' })),
  ),
);

/** Shows who has won the fight that was just replayed. */
export class VdoRslt extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = VdoCtrl.gInst();
    const { closeBtn, countBtn, replayBtn, shine } = this.parts;
    this.popup({ close: closeBtn });
    this.tap(countBtn, () => ctrl.opCount());
    this.tap(replayBtn, () => ctrl.replay());
    this.aDEvtLit(ctrl, 'EVT0', this.show);
    Tween.of(shine, { loop: true }).to({ rotation: 360 }, TURN_MS);
  }

  protected override onDestroy(): void {
    // Reporting from here rather than from the close button makes the report independent of how
    // the popup was closed.
    FightCtrl.gInst().results.viewClosed();
  }

  private show({ isSuc, atkNm, defNm, atkHd, defHd }: VdoRsltInfo): void {
    // Puts the rays behind the winner. The offsets are those of the two columns in the skin and
    // must change together with them.
    this.parts.shine.centerX = isSuc ? -160 : 160;
    for (const [index, { parts }] of this.parts.side.entries()) {
      const isAttacker = index === 0;
      // One flag serves both sides: with `isSuc` false the attacker gets true === false, a loss,
      // and the defender false === false, a win.
      parts.resultImg.source = verdictPicture(isAttacker === isSuc);
      parts.head.updateData(isAttacker ? atkHd : defHd);
      parts.nameLabel.text = isAttacker ? atkNm : defNm;
    }
  }
}
