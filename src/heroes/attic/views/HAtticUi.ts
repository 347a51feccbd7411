/*
 * Shows the selected attic and sends the player's raises to the controller. Taps go to HAtticCtrl,
 * which keeps the attics and the selected index; its EVT0 redraws the whole page from that state,
 * and its EVT1 plays the sound and effects of a raise. The view keeps no attic data of its own, so
 * a change to an attic shows up only with the next EVT0.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { discard, gLang, SoundMgr, ViewUiBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import { playEffect } from '#render/playEffect';
import { Image } from '#ui';
import { nextStep, raisesAtOnce } from '../atticRules';
import {
  ATTIC_ICONS,
  ATTIC_TITLES,
  ATTIC_TOP_STAR,
  type Attic,
  AtticEffect,
  AtticText,
  HAtticConst,
  type HAtticEvents,
} from '../HAtticConst';
import { HAtticCtrl } from '../HAtticCtrl';
import { atticKey, atticTypes } from '../tables';
import { skin } from './HAtticUi.skin';

/**
 * Where a critical raise's picture ends: 100 higher, slightly larger and fully transparent.
 */
const CRIT_RISE = { y: -100, alpha: 0, scaleX: 1.1, scaleY: 1.1 };
const CRIT_MS = 1000;

/** The attic page of the hero window. */
export class HAtticUi extends ViewUiBase.of(skin) {
  private readonly ctrl = HAtticCtrl.gInst();

  constructor() {
    super();
    const { ctrl } = this;
    const { tabGroup, masterBtn, talentBtn, itemLink, btn } = this.parts;
    tabGroup.on('change', (index) => ctrl.selectTab(index), this);
    this.tap(masterBtn, () => ctrl.opHaDs());
    this.tap(talentBtn, () => ctrl.opHaTl());
    this.tap(btn, () => ctrl.advance());
    itemLink.markup = '<u>武阁令</u>';
    this.tap(itemLink, () => BackpackCtrl.gInst().showItemTips(HAtticConst.HAITEM2_SGC));
    this.aDEvtLit(ctrl, 'EVT0', this.updateView);
    this.aDEvtLit(ctrl, 'EVT1', this.upLevelUp);
    // Comes after the listeners are added, so that an update caused by this selection reaches the
    // view.
    ctrl.selectTab(0);
  }

  private updateView(): void {
    const { ctrl } = this;
    const { tabGroup, roleIcon, roleArt, stars, entry } = this.parts;
    const attic = ctrl.gViewDt();
    tabGroup.selectedIndex = ctrl.index;
    // Each tab's dot depends on its own attic, not the selected one, so the dots are set before
    // the early return.
    for (const index of tabGroup.tabs.keys()) tabGroup.setRedDot(index, ctrl.hasRed(ctrl.gViewDt(index)));
    if (!attic) return;
    roleIcon.source = ATTIC_ICONS[ctrl.index] ?? '';
    roleArt.source = ATTIC_TITLES[ctrl.index] ?? '';
    stars.show(attic.star);
    for (const { type, val, max } of attic.progress_list) {
      // Types start at 1, so type 1 fills the first row. A type without a row is skipped.
      const line = entry[type - 1]?.parts;
      if (!line) continue;
      line.nameLabel.text = atticTypes.row(atticKey(attic.id, type))?.name ?? '';
      line.valueLabel.text = `${val}/${max}`;
      line.progress.maximum = max;
      line.progress.value = val;
      line.fullImg.visible = val >= max;
    }
    this.showNextStep(attic);
  }

  private showNextStep(attic: Attic): void {
    const { actionGroup, manyGroup, hintGroup, hint, itemLink, topImg, cost, manyCost, btn, goBtn } = this.parts;
    const step = nextStep(attic);
    actionGroup.visible = step !== undefined;
    topImg.visible = step === undefined;
    // At four stars with all attributes full, the hint is hidden: it promises higher limits, but
    // after the fifth star there is nothing left to raise.
    hintGroup.visible = step !== undefined && !(step.isStar && attic.star === ATTIC_TOP_STAR - 1);
    if (!step) return;
    const { base_id, num } = step.cost;
    // The label, the second cost and the tap share this count. With 10 raises at 4 items each,
    // manyCost shows 40.
    const times = raisesAtOnce(PropsCtrl.gInst().getOwned(base_id), num);
    manyGroup.visible = itemLink.visible = !step.isStar;
    hint.text = step.isStar ? gLang(AtticText.starHint) : gLang(AtticText.raiseHint) + gLang(AtticText.starItemHint);
    btn.label = step.isStar ? '升星' : '升级';
    goBtn.label = `升级${times}次`;
    cost.show(step.cost);
    manyCost.show({ base_id, num: num * times });
    // Bound on each redraw rather than in the constructor, because the count changes with the bag
    // and the attic.
    this.tap(goBtn, () => this.ctrl.advance(times));
  }

  private upLevelUp({ crit, add_list }: HAtticEvents['EVT1'][0]): void {
    const { entry, critGroup } = this.parts;
    SoundMgr.gInst().playSound('ui/gainsound2');
    for (const [index, { parts }] of entry.entries()) {
      if (add_list.some(({ type }) => type === index + 1)) playEffect(parts.effectGroup, AtticEffect.raised);
    }
    // Only 2 and 3 count as critical. Other raises end here, after the sound and the row effects.
    if (crit !== 2 && crit !== 3) return;
    playEffect(critGroup, AtticEffect.critical, { scale: 2 });
    // Every critical raise gets its own picture, so quick raises can overlap. It is discarded
    // after the rise; otherwise transparent pictures would pile up in critGroup.
    const art = critGroup.addChild(assign(new Image(`wg_art_bj${crit}`), { anchorCenter: true }));
    Tween.of(art)
      .to(CRIT_RISE, CRIT_MS)
      .call(() => discard(art));
  }
}
