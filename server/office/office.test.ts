/*
 * Tests summoning, swapping, converting and the attic by sending numbered requests as a client
 * does, then checking the replies, the items left and the deeds counted. Each test gets a fresh
 * server and a player of level 120, so nothing carries over between tests. Items come from chat
 * commands, while heroes, line-ups and weapons are set directly on the server through
 * `player.act`. A `res` of 0 means that a request was refused, and many tests then check that the
 * refusal cost nothing.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { embattleType } from '#formation/EmbattleConst';
import { IEquipAttrType } from '#framework/ComCt';
import { conversionRow } from '#heroes/fusion/fuseRules';
import { attrValue } from '#heroes/roster/HeroData';
import { heroBases } from '#heroes/roster/tables';
import { weaponOwners } from '#heroes/weapon/tables';
import { weaponLevel } from '#heroes/weapon/weaponRules';
import { oddsGroups, summonPool } from '#office/officeRules';
import { ECjType } from '#recharge/RechargeConst';
import { DAY } from '#server/core';
import { playerSide } from '#server/fight/sides';
import { setLineUp } from '#server/formation/lineUps';
import { makePiece } from '#server/heroes/equipment/stock';
import { addHeroes, type Growth, heroEntry, heroesOf, heroOf } from '#server/heroes/roster';
import { wornWeapons } from '#server/heroes/weapon/weapons';
import { Notice } from '#server/items/rewards';
import { lifetime } from '#server/tasks/deeds';
import type { Deed } from '#tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';

const GUAN_YU = 205010;
const ZHANG_FEI = 205040;
const ZHAO_YUN = 205050;
const CAO_CAO = 105020;
const WEI_YAN = 204010;
const JIANG_WEI = 203010;
const ATTACK = 13;
const ATTACK_BONUS = 53;
const HIT = 82;
/** The id of a new player's first hero, who deals damage and stands in the main line-up. */
const FIRST = 1;

let server: TestServer;
let player: TestPlayer;
beforeEach(() => {
  server = new TestServer();
  player = server.enter('tester', '设等级 120');
});

const give = (baseId: number, count: number) => player.command(`获得物品 ${baseId} ${count}`);
/**
 * Returns the ids of the new heroes, not their base ids. Requests name heroes by these ids.
 */
const addMany = (baseId: number, count: number, growth?: Growth) =>
  player.act((self) => addHeroes(self, Array(count).fill(baseId), growth)).map(({ id }) => id);
const add = (baseId: number, growth?: Growth) => addMany(baseId, 1, growth)[0]!;
const done = (deed: Deed) => player.act((self) => lifetime.of(self, deed));
/**
 * Reads the hero as it is described to the client, so it includes what features add to the entry,
 * such as `replace_status`.
 */
const entry = (id: number) => player.act((self) => heroEntry(self, heroOf(self, id)));

describe('summoning', () => {
  test('every realm has the odds that the titles state', () => {
    // Turns the odds into whole hundredths of a percent, so that 10000 is certainty and rounding
    // removes float errors. Five stars thus have 3000, or 30 percent, with 1000 of that for the
    // entries of 50, and four stars have the other 7000.
    const sum = (rows: { odds: string }[]) =>
      Math.round(rows.reduce((total, { odds }) => total + 100 * Number.parseFloat(odds), 0));
    for (const realm of [1, 2, 3, 4]) {
      const [five = [], four = []] = oddsGroups(realm).map(({ entries }) => entries);
      expect([sum(five.filter(({ num }) => num === 50)), sum(five), sum(four)]).toEqual([1000, 3000, 7000]);
    }
  });

  test('a token brings fragments of the realm and a jade disc, by those odds', () => {
    give(Item.summons, 400);
    const kinds = Array.from({ length: 400 }).flatMap(() => {
      player.request(30301, { realm_id: 3 });
      const { notice_type, list } = player.last(17021);
      expect(notice_type).toBe(Notice.summon);
      expect(
        summonPool(3).some((row) => list.some((got) => got.base_id === row.item_id && got.num === row.number)),
      ).toBe(true);
      // Rewards without a hero row, such as the jade disc, drop out here. The list must therefore
      // hold exactly 400 rows, all of realm 3.
      return list.flatMap(({ base_id }) => heroBases.row(base_id) ?? []);
    });
    expect(kinds.map(({ realm }) => realm)).toEqual(Array(400).fill(3));
    // At 30 percent, 400 summons give 120 five-star results on average. The standard deviation is
    // about 9, so the allowed range of 91 to 149 leaves more than three of them on either side.
    expect(Math.abs(kinds.filter(({ star }) => star === 5).length - 120)).toBeLessThan(30);
    expect(player.owned(Item.summonsJade)).toBe(400);
    expect(done('summon')).toBe(400);
    expect(player.request(12390).stat_list).toContainEqual(
      expect.objectContaining({ type: ECjType.jjf, today_num: 400 }),
    );
    expect(player.request(30301, { realm_id: 3 }).msg).toBe('招贤令不足');
  });

  test('an unknown realm and a low level cost nothing', () => {
    give(Item.summons, 1);
    expect(player.request(30301, { realm_id: 5 }).res).toBe(0);
    player.command('设等级 19');
    expect(player.request(30301, { realm_id: 1 }).res).toBe(0);
    expect(player.owned(Item.summons)).toBe(1);
  });
});

describe('swapping', () => {
  // Enough for one five-star roll at 100 and one four-star roll at 20.
  beforeEach(() => {
    give(Item.swapJade, 120);
  });

  test('a roll waits through a new login, guards its hero, and keeps its growth', () => {
    const id = add(GUAN_YU, { lev: 25 });
    const other = add(WEI_YAN);
    const { base_id } = player.request(30303, { id });
    expect(heroBases.row(base_id)).toMatchObject({ realm: 2, star: 5 });
    expect(base_id).not.toBe(GUAN_YU);
    player = server.enter('tester');
    expect(player.request(30302).change_list).toEqual([{ id, base_id }]);
    expect(player.request(20012, { ids: [{ id }] }).msg).toBe('武将处于置换状态中');
    // While a roll waits, another hero can neither roll nor save. Neither refusal may disturb the
    // waiting roll, which is saved next.
    expect([30303, 30304].map((command) => player.request(command as 30303, { id: other }).res)).toEqual([0, 0]);
    player.request(30304, { id });
    expect(entry(id)).toMatchObject({ base_id, lev: 25, replace_status: 0 });
    // Saving used up the roll, so a second attempt finds nothing waiting.
    expect(player.request(30304, { id }).res).toBe(0);
    expect([player.owned(Item.swapJade), done('heroSwap')]).toEqual([20, 1]);
  });

  test('a hero that was fielded or starred up after its roll can only drop it', () => {
    const id = add(WEI_YAN);
    player.request(30303, { id });
    player.act((self) => setLineUp(self, embattleType.base, [{ pos: 1, id }]));
    // The handler clears the waiting roll before it checks the line-ups. The refusal must undo
    // that, or the requests below would fail because nothing waits.
    expect(player.request(30304, { id }).msg).toBe('武将处于主线关卡上阵中');
    player.act((self) => {
      // Fielding the first hero instead frees this one, so that the next refusal can only come
      // from its stars. The rolled kind has four stars and the hero now has five.
      setLineUp(self, embattleType.base, [{ pos: 1, id: FIRST }]);
      heroOf(self, id).star = 5;
    });
    expect(player.request(30304, { id }).msg).toContain('已升星');
    expect(player.request(30305, { id }).res).toBe(1);
    // Dropping a roll does not refund it: 120 less the 20 paid leaves 100.
    expect([entry(id).base_id, player.owned(Item.swapJade)]).toEqual([WEI_YAN, 100]);
  });

  test('only free heroes of four and five stars roll', () => {
    // In turn: a hero in the main line-up, one whose stars have no swap price, one raised to six
    // stars, and an id that the player does not own.
    for (const id of [FIRST, add(JIANG_WEI), add(GUAN_YU, { star: 6 }), 999])
      expect(player.request(30303, { id }).res).toBe(0);
    expect(player.owned(Item.swapJade)).toBe(120);
  });
});

describe('converting', () => {
  const convert = (id: number, obj_base_id: number, ids: number[]) =>
    player.request(20048, { id, obj_base_id, consume_list: ids.map((each) => ({ id: each })) });

  test('every hero that can reach seven stars has a row at each further step', () => {
    for (const { realm, max_star, wake_lev } of heroBases.rows().filter(({ is_hidden }) => !is_hidden)) {
      for (let star = 7; star <= max_star; star++) {
        // Up to ten stars a hero may be unawakened, and from ten stars on it may have its
        // `wake_lev`, so ten needs both rows. With a `max_star` of 11, the steps are 7, 8, 9 and
        // 10 with 0, then 10 and 11 with `wake_lev`.
        const wakes: number[] = [];
        if (star <= 10) wakes.push(0);
        if (star >= 10) wakes.push(wake_lev);
        for (const wakeLev of wakes) expect(conversionRow({ star, wakeLev, realm })).toBeDefined();
      }
    }
  });

  test('the hero keeps its growth, and its divine weapon its level', () => {
    const id = add(GUAN_YU, { star: 7, lev: 90, stage: 5 });
    const weaponOf = (kind: number) => weaponOwners.row(kind)!.weapon_id;
    player.act((self) =>
      wornWeapons.put(
        self,
        heroOf(self, id),
        1,
        makePiece(self, weaponOf(GUAN_YU), { [IEquipAttrType.weaponStren]: 7 }),
      ),
    );
    give(Item.conversionPill, 10);
    expect(convert(id, ZHANG_FEI, addMany(ZHANG_FEI, 2)).res).toBe(1);
    const {
      weapon_list: [weapon],
      ...hero
    } = entry(id);
    expect(hero).toMatchObject({ base_id: ZHANG_FEI, star: 7, lev: 90, stage: 5 });
    expect([weapon?.base_id, weaponLevel(weapon)]).toEqual([weaponOf(ZHANG_FEI), 7]);
    // The two heroes left are the first one and the converted one, so both materials and all ten
    // pills are gone.
    expect([player.owned(Item.conversionPill), player.act((self) => heroesOf(self).length)]).toEqual([0, 2]);
  });

  test('wrong material is refused and nothing is taken', () => {
    const id = add(GUAN_YU, { star: 7 });
    const [one = 0, two = 0] = addMany(ZHANG_FEI, 2);
    give(Item.conversionPill, 10);
    // Each row is the hero, the target kind and the material. The first four fail on the material:
    // too few, one hero given twice, a wrong kind, and a copy with six stars. The fifth offers the
    // hero from the main line-up, the sixth asks for the hero's own kind, and the last converts a
    // hero with only six stars.
    const wrong: [number, number, number[]][] = [
      [id, ZHANG_FEI, [one]],
      [id, ZHANG_FEI, [one, one]],
      [id, ZHANG_FEI, [one, add(ZHAO_YUN)]],
      [id, ZHANG_FEI, [one, add(ZHANG_FEI, { star: 6 })]],
      [id, ZHAO_YUN, [FIRST, add(ZHAO_YUN)]],
      [id, GUAN_YU, addMany(GUAN_YU, 2)],
      [id, CAO_CAO, addMany(CAO_CAO, 2)],
      [id, WEI_YAN, addMany(WEI_YAN, 2, { star: 5 })],
      [add(GUAN_YU, { star: 6 }), ZHANG_FEI, [one, two]],
    ];
    expect(wrong.map((request) => convert(...request).res)).toEqual(wrong.map(() => 0));
    const convertWhen = (status: number) => {
      player.send(20014, { hero_id: id, status });
      return convert(id, ZHANG_FEI, [one, two]).res;
    };
    // The same request fails with status 1 and succeeds with status 0. The success also proves
    // that the refusals above took neither the pills nor the two heroes.
    expect([1, 0].map(convertWhen)).toEqual([0, 1]);
  });
});

describe('the attic', () => {
  const attr = (id: number, key: number) => attrValue(entry(id).attr_list, key) ?? 0;
  // Raises an attic in batches of up to nine until the server refuses, and returns the number of
  // raises made. One request may make several, so they are counted from `add_list`.
  const fill = (id: number) => {
    let raises = 0;
    for (
      let reply = player.request(12803, { id, times: 9 });
      reply.res;
      reply = player.request(12803, { id, times: 9 })
    )
      raises += reply.add_list.length;
    return raises;
  };
  const gainStar = (id: number) => {
    fill(id);
    expect(player.request(12804, { id }).res).toBe(1);
    expect(player.commands).toEqual(expect.arrayContaining([20002, 12802]));
  };
  beforeEach(() => {
    give(Item.atticTile, 100_000);
    give(Item.atticTally, 5000);
  });

  test('it opens with the level, unasked', () => {
    player.command('设等级 99');
    expect(player.request(12801)).toEqual({ is_open: 0, hero_attic_list: [] });
    expect(player.request(12803, { id: 1, times: 1 }).res).toBe(0);
    player.command('设等级 100');
    // Nobody asked for 12801 after the level changed, so this reads a message that the server sent
    // by itself.
    expect(player.last(12801).is_open).toBe(1);
  });

  test('raises stop at the maximum, are paid as made, and help only the role', () => {
    const tank = add(heroBases.rows().find(({ career, manual }) => career === 3 && manual)!.base_id);
    const before = [attr(FIRST, ATTACK), attr(tank, ATTACK)] as const;
    // The `id` here is that of an attic, not of a hero. A star is refused while the attic has not
    // been filled.
    expect(player.request(12804, { id: 1 }).res).toBe(0);
    const raises = fill(1);
    // If no raise counted double or triple, 60 raises would be needed.
    expect(raises).toBeLessThan(60);
    expect(done('atticRaise')).toBe(raises);
    // Each raise costs 4 tiles. The last batch may stop early at the maximum, and then only the
    // raises made are paid.
    expect(player.owned(Item.atticTile)).toBe(100_000 - 4 * raises);
    expect(player.request(12801).hero_attic_list[0]?.progress_list.map(({ val }) => val)).toEqual([150, 150, 150, 150]);
    expect(attr(FIRST, ATTACK)).toBeGreaterThanOrEqual(before[0] + 900);
    expect(attr(tank, ATTACK)).toBe(before[1]);
  });

  test('stars bring rates and a passive, and the lowest one the master bonus', () => {
    const hit = attr(FIRST, HIT);
    const bonus = attr(FIRST, ATTACK_BONUS);
    for (const id of [1, 1, 1, 1, 1, 2, 3]) {
      // Filling first makes `attack` the value at full progress, so the check below proves that
      // gaining a star never lowers it. The fill inside `gainStar` then has nothing left to do.
      fill(id);
      const attack = attr(FIRST, ATTACK);
      gainStar(id);
      expect(attr(FIRST, ATTACK)).toBeGreaterThanOrEqual(attack);
    }
    // The fourth attic has no star yet, so the lowest count is 0 and there is no master bonus.
    expect([attr(FIRST, HIT) - hit, attr(FIRST, ATTACK_BONUS) - bonus]).toEqual([2500, 0]);
    expect(player.request(12804, { id: 1 }).msg).toBe('武阁已升至最高星级');
    // Five stars for the first attic and one each for the second and third make 7. The refused
    // sixth star does not count.
    expect(done('atticStar')).toBe(7);
    const [fighter] = player.act((self) => playerSide(self, [{ pos: 1, hero: heroOf(self, FIRST) }])).heroes;
    expect(fighter?.passives).toEqual([{ rage: [{ kind: 'finish', bonus: 30 }] }]);
    // Now all four attics have at least one star, which brings the bonus of 1000. It is read a day
    // later, so it must still hold then.
    gainStar(4);
    server.advance(DAY);
    expect(attr(FIRST, ATTACK_BONUS) - bonus).toBe(1000);
  });
});
