import { gLang } from '#framework';
import { isSecondTap } from '#framework/util/doubleTap';
import type { BagItem } from '#items/bag/BackpackConst';
import { ItemGroup } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import type { Amount } from '#items/tables';
import { HeroConst } from '../roster/HeroConst';
import { HeroPart } from '../roster/HeroPart';
import { TipsCtrl } from '../tips/TipsCtrl';
import { resolveReturns } from './treasureRules';

const MOST = HeroConst.SHRESMX_SGC;
const RULES =
  '1.宝器分解可获得一定数量的<font color=#8bff70>器魂</font>\n2.分解的宝器如果有进行强化、精炼培养，将会<font color=#8bff70>100%返还</font>所消耗的<font color=#8bff70>器魂、夜明珠和宝器</font>';

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** These treasures have been broken up into materials. */
    EVT8: [ids: readonly number[]];
    /** The player has put a treasure on the altar, to break it up. */
    EVT9: [treasure: BagItem];
    /** A treasure has been taken off the altar. */
    EVT10: [treasure: BagItem];
  }
}

/** Breaks up treasures from the bag into materials, up to eight at a time. */
export class HeroTreasureResolve extends HeroPart {
  /** The bag ids of the treasures on the altar, in the order of choosing. */
  private resSealList: number[] = [];
  /** The ids of the treasures in the pending request to break them up. */
  private offered: number[] = [];

  override regNetLit(): void {
    this.onAccepted(20044, this.resolved);
  }

  override clearCtrlState(): void {
    this.clearSReList();
    this.offered = [];
  }

  /** All treasures in the bag, poorest first. */
  getReSealData(): BagItem[] {
    return PropsCtrl.gInst()
      .findGoodsByGroupAndType(ItemGroup.treasure)
      .sort((a, b) => a.color - b.color || a.base_id - b.base_id);
  }

  isResSealCho(id: number): boolean {
    return this.resSealList.includes(id);
  }

  /** Chooses a treasure, or removes it from the choice. */
  rSealClick(treasure: BagItem): void {
    if (isSecondTap(treasure)) return;
    if (this.isResSealCho(treasure.id)) {
      this.resSealList = this.resSealList.filter((id) => id !== treasure.id);
      this.sendEvent('EVT10', treasure);
    } else if (this.resSealList.length < MOST) {
      this.resSealList.push(treasure.id);
      this.sendEvent('EVT9', treasure);
    } else this.showTips(`每次最多可分解${MOST}个宝器`);
  }

  /** Takes treasures off the altar if they are no longer in the bag, and returns their ids. */
  dropGone(): number[] {
    const held = this.getReSealData().map(({ id }) => id);
    const gone = this.resSealList.filter((id) => !held.includes(id));
    this.resSealList = this.resSealList.filter((id) => held.includes(id));
    return gone;
  }

  /** Everything that the player would get for the chosen treasures. */
  getResReWData(): Amount[] {
    return resolveReturns(this.getReSealData().filter(({ id }) => this.isResSealCho(id)));
  }

  /** Asks for confirmation before the chosen treasures are broken up. */
  openSeResReUi(): void {
    if (this.isUnderWay(20044)) return;
    if (this.resSealList.length === 0) {
      this.shLang(3416);
      return;
    }
    this.heroes.sacrifice.openHeroResolveRewardUi({
      titleName: gLang(3424),
      desc: gLang(5612),
      goodsLs: this.getResReWData(),
      confirm: () => this.resolve(),
    });
  }

  showTip(): void {
    TipsCtrl.gInst().showStringTips({ str: RULES });
  }

  clearSReList(): void {
    this.resSealList = [];
  }

  private resolve(): void {
    const chosen = [...this.resSealList];
    if (this.snMsg(20044, { list: chosen.map((id) => ({ id, num: 1 })) })) this.offered = chosen;
  }

  private resolved(): void {
    const { offered } = this;
    this.offered = [];
    this.resSealList = this.resSealList.filter((id) => !offered.includes(id));
    this.sendEvent('EVT8', offered);
  }
}
