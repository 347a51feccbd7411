/*
 * Checks that rewards which a player has earned but not claimed arrive by mail exactly once. Each
 * entry of the table brings one mode to the point where a reward is due, partly by requests and
 * partly by changing the state directly. The test runs all entries for one player, lets time pass
 * and compares the mails by subject.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { BASE_ID_CONTRIBUTION, BASE_ID_DZR, BASE_ID_GOLD, BASE_ID_PRESTIGE } from '#items/PropsConst';
import { EEtype } from '#modes/maze/grid/ElrConst';
import { EEvtSt } from '#modes/maze/MzConst';
import { BOSS_CELL } from '#modes/maze/path';
import { CellType, KEY } from '#modes/tomb/AdvConst';
import { DAY } from '#server/core';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { ownGuild, todayOf } from './guild/guilds';
import { gridRuns } from './maze/gridRun';
import { runs as mazeRuns } from './maze/run';
import { runs as tombRuns } from './tomb/run';

/**
 * Ways to earn a reward that is mailed if it stays unclaimed, by the subject of the mail. `earn` does what earns the
 * reward. `owed` has amounts that the mail must contain, by base id.
 */
const EARNINGS: Record<string, { owed: Record<number, number>; earn(player: TestPlayer): unknown }> = {
  竞技场赛季: { owed: { [BASE_ID_PRESTIGE]: 100 }, earn: (player) => player.command('竞技场挑战次数 12') },
  龙战于野每日挑战: {
    owed: { [BASE_ID_DZR]: 100 },
    // The opponent comes from the list in 31801, and its `index` goes back as `order`. This single
    // challenge counts for the daily chests.
    earn(player) {
      const [{ index: order, id } = { index: 0, id: 0 }] = player.request(31801).enemy_list;
      player.send(31802, { order, id });
    },
  },
  单骑救主: {
    owed: { [BASE_ID_GOLD]: 30 },
    // Marks the event on the boss cell as removed instead of playing through the maze.
    earn(player) {
      player.send(20201);
      player.act((self) => {
        const leader = mazeRuns.of(self).events.find(({ index }) => index === BOSS_CELL);
        assign(leader!, { status: EEvtSt.isRm });
      });
    },
  },
  大汉皇陵: {
    owed: { [KEY]: 2 },
    earn: (player) =>
      player.act((self) => {
        // The key is open but not done, so it still lies there when the run ends.
        const key = { id: 1, type: CellType.key, isOpen: true, isDone: false, seed: 1 };
        assign(tombRuns.of(self), { kills: 20, cells: [key] });
      }),
  },
  奇门八卦: {
    owed: { [Item.fiveStarFragment]: 3 },
    // The requests come first because the change needs a grid that already has cells.
    earn(player) {
      player.send(20603, { diff: 0 });
      player.send(20604, { select_award: 1 });
      player.act((self) => assign(gridRuns.of(self).cells[0]!, { type: EEtype.gate }));
    },
  },
  军团祭祀: {
    owed: { [BASE_ID_CONTRIBUTION]: 150 },
    // Changes the state of the guild, not of the player, who therefore has to be in a guild.
    earn: (player) => player.act((self) => assign(todayOf(self.world, ownGuild(self)), { fete: 2000 })),
  },
  // The fragments that guildmates gave for two requests while the player was away, and the final reward.
  军团援助: {
    owed: { [BASE_ID_CONTRIBUTION]: 200, [Item.weiFragment]: 5, [Item.shuFragment]: 5 },
    earn(player) {
      player.send(18041, { pos: 1, base_id: Item.weiFragment });
      player.send(18041, { pos: 2, base_id: Item.shuFragment });
    },
  },
};

// In 13 days many days end, so a reward that is paid again at a later one would show up as a
// second mail. The first request after the jump comes from the other player, which must not cost
// the first one anything.
test('what a player has earned in the modes and not taken comes by mail, once, also when somebody else comes first', () => {
  const server = new TestServer();
  const player = server.enter('veteran', '一键角色');
  const other = server.enter('other');
  for (const { earn } of Object.values(EARNINGS)) earn(player);
  server.advance(13 * DAY);
  other.send(10010);
  for (const [subject, { owed }] of Object.entries(EARNINGS)) {
    const rewards = player
      .mails(subject)
      .map(({ assets, items }) =>
        Object.fromEntries([
          ...assets.map(({ type, val }) => [type, val]),
          ...items.map(({ base_id, quantity }) => [base_id, quantity]),
        ]),
      );
    // `toMatchObject` allows further rewards within a mail but compares the length of the list, so
    // a second mail fails. The subject is included to show in the failure which mode is wrong.
    expect([subject, rewards]).toMatchObject([subject, [owed]]);
  }
});
