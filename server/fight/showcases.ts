import { ERoundFightType } from '#fight/FightConst';
import { heroBases } from '#heroes/roster/tables';
import type { World } from '../core';
import { type Bout, type FightRecord, fightOut } from './bout';
import type { Side } from './simulator/simulate';
import { monster } from './units';

declare module '../core/feature' {
  interface Feature {
    /**
     * The showcase fight for a `record_id` in one of the feature's tables, such as an artifact's id. It is computed
     * each time somebody watches it.
     */
    showcase?(id: number): Bout | undefined;
  }
}

/** By record id: the heroes that are advertised under a fixed id, 吕布 and 关羽. */
const ADVERTISED: Record<number, number | undefined> = { 1: 405020, 2: 205010 };
/** The allies of the advertised hero, in order of position. The hero is inserted in the middle of the back row. */
const COMRADES = [205040, 105140, 305140, 305030, 205030, 105050];
const FOES = [405010, 405100, 105060, 405040, 405120, 405080, 105010];
const STAR_POS = 5;
/** Attributes as percentages of what a hero has without gear. The foes survive long enough for a second rage skill. */
const BUILD = {
  star: { strength: 260, life: 260 },
  comrade: { strength: 110, life: 110 },
  foe: { strength: 70, life: 80 },
};

function side(name: string, kinds: readonly number[], buildOf: (kind: number) => typeof BUILD.foe): Side {
  const heroes = kinds.map((kind, index) => {
    const star = Math.min(10, heroBases.row(kind)?.max_star ?? 0);
    return monster({ pos: index + 1, hero_base_id: kind, lev: 205, stage: 6, star, wake_lev: 0, ...buildOf(kind) });
  });
  return { id: 0, name, zone_id: 0, sex: 0, halo_id: 0, looks: [], heroes };
}

/** A fight in which the hero with this base id outshines all others. */
export function heroShowcase(kind: number): Bout {
  const others = (kinds: number[], count: number) => kinds.filter((other) => other !== kind).slice(0, count);
  const team = others(COMRADES, 5).toSpliced(STAR_POS - 1, 0, kind);
  return {
    type: ERoundFightType.cstCd,
    attacker: side('名将演武', team, (each) => (each === kind ? BUILD.star : BUILD.comrade)),
    defender: side('各路诸侯', others(FOES, 6), () => BUILD.foe),
    scene: 2,
  };
}

function boutOf(world: World, id: number): Bout | undefined {
  for (const feature of world.server.options.features) {
    const bout = feature.showcase?.(id);
    if (bout) return bout;
  }
  const kind = ADVERTISED[id] ?? id;
  return heroBases.row(kind)?.manual ? heroShowcase(kind) : undefined;
}

/**
 * The record of a showcase fight. `id` is a key of `ADVERTISED`, the base id of a hero in the handbook, or an id for
 * which a feature's `showcase` returns a fight. The record is the same on every server.
 */
export function showcaseRecord(world: World, id: number): FightRecord | undefined {
  const bout = boutOf(world, id);
  return bout && fightOut(bout, id).record;
}
