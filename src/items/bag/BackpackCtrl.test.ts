/*
 * Drives the bag controller the way the server does and checks what comes out of it. The network
 * layer is replaced: handlers that the controller registers are kept in a map, `receive` calls
 * them with made-up messages, and outgoing requests are only recorded. Results are read from the
 * entries, the raised events, the tips, the requested views and the sent messages. The tests share
 * one controller instance, so its state and the recorded calls are wiped before each of them. The
 * spies on the network must be in place before the controller registers its handlers.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { onReport } from '#engine/report';
import { IEquipAttrType, RedCtrl, ViewMgr } from '#framework';
import { setTableSource } from '#framework/config/ConfigTable';
import { NetMgr } from '#net/NetMgr';
import type { RecvId, RecvRecord } from '#net/protocol';
import { PropsCtrl } from '../PropsCtrl';
import { type BagEvents, BagRed, EItemType, Notice } from './BackpackConst';
import { BackpackCtrl } from './BackpackCtrl';
import { watchBag } from './watchBag';

/**
 * Apart from the potion's, each base id starts with its item group: 31 is in group 3, 141 in group
 * 14, 361 in group 36. The potion's group 20 has no bag page of its own, so it lands on the item
 * page.
 */
const POTION = 11;
const SWORD = 31;
const FINE_SWORD = 32;
const SHARD = 41;
const RARE_SHARD = 42;
const LOOSE_SHARD = 43;
const PURPLE_SILK = 51;
const RED_SILK = 52;
const RELIC_SHARD = 141;
const RELIC_PIECE = 331;
const HORSE_SHARD = 321;
const CARDS = [361, 362, 363];
/**
 * Makes a key and row pair for `Object.fromEntries`. `attr` has to be there because the controller
 * computes the power of equipment from it.
 */
const kind = (base_id: number, group: number, color: number, price = 0, star = 0, realm = 0) =>
  [base_id, { base_id, group, color, star, realm, attr: {}, sell_prize: [{ num: price }] }] as const;
const catalogue = Object.fromEntries([
  kind(POTION, 20, 1),
  kind(SWORD, 3, 1, 100, 1),
  kind(FINE_SWORD, 3, 4, 900, 2),
  kind(SHARD, 4, 3),
  kind(RARE_SHARD, 4, 5),
  kind(LOOSE_SHARD, 4, 5),
  kind(PURPLE_SILK, 5, 3, 10),
  kind(RED_SILK, 5, 5, 20),
  kind(RELIC_SHARD, 14, 5),
  kind(RELIC_PIECE, 33, 5),
  kind(HORSE_SHARD, 32, 5),
  ...CARDS.map((id, realm) => kind(id, 36, 5, 0, 5, realm)),
]);
/**
 * `LOOSE_SHARD` is left out of the recipes on purpose: a fragment without a recipe must not appear
 * on the fragment page. A table that isn't listed here is looked up as undefined.
 */
const tables: Record<string, unknown> = {
  item_data_json: { get_data: catalogue },
  comb_data_json: { 2: { [SHARD]: { num: 20 }, [RARE_SHARD]: { num: 50 } } },
};
setTableSource((name) => tables[name]);

const handlers = new Map<number, (event: unknown) => void>();
vi.spyOn(NetMgr.gInst(), 'addNetEventListener').mockImplementation((id, handler) => {
  handlers.set(id, handler as (event: unknown) => void);
});
/**
 * True means that the request went out. A test that needs a failed send overrides this for a
 * single call.
 */
const sent = vi.spyOn(NetMgr.gInst(), 'sendMsg').mockReturnValue(true);
/**
 * This spy and the next only record; the real methods still run.
 */
const tips = vi.spyOn(ViewMgr.gInst(), 'showTips');
const shown = vi.spyOn(ViewMgr.gInst(), 'showView');
/**
 * Throws if the controller has registered no handler for `id`, so a forgotten registration fails
 * the test.
 */
const receive = <Id extends RecvId>(id: Id, netData: RecvRecord<Id>) => handlers.get(id)!({ netData });

const ctrl = BackpackCtrl.gInst();
const events = vi.spyOn(ctrl, 'sendEvent');
/**
 * The arguments of the latest event with this name, without the name itself; undefined if it has
 * not been raised since the last reset.
 */
const last = (name: keyof BagEvents) => events.mock.calls.findLast(([raised]) => raised === name)?.slice(1);
// Must come after the spy on `addNetEventListener`, or the handlers would never reach the map.
ctrl.regNetLit();

/** An update message in which each entry's bag id is also its base id. */
const message = (quantities: Record<number, number>) => ({
  storagetype: 2,
  items: Object.entries(quantities).map(([key, quantity]) => ({
    id: Number(key),
    base_id: Number(key),
    quantity,
    color: catalogue[key]?.color ?? 0,
    pos: 0,
    bind: 1,
    lev: 0,
    exattr: [],
  })),
});
const page = (type: EItemType) => ctrl.getGoodsByType(type).map(({ base_id }) => base_id);
const notice = (notice_type: number, ...pairs: [number, number][]) =>
  receive(17021, { notice_type, list: pairs.map(([base_id, num]) => ({ base_id, num })) });

// Clearing the mocks forgets their calls but keeps their replacements, so `handlers` stays filled
// and `sendMsg` still returns true.
beforeEach(() => {
  ctrl.clearCtrlState();
  vi.clearAllMocks();
});

describe('the mirror', () => {
  test('an unknown item is reported, and the rest of the bag works', () => {
    const problems = vi.fn();
    const stop = onReport(problems);
    // 999 has no catalogue row, so it is reported and dropped. `RELIC_SHARD` is known but belongs
    // to no page, so it causes no report and is missing from both lists.
    receive(17000, message({ [POTION]: 2, [SWORD]: 1, 999: 1, [RELIC_SHARD]: 1 }));
    stop();
    expect(problems).toHaveBeenCalledOnce();
    expect([page(EItemType.item), page(EItemType.equip)]).toEqual([[POTION], [SWORD]]);
  });

  test('a watcher hears of its own entries only, and of the changes that it asks for', () => {
    const heard: string[] = [];
    watchBag({ group: 3 }, () => heard.push('swords'));
    watchBag({ ids: [POTION] }, () => heard.push('potions'), 'entriesRemoved');
    // The whole bag raises `entriesReplaced`, which neither watcher listens to. The shard is in
    // neither filter, the fine sword wakes the first watcher, and the removal wakes only the
    // second, although a sword goes too.
    receive(17000, message({ [POTION]: 2, [SWORD]: 1 }));
    receive(17001, message({ [SHARD]: 1 }));
    receive(17001, message({ [FINE_SWORD]: 1 }));
    receive(17002, message({ [POTION]: 0, [SWORD]: 0 }));
    expect(heard).toEqual(['swords', 'potions']);
  });

  test('updates change an entry in place, and removals ignore unknown ids', () => {
    receive(17000, message({ [POTION]: 2, [SWORD]: 1 }));
    // Taken before the update on purpose: the same object must show the new quantity of 5, since
    // other code may hold on to entries.
    const potion = ctrl.GetItemById(POTION);
    receive(17001, message({ [POTION]: 5, [RED_SILK]: 1 }));
    receive(17002, { storagetype: 2, items: [{ id: SWORD }, { id: 77 }] });
    expect(potion?.quantity).toBe(5);
    expect(ctrl.gBagData().map(({ id }) => id)).toEqual([POTION, RED_SILK]);
    // Each cost of 3 could be paid from 5 potions, but costs of the same kind are added up first,
    // and 6 is too many.
    expect(
      PropsCtrl.gInst().findLacking([
        { base_id: POTION, num: 3 },
        { base_id: POTION, num: 3 },
      ]),
    ).toEqual({ base_id: POTION, num: 6 });
  });

  test('what has been grown in any way is no material', () => {
    const { storagetype, items } = message({ [SWORD]: 1 });
    const { sealStren, sealRefine, mgLev, weaponStren, hrsLv, hrsStar } = IEquipAttrType;
    // Seven single entries, each with one attribute. The last one has type 0, which none of the
    // three counts treats as growth.
    const grown = [sealStren, sealRefine, mgLev, weaponStren, hrsLv, hrsStar, 0].map((type, id) => ({
      ...items[0]!,
      id,
      exattr: [{ type, target: 0, value: 1, desc: '' }],
    }));
    receive(17000, { storagetype, items: grown });
    const props = PropsCtrl.gInst();
    const plain = [props.findSealGoodsNum(SWORD), props.findShenBingGoodsNum(SWORD), props.findHrsNum(SWORD)];
    expect(plain, 'seven less the ways in which a treasure, a weapon and a horse grow').toEqual([4, 6, 5]);
  });

  test('a card of any realm stands in for each hero, and each card for one of any realm', () => {
    receive(17000, message(Object.fromEntries(CARDS.map((id) => [id, 1]))));
    const cards = [0, 1, 2].map((realm) =>
      ctrl
        .gStarUpItem(5, realm)
        .map(({ base_id }) => base_id)
        .toSorted(),
    );
    // The cards have realms 0, 1 and 2. Asking for realm 1 gives 361, which fits any realm, and
    // 362; asking for realm 0 gives all three.
    expect(cards).toEqual([CARDS, [361, 362], [361, 363]]);
    expect(ctrl.gStarUpItem(6, 0)).toEqual([]);
  });

  test('fragments that suffice come first and light the bag', () => {
    const lit = () =>
      [BagRed.entry(SHARD), BagRed.debrisPage, BagRed.main].map((key) => RedCtrl.gInst().getRedDotIsShow(key));
    // 20 of 20 shards suffice, 49 of 50 rare ones don't. One shard less puts the first kind behind
    // the second, and the dots must go out again up to the main one.
    receive(17000, message({ [SHARD]: 20, [RARE_SHARD]: 49, [LOOSE_SHARD]: 99 }));
    expect(page(EItemType.debris)).toEqual([SHARD, RARE_SHARD]);
    expect(lit()).toEqual([true, true, true]);
    receive(17001, message({ [SHARD]: 19 }));
    expect(page(EItemType.debris)).toEqual([RARE_SHARD, SHARD]);
    expect(lit()).toEqual([false, false, false]);
  });

  // Pages grow by rows of five from a minimum of 25 cells. A full page of 25 entries already gets
  // another row.
  test.each([
    [0, 25],
    [24, 25],
    [25, 30],
    [27, 30],
  ])('%d entries fill %d cells', (count, cells) => {
    const [entry] = message({ [POTION]: 1 }).items;
    receive(17000, { storagetype: 2, items: Array.from({ length: count }, (_, id) => ({ ...entry!, id })) });
    ctrl.selectBagType(EItemType.item);
    expect(last('BAGSGOODS_EVT')?.[0]).toHaveLength(cells);
  });
});

describe('reward notices', () => {
  test('a popup that could not open is tried again for the next reward', () => {
    notice(Notice.popup, [POTION, 1]);
    notice(Notice.popup2, [POTION, 1]);
    expect(shown).toHaveBeenCalledTimes(2);
  });

  test('end-of-fight rewards add up, also those of new kinds; a fight has only its own', () => {
    // Both types get the same two notices. The end-of-fight list sums them to 150 and 1, while the
    // fight list keeps just the second notice, 50 and 1.
    for (const type of [Notice.endOfFight, Notice.fight]) {
      notice(type, [2, 100]);
      notice(type, [2, 50], [POTION, 1]);
    }
    expect(ctrl.rewards.gEndFightRw()?.map(({ num }) => num)).toEqual([150, 1]);
    expect(ctrl.rewards.getRealFightReward()?.map(({ num }) => num)).toEqual([50, 1]);
    ctrl.clearCtrlState();
    expect(ctrl.rewards.getRealFightReward()).toBeUndefined();
  });

  // Each row holds the notice type, the expected floating tips and the expected popups. Type 19 is
  // not a known notice and must show nothing.
  test.each([
    [0, 0, 0],
    [1, 0, 1],
    [2, 1, 0],
    [3, 1, 1],
    [16, 1, 0],
    [19, 0, 0],
    ...[4, 5, 6, 7, 8, 10, 11, 12, 13, 14, 15, 17, 18].map((held) => [held, 0, 0]),
  ])('type %d floats %d and opens %d', (type, floats, popups) => {
    // 999 has no catalogue row and must not add a float of its own.
    notice(type!, [POTION, 1], [999, 1]);
    expect([tips.mock.calls.length, shown.mock.calls.length]).toEqual([floats, popups]);
  });

  test('what has not been seen yet shows with the next, but a repeated summon shows its own', () => {
    notice(Notice.festival, [POTION, 1]);
    notice(Notice.festival2, [SHARD, 2]);
    ctrl.rewards.showHeld(Notice.festival);
    notice(Notice.popup, [SWORD, 1]);
    // `toMatchObject` also compares array lengths, so a surplus reward would fail. The summon's
    // list must therefore hold its shard alone, without the three rewards collected before.
    const all = [{ base_id: POTION }, { base_id: SHARD }, { base_id: SWORD }];
    expect(last('BAGAWGS_EVT')).toMatchObject([{ is_again: true, goodsList: all }]);
    notice(Notice.summon, [SHARD, 1]);
    ctrl.rewards.showGenerEffectEndReward();
    expect(last('BAGAWGS_EVT')).toMatchObject([{ is_again: true, type: 1, goodsList: [{ base_id: SHARD }] }]);
  });

  test('a held notice shows once; a summon shows its extras last', () => {
    notice(Notice.festival3, [POTION, 1]);
    ctrl.rewards.showHeld(Notice.festival);
    ctrl.rewards.showHeld(Notice.festival);
    expect(shown).toHaveBeenCalledOnce();
    // The summon jade arrives first, yet must be listed after the shard, together with the swap
    // jade.
    notice(Notice.summon, [Item.summonsJade, 1], [SHARD, 1], [Item.swapJade, 1]);
    ctrl.rewards.showGenerEffectEndReward();
    expect(last('BAGAWGS_EVT')).toMatchObject([
      { type: 1, goodsList: [{ base_id: SHARD }, { base_id: Item.summonsJade }, { base_id: Item.swapJade }] },
    ]);
  });
});

describe('using and selling', () => {
  test('"使用成功" waits for the bag, and does not come after a refusal', () => {
    receive(17000, message({ [POTION]: 3 }));
    ctrl.requests.useGoods(POTION, POTION, 1);
    // The refusal cancels the waiting use, so the drop to 2 that follows brings no tip.
    receive(17099, { code: -1 });
    receive(17001, message({ [POTION]: 2 }));
    ctrl.requests.useGoods(POTION, POTION, 2);
    expect(tips).not.toHaveBeenCalled();
    receive(17002, { storagetype: 2, items: [{ id: POTION }] });
    expect(tips.mock.calls).toEqual([['使用成功']]);
    receive(17001, message({ [POTION]: 3 }));
    ctrl.requests.useGoods(POTION, POTION, 1);
    // One use was requested, so the first drop confirms it and the second, from 2 to 1, must stay
    // silent. That makes two tips in the whole test.
    for (const left of [2, 1]) receive(17001, message({ [POTION]: left }));
    expect(tips).toHaveBeenCalledTimes(2);
  });

  test('a sale confirms no use that never reached the server', () => {
    receive(17000, message({ [POTION]: 3 }));
    // The use is never sent, so the following drop from 3 to 2 must have another cause.
    sent.mockReturnValueOnce(false);
    ctrl.requests.useGoods(POTION, POTION, 1);
    receive(17001, message({ [POTION]: 2 }));

    ctrl.requests.useGoods(POTION, POTION, 1);
    // The whole bag still shows 2 potions, so the use isn't confirmed, and its arrival ends the
    // wait. The later drop to 1 therefore counts as something else.
    receive(17000, message({ [POTION]: 2 }));
    receive(17001, message({ [POTION]: 1 }));
    expect(tips).not.toHaveBeenCalled();
  });

  test('fragments of each kind are put together by a request of their own', () => {
    // The bag is empty here: the request is chosen by the fragment's group alone. Both kinds of
    // artifact fragment share 17055.
    for (const fragment of [SHARD, RELIC_SHARD, RELIC_PIECE, HORSE_SHARD]) ctrl.requests.compound(fragment, 2);
    expect(sent.mock.calls).toEqual([
      [17051, { id: SHARD, num: 2 }],
      [17055, { pieces_bid: RELIC_SHARD, num: 2 }],
      [17055, { pieces_bid: RELIC_PIECE, num: 2 }],
      [17056, { pieces_bid: HORSE_SHARD, num: 2 }],
    ]);
  });

  test('the equipment sale sells what it has priced, once', () => {
    receive(17000, message({ [SWORD]: 3, [FINE_SWORD]: 2 }));
    // The only piece of quality 1 has one star, so asking for two stars finds nothing.
    ctrl.sale.openSAlertUi([1], [2]);
    expect(tips).toHaveBeenCalledWith('没有符合要求的装备');
    ctrl.sale.openSAlertUi([1, 4], [1, 2]);
    // 3 swords at 100 and 2 fine swords at 900 make 2100. The fine swords are orange, hence the
    // warning.
    expect(last('BAGSESAUI_EVT')).toEqual([{ num: 5, price: 2100, showTips: true }]);
    // The stack grows after pricing, but the request must still name 3 swords. The second
    // confirmation finds nothing left to sell.
    receive(17001, message({ [SWORD]: 9 }));
    ctrl.sale.sellConfirmed();
    ctrl.sale.sellConfirmed();
    expect(sent.mock.calls).toEqual([
      [
        17017,
        {
          type: 2,
          list: [
            { id: FINE_SWORD, quantity: 2 },
            { id: SWORD, quantity: 3 },
          ],
        },
      ],
    ]);
  });

  test('the answer to a sale leaves what has been picked since', () => {
    receive(17000, message({ [PURPLE_SILK]: 1, [RED_SILK]: 1, [SWORD]: 1 }));
    ctrl.sale.openSAlertUi([1], [1]);
    // Answers an earlier sale while a new one is waiting for confirmation; the new selection must
    // survive.
    receive(17017, { type: 2 });
    ctrl.sale.sellConfirmed();
    expect(sent).toHaveBeenCalledTimes(1);
  });

  test('the silk-bag sale prices whole stacks', () => {
    receive(17000, message({ [PURPLE_SILK]: 2, [RED_SILK]: 3 }));
    ctrl.sale.cSilkColor([3]);
    // 2 purple bags at 10 make 20; ticking the stack of 3 red ones at 20 adds 60, giving 5 bags
    // for 80. Orange stays false in `E5` because the bag holds none.
    expect(last('E2')?.slice(1)).toEqual([2, 20]);
    ctrl.sale.sChange(ctrl.GetItemById(RED_SILK)!, true);
    expect([last('E3'), last('E5')]).toEqual([
      [5, 80],
      [true, false, true],
    ]);
    ctrl.sale.onAllBtn();
    expect(last('E4')).toEqual([expect.stringMatching(/2个紫色锦囊<\/font>、<.*3个红色锦囊<\/font>，可获得奖励$/), 80]);
  });
});
