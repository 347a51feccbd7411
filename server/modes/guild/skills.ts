/*
 * Lets guild members buy skill levels for a career, and reset them for a refund. The levels are
 * kept with the player, and reading them for hero bonuses needs no guild, while buying and
 * resetting do. Both changes go through `setLevels`, which stores the levels, then sends the
 * skills and the heroes concerned. The hero bonuses and the totals on a player's card are worked
 * out from the stored levels whenever they are asked for.
 */
import { ActiveEvent, CAREERS, resetPrice, SKILL_POSITIONS } from '#modes/guild/GuildConst';
import { gGdSkillLoss, nextPosition, skillAttr, totalOf } from '#modes/guild/guildRules';
import { skillRefunds } from '#modes/guild/tables';
import { DONE, defineFeature, defineState, type Player, refuse, wholeNumber } from '#server/core';
import { heroesOf, kindOf, pushHeroes } from '#server/heroes/roster';
import { announce, Notice, pay } from '#server/items/rewards';
import { beActive } from './activeness';
import { ownGuild } from './guilds';

/** By career: the levels of its six skills. Players keep them when they leave the guild. */
const learnt = defineState('guild.skills', () => ({ levels: {} as Record<number, number[]>, resets: 0 }));

/**
 * A career without any skills yields six zeros, which aren't stored. Otherwise this is the stored
 * array itself, so callers must copy it before changing it.
 */
const levelsOf = (player: Player, career: number): number[] =>
  learnt.of(player).levels[career] ?? SKILL_POSITIONS.map(() => 0);

function sendSkills(player: Player): void {
  const list = CAREERS.map((career) => ({
    career,
    pos_lev_list: levelsOf(player, career).map((lev, index) => ({ pos: index + 1, lev })),
  }));
  player.send(18030, { reset_count: learnt.of(player).resets, list });
}

function setLevels(player: Player, career: number, levels: number[]): void {
  learnt.of(player).levels[career] = levels;
  // Send the skills first: the client copies a career's level into each hero that it receives.
  sendSkills(player);
  // Only heroes of this career draw on these levels, so the others needn't be sent.
  pushHeroes(
    player,
    heroesOf(player).filter(({ base_id }) => kindOf(base_id).career === career),
  );
}

export const guildSkills = defineFeature({
  name: 'guild.skills',

  requests: {
    18030: sendSkills,

    18031(player, { career }) {
      ownGuild(player);
      const levels = levelsOf(player, wholeNumber(career, 1, CAREERS.length));
      // The client names only the career; the position follows from the levels. Positions count
      // from 1: if position 3 is next in [3, 3, 2, 2, 2, 2], `lev` becomes 3 and the new levels
      // are [3, 3, 3, 2, 2, 2].
      const pos = nextPosition(levels);
      const lev = (levels[pos - 1] ?? 0) + 1;
      const costs = gGdSkillLoss(pos, lev);
      // A level without costs doesn't exist, so the skill is at its highest.
      if (costs.length === 0) refuse('已达最高等级');
      pay(player, costs);
      setLevels(player, career, levels.with(pos - 1, lev));
      beActive(player, ActiveEvent.skill);
      player.send(18031, DONE);
    },

    18032(player, { career }) {
      ownGuild(player);
      const total = totalOf(levelsOf(player, wholeNumber(career, 1, CAREERS.length)));
      // The refund depends on the sum of the levels, not on how they are spread.
      const refund = skillRefunds.row(total)?.return ?? refuse('尚未学习该职业的技能');
      // The price uses the number of earlier resets, 0 for the first one, and only then is this
      // one counted. `setLevels` comes later, so it sends the raised count.
      player.pay('gold', resetPrice(learnt.of(player).resets++, total));
      // Don't use `grant`: the returned contribution would count as earned again.
      for (const { label, num } of refund) {
        const currency = label === 'coin' ? 'coin' : 'contribution';
        player.gain(currency, num);
        player.noteReturned(currency, num);
      }
      announce(player, refund, Notice.popup);
      setLevels(
        player,
        career,
        SKILL_POSITIONS.map(() => 0),
      );
      player.send(18032, { res: 1, msg: '重置成功' });
    },
  },

  on: {
    heroAttrs(player, { career }, bonuses) {
      if (player.simulated) return;
      for (const [index, lev] of (learnt.of(player).levels[career] ?? []).entries()) {
        const { id, step } = skillAttr(career, index + 1);
        // With a step of 5, a skill at level 3 adds 15.
        if (lev > 0) bonuses.push({ [id]: step * lev });
      }
    },

    card(player, card) {
      card.guild_skill_list = CAREERS.map((career) => ({
        career,
        lev: player.simulated ? 0 : totalOf(levelsOf(player, career)),
      }));
    },
  },
});
