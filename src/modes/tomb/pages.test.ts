/*
 * Plays the tomb mode through its windows and checks what the player sees against what the server
 * keeps. Most tests start with enterTomb, which leaves a client on the board with a full party and
 * opened cells. From there a test either taps parts, so that real requests reach the server, or
 * feeds the client an altered server message to bring about a state that would be slow to reach by
 * play. The steps within a test build on each other: purchases, kills and chosen heroes carry over
 * to later expectations, so a step can't be moved or dropped alone.
 */
import { expect, test, vi } from 'vitest';
import { assign } from '#engine/assign';
import { type ViewId, ViewMgr } from '#framework';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { RankType } from '#ranks/RankConst';
import { DONE } from '#server/core';
import { runs, sendState } from '#server/modes/tomb/run';
import { loseNextRequest, requests } from '#test/support/asked';
import { figures } from '#test/support/figures';
import { dull, ticked } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { count, pictureOf, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { backTo, isOpen } from '#test/support/windows';
import type { List, ProgressBar } from '#ui';
import { totalOf } from '../guild/guildRules';
import { CellType, GUARD_CELLS, KEY, LEADER_CELL, Sign, tombPicture } from './AdvConst';
import { AdvCtrl } from './AdvCtrl';
import { spinWaits } from './tombRules';

/** Enters the tomb with a party, and opens all cells of the board. */
async function enterTomb(): Promise<TestClient> {
  // The veteran starts at the choice of heroes. One tap on buzhenBtn fills the party, and enterBtn
  // then starts the run that the lines below change on the server.
  const client = await TestClient.veteranAt('adventureHeroMainUi');
  await client.tap('adventureHeroMainUi', 'buzhenBtn');
  await client.tap('adventureHeroMainUi', 'enterBtn');
  client.act((self) => {
    // Rubble is marked as done at once, while the other cells are open but not done, so a test can
    // still visit them or fight there.
    for (const cell of runs.of(self).cells) assign(cell, { isOpen: true, isDone: cell.type === CellType.rubble });
    // The cells were changed on the server alone. Without this message the client would still draw
    // the old board.
    sendState(self);
  });
  await client.wait(500);
  return client;
}

test('大汉皇陵: a potion, a stake and a ware are those that were chosen', async () => {
  const main = 'adventureMainUi';
  const client = await enterTomb();
  const { player } = client;
  // Returns a copy of the server's run as it is at the moment of the call. Call it again after
  // each step, since an earlier copy doesn't follow later changes.
  const run = () => player.act((self) => structuredClone(runs.of(self)));
  // Each hero gets 100 of 1000 life, so that a potion has something to heal. With 11 kills, the
  // one made below by the soul potion brings the count to 12.
  client.act((self) => {
    const { party } = runs.of(self);
    assign(runs.of(self), {
      kills: 11,
      wounds: party.map((id) => ({ rid: self.id, id, hp: 100, hp_max: 1000, anger: 0 })),
    });
    sendState(self);
  });
  await client.wait(500);
  // Finds the cell by its type in the server's run, so the test doesn't depend on where the board
  // happens to place it.
  const visit = (type: number) => client.tap(main, `grid${run().cells.find((cell) => cell.type === type)?.id}`);

  await client.tap(main, 'lifeBtn');
  await client.tap('adventureUseSpecialUi', 'party_item1');
  await client.tap('adventureUseSpecialUi', 'okBtn');
  // The potion gives back half of the full life: 100 + 1000 / 2 = 600. The other four heroes keep
  // their 100, which shows that it went to the chosen one.
  expect(run().wounds.map(({ hp }) => hp)).toEqual([100, 600, 100, 100, 100]);
  const lives = [0, 1].map((at) => find({ scope: main, path: `party_item${at}_lifeBar` }) as ProgressBar);
  // Compares the filled share of the bars in tenths: 100 of 1000 gives 1, and 600 of 1000 gives 6.
  expect(lives.map(({ value, maximum }) => Math.round((10 * value) / maximum))).toEqual([1, 6]);
  await client.tap(main, 'soulBtn');
  // No enemy has been chosen yet, so this tap must bring up a hint instead of using the potion.
  await client.tap('adventureUseSpecialUi', 'okBtn');
  expect(client.texts()).toContain('请选择击杀目标');
  await client.tap('adventureUseSpecialUi', 'foes_item2');
  // These are the ticks of the first two enemies. After the tap on the second, the first must have
  // none.
  const aims = [1, 2].map((at) => `foes_item${at}_gouGroup`);
  expect(shown('adventureUseSpecialUi', ...aims)).toEqual(aims.slice(1));
  await client.tap('adventureUseSpecialUi', 'okBtn');
  // The cells that still hold an enemy. The cell of the chosen one is missing from the list, and
  // the other enemies are untouched.
  expect(run().cells.flatMap(({ id, foe }) => (foe ? id : []))).toEqual([7, 13, 17, 19]);

  await client.tap(main, 'targetBtn');
  await client.tap('adventureTarAwardUi', 'rows_item2_gainBtn');
  // Claiming the second target records 10 alone, so the target of 5 kills stays unclaimed. The
  // count reads 12: the 11 set above and the kill by potion.
  expect([run().claimed, client.texts('adventureTarAwardUi', 'rows_titleLab').slice(1, 3)]).toEqual([
    [10],
    ['击杀10名守卫(12/10)', '击杀20名守卫(12/20)'],
  ]);
  expect(client.texts('adventureTarAwardUi', 'rows_rewards')).not.toEqual([]);
  ViewMgr.gInst().closeView('backpackGetAwardTipsUi');
  await client.tap('adventureTarAwardUi', 'rows_item3_goBtn');
  expect(isOpen('adventureTarAwardUi')).toBe(false);

  // Read before the round, since the stake is measured against it afterwards.
  const { gold } = player.role;
  await visit(CellType.morra);
  // The second stake replaces the first, and the tap on a hand then plays the round.
  for (const part of ['stake3', 'stake4', 'hand2']) await client.tap('adventureMorraUi', part);
  await client.wait(5000, 500);
  // The round may be won or lost, so just the size of the change is compared.
  expect(Math.abs(player.role.gold - gold)).toBe(200);
  backTo(main);

  await visit(CellType.merchant);
  await client.tap('adventureMyShopUi', 'item2_buyGroup');
  await client.tap('adventureShopBuyUi', 'okBtn');
  // The mark must be on the ware that was bought and not on its neighbour.
  expect(shown('adventureMyShopUi', 'item1_yigoumai', 'item2_yigoumai')).toEqual(['item2_yigoumai']);
  await client.tap('adventureMyShopUi', 'closeBtn');
  // A merchant called by token opens in the same window but brings new wares. So the second ware,
  // sold a moment ago, is on sale again in the next expectation.
  await client.tap(main, 'tokenBtn');
  await client.tap('adventureMyShopUi', 'item3_buyGroup');
  await client.tap('adventureShopBuyUi', 'okBtn');
  expect(shown('adventureMyShopUi', 'item2_yigoumai', 'item3_yigoumai')).toEqual(['item3_yigoumai']);
  // Both merchants' wares are kept in one list, three from each visit. The second ware of the
  // first visit has index 1, and the third of the second visit has index 3 + 2 = 5.
  expect(run().wares.map(({ is_sell }) => is_sell)).toEqual([0, 1, 0, 0, 0, 1]);
  await client.tap('adventureMyShopUi', 'closeBtn');
  await client.tap(main, 'shopBtn');
  // The treasury lists unsold wares first. Indexes 1 and 5 are sold, so its rows begin with 0 and
  // 2, and the second row is the ware with index 2.
  await client.tap('adventureShopUi', 'item2_buyGroup');
  await client.tap('adventureShopBuyUi', 'okBtn');
  // The bought ware keeps its row while the window is open, although sold wares are otherwise
  // listed last.
  expect(shown('adventureShopUi', 'item1_yigoumai', 'item2_yigoumai')).toEqual(['item2_yigoumai']);
  expect(run().wares.map(({ is_sell }) => is_sell)).toEqual([0, 1, 1, 0, 0, 1]);
  const { supplies } = run();
  // Compares the labels of the board with the server's supplies after a potion and a token have
  // been used.
  expect([supplies.life_potion, supplies.call_shop].map(String)).toEqual(
    ['lifeLab', 'tokenLab'].flatMap((part) => client.texts(main, part)),
  );
});

test('大汉皇陵: the board shows its guards, finds and supplies', async () => {
  const view = 'adventureMainUi';
  const client = await enterTomb();
  const { player } = client;
  const refresh = { sign: Sign.refresh };
  // Builds the kill targets 5, 10, 15 and so on, one for each status. Status 2 is a claimed
  // target, 1 one that can be claimed, and 0 one not reached yet.
  const targets = (...statuses: number[]) => statuses.map((status, index) => ({ num: 5 * (index + 1), status }));
  const supplies = { life_potion: 4, soul_potion: 5, call_shop: 6, cur_layer: 3, kill_num: 7 };
  await client.hearChanged(11060, { ...supplies, kill_process_list: targets(2, 0, 0) }, refresh);
  const labels = ['layerLabel', 'targetBtn', 'lifeLab', 'soulLab', 'tokenLab'];
  // The button shows 7/10, since the target of 5 is claimed and 10 is the first that has not been
  // reached.
  expect(labels.flatMap((part) => client.texts(view, part))).toEqual(['大汉皇陵  3层', '7/10', '4', '5', '6']);
  expect([shown(view, 'targetRed'), AdvCtrl.gInst().getRed()]).toEqual([[], false]);

  const { grid_list, hero_list } = player.request(11060, refresh);
  expect(client.texts(view, 'party_levTxt')).toEqual(hero_list.map(({ lev }) => String(lev)));
  const spring = grid_list.find(({ etype }) => etype === CellType.spring)?.id ?? 0;
  const key = grid_list.find(({ etype }) => etype === CellType.key)?.id ?? 0;
  // One message changes several things at once: the second target can be claimed, the second hero
  // is dead, the cells of the leader and the spring are closed, and those of the fourth guard and
  // the key are done.
  const changes = {
    kill_process_list: targets(2, 1, 0),
    hero_list: hero_list.map((hero, index) => ({ ...hero, hp: index === 1 ? 0 : hero.hp })),
    grid_list: grid_list.map((cell) => {
      if (cell.id === LEADER_CELL || cell.id === spring) return { ...cell, is_open: 0 };
      return cell.id === GUARD_CELLS[3] || cell.id === key ? { ...cell, is_fin: 1 } : cell;
    }),
  };
  // Reads the names on the four guard cells and the leader's cell. A cell without a visible enemy
  // adds nothing, so the list gets shorter.
  const guards = () => [...GUARD_CELLS, LEADER_CELL].flatMap((cell) => client.texts(view, `grid${cell}`));
  expect(figures().length).toBeGreaterThanOrEqual(5);
  const icons = () => [spring, key].map((cell) => pictureOf(view, `grid${cell}_iconImg`));
  expect(guards()).toEqual(['守陵卫LV.1', '守陵卫LV.2', '守陵卫LV.3', '守陵卫LV.4', '守陵首领']);
  expect(icons()).toEqual([tombPicture(CellType.spring), tombPicture(CellType.key)]);
  await client.hearChanged(11060, changes, refresh);
  // The fourth guard is gone because its cell is done, and the leader because its cell is closed.
  expect(guards()).toEqual(['守陵卫LV.1', '守陵卫LV.2', '守陵卫LV.3']);
  expect(icons()).toEqual(['', '']);
  // Both cells have lost their icon, but for different reasons. The closed spring is covered by
  // its ground picture, while the finished key has no cover left.
  expect([spring, key].map((cell) => Boolean(pictureOf(view, `grid${cell}_gridImg`)))).toEqual([true, false]);
  expect([0, 1, 2].map((at) => client.texts(view, `party_item${at}`).includes('已阵亡'))).toEqual([false, true, false]);
  expect([shown(view, 'targetRed'), AdvCtrl.gInst().getRed()]).toEqual([['targetRed'], true]);
  // When the server sends a single changed cell, the others stay as they are.
  await client.hear(11064, { grid_list: grid_list.filter(({ id }) => id === key) });
  expect([guards().length, ...icons()]).toEqual([3, '', tombPicture(CellType.key)]);
  const hub = 'relicsAdvUi';
  await client.show(hub);
  expect(shown(hub, 'item1_red')).toEqual(['item1_red']);
  // With the second target claimed and the third not reached, nothing is left to collect, so the
  // dot must go out while the hub stays open.
  await client.hearChanged(11060, { kill_process_list: targets(2, 2, 0) }, refresh);
  expect(shown(hub, 'item1_red')).toEqual([]);
});

test('大汉皇陵: each button of the board leads to its own window', async () => {
  const view = 'adventureMainUi';
  const client = await enterTomb();
  const refresh = { sign: Sign.refresh };
  await client.tap(view, 'buffBtn');
  // Without any bonus the button gives a message. The list below is sent before the button is
  // tapped again.
  expect(client.texts()).toContain('当前无属性加成');
  // The six bonuses get the counts 1 to 6. Each count adds half a percent, so the texts run from
  // 0.5% to 3%, and a mixed-up count would show.
  const buff_list = [21101, 21201, 21301, 21401, 21501, 21601].map((buff_id, at) => ({ buff_id, num: at + 1 }));
  // biome-ignore format: a list
  const buffs = ['伤害加成提升0.5%', '攻击加成提升1%', '闪避几率提升1.5%', '暴击几率提升2%', '伤害减免提升2.5%', '防御加成提升3%'];
  await client.hearChanged(11060, { buff_list, soul_potion: 2, left_soul_potion: 4 }, refresh);
  // Each row has a button, the window it must open and texts that must be among those of the
  // window.
  const windows: [string, ViewId, ...string[]][] = [
    ['targetBtn', 'adventureTarAwardUi', '击杀5名守卫(0/5)'],
    ['lifeBtn', 'adventureUseSpecialUi', '金疮药剩余：3', '本轮剩余使用次数：10', '效果：使用后可为武将回复50%的生命'],
    ['soulBtn', 'adventureUseSpecialUi', '追魂散剩余：2', '本轮剩余使用次数：4', '守陵卫LV.1'],
    ['tokenBtn', 'adventureMyShopUi', '神秘商贩'],
    ['shopBtn', 'adventureShopUi', '皇陵宝库'],
    ['buffBtn', 'adventureBuffUi', ...buffs],
    ['rankBtn', 'adventureRankUi', '皇陵排行榜'],
  ];
  for (const [button, window, ...texts] of windows) {
    await client.tap(view, button);
    expect(client.texts(window), button).toEqual(expect.arrayContaining(texts));
    // Just the window of the soul potion offers to buy more. The life potion opens the same window
    // without that button.
    expect(shown(window, 'activityLab', 'addBtn')).toEqual(button === 'soulBtn' ? ['addBtn'] : []);
    if (button === 'buffBtn')
      expect(pictures(window, 'itemList_iconImg')).toEqual(
        [22, 53, 79, 77, 23, 27].map((icon) => `sys_attr_icon_${icon}`),
      );
    backTo(view);
  }
  await client.tap(view, 'ruleBtn');
  const rules = client.texts('eTDescUi').join();
  // The 5 and the 7 are put into the rules from PARTY_SIZE and SETBACK, so this expectation has to
  // change along with those constants.
  for (const rule of ['可选择5名武将探险', '往前7层开始']) expect(rules).toContain(rule);
  backTo(view);
  // The bonuses are sent again so that the window has something to show. Status 1 makes its
  // activityLab appear, and a supply of 0 tokens makes the last tap end in a message.
  await client.hearChanged(11060, { buff_list, status: 1, call_shop: 0 }, refresh);
  await client.tap(view, 'buffBtn');
  expect(shown('adventureBuffUi', 'activityLab')).toEqual(['activityLab']);
  backTo(view);
  await client.tap(view, 'tokenBtn');
  expect(client.texts()).toContain('商贩令不足');
});

test('大汉皇陵: the stairs ask whether to go on, but on the last layer', async () => {
  const client = await enterTomb();
  const stairs = { id: LEADER_CELL, etype: CellType.stairs, is_open: 1, is_fin: 0, auto_open: 0 };
  const isAsked: boolean[] = [];
  // Layer 100 is the last. On 99 the stairs ask for a confirmation, and on 100 they give a message
  // without asking.
  for (const layer of [99, 100]) {
    client.command(`设置冒险层数 ${layer}`);
    const [cell] = AdvCtrl.gInst().mainUiDt?.grid_list ?? [];
    // Turns the first cell into open stairs and hands it to the controller directly, so that no
    // leader has to be beaten on either layer.
    if (cell) AdvCtrl.gInst().eventHandler({ ...cell, ...stairs });
    await client.wait(500);
    isAsked.push(isOpen('aletNormalUi'));
    backTo('adventureMainUi');
  }
  expect([isAsked, client.texts().includes('当前已达最大层数')]).toEqual([[true, false], true]);
});

test("挑战守卫: the hero that was chosen fights, and the tomb's wheel stops at what was won", async () => {
  const view = 'adventureMainUi';
  const client = await enterTomb();
  const { player } = client;
  const { grid_list, hero_list } = player.request(11060, { sign: Sign.refresh });
  const visit = (type: number) => client.tap(view, `grid${grid_list.find(({ etype }) => etype === type)?.id}`);
  await client.tap(view, 'party_item2');
  // The board, the potion window and their ticks use the same part names, so one list serves both.
  // The numbers start at 0, so party_item2 is the third hero.
  const ticks = [0, 1, 2, 3, 4].map((at) => `party_item${at}_gouGroup`);
  expect(shown(view, ...ticks)).toEqual([ticks[2]]);
  // The potion is for the chosen fighter, unless the player chooses another hero.
  await client.tap(view, 'lifeBtn');
  expect(shown('adventureUseSpecialUi', ...ticks)).toEqual([ticks[2]]);
  backTo(view);
  // Takes out the figures drawn for the board, so that the set compared below holds those of the
  // fight window.
  figures();
  // The types 1 to 4 are guards, so this is the cell of the second one.
  await visit(2);
  expect(['powerLabel', 'bossNameLabel'].flatMap((part) => client.texts('adventureFightUi', part))).toEqual([
    `战力：${hero_list[2]?.fc}`,
    '守陵卫LV.2',
  ]);
  const [foe] = player.request(11077, { grid_id: GUARD_CELLS[1] ?? 0 }).hero_list;
  player.inbox = [];
  expect(client.texts('adventureFightUi', 'rightItem')).toEqual([String(foe?.lev)]);
  // Exactly two different figures are expected: the hero chosen on the board and the guard.
  expect(new Set(figures())).toEqual(new Set([hero_list[2]?.base_id, foe?.base_id]));
  await client.tap('adventureFightUi', 'party_item1');
  expect(client.texts('adventureFightUi', 'powerLabel')).toEqual([`战力：${hero_list[1]?.fc}`]);
  // Each tap flips the choice and the server keeps it. The round ends on 1, which is why the box
  // is ticked when the window opens again and why the duel below carries is_skip 1.
  for (const skips of [1, 0, 1]) {
    await client.tap('adventureFightUi', 'skipBox');
    expect(player.request(11060, { sign: Sign.refresh }).is_skip).toBe(skips);
  }
  backTo(view);
  await visit(2);
  expect(ticked('adventureFightUi', 'skipBox')).toEqual([0]);
  await client.tap('adventureFightUi', 'party_item1');
  // The request is recorded but gets lost, so its content can be checked without a real duel
  // changing the party.
  loseNextRequest();
  await client.tap('adventureFightUi', 'fightBtn');
  // The hero with index 1 was chosen in the fight window and takes precedence over index 2, which
  // was chosen on the board.
  const duel = { grid_id: GUARD_CELLS[1], hero_id: hero_list[1]?.id, is_skip: 1 };
  expect(requests()).toHaveBeenLastCalledWith(11066, duel);
  backTo(view);
  // When the chosen hero falls, the next one takes over.
  const party = hero_list.map((hero, at) => (at === 1 ? { ...hero, hp: 0 } : hero));
  await client.hearChanged(11060, { hero_list: party }, { sign: Sign.refresh });
  // The search for a living hero starts at the front of the party. When index 1 falls, index 0
  // takes over, and not index 2, which comes after it.
  expect(shown(view, ...ticks)).toEqual([ticks[0]]);
  await client.tap(view, 'party_item1');
  expect(client.texts()).toContain('死亡武将无法选择');

  // The choice is held back from the server, so the test sees the number that would be sent and
  // gets no reply to it.
  const choose = vi.spyOn(AdvCtrl.gInst().events, 'send11073').mockReturnValue(undefined);
  const titles: string[] = [];
  for (const [type, window, last] of [
    [CellType.talk, 'adventureTalkUi', 3],
    [CellType.event, 'adventureEventUi', 2],
  ] as const) {
    await visit(type);
    const said = player.request(11072, { grid_id: grid_list.find(({ etype }) => etype === type)?.id ?? 0 }).list;
    player.inbox = [];
    expect(client.texts(window, 'wordsLab')).toEqual([said[0]?.desc]);
    // A choice that is not offered adds no text. The event has two choices, so its third place
    // must be empty for the lists to match.
    expect([1, 2, 3].flatMap((at) => client.texts(window, `choice${at}`))).toEqual(said.map(({ talk }) => talk));
    titles.push(...client.texts(window, 'titleLabel'), ...shown(window, 'choice2', 'choice3'));
    await client.tap(window, `choice${last}`);
    expect(choose).toHaveBeenLastCalledWith(last);
  }
  expect(titles).toEqual(['陵中故人', 'choice2', 'choice3', '皇陵奇遇', 'choice2']);
  for (const etype of [CellType.quiz, CellType.richQuiz]) {
    // Both kinds of quiz cell must open the same start window. The first cell of the board is
    // given the type, so the board needs no such cell.
    for (const cell of grid_list.slice(0, 1)) AdvCtrl.gInst().events.open({ ...cell, etype });
    expect(isOpen('adventureEnterUi')).toBe(true);
    backTo(view);
  }
  // The player follows a link back to the board and taps another cell. The first cell's dialog must close.
  await visit(CellType.box);
  const isBoxOpen = [isOpen('adventureBoxUi')];
  ViewMgr.gInst().followLink(() => AdvCtrl.gInst().clkAdv());
  await client.wait(500);
  await visit(CellType.morra);
  isBoxOpen.push(isOpen('adventureBoxUi'));
  expect(isBoxOpen).toEqual([true, false]);
  backTo(view);

  await visit(CellType.wheel);
  // Amounts from ten thousand on are shortened: 20000 of the second prize is shown as 2.0万.
  expect([1, 2, 3].map((at) => client.texts('adventureLotteryUi', `item${at}`).join())).toEqual(['25', '2.0万', '30']);
  expect(client.texts('adventureLotteryUi', 'name2')).toEqual(['铜钱']);
  // The win is given as a message, since a real spin would stop on a slot that the test can't
  // know.
  await client.hear(11092, { ...DONE, gain_pos: 9 });
  // The middles are compared, because the light and the slot need not have the same size. Rounding
  // removes tiny differences of the layout.
  const middle = (path: string) => {
    const {
      x = 0,
      y = 0,
      width = 0,
      height = 0,
    } = find({ scope: 'adventureLotteryUi', path })?.getGlobalBounds() ?? {};
    return [x + width / 2, y + height / 2].map(Math.round);
  };
  // For slot 9 the light makes 93 steps. The first 73 take 2100 ms and the last 20 take 1900 ms,
  // so it rests after 4000 ms, and 1200 ms are added as leeway.
  await client.wait(totalOf(spinWaits(9)) + 1200, 10);
  expect(middle('light')).toEqual(middle('item9'));
});

test('陵中问答: the quiz marks the right answer, and the morra shows both hands', async () => {
  const quiz = 'adventureAnswerUi';
  const client = await enterTomb();
  await client.show(quiz);
  // One of the first questions has been answered rightly, so the rule's entry 1 gives the 500
  // earned, and its entry 3, for three right answers, gives the 900 shown as best.
  const question = {
    grid_id: 1,
    eid: 1,
    index: 2,
    correct: 1,
    desc: '何人？',
    option1: '105010',
    option2: '205010',
    option3: '305010',
    option4: '405010',
    rule: '[{0,[{4,100}]},{1,[{4,500}]},{2,[{4,700}]},{3,[{4,900}]}]',
  };
  await client.hear(11069, question);
  const parts = ['indexLabel', 'questionTxt', 'answerGroup_item1', 'earned', 'best'];
  // The second slot has the letter B and the hero of option2.
  expect(parts.map((part) => client.texts(quiz, part).join())).toEqual(['第2/3题', '何人？', '关羽,选B', '500', '900']);
  const marks: unknown[] = [];
  // Answers count from 1 and slots from 0. A wrong 2 puts a cross on item1 and the tick on item2.
  // A right 3 leaves just the tick, so the earlier cross must be cleared.
  for (const answer of [2, 3]) {
    await client.hear(11070, { ...DONE, answer, real_answer: 3 });
    marks.push([0, 1, 2, 3].map((at) => pictureOf(quiz, `item${at}_statusImg`)));
  }
  expect(marks).toEqual([
    ['', 'ui_cross', 'ui_tick', ''],
    ['', '', 'ui_tick', ''],
  ]);
  // The wait for the next question is already running, but the method is looked up when it ends,
  // so a spy set now still sees the call.
  const next = vi.spyOn(AdvCtrl.gInst().events, 'send11069');
  await client.wait(1500);
  expect(next).toHaveBeenCalled();
  await client.hear(11069, { ...question, index: 3 });
  // A new question must clear the marks of the one before.
  expect([0, 1, 2, 3].map((at) => pictureOf(quiz, `item${at}_statusImg`))).toEqual(['', '', '', '']);
  expect(client.texts(quiz, 'earned')).toEqual(['500']);
  const answer = vi.spyOn(AdvCtrl.gInst().events, 'send11070');
  // The first answer is refused, so the player can answer again.
  for (const choice of [1, 3]) {
    await client.tap(quiz, `item${choice}_btn`);
    // Seeing the second choice sent proves that the refusal of the first has unlocked the buttons.
    expect(answer).toHaveBeenLastCalledWith(choice + 1);
  }

  const morra = 'adventureMorraUi';
  await client.show(morra);
  // The server refuses this round, since the cell has no morra. So the player can choose a hand again.
  for (const part of ['stake1', 'hand1']) await client.tap(morra, part);
  expect(client.texts(morra, 'promptLab')).toEqual(['请出拳']);
  const money = pictures(morra, 'moneyImg');
  // Each picture is replaced by the place where it first occurs. The result 0, 0, 2, 2 means that
  // the first two stakes share one currency and the last two another, without naming the pictures.
  expect(money.map((icon) => money.indexOf(icon))).toEqual([0, 0, 2, 2]);
  const ground = (choice: string) => [1, 2, 3].map((at) => pictureOf(morra, `${choice}${at}_ground`));
  // After the refusal the stake stays lit and the hand does not, so the player just has to choose
  // a hand again.
  expect([ground('stake'), ground('hand')]).toEqual([
    ['ui_card_lit', 'ui_card_plain', 'ui_card_plain'],
    ['ui_card_plain', 'ui_card_plain', 'ui_card_plain'],
  ]);
  const wheel = 'adventureLotteryUi';
  await client.show(wheel);
  await client.tap(wheel, 'startBtn');
  expect(dull(wheel, 'startBtn')).toEqual([]);
  await client.show(morra);
  await client.hear(11074, { ...DONE, bet: 1, guess: 2, tar_guess: 3 });
  await client.wait(2000);
  const hands = ['leftImg', 'rightImg'].map((side) => pictureOf(morra, side));
  // The left side shows the player's own guess, 2, and the right side the opponent's, 3.
  expect(hands).toEqual([tombPicture('hand2'), tombPicture('hand3')]);
});

test('上锁的宝箱: it wants one key', async () => {
  const view = 'adventureMainUi';
  const client = await enterTomb();
  const { player } = client;
  // The bag is emptied so that the price reads 0/1 and the first attempt must fail.
  client.command('清空背包');
  const { grid_list } = player.request(11060, { sign: Sign.refresh });
  await client.tap(view, `grid${grid_list.find(({ etype }) => etype === CellType.box)?.id}`);
  expect(['prizes', 'cost'].map((part) => client.texts('adventureBoxUi', part))).toEqual([
    ['2', '2', '2', '2', '2'],
    ['0/1'],
  ]);
  await client.tap('adventureBoxUi', 'openBtn');
  expect(client.texts()).toContain('钥匙数量不足！');
  client.command(`获得物品 ${KEY} 1`);
  // The window is still open after the refusal and must count the new key without being opened
  // again.
  await client.tap('adventureBoxUi', 'openBtn');
  // Opening the box closes the window and uses up the key.
  expect([isOpen('adventureBoxUi'), player.owned(KEY)]).toEqual([false, 0]);
});

test('皇陵宝库: the sold wares come last, and the ranking has the own depth', async () => {
  const client = await enterTomb();
  await client.show('adventureRankUi');
  const page = { type: RankType.adventure, page: 1, num: 100 };
  const deepest = client.player.request(15001, page).list.slice(0, 1);
  // A real row serves as the template, so that the fields not named here stay valid.
  const listed = deepest.map((row) => ({ ...row, rank: 5, name: '甲', val1: 81, val2: 716 }));
  await client.hearChanged(15001, { list: listed, self_rank: 150, self_val1: 12, self_val2: 34 }, page);
  const [place, ...rest] = client.texts('adventureRankUi', 'list_item1');
  // The texts between the place and the last three are left out of the comparison.
  expect([place, ...rest.slice(-3)]).toEqual(['5', '甲', '81层', '探索度：716']);
  expect(client.texts('adventureRankUi').slice(-4, -1)).toEqual(['veteran', '12层', '探索度：34']);

  const view = 'adventureShopUi';
  await client.show(view);
  const ware = { loss_item: BASE_ID_GOLD, gain_item: KEY, gain_num: 2, discount: 6, ori_price: 50 };
  // The sold ware is sent first, but the window must list it last: the price 40 comes before 30.
  const list = [
    { ...ware, aid: 1, is_sell: 1, loss_num: 30 },
    { ...ware, aid: 2, is_sell: 0, loss_num: 40 },
  ];
  await client.hearChanged(11061, { list });
  expect([1, 2].map((at) => client.texts(view, `goods_item${at}`))).toEqual(
    ['40', '30'].map((price) => ['皇陵钥匙', '2', price, '6折']),
  );
  // The second row now holds the sold ware, so the tap must end in a message.
  await client.tap(view, 'item2_buyGroup');
  expect(client.texts()).toContain('商品已出售');
  // The server refuses this purchase, so the goods stay on sale.
  await client.tap(view, 'item1_buyGroup');
  expect(client.texts('adventureShopBuyUi').slice(0, 4)).toEqual(['2', '皇陵钥匙', '是否花费', '40']);
  await client.tap('adventureShopBuyUi', 'okBtn');
  expect(shown(view, 'item1_yigoumai', 'item2_yigoumai', 'empty')).toEqual(['item2_yigoumai']);
  // The remaining time depends on when the test runs, so just the day and the frame of the
  // sentence are fixed.
  expect(client.texts(view, 'noteLab').join()).toMatch(/^货物将于1天.*后消失$/);
});

test('大汉皇陵: after a lost duel each hint leads to its place', async () => {
  const client = await enterTomb();
  const places: [string, ViewId][] = [
    ['recruitBtn', 'recruitUi'],
    ['trainBtn', 'heroSystemUi'],
    ['equipBtn', 'combSystemUi'],
  ];
  for (const [button, place] of places) {
    await client.show('adventureFailUi');
    await client.tap('adventureFailUi', button);
    expect(isOpen(place), button).toBe(true);
  }
  // The requests are not sent, so that the server does not have to fight.
  for (const cell of GUARD_CELLS.slice(0, 2)) {
    loseNextRequest();
    AdvCtrl.gInst().send11066(cell);
  }
  await client.show('adventureFailUi');
  loseNextRequest();
  await client.tap('adventureFailUi', 'againBtn');
  expect(requests()).toHaveBeenLastCalledWith(11066, expect.objectContaining({ grid_id: GUARD_CELLS[1] }));
});

test('大汉皇陵: a tap takes a hero into the party, and another takes it out again', async () => {
  const view = 'adventureHeroMainUi';
  const client = await TestClient.veteranAt(view);
  const { player } = client;
  // The dot is lit, since no party has been chosen yet.
  expect(AdvCtrl.gInst().getRed()).toBe(true);
  // Takes the number out of the label, so that powers can be added and compared.
  const power = () => Number(client.texts(view, 'powerLabel').join('').replace('战力：', ''));
  const powers: number[] = [power()];
  // The first two taps add the heroes and the next two remove them in the same order, which leaves
  // the second hero alone after the third tap.
  for (const row of [1, 2, 1, 2]) {
    await client.tap(view, `heroList_item${row}`);
    powers.push(power());
  }
  const [none, first = 0, both = 0, second = 0, noneAgain] = powers;
  // The power of the party must be the plain sum of its heroes, and it must return to 0.
  expect([none, noneAgain, first + second]).toEqual([0, 0, both]);
  // The next hero that is chosen takes the free place.
  for (const part of ['heroList_item1', 'heroList_item2', 'itemGroup_item0']) await client.tap(view, part);
  // The tap on the first place of the party removed the first hero, so the second one's power
  // remains.
  expect(power()).toBe(second);
  const listed = () => (find({ scope: view, path: 'heroList' }) as List<unknown>).items.length;
  const all = listed();
  await client.tap(view, 'typeGroup_item3');
  expect(listed()).toBeLessThan(all);
  // The filter must be lifted first, or the rows tapped below would be those of a single realm.
  await client.tap(view, 'typeGroup_item0');
  await client.tap(view, 'heroList_item7');
  // Fills the places that are still free. The party then has five heroes, so the next one is
  // refused.
  await client.tap(view, 'buzhenBtn');
  await client.tap(view, 'heroList_item8');
  expect(client.texts()).toContain('上阵人数已满');
  expect([count(view, 'heroList_gouGroup'), client.texts(view, 'itemGroup_levTxt').length]).toEqual([5, 5]);
  const chosen = power();
  await client.tap(view, 'enterBtn');
  // The server's party must have the same total power as the one shown before entering.
  expect(totalOf(player.request(11060, { sign: Sign.refresh }).hero_list.map(({ fc }) => fc))).toBe(chosen);
  // A single realm has too few heroes to fill the party.
  await client.show(view);
  for (const part of ['typeGroup_item3', 'buzhenBtn']) await client.tap(view, part);
  expect(power()).toBeLessThan(chosen);
});
