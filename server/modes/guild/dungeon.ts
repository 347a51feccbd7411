/*
 * Runs the dungeon in which the members of a guild wear down one chapter boss after another. The
 * chapter, the wounds and the damage by player belong to the guild, while tries, inspirations and
 * the best hit belong to the player. Fights and sweeps pass through `setOut`, which checks the
 * chapter and uses a try, and then through `wound`, which visits of members call directly. `wound`
 * calls `slay` once the boss has no life left, and that pays the fighters and opens the next
 * chapter. Wounds have to be read through `dungeonOf` or `lifeOf`, because the last boss revives
 * only when one of them is called.
 */
import { assign } from '#engine/assign';
import { ERoundFightType } from '#fight/FightConst';
import { embattleType } from '#formation/EmbattleConst';
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import {
  ActiveEvent,
  AfterBuying,
  ALL_KILLED,
  BOSS_ROUNDS,
  DUNGEON_BUYS,
  DUNGEON_TRIES,
  Inspiration,
  NONE_TO_INSPIRE,
  Positions,
} from '#modes/guild/GuildConst';
import { bandsOfChapter } from '#modes/guild/guildRules';
import { type ChapterRow, chapters, tryPrices } from '#modes/guild/tables';
import { DONE, defineFeature, defineState, HOUR, type Player, refuse, type World, wholeNumber } from '#server/core';
import { runFight } from '#server/fight/runFight';
import { asBoss, unitSide } from '#server/fight/units';
import { lineUpSide } from '#server/formation/lineUps';
import { grant } from '#server/items/rewards';
import { defineTries } from '#server/kit/tries';
import { ranked } from '#server/ranks/ranked';
import { sendMail } from '#server/social/mail';
import { notifyGuild } from '#server/social/rooms';
import { did } from '#server/tasks/deeds';
import { token } from '#social/chat/tokens';
import { beActive } from './activeness';
import { addExp, type Guild, guildOf, isSimulated, onlineMembers, ownGuild } from './guilds';
import { holdVisits } from './life';
import { damageOf } from './simulatedGuilds';

const RALLY_PAUSE = HOUR;
/** The row of the notice table with the link to the dungeon. */
const DUNGEON_LINK = 1;

const tries = defineTries('guild.dungeon.tries', {
  free: () => DUNGEON_TRIES,
  buyLimit: () => DUNGEON_BUYS,
  price: (ordinal) => tryPrices.row(ordinal)?.gold,
});
/**
 * `best` is the most life that one fight has taken from a boss, and a sweep deals exactly that
 * much again without a fight.
 */
const own = defineState('guild.dungeon', () => ({
  best: 0,
  inspired: 0,
  inspiredUntil: 0,
  /**
   * The chapters for whose boss the player has already been rewarded, in this guild or an earlier one. Only the last
   * boss rewards a player again, once a day.
   */
  paid: [] as number[],
}));

/**
 * The stored count stays as it is when the time runs out, so it must be read through this
 * function, which then gives 0.
 */
const inspirationsOf = (player: Player) =>
  own.of(player).inspiredUntil > player.world.now ? own.of(player).inspired : 0;

const chapterRow = (id: number): ChapterRow => chapters.row(id) ?? refuse('没有这一章');

/** The guild's dungeon. The last boss of all revives on the day after its death, so there is always one to fight. */
function dungeonOf(world: World, { dungeon }: Guild): Guild['dungeon'] {
  // `clearedOn` is 0 while there is a boss to fight, and otherwise the day on which the last one
  // died.
  if (dungeon.clearedOn && dungeon.clearedOn < world.today) {
    dungeon.clearedOn = 0;
    dungeon.wounds = 0;
    // Without this, the damage from before the revival would count again in the ranks of the next
    // kill.
    delete dungeon.hurts[dungeon.chapter];
  }
  return dungeon;
}

/**
 * With chapter 3 current and 400 wounds on a boss of 1000, chapter 2 gives 0, chapter 3 gives 600
 * and chapter 4 its full life. A dead last boss stays current with wounds equal to its hp, which
 * gives 0 too.
 */
function lifeOf(world: World, guild: Guild, { id, hp }: ChapterRow): number {
  const { chapter, wounds } = dungeonOf(world, guild);
  if (id === chapter) return hp - wounds;
  return id < chapter ? 0 : hp;
}

const ranksOf = (guild: Guild, chapter: number) =>
  ranked(
    Object.entries(guild.dungeon.hurts[chapter] ?? {}).map(([id, hurt]) => ({ id: Number(id), hurt })),
    ({ hurt }) => hurt,
  );

/**
 * Pays the fighters first and changes the chapter afterwards. The chapters are sent last, so that
 * members see the new state.
 */
function slay(world: World, guild: Guild, row: ChapterRow): void {
  const ranks = ranksOf(guild, row.id);
  const isLast = !chapters.row(row.id + 1);
  // Pay everybody who took part, even members who have left. But repeated kills of the last boss only pay present
  // members, so that nobody is paid in two guilds each day.
  for (const { id, rank } of ranks) {
    // Simulated players keep their places in the ranks but get no mail, so the best real player
    // may well be paid for fifth place.
    const member = isSimulated(world, id) ? undefined : world.player(id);
    if (!member) continue;
    // The deed counts for each real player in the ranks, also when the check below denies the
    // reward.
    did(member, 'guildDungeonKill');
    const { paid } = own.of(member);
    if (!paid.includes(row.id)) paid.push(row.id);
    else if (!isLast || member.role.guild_id !== guild.id) continue;
    const band = bandsOfChapter(row.id).find(({ min, max }) => min <= rank && rank <= max);
    const content = `军团击败了「${row.name}」的首领，您的伤害名列第${rank}名。`;
    sendMail(member, { subject: '军团副本奖励', content, rewards: [...row.kill_award, ...(band?.award ?? [])] });
  }
  addExp(world, guild, row.kill_guild_exp);
  notifyGuild(world, guild.id, `众志成城，${token.text(row.name)}的首领已被击败！`);
  // After the last boss the chapter and its wounds stay, so its life reads as 0 until `dungeonOf`
  // revives it on a later day.
  Object.assign(guild.dungeon, isLast ? { clearedOn: world.today } : { chapter: row.id + 1, wounds: 0 });
  for (const member of onlineMembers(world, guild)) sendChapters(member);
}

/** Damages the guild's current boss. Returns how much life it lost. */
function wound({ world, id }: Player, guild: Guild, damage: number): number {
  const dungeon = dungeonOf(world, guild);
  const row = chapterRow(dungeon.chapter);
  // The cap keeps wounds from exceeding the boss's hp: with 99,999 of 100,000 already dealt, a hit
  // of 500 counts as 1. Surplus damage is lost and doesn't reach the next boss.
  const hurt = Math.min(damage, lifeOf(world, guild, row));
  if (hurt <= 0) return 0;
  dungeon.wounds += hurt;
  dungeon.hurts[row.id] = { ...dungeon.hurts[row.id], [id]: (dungeon.hurts[row.id]?.[id] ?? 0) + hurt };
  if (dungeon.wounds >= row.hp) slay(world, guild, row);
  return hurt;
}

/** Uses a try on a boss. Refuses if that boss can't be fought now. */
function setOut(player: Player, id: number) {
  const guild = ownGuild(player);
  const row = chapterRow(id);
  if (id > guild.dungeon.chapter) refuse('通关前一章后解锁');
  const hp = lifeOf(player.world, guild, row);
  if (hp === 0) refuse('该首领已被击败');
  tries.use(player);
  did(player, 'guildDungeonFight');
  beActive(player, ActiveEvent.dungeon);
  return { guild, row, hp };
}

/**
 * Gives the boss its remaining life as `hp` but keeps the whole life as its maximum, so it enters
 * the fight already wounded.
 */
function bossSide({ unit_id, hp: whole }: ChapterRow, hp: number) {
  const side = asBoss(unitSide(unit_id));
  const heroes = side.heroes.map((hero) => ({
    ...hero,
    hp,
    attr_list: hero.attr_list.map((attr) => (attr.key === Attr.Player_hp_max ? { ...attr, value: whole } : attr)),
  }));
  return { ...side, heroes };
}

function sendChapters(player: Player): void {
  const { chapter, clearedOn } = dungeonOf(player.world, ownGuild(player));
  // Takes the first `chapter` rows, which relies on the table being in the order of ids counted
  // from 1. At chapter 3 the flags are 1, 1, 0, and the last one turns to 1 only when the last
  // boss is dead.
  const list = chapters
    .rows()
    .slice(0, chapter)
    .map(({ id }) => ({ id, is_fin: Number(id < chapter || clearedOn > 0) }));
  player.send(18050, { cur_id: chapter, list });
}

function nextRally(world: World, { dungeon }: Guild): number {
  dungeon.nextRally = world.endOfWait(dungeon.nextRally, RALLY_PAUSE);
  return dungeon.nextRally;
}

function sendOwnState(player: Player): void {
  const guild = guildOf(player);
  const { used, bought } = tries.of(player);
  // Without a guild, `max_count` equals the tries used, so that none appear to be left.
  player.send(18052, {
    fight_count: used,
    buy_count: bought,
    max_count: guild ? DUNGEON_TRIES + bought : used,
    next_mass_time: guild ? nextRally(player.world, guild) : 0,
    max_hurt: own.of(player).best,
    gw_count: inspirationsOf(player),
    gw_end_time: own.of(player).inspiredUntil,
  });
}

export const guildDungeon = defineFeature({
  name: 'guild.dungeon',
  errorReply: 18099,

  requests: {
    18050: sendChapters,
    18052: sendOwnState,

    18051(player, { id }) {
      const { world } = player;
      const guild = ownGuild(player);
      const row = chapterRow(id);
      // Must come before `ranksOf`, which reads the damage as stored: this call is what clears the
      // list of a boss that has revived today.
      const hp = lifeOf(world, guild, row);
      const rank_list = ranksOf(guild, id).flatMap(({ id: role_id, hurt: total_hurt }) => {
        const who = world.profile(role_id);
        return who
          ? {
              role_id,
              total_hurt,
              role_name: who.name,
              role_lev: who.lev,
              role_vip: who.vip_lev,
              role_looks: who.looks,
            }
          : [];
      });
      player.send(18051, { id, hp, hp_max: row.hp, is_fin: Number(hp === 0), rank_list });
    },

    18053(player, { id }) {
      const { guild, row, hp } = setOut(player, id);
      const bonuses = [{ [Attr.Player_dmg_enhance]: 100 * Inspiration.percent * inspirationsOf(player) }];
      runFight(player, {
        type: ERoundFightType.guild,
        maxRounds: BOSS_ROUNDS,
        attacker: lineUpSide(player, embattleType.guildDungeon, { bonuses }),
        defender: bossSide(row, hp),
        settle({ defender }) {
          // Damage is the life at the start minus what is left. If the fight returns no defender,
          // the fallback makes it 0.
          const hurt = wound(player, guild, hp - (defender.heroes[0]?.hp ?? hp));
          // Uses the capped damage, so finishing off a boss with 1 life left can't lower or
          // inflate the best hit.
          own.of(player).best = Math.max(own.of(player).best, hurt);
          player.send(18053, { ...DONE, hurt });
          player.send(18059, DONE);
          return row.hurt_award;
        },
      });
    },

    18054(player, { id }) {
      const { guild, row } = setOut(player, id);
      // `best` is 0 before the first fight, which triggers the refusal. `setOut` has used a try by
      // then, but the tests expect that a refused sweep leaves both free tries.
      wound(player, guild, own.of(player).best || refuse('需先挑战一次'));
      grant(player, row.hurt_award);
      player.send(18058, DONE);
      sendChapters(player);
    },

    18055(player) {
      if (dungeonOf(player.world, ownGuild(player)).clearedOn) refuse(ALL_KILLED);
      if (tries.of(player).left === 0) refuse(NONE_TO_INSPIRE);
      const inspired = inspirationsOf(player) + 1;
      if (inspired > Inspiration.max) refuse('鼓舞已达上限');
      player.pay('gold', Inspiration.gold);
      // Each purchase restarts the time for the whole stack. After it has run out, the count
      // begins again at 1.
      assign(own.of(player), { inspired, inspiredUntil: player.world.now + Inspiration.seconds });
      beActive(player, ActiveEvent.inspire);
      player.send(18055, { res: 1, msg: '鼓舞成功' });
    },

    18056(player) {
      const { world, role } = player;
      const guild = ownGuild(player, Positions.ScoutLeader);
      if (nextRally(world, guild) > world.now) refuse('集结冷却中');
      guild.dungeon.nextRally = world.now + RALLY_PAUSE;
      notifyGuild(
        world,
        guild.id,
        `${token.role(role.name)}吹响了集结号，速来讨伐副本首领！${token.open(DUNGEON_LINK)}`,
      );
      // The visits may wound or even kill the boss, which is why the chapters are sent after them.
      holdVisits(world, guild, true);
      player.send(18056, { res: 1, msg: '集结号已吹响' });
      for (const member of onlineMembers(world, guild)) member.send(18059, DONE);
      sendChapters(player);
    },

    18057(player, { type }) {
      if (dungeonOf(player.world, ownGuild(player)).clearedOn) refuse(ALL_KILLED);
      tries.buy(player);
      // The type is checked and sent back, but has no influence on the purchase.
      player.send(18057, { res: 1, msg: '购买成功', type: wholeNumber(type, AfterBuying.nothing, AfterBuying.sweep) });
    },
  },

  on: {
    guildVisit(member, guild, { luck }) {
      // One visit deals the damage of all free tries in a single hit, so it can kill one boss at
      // most.
      wound(member, guild, DUNGEON_TRIES * damageOf(member.role, luck));
    },

    newDay(player) {
      if (!guildOf(player)) return;
      sendChapters(player);
      sendOwnState(player);
    },
  },
});
