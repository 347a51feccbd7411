import { getFighting2 } from '#framework/global/fighting';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import type { Side } from '#server/fight/simulator/simulate';
import { unitSide } from '#server/fight/units';

/** The enemy of a stage. Many stages share a unit, so its attributes are scaled to the stage's power (`fc`). */
export function enemyOf({ unit_id, fc }: { unit_id: number; fc: number }): Side {
  const side = unitSide(unit_id);
  const factor = fc / getFighting2(side.heroes.flatMap(({ attr_list }) => attr_list));
  const scaled = (key: number, value: number) =>
    AttrNameConst.ATTR_POS_INDEX.includes(key) ? Math.ceil(value * factor) : value;
  const heroes = side.heroes.map((hero) => ({
    ...hero,
    attr_list: hero.attr_list.map(({ key, value }) => ({ key, value: scaled(key, value) })),
  }));
  return { ...side, heroes };
}
