/*
 * Maps a kind of bag page to the one or two buttons below its items. `BackpackUi` reads the entry
 * whenever the kind changes and takes captions, taps and the red dot from it. A kind without an
 * entry has no buttons. The controllers are fetched inside `run`, so nothing is looked up before
 * the player taps.
 */
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { BagRed, EItemType } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { CombPage } from '../compose/CombConst';
import { CombCtrl } from '../compose/CombCtrl';

interface Action {
  caption: string;
  run(): void;
  /** The key of the button's red dot. */
  red?: string;
}

const TREASURE_RESOLVE_PAGE = 1;

/**
 * Both horse sub-tabs use this same object, so their buttons stay the same when the player
 * switches between them.
 */
const horseActions = {
  left: { caption: '战马重生', run: () => HeroCtrl.gInst().horseResolve.opHrsRsv() },
  right: { caption: '战马图鉴', run: () => HeroCtrl.gInst().horseBook.opHrsBooKUi(), red: BagRed.horseHandbook },
};

/** The buttons below the items, for each page of the bag. */
export const PAGE_ACTIONS: Partial<Record<EItemType, { left?: Action; right?: Action }>> = {
  [EItemType.equip]: { left: { caption: '一键出售', run: () => BackpackCtrl.gInst().sale.openSSUi() } },
  [EItemType.seal]: {
    left: { caption: '分 解', run: () => HeroCtrl.gInst().sacrifice.openHeroResolveUi(TREASURE_RESOLVE_PAGE) },
    right: { caption: '合 成', run: () => CombCtrl.gInst().openCombUi(CombPage.treasure) },
  },
  [EItemType.silkbag]: {
    left: { caption: '一键出售', run: () => BackpackCtrl.gInst().sale.opSellSilk() },
    right: { caption: '锦囊图鉴', run: () => HeroCtrl.gInst().silk.openHeroSilkBookSystemUi() },
  },
  [EItemType.ys]: { right: { caption: '玉石图鉴', run: () => BackpackCtrl.gInst().opYsBkUi() } },
  [EItemType.hrs]: horseActions,
  [EItemType.hrschip]: horseActions,
};
