import assert from 'node:assert';
import type { JourneyServer } from '#test/support/JourneyServer';
import { Player } from '#test/support/Player';
import { type EnterOptions, selectTab } from '#test/support/routes';

export const framesOf = (player: Player) => player.script<typeof import('./frames.page')>('frames');

export async function enterForTiming(player: Player, options: EnterOptions): Promise<void> {
  await player.enter(options);
  await framesOf(player).prepare();
}

export async function goToCity(player: Player): Promise<void> {
  await player.tap('mainUpUi', 'emptyBtn1');
  await player.shows('cityMainUi');
  await player.wait(3000, 100);
}

export async function goToMap(player: Player): Promise<void> {
  await selectTab(player, 'fight');
  await player.wait(3000, 100);
}

/** Six against six, with everybody still standing and the first rage skills due. */
export async function startFight(player: Player): Promise<void> {
  await player.command('关战 1 2');
  await player.shows('stage', { text: '第 2/15 回合' }, 60_000);
}

/** Another page of the same browser, so that two scenes can take turns. */
export async function secondPlayer({ page }: Player, server: JourneyServer): Promise<Player> {
  const browser = page.context().browser() ?? assert.fail();
  return new Player(await browser.newPage({ viewport: page.viewportSize() }), server).prepare();
}
