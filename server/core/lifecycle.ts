import { bookkeeping, type Player } from './Player';

/** The account that plays a late-game role. */
const VETERAN = 'veteran';

/** Runs a set-up hook of each feature that has not run it for this player yet. */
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

/** Brings a save up to the features that the server has now. */
export function setUp(player: Player): void {
  runOnce(player, 'created');
  if (player.role.account === VETERAN) runOnce(player, 'veteran');
}

/** Announces a new day if one has begun since the player was last seen. */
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
