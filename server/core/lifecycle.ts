import { bookkeeping, type Player } from './Player';

/** The account whose role starts in the late game. */
const VETERAN = 'veteran';

/** Runs this hook of every feature that has not run it for the player yet. */
export function runOnce(player: Player, hook: 'created' | 'veteran'): void {
  const { setUp } = bookkeeping.of(player);
  for (const feature of player.world.server.options.features) {
    const run = feature.on?.[hook];
    const mark = `${hook} ${feature.name}`;
    if (!run || setUp.includes(mark)) continue;
    setUp.push(mark);
    run(player);
  }
}

/** Runs the set-up hooks of all features that are new since the player's save was made. */
export function setUp(player: Player): void {
  runOnce(player, 'created');
  if (player.role.account === VETERAN) runOnce(player, 'veteran');
}

/** Calls `newDay` if a new day has begun since the player last played. */
export function turnDay(player: Player): void {
  const books = bookkeeping.of(player);
  const turned = books.day !== undefined && books.day !== player.day;
  books.day = player.day;
  if (turned) player.emit('newDay');
}

export function forceNewDay(player: Player): void {
  player.emit('dayEnds');
  bookkeeping.of(player).extraDays++;
  turnDay(player);
}
