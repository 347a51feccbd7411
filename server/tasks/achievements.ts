/*
 * Offers the player the next unclaimed achievement of each chain and pays its reward once.
 * Progress is read from the lifetime tally and claims are kept by id; `listed` combines the two
 * with the role's level. The full list, the single updates and the claim all go through `listed`,
 * so a claim at once opens the next link of the chain.
 */
import { EFunOpenLevel } from '#framework/GlobalConst';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { grant } from '#server/items/rewards';
import { type AchievementRow, achievements } from '#tasks/tables';
import { defineClaims } from './claims';
import { lifetime, pushForward } from './deeds';

const claims = defineClaims('achievements');

/** From each chain of achievements, the first unclaimed one, if the player has the level for it. */
function listed(player: Player): AchievementRow[] {
  // The 0 stands for the missing predecessor of a chain's first row. With 5 claimed the set is {0,
  // 5}: row 5 drops out, and a row whose `prev` is 5 comes in once the level suffices.
  const claimed = new Set([0, ...claims.ids(player)]);
  return achievements
    .rows()
    .filter(({ id, prev, lev }) => lev <= player.role.lev && claimed.has(prev) && !claimed.has(id));
}

/**
 * Capped at the target, so that `isMet` can test for equality: a count of 12 towards 10 gives 10.
 */
const progressOf = (player: Player, row: AchievementRow) => Math.min(lifetime.of(player, row.deed), row.client_value);

const isMet = (player: Player, row: AchievementRow) => progressOf(player, row) === row.client_value;

function sendList(player: Player): void {
  const achieve_list = listed(player).map((row) => ({
    id: row.id,
    progress: progressOf(player, row),
    status: Number(isMet(player, row)),
  }));
  player.send(12501, { achieve_list });
}

function push(player: Player, picks: (row: AchievementRow) => boolean): void {
  if (player.role.lev < EFunOpenLevel.dailyTask) return;
  for (const row of listed(player).filter(picks)) player.send(12502, { id: row.id, progress: progressOf(player, row) });
}

export const achievementList = defineFeature({
  name: 'achievements',

  requests: {
    12501: sendList,

    12503(player, { id }) {
      const row = achievements.row(id) ?? refuse('没有这个成就');
      // `includes` compares objects, so `row` and `rows` must return the same ones. A repeated
      // claim is still refused as already claimed, because `take` checks that first.
      claims.take(player, id, listed(player).includes(row) && isMet(player, row));
      player.send(12503, { ...DONE, id });
      // Must come after `take`: until the claim is recorded, the successor is not listed.
      push(player, ({ prev }) => prev === id);
      grant(player, row.award);
    },
  },

  commands: {
    /** Arguments: the achievement's id, and how much progress to add. */
    成就增加进度(player, [id, count = '1']) {
      const { deed } = achievements.row(wholeNumber(id, 1)) ?? refuse('没有这个成就');
      pushForward(player, deed, wholeNumber(count, 1));
    },
    重置成就(player) {
      claims.reset(player);
      sendList(player);
    },
  },

  on: {
    // With a target of 10, going from 9 to 10 is pushed, but 10 to 11 is not.
    deed: (player, _deed, advanced) => push(player, (row) => advanced(lifetime, row.deed, row.client_value)),
    levelChanged: (player, from) => push(player, ({ lev }) => lev > from),
  },
});
