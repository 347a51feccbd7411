/** What the resolve screen does differently for artifacts and for war horses. */
import { gLang } from '#framework';
import { gHrsChipRb } from '#heroes/horse/growth';
import { EReborn } from '#heroes/roster/HeroConst';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { BagItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { sumAmounts } from '#items/catalogue';
import { ItemGroup } from '#items/PropsConst';
import { type Amount, itemConfigs } from '#items/tables';
import { EUiT } from './GAConst';
import { GACtrl } from './GACtrl';
import { artifactOf, resolveReward } from './growth';
import { spareArtifacts } from './holdings';

/**
 * What the resolve screen needs to know about one kind of piece. `artifacts` and `horses`
 * implement it, and `fuelOf` chooses between them, so a caller needn't tell them apart.
 */
export interface Fuel {
  noun: string;
  tabs: readonly string[];
  rules(): string;
  /** The artifacts or horses that can be broken up, poorest first. */
  pieces(): BagItem[];
  fragments(): BagItem[];
  /**
   * `isRebirth` only matters for horses. The artifacts ignore it, here and in `question` and
   * `send`, as they have no rebirth tab.
   */
  reward(pieces: readonly BagItem[], isRebirth: boolean): Amount[];
  fragmentReward(baseId: number, count: number): Amount[];
  /** The question, as markup, that the player must confirm before the chosen pieces are broken up or reborn. */
  question(isRebirth: boolean): string;
  send(pieces: readonly BagItem[], isRebirth: boolean): void;
  sendFragments(id: number, count: number): void;
}

const marked = (color: string) => (words: string) => `<font color=${color}>${words}</font>`;
/**
 * Takes the marking function as a parameter, so that the rules and the question share one wording
 * but each highlights it in its own colour.
 */
const refunds = (mark: (words: string) => string) =>
  `${mark('100%返还')}所消耗的${mark('锻器石、神器元魂')}，同时会把神器分解成对应数量的${mark('上古玄铁')}`;
const onDark = marked('#8bff70');
const onPaper = marked('#448822');

const artifacts: Fuel = {
  noun: '神器',
  tabs: ['神器分解', '碎片分解'],
  rules: () =>
    `1.神器分解可获得一定数量的${onDark('上古玄铁')}\n2.分解的神器如果有进行过升级、升星培养时，将会${refunds(onDark)}`,
  // Sorts by base id, then by star: two artifacts of the same kind with 0 and 3 stars appear in
  // that order. An artifact whose bag item isn't found is left out.
  pieces: () =>
    spareArtifacts(GACtrl.gInst().holdings)
      .sort((a, b) => a.base_id - b.base_id || a.star - b.star)
      .flatMap(({ id }) => BackpackCtrl.gInst().GetGodAnimalById(id) ?? []),
  fragments: () =>
    BackpackCtrl.gInst()
      .gBItemByGrp(ItemGroup.artifactFragment)
      .sort((a, b) => a.base_id - b.base_id),
  reward: (pieces) => resolveReward(pieces.map(artifactOf)),
  // Artifact fragments are broken up by selling them, so the reward comes from the item's sale
  // price, taken `count` times. An item without a price counts as an empty list.
  fragmentReward: (baseId, count) => sumAmounts(itemConfigs.row(baseId)?.sell_prize ?? [], count),
  question: () => `分解神器可获得上古玄铁，若神器有进行升级、升星培养，也会${refunds(onPaper)}。本次分解所得如下：`,
  send: (pieces) => GACtrl.gInst().send31305(pieces.map(({ id }) => id)),
  // Goes through the bag's sale, not through request 31305, which takes whole artifacts.
  sendFragments: (id, quantity) => BackpackCtrl.gInst().sale.sendSellGoods([{ id, quantity }]),
};

/**
 * A function, so that the controller is looked up at each use and not while this module loads.
 */
const stable = () => HeroCtrl.gInst().horseResolve;

const horses: Fuel = {
  noun: '战马',
  tabs: ['战马分解', '碎片分解', '战马重生'],
  rules: () => gLang(8102),
  pieces: () => stable().gHrsRsvLs(),
  fragments: () => stable().gHrsRsvChips(),
  reward: (pieces, isRebirth) => stable().gHrsRsvAwrd(pieces, isRebirth ? EReborn.op1 : EReborn.op0),
  fragmentReward: gHrsChipRb,
  question: (isRebirth) => gLang(isRebirth ? 8104 : 8103),
  // Each horse is sent as its own entry with `num` 1. A rebirth and a breakup take the same list
  // but are different requests.
  send(pieces, isRebirth) {
    const list = pieces.map(({ id }) => ({ id, num: 1 }));
    if (isRebirth) stable().sd20062(list);
    else stable().sd20061(list);
  },
  // Uses the same request as breaking up whole horses, but here `num` carries the number of
  // fragments.
  sendFragments: (id, num) => stable().sd20061([{ id, num }]),
};

/** Returns the rules for breaking up artifacts or horses. `kind` is an `EUiT`. */
export const fuelOf = (kind: number): Fuel => (kind === EUiT.ui1 ? horses : artifacts);
