/*
 * Checks looks, stored settings, gift codes, reports and the questionnaire on a server that loads
 * its usual features. Players act through requests and developer commands, and the tests reach
 * into the server's state where no message shows it. Time moves only when a test advances the
 * clock; request 10010 then lets due looks end and earned ones arrive. Many requests answer with
 * `res`, 1 for success and 0 for a refusal.
 */
import { describe, expect, test } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { assign } from '#engine/assign';
import { Border, Bubble, lookType, Title } from '#looks/lookIds';
import { gmCommands } from '#settings/developer/tables';
import { SurveyStatus } from '#settings/survey/SyConst';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { DAY, HOUR } from '../core';
import { features } from '../features';
import { entriesOf } from '../items/bag';
import { grantLook } from './looks';
import { bugReports, playerReports, settingsOf } from './settings';
import { sheetOf } from './survey';

/**
 * Gives 0 when nothing of that kind is worn, and undefined when the role has no entry for it.
 */
const worn = (player: TestPlayer, key: number) => player.role.looks.find((look) => look.key === key)?.val;
const power = (player: TestPlayer) => player.role.fc;

/**
 * Puts the items into the bag first, then uses them by the id of their bag entry, which is what
 * request 17008 takes, not the base id.
 */
function use(player: TestPlayer, baseId: number, quantity = 1): void {
  player.command(`获得物品 ${baseId} ${quantity}`);
  const id = player.act((self) => entriesOf(self).find(({ base_id }) => base_id === baseId)?.id ?? 0);
  player.send(17008, { id, quantity });
}

describe('looks', () => {
  test('a title is worn, strengthens the heroes, and ends for others while its owner is away', () => {
    const server = new TestServer();
    const owner = server.enter('owner');
    const other = server.enter('other');
    expect(owner.request(12213, { id: Title.arena1 }).res).toBe(0);
    owner.command(`激活称号 ${Title.maze} 600`);
    owner.command(`激活称号 ${Title.arena1} 60`);
    expect(owner.last(12214).id).toBe(Title.arena1);
    owner.send(12213, { id: Title.arena1 });
    // The reply must come first and the changed looks after it.
    expect(owner.commands.slice(0, 2)).toEqual([12213, 12201]);
    const titled = power(owner);
    owner.send(12212, { id: Title.arena1 });
    // Taking the title off removes its attributes from the heroes, so the power must fall.
    expect(power(owner)).toBeLessThan(titled);
    owner.send(12213, { id: Title.arena1 });

    const role_id = owner.role.rid;
    // Reads the title from the owner's profile card, as another player sees it.
    const seen = () => other.request(12064, { role_id, type: 1 }).looks.find(({ key }) => key === lookType.title)?.val;
    owner.session.close();
    expect(seen()).toBe(Title.arena1);
    server.advance(60);
    // The owner is away, and asking for a card does not end looks. This request from somebody else
    // has to end them for every role.
    other.send(10010);
    expect(seen()).toBe(0);
  });

  test('a look that is gained again keeps the later end, and one gained while away is told on return', () => {
    const server = new TestServer();
    const player = server.enter();
    const other = server.enter('other');
    const { rid } = player.role;
    const now = player.act(({ world }) => world.now);
    player.session.close();
    // The grant of 300 replaces that of 100, and the later one of 200 changes nothing. An end that
    // has already passed, as for the next title, gives no look at all.
    for (const seconds of [100, 300, 200])
      other.act(({ world }) => grantLook(world.player(rid)!, 'title', Title.maze, now + seconds));
    other.act(({ world }) => grantLook(world.player(rid)!, 'title', Title.tomb, now - 1));
    const back = server.enter();
    back.send(10010);
    // Three grants lead to one message, since the look is held once and carries only its final
    // end.
    expect(back.received(12214)).toEqual([{ id: Title.maze, time: now + 300 }]);
    expect(back.request(12211).arr).toEqual([{ id: Title.maze, time: now + 300, state: 0 }]);
  });

  test('items prolong a timed look, and are kept when the look is had for good', () => {
    const server = new TestServer();
    const player = server.enter();
    const now = player.act(({ world }) => world.now);
    use(player, Bubble.lotus);
    use(player, Bubble.lotus, 2);
    // Each item lasts 7 days: the first use gives 7, and the two items used together add 14 to
    // that end.
    expect(player.last(12252)).toEqual({ id: Bubble.lotus, time: now + 21 * DAY });
    player.send(12253, { id: Bubble.lotus });
    server.advance(21 * DAY);
    player.send(10010);
    // With the worn bubble gone, the list names the first bubble as worn, and only this free one
    // is left.
    expect(player.last(12251)).toEqual({ wear_id: Bubble.first, arr: [{ id: Bubble.first, time: 0 }] });

    use(player, Border.jade);
    use(player, Border.jade);
    // The second use is refused because the border is already had for good, so that item stays in
    // the bag.
    expect(player.owned(Border.jade)).toBe(1);
    use(player, 3000104);
    expect(player.last(12214).id).toBe(Title.ring1);
  });

  test('levels give their looks once', () => {
    const server = new TestServer();
    const player = server.enter('tester', '设等级 30');
    player.send(10010);
    expect([12214, 12224, 12252].map((id) => player.commands.includes(id))).toEqual([true, true, true]);
    // Long enough for the timed looks to end. The next heartbeat must not grant them again, though
    // the level still qualifies.
    server.advance(30 * DAY);
    player.send(10010);
    expect(player.request(12251).arr).toHaveLength(1);
    expect(player.request(12221).arr.map(({ id }) => id)).toEqual([Border.cloud, Border.bamboo]);
    player.command('模拟后台充值 12');
    player.send(10010);
    // Only the border for the recharge is announced; those gained earlier are not repeated.
    expect(player.received(12224).map(({ id }) => id)).toEqual([Border.jade]);
    expect(player.request(12211).arr.map(({ id }) => id)).toEqual([Title.rising]);
  });

  test("a hero's head and figure need the hero, and a lady starts with a lady's", () => {
    const player = new TestServer().enter();
    expect(player.request(12232, { id: 205020 })).toMatchObject({ res: 0, msg: '需招募到诸葛亮，或主公达到120级' });
    player.command('激活武将 205020');
    expect(player.request(12241).arr).toContainEqual({ id: 20502001, cond1: 1, cond2: 0 });
    player.send(12242, { id: 20502001 });
    expect(worn(player, lookType.figure)).toBe(20502001);
    // Head and figure are chosen separately, so the new figure leaves the first head in place.
    expect(worn(player, lookType.head)).toBe(205010);
    // Sex 0 is the lady. The first looks are put on again once the name and sex are chosen, which
    // replaces the lord's head.
    player.send(12071, { name: '红袖', sex: 0 });
    expect(worn(player, lookType.head)).toBe(405060);
  });
});

test('the server knows every command of the developer panel', () => {
  useBuiltTables();
  const known = new Set(features.flatMap(({ commands }) => Object.keys(commands ?? {})));
  // The first word is the command's name, and what follows it are arguments.
  const names = gmCommands.rows().map(({ command }) => command.split(' ')[0] ?? '');
  // Without this, an empty table would let the check below pass with nothing compared.
  expect(names.length).toBeGreaterThanOrEqual(75);
  expect(names.filter((name) => !known.has(name))).toEqual([]);
});

test('settings are kept, and text that is no JSON reads as none', () => {
  const player = new TestServer().enter();
  expect(player.request(11101).content).toBe('{}');
  player.send(11102, { content: '{"kf_rank_18":"hidden"}' });
  expect(player.act(settingsOf)).toEqual({ kf_rank_18: 'hidden' });
  // This text parses, but not into an object, and must still read as empty settings.
  player.send(11102, { content: 'null' });
  expect(player.act(settingsOf)).toEqual({});
});

test('a gift code pays each role once', () => {
  const server = new TestServer();
  for (const player of [server.enter('one'), server.enter('two')]) {
    const { gold } = player.role;
    const redeem = (no: string) => player.request(11131, { no }).res;
    // Spaces and case do not matter, so the third entry is the first code again and is refused.
    // The last is a name that every plain object inherits, which must not pass for a code.
    expect([' dengying ', 'TAOYUAN', 'DENGYING', 'constructor'].map(redeem)).toEqual([1, 1, 0, 0]);
    server.advance(DAY);
    expect(redeem('DENGYING')).toBe(0);
    // The 300 is for both codes together. The second role gets it too, as use is counted for each
    // role.
    expect(player.role.gold).toBe(gold + 300);
  }
});

test('reports are kept, from level 20 and ten a day', () => {
  const server = new TestServer();
  const player = server.enter();
  const { role: about } = server.enter('other');
  const report = (id = about.rid) =>
    player.request(12095, { id, type: 2, content: '', evidence: '[世界]other：…\n' }).res;
  expect(report()).toBe(0);
  player.command('设等级 20');
  // Players cannot report themselves, even at level 20.
  expect(report(player.role.rid)).toBe(0);
  expect(Array.from({ length: 11 }, () => report())).toEqual([...Array(10).fill(1), 0]);
  server.advance(DAY);
  expect(report()).toBe(1);
  // Index 10 is the eleventh report: ten from the first day and one from the second. Refused ones
  // are not kept.
  expect(player.act(({ world }) => playerReports.all(world))[10]).toMatchObject({ about: about.rid, type: 2 });
  player.send(11130, { type: 3, title: '建议', content: '多些皮影' });
  expect(player.act(({ world }) => bugReports.all(world))).toMatchObject([{ from: player.role.rid, title: '建议' }]);
});

test('the questionnaire takes only valid answers, and pays once', () => {
  const player = new TestServer().enter();
  // Numbers the answers from 1 by their position, so leaving one out shortens the list at its end.
  const answer = (...options: string[]) =>
    player.request(11143, { list: options.map((option, index) => ({ option_id: index + 1, type: 0, option })) }).res;
  expect(player.request(11144).res).toBe(0);
  // Each breaks one rule: nothing chosen in the first question, two choices there, four in the
  // second, the same choice twice, an option 9, and three answers instead of four. The valid
  // answer below shows that the third may stay empty.
  const wrong = [
    ['', '1', '', ''],
    ['1,2', '1', '', ''],
    ['1', '1,2,3,4', '', ''],
    ['1', '1,1', '', ''],
    ['9', '1', '', ''],
    ['1', '1', ''],
  ];
  expect(wrong.map((options) => answer(...options))).toEqual(wrong.map(() => 0));
  expect(answer('2', '1,3', '', '好戏')).toBe(1);
  expect(player.act(sheetOf).answers).toEqual(['2', '1,3', '', '好戏']);
  const { gold } = player.role;
  // Only the first claim pays, and answering again after it is refused.
  expect([player.request(11144).res, player.request(11144).res, answer('1', '1', '', '')]).toEqual([1, 0, 0]);
  expect(player.role.gold).toBe(gold + 200);
  // A new day must not open the questionnaire again.
  player.command('触发角色0点处理');
  expect(answer('1', '1', '', '')).toBe(0);
  // A player who answered an earlier questionnaire is asked again.
  player.act((self) => assign(sheetOf(self), { id: 0 }));
  expect(player.request(11141).status).toBe(SurveyStatus.unanswered);
});

test('a title for a day that is gained in the last second of one lasts through the next', () => {
  const server = new TestServer();
  const player = server.enter();
  // Brings the clock to the last second of the day.
  server.advance(12 * HOUR - 1);
  player.act((self) => grantLook(self, 'title', Title.power));
  player.send(12213, { id: Title.power });
  // The look ends a day and one second after the grant, so one second is left here. Without that
  // extra second the end would equal the present time, and the heartbeat would take the title.
  server.advance(DAY);
  player.act((self) => self.emit('heartbeat'));
  expect(worn(player, lookType.title)).toBe(Title.power);
});
