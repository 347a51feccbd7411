import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { OpenState } from '#modes/maze/grid/ElrConst';
import { Phase } from '#modes/siege/SiegeConst';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { openRunOf } from './calendar/calendar';
import type { Player } from './core';
import { warAt } from './modes/guild/war/campaign';
import { openState } from './modes/maze/gridRun';
import { statusOf } from './modes/siege/schedule';

const readme = readFileSync(join(import.meta.dirname, '../README.md'), 'utf8');

const sees =
  (look: (player: Player) => unknown) =>
  (player: TestPlayer): boolean =>
    Boolean(player.act(look));
/** Whether the player is in the tournament, even if the arena's season has just begun and its board is still empty. */
const takesPart = (ownMatch: 14242 | 14272) => (player: TestPlayer) => player.request(ownMatch).is_join === 1;

/** The README's commands that move the clock to a mode, each with a check that the mode is then open. */
const MODES: Record<string, (player: TestPlayer) => boolean> = {
  开启新军团: sees(({ world }) => warAt(world)),
  开启跨服军团战: sees(({ world }) => warAt(world)?.isCross),
  开启群雄逐鹿: takesPart(14242),
  开启跨服群雄逐鹿: takesPart(14272),
  '攻城阶段 战斗': sees(({ world }) => statusOf(world) === Phase.battle),
  开启奇门八卦: sees((player) => openState(player) === OpenState.open),
  '开启活动 3401': sees((player) => openRunOf(player, 3401)),
  '开启活动 4201': sees((player) => openRunOf(player, ...GiftActivity.boss)),
};

test.each(Object.entries(MODES))('the README leads the veteran into a mode at any hour: %s', (command, isOpen) => {
  expect(readme).toContain(`\`${command}\``);
  for (const hours of [0, 263]) {
    const server = new TestServer();
    server.advance(hours * 3600);
    const player = server.enter('veteran', command);
    expect([hours, isOpen(player)]).toEqual([hours, true]);
  }
});
