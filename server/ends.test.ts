import { join } from 'node:path';
import Database from 'libsql';
import { expect, onTestFinished, test } from 'vitest';
import { setTimeZone } from '#engine/time/calendar';
import { sumAmounts } from '#items/catalogue';
import type { Amount } from '#items/tables';
import { JoinType } from '#modes/guild/GuildConst';
import { carryOut, countRewards, foresee, isClaim, judged, type Request } from '#test/support/deals';
import { FreePlayer } from '#test/support/FreePlayer';
import { sensibleRequests } from '#test/support/requests';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { makeTempFolder, removeTempFolder } from '#test/support/tempFolder';
import { DAY, midnightOf, refuse } from './core';
import { features } from './features';

const CLAIM_MAILS = 16007;

/** Requests whose rewards are deliberately not mailed. `kit/unclaimed.ts` says why. */
const LAPSES = new Set([
  // the daily tasks with their boxes, and the days of a month card
  ...[30503, 30504, 30107],
  // the levels and tasks of the passes
  ...[19128, 19129, 19130, 19131, 19160, 20112, 20232, 31889, 31890, 31891, 31892],
  // gifts that only need to be collected: of the day, the weekend, the newcomers, the lucky bag and a visit
  ...[30115, 31502, 30906, 19064, 19098],
  // points, which lapse together with their shop
  ...[20613, 19317],
  // moves that the player has not made on the boards of the eight gates and the tomb
  ...[20605, 11070, 11079],
  // the rewards for activeness in a guild, which the player can still claim in the next guild
  18026,
]);

/**
 * The clocks of this time zone go back on 15 February 2026 and forward again on 22 March. A term of the funds ends in
 * between.
 */
const ZONE = 'Africa/Casablanca';
const START = Date.UTC(2026, 1, 2, 12);
/**
 * For how many days the player stays away. By then everything that a player can have begun is over, even a term of the
 * funds, which is the longest.
 */
const AWAY = 50;

/**
 * What the player's guild leader does on the day on which the player stops playing, and on how many further days. Six
 * further days include the first battle of the next week.
 */
const MEANWHILE = {
  'a guildmate comes first every day': { days: 6, does: (leader) => leader.send(18036, { type: 1 }) },
  'the guild is dissolved': { days: 0, does: (leader) => leader.send(18005) },
} satisfies Record<string, { days: number; does(leader: TestPlayer): void }>;
type Meanwhile = (typeof MEANWHILE)[keyof typeof MEANWHILE];

const timeOf = ({ game }: TestServer) => game.transact((world) => world.now);

/** Plays from Monday to Wednesday evening without claiming anything. Returns the time. */
function play(file: string): number {
  const watched = judged((deal, { name }) => {
    if (name !== 'mail' && isClaim(deal)) refuse('以后再领');
  });
  const server = new TestServer(watched, undefined, file, START);
  const leader = server.enter('leader', '设等级 80', '模拟后台充值 3', '获得非绑元宝 1000');
  leader.send(18003, { name: '桃园', board: '', join_type: JoinType.open, need_lev: 1, flag_id: 1, banner: '桃' });
  const start = [
    '设等级 80',
    '主线关卡跳关 60',
    '获得非绑元宝 30000',
    '模拟后台充值 3',
    '激活月卡 2',
    '模拟后台充值 82',
  ];
  server.enter('tester', ...start).send(18004, { id: leader.role.guild_id });
  const bot = new FreePlayer(server);
  bot.playDays(2.4);
  return bot.now;
}

/** Lets everything end while the player is away, and then logs the player in again. */
function stayAway(server: TestServer, { days, does }: Meanwhile): TestPlayer {
  const end = timeOf(server) + AWAY * DAY;
  for (let day = 0; day <= days; day++) {
    const leader = server.enter('leader');
    does(leader);
    leader.session.close();
    server.advance(midnightOf(timeOf(server), 1) - timeOf(server));
  }
  server.advance(end - timeOf(server));
  return server.enter('tester');
}

const mailed = (player: TestPlayer): Amount[] =>
  foresee(player, carryOut({ command: CLAIM_MAILS, request: {} })).gained;

const totals = (amounts: readonly Amount[]) =>
  Object.fromEntries(sumAmounts(amounts).map(({ base_id, num }) => [base_id, num]));

const canClaim = (player: TestPlayer, request: Request) => isClaim(foresee(player, carryOut(request)));

test('who stays away until all has ended gets by mail whatever could have been claimed', () => {
  const folder = makeTempFolder();
  onTestFinished(() => {
    removeTempFolder(folder);
    setTimeZone();
  });
  setTimeZone(ZONE);
  const played = join(folder, 'game.sqlite');
  const now = play(played);

  let copies = 0;
  const reopen = () => {
    const file = join(folder, `${++copies}.sqlite`);
    const database = new Database(played);
    database.exec(`VACUUM INTO '${file}'`);
    database.close();
    const server = new TestServer(undefined, undefined, file, START);
    server.advance(now - timeOf(server));
    return server;
  };

  const player = reopen().enter();
  const due = features
    .flatMap((feature) => (feature.name === 'mail' ? [] : sensibleRequests(player, feature)))
    .filter((request) => !LAPSES.has(request.command) && canClaim(player, request));

  for (const [story, meanwhile] of Object.entries(MEANWHILE)) {
    const absent = stayAway(reopen(), meanwhile);
    const server = reopen();
    const present = server.enter();
    // Leave out rewards that the absent player can still claim, and those that an earlier request has already claimed.
    const claims = due.flatMap((request) =>
      canClaim(absent, request) || !canClaim(present, request)
        ? []
        : [{ ...request, gained: countRewards(present, carryOut(request)) }],
    );
    present.session.close();
    expect(claims.length, 'the claims that were found').toBeGreaterThan(30);
    const claimed = claims.flatMap(({ gained }) => gained);
    const both = totals([...claimed, ...mailed(stayAway(server, meanwhile))]);
    const summary = claims.map(
      ({ gained, ...request }) => `${JSON.stringify(request)}: ${JSON.stringify(totals(gained))}`,
    );
    expect(totals(mailed(absent)), `${story}; claimed were\n${summary.join('\n')}`).toEqual(both);
  }
}, 1_800_000);
