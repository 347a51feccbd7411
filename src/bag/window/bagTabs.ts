import { HeroConst } from '#heroes/roster/HeroConst';
import { BagRed, EItemType } from '#items/bag/BackpackConst';

export interface BagTab {
  name: string;
  /** The role level that unlocks the tab. */
  from: number;
  /** The keys of the red dots that belong to the tab. If any of them is lit, the tab has a red dot, too. */
  reds: string[];
  /** The lists of items on the tab. If there are several, each has a sub-tab, and the first one is shown at first. */
  lists: { kind: EItemType; name?: string; from?: number; red?: string }[];
}

const TABS: BagTab[] = [
  { name: '道 具', from: 0, reds: [BagRed.itemPage], lists: [{ kind: EItemType.item }] },
  {
    name: '装 备',
    from: 0,
    reds: [BagRed.equipPage],
    lists: [
      { kind: EItemType.equip, name: '装 备' },
      { kind: EItemType.seal, name: '宝 器', from: HeroConst.HSEALOPLV_SGC },
    ],
  },
  { name: '碎 片', from: 0, reds: [BagRed.debrisPage], lists: [{ kind: EItemType.debris }] },
  {
    name: '战 马',
    from: HeroConst.HRS_SGC,
    reds: [BagRed.horseFragments, BagRed.horseHandbook],
    lists: [
      { kind: EItemType.hrs, name: '战 马' },
      { kind: EItemType.hrschip, name: '战马碎片', red: BagRed.horseFragments },
    ],
  },
  { name: '神 兵', from: 0, reds: [BagRed.weaponPage], lists: [{ kind: EItemType.shenbing }] },
  { name: '锦 囊', from: HeroConst.HSLIKOPLV_SGC, reds: [BagRed.silkPage], lists: [{ kind: EItemType.silkbag }] },
  { name: '玉 石', from: HeroConst.YSPAGE_SGC, reds: [], lists: [{ kind: EItemType.ys }] },
];

/** The tabs and sub-tabs that are unlocked at this role level. */
export const bagTabs = (level: number): BagTab[] =>
  TABS.filter(({ from }) => level >= from).map((tab) => ({
    ...tab,
    lists: tab.lists.filter(({ from = 0 }) => level >= from),
  }));
