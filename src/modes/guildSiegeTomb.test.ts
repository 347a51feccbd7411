import { afterEach, beforeAll, expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { TeamTypes } from '#formation/EmbattleConst';
import { type ViewId, ViewMgr } from '#framework';
import { convertNumber } from '#framework/util/StringUtil';
import { int64 } from '#net/protocol';
import { HOUR } from '#server/core';
import { setLineUp } from '#server/formation/lineUps';
import { heroesOf } from '#server/heroes/roster';
import { beginWar } from '#server/modes/siege/outcome';
import { runs, sendState } from '#server/modes/tomb/run';
import { did } from '#server/tasks/deeds';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { Positions } from './guild/GuildConst';
import { totalOf } from './guild/guildRules';
import { cityName } from './siege/siegeRules';
import { CellType } from './tomb/AdvConst';

beforeAll(() => TestClient.install());
afterEach(() => ViewMgr.gInst().closeAllView());

async function open(view: ViewId, server = new TestServer()) {
  const player = server.enter('veteran');
  const client = new TestClient(player);
  await client.show(view);
  return { player, client };
}

test('each career learns skills of its own, and says what a reset gives back', async () => {
  const view = 'gdSkillUi';
  const { client } = await open(view);
  const total = async (career: string) => {
    await client.tap({ path: 'tabs', text: career }, view);
    return client.texts('totalLab', view).join();
  };
  expect(await total('肉盾')).toBe('技能总等级：0');
  for (const _ of [1, 2]) await client.tap('upBtn', view);
  await client.tap('resetBtn', view);
  expect(client.texts('refund', 'gdSkReUi')).toContain('40');
  await client.tap('closeBtn', 'gdSkReUi');
  expect([await total('输出'), await total('肉盾')]).toEqual(['技能总等级：0', '技能总等级：2']);
});

test('an officer gives a member the post that it has chosen', async () => {
  const { player, client } = await open('guildInfoUi');
  const posts = async (button: string) => {
    await client.tap('list_item6_manageBtn', 'guildInfoUi');
    await client.tap(button, 'gdMgerSetUi');
    return player.request(18001).members.filter(({ post }) => post === Positions.Elder).length;
  };
  expect([await posts('elderBtn'), await posts('demoteBtn')]).toEqual([3, 2]);
});

test("the siege's box and tasks give what they show, and its board has the own realm's line", async () => {
  const view = 'sgActRwdUi';
  const { client } = await open(view);
  client.act((player) => {
    beginWar(player.world);
    for (const deed of ['siegeMarch', 'siegeFight', 'siegeKill'] as const) did(player, deed, 10);
  });
  await client.wait(500);
  for (const [part, ...gains] of [
    ['boxes_box1', '招贤令'],
    ['tasks_item4_gainBtn', '军功', '150'],
  ] as const) {
    await client.tap(part, view);
    expect(client.texts('', 'backpackGetAwardTipsUi')).toEqual(expect.arrayContaining(gains));
    ViewMgr.gInst().closeExceptPointView(view);
  }
  ViewMgr.gInst().showView('siegeRUi');
  await client.wait(500);
  const own = client.texts('ownLine', 'siegeRUi');
  expect(own).toHaveLength(2);
  expect(client.texts('lines', 'siegeRUi').join()).toContain(own.join());
});

test("each of the siege pass's tasks brings it forward", async () => {
  const view = 'siegeZlSysUi';
  const { player, client } = await open(view);
  client.act((self) => {
    for (const deed of ['siegeMarch', 'siegeFight', 'siegeKill'] as const) did(self, deed, 50);
  });
  const exp = () => {
    const pass = player.request(31881);
    return [pass.lev, pass.exp];
  };
  await client.tap({ path: 'tabList', text: '攻城任务' }, view);
  for (const kind of ['每日挑战', '每周挑战', '本期挑战']) {
    const before = exp();
    await client.tap({ path: 'tabs', text: kind }, view);
    await client.tap('tasks_item1_gainBtn', view);
    expect(exp(), kind).not.toEqual(before);
  }
});

test('of two teams the second goes where it is sent', async () => {
  const { player, client } = await open('siegeUi');
  client.act((self) => {
    for (const [index, { id }] of heroesOf(self).slice(0, 2).entries())
      setLineUp(self, TeamTypes.siege[index] ?? 0, [{ pos: 1, id }]);
  });
  await client.tap('deployBtn', 'siegeUi');
  await client.tap('item2_moveBtn', 'sEmbUi');
  const [chosen] = client.texts('item3_nameLab', 'sGhTUi');
  await client.tap('item3', 'sGhTUi');
  await client.tap('okBtn', 'sGhTUi');
  const home = cityName(2);
  expect(player.request(31912).embattle_list.map(({ city_id }) => cityName(city_id))).toEqual([home, chosen, home]);
});

test("what was plundered counts with the points for the guild's boss, and can be read about", async () => {
  const server = new TestServer();
  const earlier = server.enter('veteran');
  const earned = earlier.request(31204).get_boss_score.dataNum;
  server.advance(3 * HOUR);
  const [target] = earlier.request(31205).snatch_list;
  const taken = earlier.request(31206, { id: target?.id ?? int64.from(0) }).get_snatch_score.dataNum;
  const { client } = await open('gldBsUi', server);
  expect(client.texts('lbQdNum', 'gldBsUi').join()).toContain('剩余次数：2');
  await client.tap({ path: 'board_tabs', text: '个人排名' }, 'gldBsUi');
  expect(client.texts('own_valueLab', 'gldBsUi')).toEqual([`总积分：${earned + taken}`]);
  await client.tap('recordBtn', 'gldBsUi');
  expect(client.texts('', 'gldBsRcrdUi').join()).toContain(`您抢夺${target?.name}成功，并获得${taken}积分`);
});

test("the war's boards have the own guild's line and the player's", async () => {
  const view = 'gldWrRank';
  const { player, client } = await open(view);
  client.command('开启跨服军团战');
  const damages = [1, 2, 3].map((city_id) => player.request(18133, { city_id }).damage.dataNum);
  const total = convertNumber(totalOf(damages), 1);
  await client.tap({ path: 'tabs', text: '个人排名' }, view);
  expect(client.texts('own_valueLab', view)).toEqual([`总伤害：${total}`]);
  expect(client.texts('list', view)).toContain(total);
  await client.tap({ path: 'tabs', text: '军团排名' }, view);
  const [name = '', note = '', damage = ''] = client.texts('own', view);
  expect(client.texts('list', view).join()).toContain([name, note, damage.replace('总伤害：', '')].join());
});

test('in the tomb a potion, a stake and a ware are those that were chosen', async () => {
  const main = 'adventureMainUi';
  const { player, client } = await open('adventureHeroMainUi');
  await client.tap('buzhenBtn', 'adventureHeroMainUi');
  await client.tap('enterBtn', 'adventureHeroMainUi');
  const run = () => player.act((self) => structuredClone(runs.of(self)));
  client.act((self) => {
    const { party, cells } = runs.of(self);
    for (const cell of cells) assign(cell, { isOpen: true, isDone: cell.type === CellType.rubble });
    assign(runs.of(self), {
      kills: 7,
      wounds: party.map((id) => ({ rid: self.id, id, hp: 100, hp_max: 1000, anger: 0 })),
    });
    sendState(self);
  });
  await client.wait(500);
  const visit = (type: number) => client.tap(`grid${run().cells.find((cell) => cell.type === type)?.id}`, main);

  await client.tap('lifeBtn', main);
  await client.tap('party_item1', 'adventureUseSpecialUi');
  await client.tap('okBtn', 'adventureUseSpecialUi');
  expect(run().wounds.map(({ hp }) => hp)).toEqual([100, 600, 100, 100, 100]);
  await client.tap('soulBtn', main);
  await client.tap('foes_item2', 'adventureUseSpecialUi');
  await client.tap('okBtn', 'adventureUseSpecialUi');
  expect(run().cells.flatMap(({ id, foe }) => (foe ? id : []))).toEqual([7, 13, 17, 19]);

  await client.tap('targetBtn', main);
  await client.tap('rows_item1_gainBtn', 'adventureTarAwardUi');
  expect([run().claimed, client.texts('rows_item2', 'adventureTarAwardUi')]).toEqual([
    [5],
    expect.arrayContaining(['击杀10名守卫(8/10)']),
  ]);
  ViewMgr.gInst().closeExceptPointView(main);

  const { gold } = player.role;
  await visit(CellType.morra);
  await client.tap('stake4', 'adventureMorraUi');
  await client.tap('hand2', 'adventureMorraUi');
  await client.wait(5000, 500);
  expect(Math.abs(player.role.gold - gold)).toBe(200);
  ViewMgr.gInst().closeExceptPointView(main);

  await visit(CellType.merchant);
  await client.tap('item2_buyGroup', 'adventureMyShopUi');
  await client.tap('okBtn', 'adventureShopBuyUi');
  await client.tap('closeBtn', 'adventureMyShopUi');
  await client.tap('tokenBtn', main);
  await client.tap('item3_buyGroup', 'adventureMyShopUi');
  await client.tap('okBtn', 'adventureShopBuyUi');
  expect(run().wares.map(({ is_sell }) => is_sell)).toEqual([0, 1, 0, 0, 0, 1]);
});
