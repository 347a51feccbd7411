import { AttrNameConst } from '#framework/role/AttrNameConst';
import { defineSkin, type SkinParts } from '#ui';
import { HeroConst } from '../HeroConst';
import { type Attr, attrValue, type HeroGrowth } from '../HeroData';
import { getHName } from '../rosterRules';
import { heroBases } from '../tables';
import { heroWindow } from './heroWindow.skin';

const bare = defineSkin('hero/HeroWindowSkin', heroWindow({ onStage: undefined }));

/**
 * The figure is as large as the stage allows, with room for the name above it and the rail below. Its scale never
 * exceeds `largest`.
 */
const PUPPET = { height: 170, room: 206, largest: 3 };

/** What a card shows in place of attributes that are kept secret. */
export const SECRET = '?????';

interface Performer extends HeroGrowth {
  /** The hero's id, if it is one of the player's. */
  id?: number;
  skin_id?: number;
  /** The hero's attributes, unless they are kept secret. */
  attr_list?: readonly Attr[];
  /** The hero's fighting power, unless it is kept secret. */
  fc?: number;
}

export function fitToStage({ figure, stageGroup }: Pick<SkinParts<typeof bare>, 'figure' | 'stageGroup'>): void {
  figure.scale = Math.min(PUPPET.largest, (stageGroup.height - PUPPET.room) / PUPPET.height);
}

/** Puts a hero on the stage of a `heroWindow`. */
export function showOnStage(parts: SkinParts<typeof bare>, hero: Performer): void {
  const kind = heroBases.row(hero.base_id);
  parts.nameLabel.text = getHName(hero.wakeLev, kind?.name ?? '');
  parts.realmIcon.source = HeroConst.HBARTICLS_SGC[kind?.realm ?? 0] ?? '';
  parts.stars.show(hero.star, hero.wakeLev);
  fitToStage(parts);
  parts.figure.show(hero, hero.id ?? 0);
  parts.powerGroup.visible = hero.fc !== undefined;
  parts.powerLabel.text = String(hero.fc ?? 0);
  for (const [index, key] of AttrNameConst.ATTR_POS_INDEX.entries()) {
    const value = parts.attr[index]?.parts.value;
    if (value) value.text = hero.attr_list ? String(attrValue(hero.attr_list, key) ?? 0) : SECRET;
  }
}
