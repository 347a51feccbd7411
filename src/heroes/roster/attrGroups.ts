import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { type Attr, attrValue } from './HeroData';

const DEFENCE_BONUSES: number[] = [Id.Player_phy_def_per, Id.Player_spell_def_per];

/** A hero's attributes, grouped as the attribute overview shows them. Those that the hero lacks are listed as 0. */
export function attrGroups(attrs: readonly Attr[]): { base: Attr[]; special: Attr[] } {
  const bothDefences = attrValue(attrs, Id.Player_defence_per) ?? 0;
  const shown = (key: number) => ({
    key,
    value: (attrValue(attrs, key) ?? 0) + (DEFENCE_BONUSES.includes(key) ? bothDefences : 0),
  });
  return {
    base: Id.BASE_ATTR_LIST.map(shown),
    special: Id.SPECIAL_ATTR_LIST.filter((key) => key !== Id.Player_fight_dmg_per).map(shown),
  };
}
