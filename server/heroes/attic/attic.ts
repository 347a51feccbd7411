/*
 * Keeps a star and one progress value per attribute for each attic of a player, and turns both
 * into bonuses for heroes. Request 12803 fills the progress; once `nextStep` asks for a star,
 * 12804 adds it, which brings the next row of limits. Both go through `growing`, which makes the
 * refusals they share. The `heroAttrs` and `heroPassives` hooks read the same state, so both
 * requests push heroes after changing it.
 */
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { masterLevel, nextStep } from '#heroes/attic/atticRules';
import {
  ATTIC_IDS,
  ATTIC_LEVEL,
  ATTIC_TOP_STAR,
  type Attic,
  MOST_RAISES,
  TALENT_ATTRS,
} from '#heroes/attic/HAtticConst';
import { atticKey, atticMasters, atticStars, atticValues, valueKey } from '#heroes/attic/tables';
import { DONE, defineFeature, defineState, type Player, refuse, wholeNumber } from '#server/core';
import { passives } from '#server/fight/tables';
import { pay } from '#server/items/rewards';
import { did } from '#server/tasks/deeds';
import { heroesOf, kindOf, pushHeroes } from '../roster';

/** The progress that one ordinary raise adds. */
const POINTS = 10;
/** One of these, drawn at random, multiplies the progress of all raises in a request. */
const CRITS = [
  { crit: 1, weight: 80 },
  { crit: 2, weight: 15 },
  { crit: 3, weight: 5 },
];
const ENTRY_ATTRS = AttrNameConst.ATTR_POS_INDEX;

/** `points` is the progress of each of the attic's attributes. A new star does not reset it. */
const state = defineState('attic', () => ({
  attics: ATTIC_IDS.map((id) => ({ id, star: 0, points: ENTRY_ATTRS.map(() => 0) })),
}));

type Saved = ReturnType<typeof state.of>['attics'][number];

const isOpen = (player: Player) => player.role.lev >= ATTIC_LEVEL;

/**
 * Reads the row of the star being worked towards: star 0 uses the row of star 1. At the top star
 * the number is clamped, so the last row keeps applying.
 */
const valueRow = ({ id, star }: Saved, index: number) =>
  atticValues.row(valueKey(id, Math.min(star + 1, ATTIC_TOP_STAR), index + 1));

const starAttrs = ({ id, star }: Saved) => atticStars.row(atticKey(id, star))?.attr ?? {};

/**
 * The key in a star's attributes whose value is the id of a passive, not a bonus. `heroAttrs` has
 * to leave it out, and `heroPassives` looks it up.
 */
const talentAttr = ({ id }: Saved) => TALENT_ATTRS[id - 1] ?? 0;

const told = (attic: Saved): Attic => ({
  id: attic.id,
  star: attic.star,
  progress_list: attic.points.map((val, index) => ({ type: index + 1, val, max: valueRow(attic, index)?.max ?? 0 })),
});

function sendState(player: Player): void {
  const hero_attic_list = isOpen(player) ? state.of(player).attics.map(told) : [];
  player.send(12801, { is_open: Number(isOpen(player)), hero_attic_list });
}

/** The attic that a request names, the attic's next step and what that step costs. */
function growing(player: Player, id: number) {
  player.needLevel(ATTIC_LEVEL);
  // Ids serve as positions here, so the attics must be stored in the order 1, 2, 3 and so on.
  const attic = state.of(player).attics[id - 1] ?? refuse('没有这座武阁');
  return { attic, ...(nextStep(told(attic)) ?? refuse('武阁已升至最高星级')) };
}

export const heroAttic = defineFeature({
  name: 'heroAttic',

  requests: {
    12801: sendState,

    12803(player, { id, times }) {
      const { attic, isStar, cost } = growing(player, id);
      if (isStar) refuse('进度已满，请先升星');
      const { crit } = player.dice.weighted(CRITS, ({ weight }) => weight);
      const add_list: { type: number }[] = [];
      // Stop when the progress of every attribute is full: the remaining raises are not paid for.
      for (let left = wholeNumber(times, 1, MOST_RAISES); left > 0; left--) {
        const open = told(attic).progress_list.filter(({ val, max }) => val < max);
        if (open.length === 0) break;
        const { type, val, max } = player.dice.pick(open);
        // With 95 of 100 and a crit of 2, 95 + 20 is cut to 100 and the excess is lost.
        attic.points[type - 1] = Math.min(val + POINTS * crit, max);
        add_list.push({ type });
      }
      pay(player, [cost], add_list.length);
      // Progress counts only for heroes whose career equals the attic's id, so the others need no
      // push. A new star counts for all heroes.
      pushHeroes(
        player,
        heroesOf(player).filter((hero) => kindOf(hero.base_id).career === id),
      );
      did(player, 'atticRaise', add_list.length);
      player.send(12803, { ...DONE, crit, add_list });
    },

    12804(player, { id }) {
      const { attic, isStar, cost } = growing(player, id);
      if (!isStar) refuse('四项进度全满后才能升星');
      pay(player, [cost]);
      attic.star++;
      pushHeroes(player, heroesOf(player));
      // Built after the increment, so it carries the new star together with the limits of the row
      // after it.
      player.send(12802, { hero_attic_list: [told(attic)], update_type: 1 });
      did(player, 'atticStar');
      player.send(12804, DONE);
    },
  },

  on: {
    levelChanged(player) {
      if (isOpen(player)) sendState(player);
    },

    heroAttrs(player, { career }, bonuses) {
      const { attics } = state.of(player);
      bonuses.push(atticMasters.row(masterLevel(attics))?.attr ?? {});
      for (const attic of attics) {
        const { [talentAttr(attic)]: _passive, ...rates } = starAttrs(attic);
        bonuses.push(rates);
        if (attic.id !== career) continue;
        // Progress 50 is worth five ordinary raises and gives 5 times `unit_value`. That value
        // comes from the next star's row, so a new star also revalues the progress made before it.
        const gain = (index: number) =>
          ((attic.points[index] ?? 0) / POINTS) * (valueRow(attic, index)?.unit_value ?? 0);
        bonuses.push(Object.fromEntries(ENTRY_ATTRS.map((key, index) => [key, gain(index)])));
      }
    },

    heroPassives(player, { career }, brought) {
      const attic = state.of(player).attics[career - 1];
      const passive = attic && passives.row(starAttrs(attic)[talentAttr(attic)] ?? 0);
      if (passive) brought.push(passive);
    },
  },
});
