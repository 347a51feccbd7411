import { byId, type Filling, fill, keyedBy } from '#content/build/tables';
import { heroModels } from '#framework/anim/tables';
import { type UnitHero, unitHeroes, units } from '#framework/role/tables';

/** The level caps of a hero's growth stages. A hero above one of these levels must be at the next stage. */
const STAGE_CAPS = [30, 45, 60, 80, 100];

export interface MonsterGroup {
  /** The unit id. Each feature uses its own range. */
  id: number;
  name: string;
  /** Base ids by position: three in front, then three behind. 0 leaves a position empty. */
  heroes: readonly number[];
  /** The hero who represents the group. By default it is the first one. */
  leader?: number;
  lev: number;
  star: number;
  /** The growth stage of the heroes. By default it suits their level. */
  stage?: number;
  wake_lev?: number;
  /**
   * All main attributes, in percent of those of a hero with the same level and stars but without equipment; 100 by
   * default.
   */
  strength?: number;
  /**
   * The life, in percent of that of a hero with the same level and stars but without equipment. By default it is the
   * same as `strength`. Raise it for a boss that should last long.
   */
  life?: number;
}

function linesOf(group: MonsterGroup): UnitHero[] {
  const { id, heroes, lev, star, wake_lev = 0, strength = 100, life = strength } = group;
  const stage = group.stage ?? Math.min(1 + STAGE_CAPS.filter((cap) => lev > cap).length, star);
  return heroes
    .map((hero_base_id, index) => ({ id, pos: index + 1, hero_base_id, lev, stage, star, wake_lev, strength, life }))
    .filter(({ hero_base_id }) => hero_base_id > 0);
}

const unitOf = ({ id, name, heroes, leader }: MonsterGroup) => ({
  id,
  name,
  hero_base_id: leader ?? heroes.find(Boolean) ?? 0,
});

/** The table rows for groups of computer-controlled opponents: `export default [...monsterGroups([...])]`. */
export const monsterGroups = (groups: readonly MonsterGroup[]): Filling[] => [
  fill(units, byId(groups.map(unitOf)), ({ hero_base_id }, needs) => {
    needs.that(hero_base_id > 0, 'it has no heroes');
    needs.row(heroModels, hero_base_id);
  }),
  fill(
    unitHeroes,
    keyedBy(groups.flatMap(linesOf), ({ id, pos }) => id * 10 + pos),
    ({ pos, hero_base_id }, needs) => {
      needs.that(pos <= 6, 'a side has six positions');
      needs.row(heroModels, hero_base_id);
    },
  ),
];
