/*
 * Exercises war horses, skins and animal souls from end to end against a test server. Each test
 * enters a player, gives items through chat commands, sends numbered requests and reads the
 * replies, the bag, the hero entries or the power `player.role.fc`. The helpers obtain items as
 * they go, so the contents of the bag depend on the order of calls within a test. Leases are
 * checked by advancing the server's clock and then entering again or sending a request.
 */
import { describe, expect, it } from 'vitest';
import { Item } from '#content/items/items.data';
import { horseBook } from '#heroes/horse/tables';
import { attrValue } from '#heroes/roster/HeroData';
import { DAY } from '#server/core';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { simulate } from '../fight/simulator/simulate';
import { lineUpSide } from '../formation/lineUps';
import { entriesOf } from '../items/bag';
import { changeKind } from './changeKind';
import { heroEntry, heroOf, removeHeroes } from './roster';

const DUN = 31000201;
const DAPPLE = 31000202;
const RED_HARE = 31000501;
const SHADOW = 31000503;
const SHADOW_FRAGMENT = 32000503;
const ZHAO_YUN = 205050;
const SKIN = 24205050;
/**
 * Using this item activates the same skin as `SKIN`, which the requests call `skin_id` 1, but for
 * seven days. `OTHER_SKIN` is `skin_id` 2.
 */
const SKIN_FOR_A_WEEK = 24205051;
const OTHER_SKIN = 24205052;
const TIGER = 34000020;
const TIGER_FOR_A_WEEK = 34000027;
const BIRD = 34000030;

/**
 * Builds the entry anew from the server's state instead of reading the last message, so it also
 * shows changes that were not sent to the client.
 */
const entry = (player: TestPlayer, id = 1) => player.act((self) => heroEntry(self, heroOf(self, id)));
/**
 * Gives the id of the first matching entry in the bag, or 0 if the player has none.
 */
const inBag = (player: TestPlayer, baseId: number) =>
  player.act((self) => entriesOf(self).find(({ base_id }) => base_id === baseId)?.id ?? 0);

/** Gives the player an item and returns its id in the bag. */
function obtain(player: TestPlayer, baseId: number, count = 1): number {
  player.command(`获得物品 ${baseId} ${count}`);
  return inBag(player, baseId);
}

/**
 * Every call obtains a new horse first, so a refused ride leaves its horse in the bag. The result
 * is the refusal text, or '' on success.
 */
const ride = (player: TestPlayer, hero_id: number, pos: number, baseId: number) =>
  player.request(20055, { hero_id, pos, item_id: obtain(player, baseId) }).msg;
/**
 * Does not look at the reply: a refused use shows only in what stays in the bag.
 */
const use = (player: TestPlayer, baseId: number, quantity = 1) =>
  player.send(17008, { id: obtain(player, baseId, quantity), quantity });

describe('war horses', () => {
  it('keep to the open slots, the suited riders and the limit of a kind', () => {
    const player = new TestServer().enter('tester', '设等级 139', '激活武将 205010 1 12');
    expect(ride(player, 2, 1, DUN)).toBe('该战马栏位尚未开启');
    player.command('设等级 149');
    expect([ride(player, 2, 1, DUN), ride(player, 2, 2, DAPPLE)]).toEqual(['', '该战马栏位尚未开启']);
    player.command('设等级 150');
    // Hero 2 gets its second slot at this same level a few lines below, so the level alone does
    // not open it.
    expect(ride(player, 1, 2, DAPPLE)).toBe('该战马栏位尚未开启');
    expect(ride(player, 2, 2, DUN)).toBe('不能同时骑乘两匹相同的战马');
    expect(ride(player, 1, 1, RED_HARE)).toBe('该武将无法骑乘此战马');
    expect(ride(player, 1, 1, SKIN)).toBe('该武将无法骑乘此战马');
    // The second horse replaces one of the same kind in the same slot, so the limit of one in the
    // whole army is not exceeded.
    expect([ride(player, 2, 2, SHADOW), ride(player, 2, 2, SHADOW)]).toEqual(['', '']);
    expect(ride(player, 1, 1, SHADOW)).toBe('该战马全军最多骑乘1匹');
    // Moving the horse between heroes works where riding a second one was refused, because the
    // number of ridden horses stays the same.
    expect(player.request(20057, { src_hero_id: 2, src_pos: 2, tar_hero_id: 1, tar_pos: 1 }).res).toBe(1);
    expect([1, 2].map((id) => entry(player, id).horse_list.map(({ base_id }) => base_id))).toEqual([[SHADOW], [DUN]]);
  });

  it('are left by a hero who becomes a kind that they do not suit', () => {
    const player = new TestServer().enter('tester', '设等级 140', '激活武将 205010');
    ride(player, 2, 1, RED_HARE);
    player.act((self) => changeKind(self, heroOf(self, 2), ZHAO_YUN));
    // The horse is not lost: it is back in the bag.
    expect([entry(player, 2).horse_list, player.owned(RED_HARE)]).toEqual([[], 1]);
  });

  it('carry the veteran', () => {
    const { list } = new TestServer().enter('veteran').request(20000);
    expect(list.filter(({ horse_list }) => horse_list.length > 0)).toHaveLength(6);
  });

  it('bring their attributes and their skill into a fight', () => {
    const player = new TestServer().enter('tester', '设等级 140');
    // Lets the line-up fight itself and returns its first hero as recorded at the start of the
    // fight.
    const opening = () =>
      player.act((self) => simulate(lineUpSide(self), lineUpSide(self), 1, 1).record.role_list[0]?.hero_list[0]);
    const before = opening();
    ride(player, 1, 1, SHADOW);
    expect(opening()?.anger).toBe((before?.anger ?? 0) + 1);
    expect(attrValue(entry(player).attr_list, 79)).toBeGreaterThanOrEqual(50);
  });

  it.each([
    [20062, SHADOW_FRAGMENT, 350],
    [20061, Item.horseSoul, 350 * 20],
  ] as const)('are trained to the top, and %i gives back the grass and all fragments', (command, returned, num) => {
    // The 300 fragments are exactly what the 15 steps of request 20060 use up, which is why none
    // are left after training.
    const stock = [
      `获得物品 ${Item.grass} 1000000`,
      `获得物品 ${Item.coin} 90000000`,
      `获得物品 ${SHADOW_FRAGMENT} 300`,
    ];
    const player = new TestServer().enter('tester', '设等级 140', ...stock);
    ride(player, 1, 1, SHADOW);
    for (const [step, times] of [
      [20059, 50],
      [20060, 15],
    ] as const) {
      // Reads the power anew before each step, so every single step must raise it, not just the
      // whole training.
      for (let done = 0; done < times; done++) {
        const { fc } = player.role;
        player.request(step, { hero_id: 1, pos: 1 });
        expect(player.role.fc).toBeGreaterThan(fc);
      }
      expect(player.request(step, { hero_id: 1, pos: 1 }).msg).toBe('已达上限');
    }
    const [rider] = player.act(lineUpSide).heroes;
    expect(rider?.passives).toEqual([{ anger: 1, normal: [{ kind: 'sap', anger: 1, chance: 40 }] }]);
    expect(attrValue(entry(player).attr_list, 82)).toBe(1000);
    expect(player.owned(SHADOW_FRAGMENT)).toBe(0);
    // Takes the horse off, since only a horse in the bag has the entry id that the next requests
    // need.
    player.request(20056, { hero_id: 1, pos: 1 });
    const horse = { id: inBag(player, SHADOW), num: 1 };
    // Naming the same horse twice must fail as a whole. The single request after it still finds
    // the horse and returns the normal amount.
    expect(player.request(command, { list: [horse, horse] }).res).toBe(0);
    player.request(command, { list: [horse] });
    // The 350 fragments are the 300 spent on training plus 50 for the horse itself. The other
    // command turns the same 350 into souls at 20 each, which makes 7000.
    expect([player.owned(returned), player.owned(Item.grass), inBag(player, SHADOW)]).toEqual([num, 1_000_000, 0]);
  });

  it('stay collected once given up, and an entry counts once', () => {
    const player = new TestServer().enter('tester', '设等级 140');
    player.request(20061, { list: [{ id: obtain(player, SHADOW_FRAGMENT, 5), num: 5 }] });
    expect(player.owned(Item.horseSoul)).toBe(5 * 20);
    // Gives the horse up at once. The handbook must still count it when the second horse of the
    // entry arrives.
    player.request(20061, { list: [{ id: obtain(player, DUN), num: 1 }] });
    expect(player.request(20064, { id: 1 }).msg).toBe('尚未集齐所需战马');
    obtain(player, DAPPLE);
    expect(player.last(20063).horse_book_list[0]).toMatchObject({ status: 1, horse_id: DUN, horse_id2: DAPPLE });
    const { fc } = player.role;
    // The array is evaluated in order: the first request activates the entry and the second is
    // refused.
    expect([player.request(20064, { id: 1 }).msg, player.request(20064, { id: 1 }).msg]).toEqual(['', '该图鉴已激活']);
    const raised = player.role.fc;
    expect(raised).toBeGreaterThan(fc);
    const next = horseBook.row(2)!;
    for (const horse of [next.horse_id1, next.horse_id2]) obtain(player, horse);
    expect(player.request(20064, { id: 2 }).res).toBe(1);
    expect(player.role.fc).toBeGreaterThan(raised);
  });
});

describe('skins', () => {
  it('dress every hero of the kind until their time is over', () => {
    const server = new TestServer();
    const player = server.enter('tester', `激活武将 ${ZHAO_YUN}`);
    const wear = () => player.request(20046, { hero_base_id: ZHAO_YUN, skin_id: 1 });
    const { fc } = player.role;
    expect(wear().msg).toBe('尚未获得该时装');
    // Two weeks and then one more add up to 21 days, so the skin is still worn after 20 days and
    // gone after exactly 21.
    use(player, SKIN_FOR_A_WEEK, 2);
    use(player, SKIN_FOR_A_WEEK);
    wear();
    server.advance(20 * DAY);
    player.enter('tester');
    expect([entry(player, 1).skin_id, entry(player, 2).skin_id]).toEqual([1, 1]);
    expect(player.role.fc).toBeGreaterThan(fc);
    server.advance(DAY);
    player.enter('tester');
    expect([entry(player).skin_id, player.role.fc, wear().res]).toEqual([0, fc, 0]);
  });

  it('stay on when the time of another is over', () => {
    const server = new TestServer();
    const player = server.enter('tester');
    for (const item of [SKIN_FOR_A_WEEK, OTHER_SKIN]) use(player, item);
    player.request(20046, { hero_base_id: ZHAO_YUN, skin_id: 2 });
    // Read while both skins are owned. The same value after the first has run out shows that a
    // skin that is not worn adds no power.
    const { fc } = player.role;
    server.advance(7 * DAY);
    player.send(10010);
    expect([entry(player).skin_id, player.role.fc]).toEqual([2, fc]);
  });

  it('never swallow an item that adds nothing', () => {
    const player = new TestServer().enter('tester');
    // Using two at once is refused as a whole, so both stay in the bag.
    use(player, SKIN, 2);
    // The first week is used up, and the permanent skin then turns it into one for good. The last
    // two items add nothing and stay.
    for (const item of [SKIN_FOR_A_WEEK, SKIN, SKIN_FOR_A_WEEK, SKIN]) use(player, item);
    expect(player.request(20045, { hero_base_id: ZHAO_YUN }).active_skin_list).toEqual(
      [0, 1].map((skin_id) => ({ skin_id, expire: 0 })),
    );
    // Permanent skins: 2 + 1 - 1 + 1 = 3. Skins for a week: 1 - 1 + 1 = 1.
    expect([player.owned(SKIN), player.owned(SKIN_FOR_A_WEEK)]).toEqual([3, 1]);
  });
});

describe('animal souls', () => {
  it('follow one hero each, and leave with their time or their hero', () => {
    const server = new TestServer();
    const player = server.enter('tester', '设等级 50', '激活武将 205010');
    const worn = () => [1, 2].map((id) => entry(player, id).soul_id);
    const { fc } = player.role;
    expect(player.request(20701, { soul_id: TIGER, hero_id: 1 }).res).toBe(0);
    use(player, TIGER_FOR_A_WEEK, 2);
    use(player, BIRD);
    // The tiger pushes the bird off hero 1 and leaves hero 2 by itself, so one request changes two
    // heroes and both are sent.
    for (const [soul_id, hero_id] of [
      [BIRD, 1],
      [TIGER, 2],
      [TIGER, 1],
    ] as const)
      player.request(20701, { soul_id, hero_id });
    expect(player.last(20002).list.map(({ id, soul_id }) => [id, soul_id])).toEqual([
      [2, 0],
      [1, TIGER],
    ]);
    expect(worn()).toEqual([TIGER, 0]);
    expect(player.role.fc).toBeGreaterThan(fc);
    // `worn()` and the power are read after the request, as array elements are evaluated in order.
    // The power is back at its start although both souls are still owned.
    expect([player.request(20704, { hero_id: 1 }).res, ...worn(), player.role.fc]).toEqual([1, 0, 0, fc]);
    player.request(20701, { soul_id: TIGER, hero_id: 1 });
    player.request(20701, { soul_id: BIRD, hero_id: 2 });
    // Two items of a week give 14 days: the tiger is still there after 13 and leaves on the 14th.
    server.advance(13 * DAY);
    player.send(10010);
    expect(worn()).toEqual([TIGER, BIRD]);
    server.advance(DAY);
    player.send(10010);
    expect([...worn(), player.role.fc]).toEqual([0, BIRD, fc]);
    // The soul outlives its hero: it stays active with `hero_id` 0 and can follow another one.
    player.act((self) => removeHeroes(self, [heroOf(self, 2)]));
    expect(player.request(20700).active_list).toMatchObject([{ soul_id: BIRD, hero_id: 0, red_dot_status: 1 }]);
    player.send(20703);
    expect(player.request(20700).active_list).toMatchObject([{ red_dot_status: 0 }]);
  });

  it('give gold for the items beyond the one that activates for good', () => {
    const player = new TestServer().enter('tester', '设等级 50');
    const gold = player.owned(Item.gold);
    use(player, TIGER, 3);
    use(player, TIGER_FOR_A_WEEK);
    // One of the three activates the soul, the other two give 500 each, and the week that comes
    // too late gives 50: 1050 in all.
    expect(player.owned(Item.gold) - gold).toBe(2 * 500 + 50);
    expect(player.request(20700).active_list).toMatchObject([{ soul_id: TIGER, expire: 0 }]);
  });
});
