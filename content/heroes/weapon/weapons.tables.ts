/*
 * Turns the list of divine weapons into four tables: owners, levels, the talents common to all
 * weapons, and each weapon's own talent. The upgrade prices and the refund for breaking a weapon
 * down use the same two price functions, so they change together.
 */
import { fill, keyedBy } from '#content/build/tables';
import { Item } from '#content/items/items.data';
import { gain, loss } from '#content/items/rewards';
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import { numbers } from '#framework/util/numbers';
import { HeroConst } from '#heroes/roster/HeroConst';
import { ownTalents, type WeaponLevel, weaponLevels, weaponOwners, weaponTalents } from '#heroes/weapon/tables';
import { OWN_TALENT_LEVEL } from '#heroes/weapon/weaponRules';
import { itemConfigs } from '#items/tables';
import { refund } from '../equipment/levels';
import { divineWeapons } from './weapons.data';

const TOP = HeroConst.HSBMLEV_SGC;
const NEED_STAR = 6;
/** How much weapon soul a player gets for breaking down a weapon, besides what its levels have cost. */
const SOUL = 100;

/**
 * Both prices take the level being left. The step from 49 to 50 costs one copy and 1,000,000
 * coins; the next costs two copies and 1,020,000.
 */
const copies = (lev: number) => (lev < 50 ? 1 : 2);
const coins = (lev: number) => loss(Item.coin, 20_000 * (lev + 1));

/**
 * The attributes are totals, not gains per step: level 10 gives 400 damage and 2800 health. The
 * top level has no next step, hence no price.
 */
const level = (lev: number): WeaponLevel => ({
  num: lev < TOP ? copies(lev) : 0,
  loss: lev < TOP ? [coins(lev)] : [],
  attr: { [Attr.Player_dmg]: 40 * lev, [Attr.Player_hp_max]: 280 * lev },
  back: [gain(Item.weaponSoul, SOUL), ...refund(lev, (step) => [loss(Item.weaponIron, copies(step)), coins(step)])],
});

const TALENTS = [
  [5, Attr.Player_hp_max_per, 300],
  [15, Attr.Player_dmg_per, 300],
  [OWN_TALENT_LEVEL, Attr.Player_dmg_enhance, 500],
  [40, Attr.Player_crit_pro_per, 500],
  [60, Attr.Player_hp_max_per, 800],
  [80, Attr.Player_dmg_per, 800],
  [TOP, Attr.Player_dmg_reduce, 1000],
] as const;

/**
 * The level becomes the row key, so no two entries of TALENTS may share one.
 */
const talents = TALENTS.map(([lev, key, value]) => ({
  lev,
  desc: `神兵+${lev}：${Attr.GETATTRNAME(key)}+${Attr.valueText(key, value)}`,
  attr: { [key]: value },
}));

/**
 * Keyed by weapon id, unlike the common talents, because the unlocking level is the same for every
 * weapon.
 */
const own = divineWeapons.map(({ id, talent: { desc, attr } }) => [
  id,
  { lev: OWN_TALENT_LEVEL, desc: `神兵+${OWN_TALENT_LEVEL}：${desc}`, attr },
]);

const owners = divineWeapons.map(({ id, owner }) => ({ base_id: owner.id, weapon_id: id, need_star: NEED_STAR }));

/**
 * Levels start at 0, so a weapon that was never upgraded has a row too.
 */
export default [
  fill(
    weaponOwners,
    keyedBy(owners, ({ base_id }) => base_id),
    ({ weapon_id }, needs) => needs.row(itemConfigs, weapon_id),
  ),
  fill(weaponLevels, Object.fromEntries(numbers(0, TOP).map((lev) => [lev, level(lev)]))),
  fill(
    weaponTalents,
    keyedBy(talents, ({ lev }) => lev),
  ),
  fill(ownTalents, Object.fromEntries(own)),
];
