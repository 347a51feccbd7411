/*
 * Steps for measuring scenes, which drive the game through `player` and reach the page through its
 * `frames` script.
 */
import type { Player } from '#test/support/Player';
import type { EnterOptions } from '#test/support/routes';

/**
 * `typeof import` lends only the types; it loads nothing at run time.
 */
export const framesOf = (player: Player) => player.script<typeof import('./frames.page')>('frames');

export async function enterForMeasuring(player: Player, options: EnterOptions): Promise<void> {
  await player.enter(options);
  await framesOf(player).prepare();
}

export async function goToCity(player: Player): Promise<void> {
  await player.tap('mainUpUi', 'emptyBtn1');
  await player.shows('cityMainUi');
  await player.wait(3000, 100);
}
