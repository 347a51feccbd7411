/*
 * Fills the popup for a fragment and offers up to two ways on: a look at the hero or horse it
 * belongs to, and the combining of pieces. The controller's BAGDEBRISTS_EVT event hands the tapped
 * fragment to `fill`, which sets the texts, works out which buttons apply and ties them to that
 * fragment. The requests and other windows are reached only through those buttons.
 */
import { ViewMgr, ViewUiBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { getHeroInfoDataByParam } from '#heroes/roster/rosterRules';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import type { TippedItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { compoundOf } from '#items/catalogue';
import { ItemGroup } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';
import { fillHead } from '#items/tips/fillHead';
import { EWayType } from '#items/tips/TipsConst';
import { countedTips } from '#items/tips/tipsPanel';
import { button, defineSkin } from '#ui';

/** The `type` of fragments that make a random hero. */
const RANDOM_HERO = 2;

const skin = defineSkin(
  'backpack/BagDbTipsUiSkin',
  countedTips(button('xiangqingBtn', '详情'), button('hechengBtn', '合成', { tone: 'primary' })),
);

/** The tips of a hero, horse or artifact fragment. */
export class BagDbTipsUi extends ViewUiBase.of(skin) {
  private readonly ctrl = BackpackCtrl.gInst();

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'BAGDEBRISTS_EVT', this.fill);
  }

  private fill(fragment: TippedItem): void {
    const { base_id, wayType } = fragment;
    const config = itemConfigs.row(base_id);
    if (!config) return;
    const { numLabel, descLabel, getWays, xiangqingBtn, hechengBtn } = this.parts;
    fillHead(this.parts, config, fragment);
    numLabel.text = String(PropsCtrl.gInst().findGoodsNum(base_id));
    descLabel.markup = config.desc;
    getWays.show(config);

    // A fragment without a compound entry gets 0 here, and that hides both buttons below.
    const needed = compoundOf(base_id)?.num ?? 0;
    const isInBag = wayType === EWayType.backpack;
    const isHorse = config.group === ItemGroup.horseFragment;
    const hasDetails = isHorse || (config.group === ItemGroup.heroFragment && config.type !== RANDOM_HERO);
    // Details are offered in the bag and also when no way is given. `fragmentTips` in openTips
    // turns a falsy way into undefined, so such taps count as the second case.
    xiangqingBtn.visible = needed > 0 && hasDetails && (isInBag || wayType === undefined);
    hechengBtn.visible = needed > 0 && isInBag;
    this.tap(xiangqingBtn, () => (isHorse ? this.showHorse(base_id) : this.showHero(base_id)));
    this.tap(hechengBtn, () => this.compound(fragment, needed));
  }

  private showHorse(fragmentId: number): void {
    const horseId = compoundOf(fragmentId)?.horse_id;
    if (horseId) TipsCtrl.gInst().opHrsTips({ base_id: horseId });
  }

  private showHero(baseId: number): void {
    this.onHide();
    const heroes = HeroCtrl.gInst();
    heroes.handbook.opHeroHBMUi(getHeroInfoDataByParam(baseId), { showBtn: false });
  }

  private compound({ base_id, quantity = 0 }: TippedItem, needed: number): void {
    if (quantity < needed) {
      ViewMgr.gInst().showTips('数量不足');
      return;
    }
    this.onHide();
    // With `needed` at 50, a stack of 49 only gets the message, 50 to 99 can make just one and is
    // sent at once, and from 100 on the whole stack goes to `sDbCompUi`.
    if (quantity < 2 * needed) this.ctrl.requests.compound(base_id, 1);
    else this.ctrl.requests.sDbCompUi({ base_id, quantity });
  }
}
