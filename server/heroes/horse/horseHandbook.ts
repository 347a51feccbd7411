/*
 * Keeps a book of horse pairs: once a player has been given both horses of a pair, the entry can
 * be activated and its attributes go to every hero. Granted rewards fill `collected`, the request
 * 20064 adds to `activated`, and the attribute hook reads that list whenever a hero's bonuses are
 * gathered. An entry's status is worked out from the two lists each time and never stored.
 */
import { BookStatus, type HorseBookRow, horseBook, horseKinds } from '#heroes/horse/tables';
import { HeroConst } from '#heroes/roster/HeroConst';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { heroesOf, pushHeroes } from '../roster';

/**
 * `collected` has the `base_id` of each horse that the player has ever been given, and `activated` the activated
 * entries.
 */
const book = defineState('horseHandbook', () => ({ collected: [] as number[], activated: [] as number[] }));

function entryOf(player: Player, { handbook_id, horse_id1, horse_id2 }: HorseBookRow) {
  const { collected, activated } = book.of(player);
  // A horse that is not yet collected is shown as 0, so a pair with only its second horse reads 0
  // and that horse's id.
  const ifCollected = (id: number) => (collected.includes(id) ? id : 0);
  const pair = { horse_id: ifCollected(horse_id1), horse_id2: ifCollected(horse_id2) };
  const readiness = pair.horse_id && pair.horse_id2 ? BookStatus.ready : BookStatus.unready;
  return {
    handbood_id: handbook_id,
    status: activated.includes(handbook_id) ? BookStatus.activated : readiness,
    ...pair,
  };
}

function sendBook(player: Player): void {
  // Below the required level nothing is sent, though horses are still collected.
  if (player.role.lev < HeroConst.HRS_SGC) return;
  player.send(20063, { horse_book_list: horseBook.rows().map((row) => entryOf(player, row)) });
}

export const horseHandbook = defineFeature({
  name: 'horseHandbook',

  requests: {
    20063: sendBook,

    20064(player, { id }) {
      player.needLevel(HeroConst.HRS_SGC);
      const { status } = entryOf(player, horseBook.row(id) ?? refuse('图鉴不存在'));
      if (status !== BookStatus.ready) refuse(status === BookStatus.activated ? '该图鉴已激活' : '尚未集齐所需战马');
      book.of(player).activated.push(id);
      // The bonus applies to every hero, so all are pushed, and only after the entry is in
      // `activated`.
      pushHeroes(player, heroesOf(player));
      sendBook(player);
      player.send(20064, DONE);
    },
  },

  on: {
    granted(player, rewards) {
      const kinds = rewards
        .map(({ base_id }) => base_id)
        .filter((id) => horseKinds.row(id) && !book.of(player).collected.includes(id));
      if (kinds.length === 0) return;
      book.of(player).collected.push(...kinds);
      sendBook(player);
    },

    heroAttrs(player, _entry, bonuses) {
      bonuses.push(...book.of(player).activated.map((id) => horseBook.row(id)?.attr ?? {}));
    },
  },
});
