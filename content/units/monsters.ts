import { byId, type Filling, fill, keyedBy } from '#content/build/tables';
import { heroModels } from '#framework/anim/tables';
import { type UnitHero, unitHeroes, units } from '#framework/role/tables';

/** Beyond each of these levels a hero is of the next stage. */
const STAGE_CAPS = [30, 45, 60, 80, 100];

export interface MonsterGroup {
  /** The unit id. Each feature keeps to a range of its own. */
  id: number;
  name: string;
  /** Base ids by position: three in front, then three behind. 0 leaves a place empty. */
  heroes: readonly number[];
  /** The hero that stands for the group; the first one when absent. */
  leader?: number;
  lev: number;
  star: number;
  /** One that suits the level when absent. */
  stage?: number;
  wake_lev?: number;
  /** Of every main attribute, as a percentage of a bare hero's; 100 when absent. */
  strength?: number;
  /** Of life alone, in place of `strength`: for a boss that should take long. */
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

/** The unit table's rows for computer-controlled opponents: `export default [...monsterGroups([...])]`. */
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
