import assert from 'node:assert';
import { activityRows } from '#calendar/tables';
import type { JourneyServer } from '#test/support/JourneyServer';
import { Player } from '#test/support/Player';
import { type EnterOptions, selectTab } from '#test/support/routes';
import { Tab } from '#test/support/Tab';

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

/** The city with every button that it can have at a time. */
export async function goToFullCity(player: Player): Promise<void> {
  await player.command(...activityRows.rows().map(({ unique_id }) => `开启活动 ${unique_id}`));
  await goToCity(player);
}

/** Six against six, all still standing, with the artifacts of both sides: seconds before some of them open a new round. */
export async function startFight(player: Player): Promise<void> {
  await player.command('和自己打');
  await player.wait(17_000, 50);
}

/** Another page of the same browser, so that two scenes can take turns. */
export async function secondPlayer({ page }: Player, server: JourneyServer): Promise<Player> {
  const browser = page.context().browser() ?? assert.fail();
  return new Player(await Tab.open(await browser.newPage({ viewport: page.viewportSize() }), server), server);
}
