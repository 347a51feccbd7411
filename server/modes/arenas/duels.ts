import { assign } from '#engine/assign';
import type { EPromptType } from '#hub/city/NCityConst';
import { EFightResultType as Result } from '#modes/arenas/LadderConst';
import { DAY, defineState, defineWorldState, HOUR, type Player, type World } from '#server/core';
import { pinOnly } from '#server/fight/records';
import { addPrompt } from '#server/hub/city';
import type { Contender } from './opponents';

const LOG_LENGTH = 20;

/**
 * One side of a challenge. `point` is the player's score or rank after the challenge, and `change` how much it has
 * changed.
 */
export interface Duelist extends Contender {
  point: number;
  change: number;
}

/** A challenge as it is kept in the logs of both sides. */
export interface Duel {
  /** The id of the challenge's first fight record. */
  id: number;
  time: number;
  /** Whether the attacker won. */
  won: boolean;
  attacker: Duelist;
  defender: Duelist;
  records: number[];
}

/** The fields that name the two sides in a result or a log entry. */
export const duelFields = ({ attacker: s, defender: t }: Duel) => ({
  s_name: s.name,
  s_role_id: s.id,
  s_lev: s.lev,
  s_looks: s.looks,
  s_point: s.point,
  s_point_change: s.change,
  t_name: t.name,
  t_role_id: t.id,
  t_lev: t.lev,
  t_looks: t.looks,
  t_point: t.point,
  t_point_change: t.change,
});

export function resultFor({ id }: Player, { attacker, won }: Duel): number {
  if (attacker.id === id) return won ? Result.atkSuccess : Result.atkFail;
  return won ? Result.defFail : Result.defSuccess;
}

/**
 * Defines the logs of a ladder: each real player's latest challenges, and the latest ones among the best players. A
 * fight record is kept for as long as one of the logs lists it.
 */
export function defineLog<Entry extends Duel>(name: string) {
  const empty = () => ({ entries: [] as Entry[] });
  const own = defineState(name, empty);
  const top = defineWorldState(`${name}.top`, empty);

  function keep(world: World, holder: string | number, log: { entries: Entry[] }, entries: Entry[]): void {
    log.entries = entries.slice(0, LOG_LENGTH);
    pinOnly(
      world,
      `${name} ${holder}`,
      log.entries.flatMap(({ records }) => records),
    );
  }

  return {
    of: (player: Player): readonly Entry[] => own.of(player).entries,
    ofTop: (world: World): readonly Entry[] => top.of(world).entries,
    add(entry: Entry, ...owners: Player[]): void {
      for (const player of owners.filter(({ simulated }) => !simulated))
        keep(player.world, player.id, own.of(player), [structuredClone(entry), ...own.of(player).entries]);
    },
    addTop: (world: World, entry: Entry): void =>
      keep(world, 'top', top.of(world), [structuredClone(entry), ...top.of(world).entries]),
    clear: (player: Player): void => keep(player.world, player.id, own.of(player), []),
  };
}

/**
 * Pairs of simulated players near the top who are to fight each other now, each with the lower-ranked player first. No
 * pairs if the log of the best players has had an entry within a day.
 */
export function exhibitors(world: World, ladder: readonly number[], latest: Duel | undefined): [Player, Player][] {
  if (latest && world.now - latest.time < DAY) return [];
  const best = ladder
    .slice(0, 6)
    .flatMap((id) => world.player(id) ?? [])
    .filter(({ simulated }) => simulated);
  return best.flatMap((lower, index): [Player, Player][] => {
    const higher = best[index - 1];
    return higher && index % 2 === 1 ? [[lower, higher]] : [];
  });
}

/** The shortest and longest time between two attacks by simulated players on the same player, in seconds. */
const RAID_PAUSE = [4 * HOUR, 10 * HOUR] as const;

/** Tells a ladder's players of attacks, and decides when simulated players attack them. */
export function defineWatch(name: string, prompt: EPromptType, place: string) {
  const watch = defineState(name, () => ({ isUnread: false, nextRaid: 0 }));
  const postpone = (player: Player) => player.world.now + player.dice.int(...RAID_PAUSE);

  return {
    isUnread: (player: Player): boolean => watch.of(player).isUnread,
    read: (player: Player): void => void assign(watch.of(player), { isUnread: false }),
    reset: (player: Player): void => void watch.reset(player),

    /**
     * Tells the defender of the attack. From the attacker's first challenge on, simulated players attack the attacker
     * now and then. Call this after each challenge.
     */
    attacked(attacker: Player, defender: Player): void {
      if (!attacker.simulated) watch.of(attacker).nextRaid ||= postpone(attacker);
      if (defender.simulated) return;
      watch.of(defender).isUnread = true;
      addPrompt(defender, prompt, `有人在${place}向您挑战`);
    },

    /** For the heartbeat: if an attack is due, returns a simulated player among `rivals` to make it. */
    raider(player: Player, rivals: () => readonly number[]): Player | undefined {
      const saved = watch.of(player);
      saved.nextRaid = player.world.endOfWait(saved.nextRaid, RAID_PAUSE[1]);
      if (saved.nextRaid === 0 || saved.nextRaid > player.world.now) return undefined;
      saved.nextRaid = postpone(player);
      const raiders = rivals()
        .flatMap((id) => player.world.player(id) ?? [])
        .filter(({ simulated }) => simulated);
      return raiders.length > 0 ? player.dice.pick(raiders) : undefined;
    },
  };
}
