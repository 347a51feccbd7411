/*
 * Runs the vein's main screen. DgnCtrl sends EVT0 with the whole state, from which show redraws
 * everything, choosing between the envoys' figures and the level panel. EVT4 starts the activation
 * animation, which holds back such redraws until its light has gathered, and EVT5 plays the effect
 * for a new level. Taps are passed on to controllers, and the screen changes when their events
 * arrive.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { type AnimationNode, gLang, setComponentGray, ViewUiBase } from '#framework';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { playEffect } from '#render/playEffect';
import { levelStyle } from '../../equipment/widgets/GearSlot';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { VEIN_ITEM, VeinEffect, VeinState } from '../DgnConst';
import { type DgnBaseDt, DgnCtrl } from '../DgnCtrl';
import { veinSetting } from '../tables';
import { skin } from './DgnUi.skin';

/** When the parts of the activation animation begin, in ms. */
const ACTIVATION = { burst: 466, newState: 1000, envoys: 2300, nextEnvoy: 100, end: 3200 };

/** The dragon vein: its envoys, its level and its slots. */
export class DgnUi extends ViewUiBase.of(skin) {
  private readonly ctrl = DgnCtrl.gInst();
  /**
   * Kept so that later redraws don't start a second looping effect on top of the first.
   */
  private aura: AnimationNode | undefined;
  /** While this is true, the old state stays visible, because the activation animation is still gathering light. */
  private isGathering = false;

  constructor() {
    super();
    const { ctrl, parts } = this;
    parts.veinItems.show({ base_id: VEIN_ITEM, num: 0 });
    parts.hintLabel.text = `六名使者都达到${veinSetting('active_lev')}级可激活龙脉`;
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.helpBtn, () => TipsCtrl.gInst().showStringTips({ str: gLang(8507), width: 600 }));
    this.tap(parts.shareBtn, () => ctrl.opDngTip());
    this.tap(parts.addBtn, () => ctrl.clkAddBtn());
    this.tap(parts.pathBtn, () => GetWayCtrl.gInst().showGetWayUi(VEIN_ITEM));
    this.tap(parts.activateBtn, () => ctrl.sd12604());
    this.tap(parts.levUpBtn, () => ctrl.sd12605());
    this.aDEvtLit(ctrl, 'EVT0', this.show);
    this.aDEvtLit(ctrl, 'EVT4', this.activate);
    this.aDEvtLit(ctrl, 'EVT5', () => playEffect(parts.effectGroup, VeinEffect.levelUp));
  }

  private show(vein: DgnBaseDt): void {
    // A state that arrives now is dropped and not stored, which is why activate clears the flag
    // before it calls chkDgnRed.
    if (this.isGathering) return;
    const { parts } = this;
    const { lv, mLv, cSt, rows } = vein;
    const isActive = cSt === VeinState.sec1;
    parts.levLabel.text = gLang(8501) + (isActive ? `${lv}/${mLv}` : mLv);
    parts.figureGroup.visible = !isActive;
    parts.hintGroup.visible = cSt === VeinState.fst;
    parts.activateBtn.visible = cSt === VeinState.sec0;
    parts.levelPanel.visible = isActive;
    if (isActive) this.showLevelPanel(vein);
    else this.showFigures(vein);
    // Counts the filled slots against the open ones, with the envoys' seats included. Six filled
    // seats and four other open slots, two of them filled, give 8/10, although slotList below
    // leaves the seats out.
    parts.countLabel.text = `${rows.filter(({ heroDt }) => heroDt).length}/${rows.filter(({ isLock }) => !isLock).length}`;
    parts.addBtn.visible = rows.some(({ isLock }) => isLock);
    parts.slotList.items = rows.filter(({ isEnvoy }) => !isEnvoy);
  }

  /**
   * Shows the envoys before the activation. The last envoy has the lowest level, which is also the level of the vein.
   */
  private showFigures({ heroLs }: DgnBaseDt): void {
    // Places without a hero may follow, so this looks for the last one that is filled. With four
    // heroes it is 3, and that place gets the different level style.
    const last = heroLs.findLastIndex(Boolean);
    for (const [index, place] of this.parts.gpMod.entries()) {
      const hero = heroLs[index];
      place.visible = hero !== undefined;
      if (!hero) continue;
      place.parts.figure.show(hero);
      assign(place.parts.lbLv, { text: `${hero.lev}级`, style: levelStyle(index === last), fontSize: 22 });
      this.addVTapLit(place, () => HeroCtrl.gInst().send20001(hero.id));
    }
  }

  private showLevelPanel({ lv, mLv, costLs, lvRed, rows }: DgnBaseDt): void {
    const { envoyList, costGroup, cost, levUpBtn, levRed, effectGroup } = this.parts;
    const envoys = rows.filter(({ isEnvoy }) => isEnvoy);
    // Worked out once for all seats and copied into each row, so a single empty seat turns off the
    // glow of all of them.
    const glows = envoys.every(({ heroDt }) => heroDt);
    this.aura ??= playEffect(effectGroup, VeinEffect.aura, { loop: true });
    envoyList.items = envoys.map((row) => ({ ...row, glows }));
    costGroup.visible = lv < mLv;
    // The skin has three cost widgets. Those beyond the end of costLs are passed undefined.
    for (const [index, line] of cost.entries()) line.show(costLs[index]);
    levUpBtn.label = lv < mLv ? '升 级' : '已达上限';
    setComponentGray(levUpBtn, lv < mLv);
    levRed.visible = lvRed;
  }

  /**
   * Input stays blocked from the start until 3200 ms. The new state may be drawn from 1000 ms, and
   * the seats fade in from 2300 ms.
   */
  private activate(): void {
    const { effectGroup, envoyList, window } = this.parts;
    this.isGathering = true;
    window.touchChildren = false;
    // The level panel can become visible before the envoys are due, so their list stays
    // transparent until then.
    envoyList.alpha = 0;
    playEffect(effectGroup, VeinEffect.gather);
    this.after(ACTIVATION.burst, () => playEffect(effectGroup, VeinEffect.burst));
    this.after(ACTIVATION.newState, () => {
      // This has to come first, since show returns early while the flag is set.
      this.isGathering = false;
      this.ctrl.chkDgnRed();
    });
    this.after(ACTIVATION.envoys, () => {
      envoyList.alpha = 1;
      playEffect(envoyList.parent ?? this, VeinEffect.envoysAppear, { x: 332, y: 70 });
      // The list is opaque again by now, so each seat is made transparent by itself and fades in
      // 100 ms after the one before. The sixth starts at 2800 ms and is done at 2950, before input
      // returns.
      for (const index of envoyList.items.keys()) {
        const seat = envoyList.rowAt(index);
        if (seat)
          Tween.of(assign(seat, { alpha: 0 }))
            .wait(index * ACTIVATION.nextEnvoy)
            .to({ alpha: 1 }, 150);
      }
    });
    this.after(ACTIVATION.end, () => {
      window.touchChildren = true;
    });
  }
}
