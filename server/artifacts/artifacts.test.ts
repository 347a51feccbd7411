/*
 * Plays through the artifact system with numbered requests and compares the replies, the bag and
 * the player's power, `role.fc`. Each test starts with a new server and a player of level 140, and
 * the helpers act on that shared `player`, which one test replaces with `veteran`. Lists of
 * attempts run from left to right on the same player, so their order is part of the test. A
 * refusal shows as `res` 0 or as a text in `msg`.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { getLvAttrLs, getLvCost, getPosCfg, searchPool } from '#artifacts/growth';
import { artifactLevels, searchPrizes } from '#artifacts/tables';
import { Item } from '#content/items/items.data';
import { Notice } from '#items/bag/BackpackConst';
import { oddsText, weightOf } from '#kit/draw/drawRules';
import { Privilege } from '#tasks/welfare/WelfareConst';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { DAY } from '../core';
import { lifetime } from '../tasks/deeds';
import { artifactsOf, deployedOf, ownArtifact } from './positions';

let server: TestServer;
let player: TestPlayer;

beforeEach(() => {
  server = new TestServer();
  player = server.enter('tester', '设等级 140');
});

/** Gives the player an artifact and returns its id. */
function give(baseId: number, growth = ''): number {
  // `growth` holds the level, the stars and a 1 for transformed, as in `1 3 1`. Left out, the
  // artifact has level 1 and no stars.
  player.command(`获得神器 ${baseId} ${growth}`.trim());
  // A new artifact is last in the list, so this finds the right one even among several of the same
  // kind.
  return player.act((self) => artifactsOf(self).at(-1)?.id ?? 0);
}
const has = (...ids: number[]) => ids.map((id) => player.owned(id));
const artifact = (id: number) => player.act((self) => ownArtifact(self, id));
/**
 * Returns the message, which is truthy when the request was refused.
 */
const deploy = (id: number, pos: number) => player.request(31307, { id, pos }).msg;

it('has the tables that the rest of the game counts on', () => {
  const rows = [2002, 2030, 2100, 2200].map((key) => artifactLevels.row(key)!);
  expect(
    rows.map((row) => [row.item_cost[0]?.num, row.return[0]?.num, row.attr[11], row.attr[13], row.attr[29]]),
  ).toEqual([
    [400, 200, 320, 48, 16],
    [6000, 87000, 9280, 1392, 464],
    [40000, 1261800, 57280, 8592, 2864],
    [80000, 7241800, 191680, 28752, 9584],
  ]);
  // With a total weight of 10000, one unit of weight is 0.01% of the odds.
  expect([1, 2].map(searchPool).map((pool) => [pool.length, weightOf(pool)])).toEqual([
    [49, 10000],
    [53, 10000],
  ]);
  const prizes = [1, 8, 41, 96].map((id) => searchPrizes.row(id)!);
  expect(prizes.map((row) => [row.item_id, row.number, oddsText([row], searchPool(row.unique_id))])).toEqual([
    [Item.demonGourd, 1, '0.03%'],
    [14040010, 3, '0.27%'],
    [Item.forgeStone, 50000, '5%'],
    [Item.forgeStone, 20000, '10.86%'],
  ]);
});

describe('growth', () => {
  it('is paid step by step, raises the power of a deployed artifact, and comes back whole in a rebirth', () => {
    player.command(`获得物品 ${Item.forgeStone} 100000`);
    player.command(`获得物品 ${Item.artifactSoul} 500`);
    const id = give(Item.xuanyuanSword, '1 2');
    const powers = [player.role.fc];
    // A refused step adds 0 in place of the power, which breaks the rising order checked below.
    const step = (reply: { res: number }) => powers.push(reply.res && player.role.fc);
    step(player.request(31307, { id, pos: 1 }));
    // A `to_lev` of 0 asks for one level more, and the reply repeats the 0 instead of the level
    // reached.
    step(player.request(31303, { id, to_lev: 0 }));
    expect(player.last(31303).lev).toBe(0);
    step(player.request(31303, { id, to_lev: 10 }));
    expect(player.request(31310, { id }).msg).toContain('3星');
    const grown = give(Item.xuanyuanSword, '2');
    const deployed = give(Item.xuanyuanSword);
    // `grown` uses up the only fresh copy, the one called `deployed`. It isn't fresh itself, so
    // the next request finds no copy for `id`.
    expect(player.request(31304, { id: grown }).res).toBe(1);
    expect(player.request(31304, { id }).msg).toContain('同名神器不足');
    expect(() => artifact(deployed)).toThrow();
    give(Item.xuanyuanSword);
    step(player.request(31304, { id }));
    step(player.request(31310, { id }));
    // Removing duplicates and sorting changes nothing only if the power rose at every step.
    expect(powers).toEqual([...new Set(powers)].sort((a, b) => a - b));
    expect(artifact(id)).toMatchObject({ lev: 10, star: 3, isHx: true });
    expect(getLvAttrLs(artifact(id))[0]?.value).toBe(Math.floor(6000 * 1.18 * 1.75));
    expect(has(Item.forgeStone, Item.artifactSoul)).toEqual([100000 - 18000, 500 - 15 - 45 - 200]);

    // Refused while the artifact is deployed. It must be taken down first, which brings the power
    // back to where it began.
    expect(player.request(31306, { id }).res).toBe(0);
    player.request(31309, { id });
    expect(player.role.fc).toBe(powers[0]);
    player.request(31306, { id });
    // 290 souls come back, more than the 260 spent here, because the two stars given by the
    // command are refunded like paid ones.
    expect(has(Item.forgeStone, Item.artifactSoul, 14040020)).toEqual([100000, 240 + 90 + 200, 4 * 80]);
  });

  it('takes as many copies as the star needs, and none that is deployed', () => {
    player.command(`获得物品 ${Item.artifactSoul} 20`);
    const id = give(Item.bambooStaff, '1 3');
    const deployed = give(Item.bambooStaff);
    deploy(deployed, 1);
    for (let copy = 0; copy < 2; copy++) give(Item.bambooStaff);
    expect(player.request(31304, { id }).lev).toBe(4);
    // The star needed two copies and three were there. Only the deployed one is left, so both
    // others were used.
    expect(player.act((self) => artifactsOf(self).map((each) => each.id))).toEqual([id, deployed]);
  });

  it('stops at its caps and at an empty purse', () => {
    const id = give(Item.bambooStaff, '199 5');
    expect(player.request(31303, { id, to_lev: 0 }).msg).toContain('不足');
    // Enough for more than one level, so 201, 199 and -1 are refused for their range and not for
    // want of stones. After 200 the cap refuses the final 0.
    player.command(`获得物品 ${Item.forgeStone} ${3 * (getLvCost(artifact(id))[0]?.num ?? 0)}`);
    expect([201, 199, -1, 200, 0].map((to_lev) => player.request(31303, { id, to_lev }).res)).toEqual([0, 0, 0, 1, 0]);
    expect([player.request(31304, { id }).res, player.request(31310, { id }).res]).toEqual([0, 0]);
  });
});

it('deploys each kind once, and an assist beside a transformed one of six', () => {
  const sword = give(Item.xuanyuanSword, '1 3 1');
  const twin = give(Item.xuanyuanSword);
  const gourd = give(Item.demonGourd, '1 2');
  // `true` is a refusal: place 7 doesn't exist, the sword then takes place 1, can't be deployed
  // again, and keeps out its twin of the same kind.
  expect([deploy(sword, 7), deploy(sword, 1), deploy(sword, 2), deploy(twin, 2)].map(Boolean)).toEqual([
    true,
    false,
    true,
    true,
  ]);
  // Only one artifact is deployed so far, and an assist needs six. The loop fills places 2 to 6.
  expect(player.request(31311, { pos: 1, id: gourd }).msg).toContain('6件');
  for (const [index, kind] of [
    Item.bambooStaff,
    Item.trickParasol,
    Item.firePearl,
    Item.palmFan,
    Item.panguAxe,
  ].entries())
    deploy(give(kind), index + 2);
  const { fc } = player.role;
  const assist = (pos: number, id: number) => player.request(31311, { pos, id }).res;
  // Place 2 holds an artifact that isn't transformed, and the twin is of the same kind as the
  // sword, so only the gourd may assist.
  expect([assist(2, gourd), assist(1, twin), assist(1, gourd)]).toEqual([0, 0, 1]);
  expect(player.role.fc).toBeGreaterThan(fc);
  // An assisting artifact is in service too and can't be resolved.
  expect(player.request(31305, { list: [{ id: gourd }] }).res).toBe(0);
  const transformed = give(Item.xuanyuanSword, '1 3 1');
  expect(deploy(transformed, 1)).toBe('');
  // The assist stays when one transformed artifact replaces another, and goes when the plain twin
  // takes the place.
  expect(player.request(31301).list[0]).toEqual({ pos: 1, id: transformed, help_id: gourd });
  expect(deploy(twin, 1)).toBe('');
  expect(player.request(31301).list[0]).toEqual({ pos: 1, id: twin, help_id: 0 });
});

it('resolves spare artifacts, each only once, and remembers them in the handbook', () => {
  const staff = { id: give(Item.bambooStaff, '3 2') };
  const parasol = { id: give(Item.trickParasol) };
  // The repeated id is refused after the staff was already taken once. The next request resolves
  // the same staff, so a refusal must undo the whole request.
  expect(player.request(31305, { list: [staff, staff] }).res).toBe(0);
  expect(player.request(31305, { list: [staff, parasol] }).res).toBe(1);
  expect(player.last(17021).notice_type).toBe(Notice.resolve);
  expect(has(Item.ancientIron, Item.forgeStone, Item.artifactSoul)).toEqual([4 * 120, 600, 15]);
  const { fc } = player.role;
  // The first pair can be activated although both artifacts are gone, since the handbook keeps
  // what was once owned.
  expect([2, 1, 1].map((id) => player.request(31308, { id }).res)).toEqual([0, 1, 0]);
  expect(player.role.fc).toBeGreaterThan(fc);
  expect(player.request(31302).handbook_list[0]).toMatchObject({
    status: 2,
    god_animal_1: Item.bambooStaff,
    god_animal_2: Item.trickParasol,
  });
});

it('searches three times a day for nothing, then for compasses, and ten times for gold', () => {
  for (const command of [`获得物品 ${Item.artifactCompass} 1`, '获得非绑元宝 5000']) player.command(command);
  const { gold } = player.role;
  const replies = [1, 1, 1, 1, 10, 1].map((times) => player.request(31402, { type: 1, times }));
  // Three free searches, one for the compass and ten for gold. The last single search is refused
  // despite the gold that is left, and returns no items.
  expect(replies.map(({ item_list }) => item_list.length)).toEqual([1, 1, 1, 1, 10, 0]);
  expect([gold - player.role.gold, ...has(Item.artifactCompass)]).toEqual([2000, 0]);
  const stones = replies
    .flatMap(({ item_list }) => item_list)
    .reduce((sum, { base_id, num }) => sum + (base_id === Item.forgeStone ? num : 0), 0);
  // Each of the 14 searches gives 5000 forge stones on top of its prize, and some prizes are forge
  // stones too.
  expect(has(Item.forgeStone)).toEqual([14 * 5000 + stones]);
  expect(player.act((self) => lifetime.of(self, 'artifactSearch'))).toBe(14);
  server.advance(DAY);
  player.request(31301);
  expect(player.last(31401)).toMatchObject({ left_free_times: 3, left_buy_times: 10 });
});

it('the privilege makes a gold search cheaper, and the veteran has six artifacts deployed', () => {
  player = server.enter('veteran');
  expect(player.request(31301).list.map(({ pos }) => pos)).toEqual([1, 2, 3, 4, 5, 6]);
  player.command('清空背包');
  player.command(`激活特权 ${Privilege.artifactSearch}`);
  expect(player.last(31401).active).toBe(1);
  const { gold } = player.role;
  player.request(31402, { type: 1, times: 10 });
  // The ten searches cost 1600 instead of 2000. The empty list shows that clearing the bag removed
  // the deployed artifacts as well.
  expect([gold - player.role.gold, player.request(31301).list]).toEqual([1600, []]);
});

it('brings deployed artifacts into fights, and simulated players have theirs', () => {
  deploy(give(Item.demonGourd, '5 5'), 2);
  player.command('和自己打');
  const { role_list, ga_stat } = player.last(14002);
  expect(role_list.map(({ ga_list }) => ga_list.map(({ base_id }) => base_id))).toEqual([
    [Item.demonGourd],
    [Item.demonGourd],
  ]);
  expect(ga_stat[0]).toMatchObject({ name: '炼妖壶', group: 1, lev: 5, star: 5 });
  const counts = player.act(({ world }) =>
    world.simulated.map(({ rid, lev }) => [getPosCfg(lev), deployedOf(world.player(rid)!).length]),
  );
  // Keeps only the players whose places aren't all filled, so a failure shows the numbers. The
  // maximum of 6 then proves that the list wasn't empty or all zeros.
  expect(counts.filter(([open, filled]) => open !== filled)).toEqual([]);
  expect(Math.max(...counts.flat())).toBe(6);
});
