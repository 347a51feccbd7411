import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { HeroConst } from '#heroes/roster/HeroConst';
import { fullText } from '../choice/describe';
import type { silkBags } from './silk.data';

type Bag = (typeof silkBags)[number];

const ATTACK_BY_COLOR = [0, 0, 0, 60, 120, 220, 400];

/** The attributes that every silk bag of this colour gives, besides the bag's own effect. */
export function plainAttr({ color }: Bag) {
  const attack = ATTACK_BY_COLOR[color] ?? 0;
  return { [Id.Player_dmg]: attack, [Id.Player_hp_max]: 8 * attack };
}

export const silkDescription = (bag: Bag): string =>
  [
    fullText(bag),
    fullText({ attr: plainAttr(bag) }),
    bag.who.suit_hero_desc + (HeroConst.HOLIYS_SGC.includes(bag.id) ? '，全军同时只能穿戴一个。' : '。'),
  ].join('\n');
