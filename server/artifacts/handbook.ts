/*
 * Keeps a lasting record of the artifact kinds that a player has owned, and gives heroes a bonus
 * for each activated pair. New kinds come in through `created` and `granted`, and nothing here
 * removes them when the artifact is gone. Request 31308 activates a pair once both halves are
 * entered, and `heroAttrs` adds its attributes from then on.
 */
import { PairStatus } from '#artifacts/GAConst';
import { artifactKinds, type HandbookRow, handbookPairs } from '#artifacts/tables';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { DONE, defineFeature, defineState, type Player, refuse } from '../core';
import { heroesOf, pushHeroes } from '../heroes/roster';
import { artifactsOf } from './positions';

/** `entered` has the `base_id` of each artifact that the player has ever owned, and `activated` the activated pairs. */
const book = defineState('artifactHandbook', () => ({ entered: [] as number[], activated: [] as number[] }));

function pairOf(player: Player, row: HandbookRow) {
  const { entered, activated } = book.of(player);
  // A half that isn't entered yet becomes 0, so one owned artifact of two gives an id and a 0, and
  // the pair is unready.
  const [god_animal_1 = 0, god_animal_2 = 0] = [row.god_animal_id1, row.god_animal_id2].map((id) =>
    entered.includes(id) ? id : 0,
  );
  const status = god_animal_1 && god_animal_2 ? PairStatus.ready : PairStatus.unready;
  return {
    handbood_id: row.id,
    god_animal_1,
    god_animal_2,
    status: activated.includes(row.id) ? PairStatus.activated : status,
  };
}

const sendPairs = (player: Player) =>
  player.send(31302, { handbook_list: handbookPairs.rows().map((row) => pairOf(player, row)) });

/** Enters artifacts into the handbook. Returns whether any of them was new there. */
function enter(player: Player, things: readonly { base_id: number }[]): boolean {
  const { entered } = book.of(player);
  const before = entered.length;
  // Rewards may be any item, so only ids with a row in `artifactKinds` are entered, each once.
  for (const { base_id } of things) if (artifactKinds.row(base_id) && !entered.includes(base_id)) entered.push(base_id);
  return entered.length > before;
}

export const artifactHandbook = defineFeature({
  name: 'artifactHandbook',

  requests: {
    31302: sendPairs,

    31308(player, { id }) {
      player.needLevel(EFunOpenLevel.godAnimal);
      const { status } = pairOf(player, handbookPairs.row(id) ?? refuse('图鉴不存在'));
      if (status === PairStatus.activated) refuse('该图鉴已激活');
      if (status === PairStatus.unready) refuse('尚未集齐所需神器');
      book.of(player).activated.push(id);
      // Must follow the `push` above, because `heroAttrs` reads `activated`.
      pushHeroes(player, heroesOf(player));
      player.send(31308, DONE);
    },
  },

  on: {
    created: (player) => enter(player, artifactsOf(player)),

    granted(player, rewards) {
      // `enter` comes first so that artifacts are recorded below the opening level too. Only the
      // message waits for the level.
      if (enter(player, rewards) && player.role.lev >= EFunOpenLevel.godAnimal) sendPairs(player);
    },

    heroAttrs(player, _entry, bonuses) {
      for (const id of book.of(player).activated) bonuses.push(handbookPairs.row(id)?.attr ?? {});
    },
  },
});
