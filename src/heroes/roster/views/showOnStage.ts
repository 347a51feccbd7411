import { AttrNameConst } from '#framework/role/AttrNameConst';
import { defineSkin, type SkinParts } from '#ui';
import { HeroConst } from '../HeroConst';
import { type Attr, attrValue, type HeroGrowth } from '../HeroData';
import { getHName } from '../rosterRules';
import { heroBases } from '../tables';
import { heroWindow } from './heroWindow.skin';

const bare = defineSkin('hero/HeroWindowSkin', heroWindow({ onStage: undefined }));

/** The puppet is as large as the stage allows, with room for the name over it and the rail beneath. */
const PUPPET = { height: 170, room: 206, largest: 3 };

/** What a card with hidden figures shows in their place. */
export const SECRET = '?????';

interface Performer extends HeroGrowth {
  /** Of the player's own hero. */
  id?: number;
  skin_id?: number;
  /** Both absent for figures that are kept secret. */
  attr_list?: readonly Attr[];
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
