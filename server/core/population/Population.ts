import { homeServer } from '#content/platform/settings';
import { HOUR } from '#engine/time/units';
import { SeededRandom } from '#framework/util/SeededRandom';
import type { Role } from '../roles';
import { heroPowerAt, lineSizeAt, TOP_LEVEL, vipAt } from './growth';
import { looksOf } from './looks';
import { inventName } from './names';

/** What lists show of a player, real or simulated. */
export type Profile = Readonly<
  Pick<Role, 'rid' | 'name' | 'sex' | 'lev' | 'vip_lev' | 'fc' | 'looks' | 'zone_id' | 'login_time'>
>;

export const POPULATION = 300;
/** The first id of the simulated players. Those of real roles begin at 100001. */
const FIRST_ID = 90001;
/** The highest level of a simulated player on the day the server opens. */
const HIGHEST_START = 185;
/** Shapes how levels are spread: above 1, most players have the low levels that a new player passes through. */
const CROWDING = 2.2;
/**
 * Each simulated player grows by this share of its first level plus a few levels. So even an old server still has
 * beginners.
 */
const GROWTH = { share: 0.4, levels: 3, halfDays: 20 };
const AWAY_SECONDS = 6 * HOUR;
const CENSUSES_KEPT = 8;

interface Traits {
  name: string;
  sex: number;
  firstLevel: number;
  /** The player's power relative to what is usual at its level. */
  talent: number;
  /** From 0 to 1: how much the player spends. */
  wealth: number;
  /** From 0 to 1: how long the player has been away. */
  absence: number;
  /** From 0 to 1: decides what the player wears. */
  taste: number;
}

function levelOn(day: number, first: number): number {
  const room = Math.min(first * GROWTH.share + GROWTH.levels, TOP_LEVEL - first);
  return first + Math.round(room * (1 - 0.5 ** (Math.max(0, day - 1) / GROWTH.halfDays)));
}

/**
 * The simulated players. They are computed from the save's seed and the server's day alone, so nothing here is saved.
 */
export class Population {
  private traits?: Traits[];
  /** The profiles for the days asked about most recently. */
  private censuses: { day: number; dayStart: number; profiles: Profile[] }[] = [];

  constructor(
    private readonly seed: number,
    private readonly size: number,
    private readonly nameFor = inventName,
  ) {}

  has(id: number): boolean {
    return id >= FIRST_ID && id < FIRST_ID + this.size;
  }

  /** All simulated players, by ascending id and level, on a given server day. `dayStart` is when that day began. */
  on(day: number, dayStart: number): readonly Profile[] {
    const known = this.censuses.find((census) => census.dayStart === dayStart && census.day === day);
    if (known) return known.profiles;
    this.traits ??= this.invent();
    const profiles = this.traits.map((traits, index) => profileOf(traits, index, day, dayStart));
    this.censuses = [{ day, dayStart, profiles }, ...this.censuses].slice(0, CENSUSES_KEPT);
    return profiles;
  }

  private invent(): Traits[] {
    const dice = new SeededRandom(`${this.seed} population`);
    const taken = new Set<string>();
    return Array.from({ length: this.size }, (_, index) => {
      const sex = Number(dice.chance(0.65));
      let name = this.nameFor(dice, sex);
      while (taken.has(name)) name = this.nameFor(dice, sex);
      taken.add(name);
      const firstLevel = 1 + Math.round((HIGHEST_START - 1) * ((index + 1) / this.size) ** CROWDING);
      const wealth = dice.next();
      const absence = dice.next();
      const taste = dice.next();
      return { name, sex, firstLevel, talent: dice.between(0.85, 1.15), wealth, absence, taste };
    });
  }
}

function profileOf(traits: Traits, index: number, day: number, dayStart: number): Profile {
  const { name, sex, talent, wealth, absence, taste } = traits;
  const lev = levelOn(day, traits.firstLevel);
  const vip_lev = Math.round(vipAt(lev) * (0.4 + 0.7 * wealth));
  return {
    rid: FIRST_ID + index,
    name,
    sex,
    lev,
    vip_lev,
    zone_id: Number(homeServer.zone_id),
    fc: Math.round(heroPowerAt(lev) * lineSizeAt(lev) * talent),
    looks: looksOf({ sex, lev, vip_lev }, taste),
    login_time: dayStart - Math.round(absence * AWAY_SECONDS),
  };
}
