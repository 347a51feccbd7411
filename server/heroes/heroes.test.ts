/*
 * Tests the hero requests from the client's side, against a new server and one rich player in each
 * test. Helpers add heroes and cards straight to the player and read back wealth, roster and
 * deeds, while the behaviour under test goes through numbered requests. Many tests take a
 * snapshot, act, and compare with it, so the place of the snapshot matters: whatever is added
 * after it shows up in the difference. Developer commands set the player's level and items where a
 * test needs them.
 */
import { beforeEach, describe, expect, onTestFinished, test } from 'vitest';
import { handbookPairs } from '#artifacts/tables';
import { starUpCard } from '#content/heroes/heroItems';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import type { AttrMap } from '#framework/role/AttrNameConst';
import { powerOfBonus } from '#heroes/growth/attributes';
import { horseBook } from '#heroes/horse/tables';
import { ALL_SLOTS_BOUGHT, ROSTER_FULL } from '#heroes/roster/rosterRules';
import { heroStars, heroWakes } from '#heroes/roster/tables';
import { tacticBooks } from '#heroes/tactics/tables';
import type { Deed } from '#tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { DAY } from '../core';
import { configOf, entriesOf } from '../items/bag';
import { lifetime } from '../tasks/deeds';
import { addHeroes, heroEntry, heroesOf, heroOf, roster } from './roster';

const ZHAO_YUN = 205050;
const GUAN_YU = 205010;
const CAO_CAO = 105020;
const WEI_YAN = 204010;
const SOLDIER = 201010;
/** The id of a new player's first hero, who stands in the main line-up. */
const FIRST = 1;

let server: TestServer;
let player: TestPlayer;
// A fresh server keeps tests from seeing each other's heroes. Level 120 is above the 110 that the
// awakening test finds to be needed, and the supplies are large enough that levelling stops at the
// cap and not for lack of coin or experience.
beforeEach(() => {
  server = new TestServer();
  player = server.enter(
    'tester',
    '设等级 120',
    '获得非绑铜钱 9000000',
    `获得物品 ${Item.heroExp} 9000000`,
    `获得物品 ${Item.growthPill} 50000`,
  );
});

/**
 * Without `star` the heroes arrive with the stars of their kind: 关羽 with five, 魏延 with four. The
 * result is the new heroes' own ids, which requests use, not their base ids.
 */
const add = (baseId: number, count = 1, star?: number) =>
  player.act((self) => addHeroes(self, Array(count).fill(baseId), star ? { star } : {})).map(({ id }) => id);
/**
 * The order matters, since tests read the growth pills as `wealth()[2]`.
 */
const wealth = () => [Item.coin, Item.heroExp, Item.growthPill].map((baseId) => player.owned(baseId));
const rosterIds = () => player.act((self) => heroesOf(self).map(({ id }) => id));
/**
 * Counts are for the player's lifetime and include what the set-up did, so tests with prepared
 * heroes compare against an earlier reading.
 */
const done = (...deeds: Deed[]) => player.act((self) => deeds.map((deed) => lifetime.of(self, deed)));
const asIds = (ids: number[]) => ids.map((id) => ({ id }));
const list = (heroes: number[], cards: number[] = []) => ({ ids: asIds(heroes), item_ids: asIds(cards) });

/**
 * Returns the id of the bag entry, because requests name entries and not kinds of item. One entry
 * holds the whole stack, so its id can be sent several times.
 */
function cards(baseId: number, count: number): number {
  player.command(`获得物品 ${baseId} ${count}`);
  return player.act((self) => entriesOf(self).find((entry) => entry.base_id === baseId)!.id);
}

function levelToCap(id: number): void {
  // Each request may raise several levels. The loop ends at the first refusal, whatever its
  // reason.
  while (player.request(20004, { id }).res === 1);
}

test('a stage needs the level cap, the hero is pushed before the reply, and a reset gives back all it cost', () => {
  const before = wealth();
  expect(player.request(20005, { id: FIRST }).msg).toBe('武将等级不足');
  levelToCap(FIRST);
  // From level 1 to 30 is 29 levels: the deed counts levels, not requests.
  expect(done('heroLevelUp')).toEqual([29]);
  // The preview has to be asked for at level 30, the level at which the stage will rise, or its
  // attributes would differ from those pushed later.
  const preview = player.request(20008, { id: FIRST, stage: 2 }).attr_list;
  player.send(20005, { id: FIRST });
  // `commands` covers only the latest request; otherwise the pushes of the earlier level-ups would
  // be listed here too.
  expect(player.commands.filter((id) => id >= 20000)).toEqual([20002, 20005]);
  expect(player.last(20002).list).toMatchObject([{ lev: 30, stage: 2, attr_list: preview }]);
  levelToCap(FIRST);
  // Coin, experience and pills must all have dropped, or the equality after the reset would prove
  // nothing.
  expect(wealth().every((amount, index) => amount < before[index]!)).toBe(true);

  expect(player.request(20016, { id: FIRST }).res).toBe(1);
  expect(player.last(20002).list).toMatchObject([{ lev: 1, stage: 1 }]);
  expect(wealth()).toEqual(before);
  // The hero is back at level 1, so there is nothing left to reset.
  expect(player.request(20016, { id: FIRST }).res).toBe(0);
});

test('developer commands raise and wake a hero by its number or its kind', () => {
  // The first command names the hero by its own id and the second by its base id. Both must reach
  // the same hero, as the single entry below shows.
  player.command(`一键武将 ${FIRST}`);
  player.command(`设置武将觉醒 ${ZHAO_YUN}`);
  const [hero] = player.act(heroesOf);
  expect(hero).toMatchObject({ id: FIRST, star: 10, wakeLev: 1 });
  expect(hero?.lev).toBeGreaterThan(1);
});

test('a handbook promises the power that it gives', () => {
  for (const command of ['设等级 150', `一键武将 ${FIRST}`, '激活战法']) player.command(command);
  const promiseOf = (attr: AttrMap) =>
    powerOfBonus(
      player.act((self) => heroEntry(self, heroOf(self, FIRST))),
      attr,
    );
  const gainBy = (activate: () => { res: number }) => {
    const before = player.role.fc;
    expect(activate().res).toBe(1);
    return player.role.fc - before;
  };
  // The second round starts with the bonuses of the first in place, so a promise must take earlier
  // bonuses into account.
  for (const id of [1, 2]) {
    const artifacts = handbookPairs.row(id)!;
    const horses = horseBook.row(id)!;
    for (const kind of [artifacts.god_animal_id1, artifacts.god_animal_id2]) player.command(`获得神器 ${kind}`);
    for (const kind of [horses.horse_id1, horses.horse_id2]) player.command(`获得物品 ${kind} 1`);
    // The argument of `expect` is evaluated before that of `toBe`, so the promise is read before
    // the activation changes the hero. Swapping the two sides would compare the gain with a
    // promise made afterwards.
    expect(promiseOf(artifacts.attr)).toBe(gainBy(() => player.request(31308, { id })));
    expect(promiseOf(tacticBooks.row(id)!.attr)).toBe(gainBy(() => player.request(12709, { base_id: id })));
    expect(promiseOf(horses.attr)).toBe(gainBy(() => player.request(20064, { id })));
  }
  const power = () => player.act((self) => heroEntry(self, heroOf(self, FIRST)).fc);
  const before = power();
  // Power is worked out again after the day has passed, so a bonus that fell away overnight would
  // show here.
  server.advance(DAY);
  expect(power()).toBe(before);
});

describe('a star-up', () => {
  /** 赵云 needs a copy of himself, two 魏延 and any three five-star heroes of 蜀. */
  const starUp = (self: number[], third: ReturnType<typeof list>, points = add(WEI_YAN, 2)) =>
    player.request(20006, { id: FIRST, loss_list: [list(self), list(points), third] });

  test('uses up the heroes and cards, and gives back what the material had been taught', () => {
    const before = wealth();
    const copy = add(ZHAO_YUN);
    const other = add(GUAN_YU);
    // Three cards are added and two are used, which leaves the one that is checked below.
    const card = cards(starUpCard(5), 3);
    levelToCap(other[0]!);
    expect(starUp(copy, list(other, [card, card]))).toMatchObject({ res: 1, star: 6 });
    // The material is removed while the cost is paid, before the raised hero is pushed with 20002.
    // The reply comes last.
    expect(player.commands.filter((id) => id >= 20000 && id < 20100)).toEqual([20003, 20002, 20013, 20006]);
    expect(rosterIds()).toEqual([FIRST]);
    expect(player.owned(starUpCard(5))).toBe(1);
    // The snapshot is older than the training of 关羽, so equality means that his levels were
    // refunded in full.
    expect(wealth()).toEqual(before);
  });

  test('takes the pills of its step', () => {
    const hero = add(GUAN_YU, 1, 6)[0]!;
    const card = cards(starUpCard(5), 4);
    const before = wealth();
    const preview = player.request(20009, { id: hero, star: 7 }).attr_list;
    // The same entry id four times takes four cards from one stack. The step from six to seven
    // stars has a single node, so there is one list.
    expect(player.request(20006, { id: hero, loss_list: [list([], Array(4).fill(card))] }).res).toBe(1);
    expect(player.last(20002).list).toMatchObject([{ star: 7, attr_list: preview }]);
    expect(before[2]! - wealth()[2]!).toBe(1500);
  });

  test('to the fifth star is a goal of its own', () => {
    const [hero = 0, ...own] = add(WEI_YAN, 3);
    const others = [list(add(WEI_YAN, 2)), list(add(SOLDIER, 4, 3))];
    // Read after the material has been added, so only the star-up itself can change the counts.
    const [stars = 0, fives = 0] = done('heroStarUp', 'fiveStarHero');
    expect(player.request(20006, { id: hero, loss_list: [list(own), ...others] })).toMatchObject({ res: 1, star: 5 });
    expect(done('heroStarUp', 'fiveStarHero')).toEqual([stars + 1, fives + 1]);
    add(GUAN_YU, 2);
    // The star-up gave one and the two new 关羽 give two more: heroes that arrive with five stars
    // count as well.
    expect(done('fiveStarHero')).toEqual([fives + 3]);
  });

  test('takes no other item for a card, and no card of another realm', () => {
    const copy = add(ZHAO_YUN);
    const spare = add(GUAN_YU, 2);
    // The same two 魏延 are passed to every attempt. Left to its default, `starUp` would add two
    // more at each call.
    const points = add(WEI_YAN, 2);
    // The bag item with a hero's base id is not in the star-up card group, so it is refused
    // although the number of materials is right.
    expect(starUp(copy, list(spare, [cards(GUAN_YU, 1)]), points).msg).toBe('材料不符合要求');
    // No star-up card has a realm yet, so give one a realm here.
    const config = configOf(starUpCard(5));
    // `assign` changes the shared item table and not a copy, so the realm has to be put back for
    // the tests that follow.
    onTestFinished(() => void assign(config, { realm: 0 }));
    const card = cards(starUpCard(5), 1);
    const withRealm = (realm: number) => assign(config, { realm }) && starUp(copy, list(spare, [card]), points);
    // There is one card for both requests. The first takes it before finding that realm 1 does not
    // fit, so the second can succeed only because the refusal gave it back.
    expect([withRealm(1).res, withRealm(2).res]).toEqual([0, 1]);
  });

  test('refuses wrong material and takes nothing', () => {
    const copy = add(ZHAO_YUN);
    const spare = add(GUAN_YU, 2);
    const points = add(WEI_YAN, 2);
    // This hero would fit the third node, so its lock is the only reason to refuse it.
    const locked = add(GUAN_YU);
    const stranger = add(CAO_CAO);
    const card = cards(starUpCard(5), 1);
    const finerCard = cards(starUpCard(6), 1);
    player.send(20014, { hero_id: locked[0]!, status: 1 });
    const before = rosterIds();
    // In turn: the hero as its own material, two materials where three are needed, one hero in two
    // nodes, a hero of another realm, a locked hero, a six-star card for a five-star node, and a
    // card used twice when the bag holds one.
    for (const [self, third, why] of [
      [[FIRST], list(spare, [card]), '材料不符合要求'],
      [copy, list(spare), '材料武将不足'],
      [copy, list([...spare, ...copy]), '参数错误'],
      [copy, list([...spare, ...stranger]), '材料不符合要求'],
      [copy, list([...spare, ...locked]), '武将处于锁定状态中'],
      [copy, list(spare, [finerCard]), '材料不符合要求'],
      [copy, list([spare[0]!], [card, card]), '物品不存在'],
    ] as const) {
      expect(starUp([...self], third, points)).toMatchObject({ res: 0, msg: why });
    }
    // The heroes of valid nodes must still be there too, since each request had some that fitted.
    expect(rosterIds()).toEqual(before);
  });

  test('stops at ten until the hero wakes, which a card cannot do in place of its own kind', () => {
    const hero = add(GUAN_YU, 1, 10)[0]!;
    const copy = add(GUAN_YU);
    const card = cards(starUpCard(6), 2);
    // The first node asks for the hero's own kind and the second is met by two six-star cards, so
    // only `first` varies between attempts.
    const wake = (first: ReturnType<typeof list>) =>
      player.request(20015, { id: hero, loss_list: [first, list([], [card, card])] });
    // The hero already has ten stars, so a normal star-up is refused even with a copy of him on
    // offer.
    expect(player.request(20006, { id: hero, loss_list: [list(copy), list(add(CAO_CAO, 1, 9))] }).res).toBe(0);
    expect(wake(list([], [cards(starUpCard(5), 1)])).msg).toBe('材料不符合要求');
    // Levels 109 and 110 sit on either side of the limit, with the same material both times.
    player.command('设等级 109');
    expect(wake(list(copy)).res).toBe(0);
    player.command('设等级 110');
    const pills = wealth()[2]!;
    expect(wake(list(copy)).res).toBe(1);
    expect(pills - wealth()[2]!).toBe(10_000);
    // The collection records the awakening by kind, under the base id and not the hero's own id.
    expect(player.last(20013).wake_list).toEqual([{ base_id: GUAN_YU, lev: 1 }]);
  });
});

test('a night leaves all that the heroes have', () => {
  const veteran = server.enter('veteran');
  // Builds every entry anew from the stored heroes, so lost growth or equipment would show as a
  // difference.
  const look = () => veteran.act((self) => heroesOf(self).map((hero) => heroEntry(self, hero)));
  const before = look();
  server.advance(DAY);
  expect(look()).toEqual(before);
});

test('a sacrifice takes up to eight different heroes that are in no use', () => {
  const soldiers = add(SOLDIER, 9);
  const sacrifice = (ids: number[]) => player.request(20012, { ids: asIds(ids) });
  // None of these may pass: an empty list, nine heroes, the same hero twice, and an id that no
  // hero has.
  for (const ids of [[], soldiers, [soldiers[0]!, soldiers[0]!], [999]]) expect(sacrifice(ids).res).toBe(0);
  expect(sacrifice([soldiers[0]!, FIRST]).msg).toBe('武将处于主线关卡上阵中');
  const souls = player.role.hero_soul;
  const lock = (status: number) => player.send(20014, { hero_id: soldiers[1]!, status });
  lock(1);
  // Eight is an allowed number, so the one locked soldier among them is what stops the request.
  expect(sacrifice(soldiers.slice(1)).msg).toBe('武将处于锁定状态中');
  lock(0);
  expect(sacrifice(soldiers.slice(1)).res).toBe(1);
  expect(done('heroResolve')).toEqual([8]);
  expect(rosterIds()).toEqual([FIRST, soldiers[0]]);
  // Eight soldiers give two souls each.
  expect(player.role.hero_soul - souls).toBe(16);
});

test('a sacrifice gives back the training, and for a starred hero its pills and cards', () => {
  const before = wealth();
  const pupil = add(GUAN_YU)[0]!;
  const master = add(GUAN_YU, 1, 7)[0]!;
  levelToCap(pupil);
  player.send(20005, { id: pupil });
  player.send(20012, { ids: asIds([pupil]) });
  const plain = heroStars.row(5)!.decompose;
  const of = (list: typeof plain, baseId: number) => list.find(({ base_id }) => base_id === baseId)?.num ?? 0;
  // Levels and the stage cancel out: what was spent on them comes back, so only the yield of a
  // plain five-star hero remains on top.
  expect(wealth()).toEqual(
    [Item.coin, Item.heroExp, Item.growthPill].map((baseId, index) => before[index]! + of(plain, baseId)),
  );
  player.send(20012, { ids: asIds([master]) });
  const starred = heroStars.row(7)!.decompose;
  // The product is above zero only if the table lists both cards and pills, which keeps the next
  // two checks from passing on zeros.
  expect(of(starred, starUpCard(5)) * of(starred, Item.growthPill)).toBeGreaterThan(0);
  expect(player.owned(starUpCard(5))).toBe(of(starred, starUpCard(5)));
  expect(wealth()[2]).toBe(before[2]! + of(plain, Item.growthPill) + of(starred, Item.growthPill));
  const gods = add(GUAN_YU, 2, 10);
  // Only the first of two equal ten-star heroes is awakened, so the difference between their
  // returns is the pills of the awakening.
  player.command(`设置武将觉醒 ${gods[0]}`);
  const worths = gods.map((id) => {
    const held = player.owned(Item.growthPill);
    player.send(20012, { ids: asIds([id]) });
    return player.owned(Item.growthPill) - held;
  });
  expect(worths[0]! - worths[1]!).toBe(heroWakes.row(1)!.wake_item_loss[0]!.num);
});

test('a full roster refuses fragments until slots are bought', () => {
  // With the first hero these make 150, which fills the roster.
  add(SOLDIER, 149);
  player.command(`获得物品 ${GUAN_YU} 50`);
  expect(player.request(17051, { id: GUAN_YU, num: 1 })).toMatchObject({ res: 0, err_code: ROSTER_FULL.code });
  expect(player.request(20007).msg).toBe('元宝不足');
  // This pays for exactly three purchases, as the gold left at the end shows. Each adds five
  // slots, so the first one leads to 155.
  player.command('获得非绑元宝 350');
  expect(player.request(20007)).toMatchObject({ res: 1, max_num: 155, buy_count: 1 });
  expect(player.request(17051, { id: GUAN_YU, num: 1 }).res).toBe(1);
  expect([player.request(20007).res, player.request(20007).res, player.role.gold]).toEqual([1, 1, 0]);
  // The next purchase is the thirtieth and last: 150 + 30 × 5 = 300 slots. The one after it is
  // refused.
  player.act((self) => assign(roster.of(self), { purchases: 29 }));
  player.command('获得非绑元宝 600');
  expect([player.request(20007).max_num, player.request(20007).msg]).toEqual([300, ALL_SLOTS_BOUGHT]);
});
