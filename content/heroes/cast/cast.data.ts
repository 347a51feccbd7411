/*
 * Joins the four realm lists and the enemies into one cast, and holds two tables beside it: the
 * soldiers for the map and the skins of heroes. The asset build reads all three. A skin's `heroId`
 * must be in the cast, or the build throws. Its `changes` are spread over the hero's recipe: an
 * absent key keeps the hero's value, while a key set to undefined clears it, which is how 卧龙躬耕
 * drops the cape of 205020. The follower ids must rise in realm order, since the build picks each
 * soldier's colour by position.
 */
import { type Recipe, soldier } from '#content/art/puppet/recipe';
import { rowNamed } from '#content/kit/rowNamed';
import { enemies } from './enemies.data';
import type { CastMember } from './member';
import { qun } from './qun.data';
import { shu } from './shu.data';
import { wei } from './wei.data';
import { wu } from './wu.data';

/** Everybody who can stand in a fight. */
export const cast: readonly CastMember[] = [...wei, ...shu, ...wu, ...qun, ...enemies];

/**
 * Looks a row up by its `name`, so that other tables can write 关羽 instead of 205010. The search
 * covers the whole cast, with materials, enemies and bosses, so a name must be unique across all
 * five lists, which the cast test checks. Names of skins are not among them, since a skin is a
 * separate row that points to its hero by id. The parameter is a plain string, so the type checker
 * can't catch a misspelt name, and whoever renames a member must also change the callers that
 * spell the old name.
 */
export const memberNamed = (name: string): CastMember => rowNamed(cast, name);

/** The small soldiers who follow a hero across the map, by map model id. */
export const followers: Record<number, Recipe> = {
  800010: soldier('helmet', 'spear', ['blue', 'silver', 'red']),
  800020: soldier('hat', 'spear', ['green', 'hide', 'red']),
  800030: soldier('turban', 'sabreAndShield', ['red', 'hide', 'gold']),
  800040: soldier('horned', 'sabre', ['purple', 'grey', 'gold']),
};

/**
 * The skins of heroes, numbered from 1 for each hero. `changes` replaces parts of the hero's recipe, but never the
 * weapon.
 */
// biome-ignore format: one skin to a line
export const skins: readonly { heroId: number; skin: number; name: string; changes: Partial<Omit<Recipe, 'weapon'>> }[] = [
  { heroId: 105010, skin: 1, name: '冢虎临朝', changes: { headdress: 'crown', colors: ['black', 'gold', 'red'] } },
  { heroId: 105020, skin: 1, name: '横槊赋诗', changes: { headdress: 'helmet', dress: 'armour', pattern: 'scales', colors: ['gold', 'black', 'red'], cape: 'red', plumes: true } },
  { heroId: 105030, skin: 1, name: '醉卧竹林', changes: { headdress: 'hat', pattern: 'blossoms', colors: ['jade', 'black', 'pink'], hat: 'hide', cape: 'green' } },
  { heroId: 105050, skin: 1, name: '洛水神女', changes: { headdress: 'coronet', pattern: 'clouds', colors: ['white', 'jade', 'gold'], cape: 'lilac', mark: 'moon' } },
  { heroId: 105060, skin: 1, name: '独目修罗', changes: { headdress: 'horned', pattern: 'scales', colors: ['crimson', 'gold', 'black'], face: 'black', cape: 'black' } },
  { heroId: 105070, skin: 1, name: '威震逍遥', changes: { headdress: 'coronet', pattern: 'snow', colors: ['white', 'purple', 'gold'], cape: 'purple', plumes: true } },
  { heroId: 205010, skin: 1, name: '义薄云天', changes: { headdress: 'crown', colors: ['gold', 'green', 'red'], cape: 'red' } },
  { heroId: 205010, skin: 2, name: '夜读春秋', changes: { headdress: 'scholar', dress: 'robe', pattern: 'clouds', colors: ['teal', 'white', 'gold'], cape: 'navy' } },
  { heroId: 205020, skin: 1, name: '七星借风', changes: { headdress: 'topknot', pattern: 'snow', colors: ['navy', 'gold', 'sky'], hat: 'gold', cape: 'black' } },
  { heroId: 205020, skin: 2, name: '卧龙躬耕', changes: { headdress: 'hat', pattern: 'waves', colors: ['jade', 'hide', 'white'], hat: 'hide', cape: undefined } },
  { heroId: 205030, skin: 1, name: '桃园春宴', changes: { headdress: 'turban', pattern: 'blossoms', colors: ['pink', 'white', 'green'], hat: 'green', cape: 'jade' } },
  { heroId: 205040, skin: 1, name: '当阳怒吼', changes: { headdress: 'horned', pattern: 'scales', colors: ['red', 'black', 'gold'], cape: 'black' } },
  { heroId: 205050, skin: 1, name: '长坂血胆', changes: { headdress: 'coronet', colors: ['red', 'gold', 'white'], hat: 'gold', cape: 'crimson', plumes: true } },
  { heroId: 205050, skin: 2, name: '玄甲游龙', changes: { headdress: 'horned', pattern: 'mail', colors: ['black', 'jade', 'gold'], hat: 'black', cape: 'teal' } },
  { heroId: 205070, skin: 1, name: '神威天将', changes: { headdress: 'helmet', pattern: 'scales', colors: ['gold', 'purple', 'red'], cape: 'purple' } },
  { heroId: 305010, skin: 1, name: '江东霸王', changes: { headdress: 'horned', pattern: 'mail', colors: ['black', 'gold', 'orange'], hat: 'black', cape: 'orange' } },
  { heroId: 305020, skin: 1, name: '赤壁东风', changes: { headdress: 'helmet', pattern: 'scales', colors: ['orange', 'crimson', 'gold'], hat: 'gold', cape: 'crimson' } },
  { heroId: 305030, skin: 1, name: '上元灯会', changes: { headdress: 'coronet', pattern: 'blossoms', colors: ['purple', 'gold', 'pink'], cape: 'yellow' } },
  { heroId: 305040, skin: 1, name: '射虎少年', changes: { headdress: 'helmet', dress: 'armour', pattern: 'snow', colors: ['teal', 'gold', 'orange'], cape: 'orange' } },
  { heroId: 305060, skin: 1, name: '凤冠霞帔', changes: { headdress: 'crown', dress: 'gown', pattern: 'blossoms', colors: ['crimson', 'gold', 'red'], cape: 'red', plumes: false } },
  { heroId: 405020, skin: 1, name: '虎牢战神', changes: { pattern: 'snow', colors: ['gold', 'crimson', 'white'], hat: 'red', cape: 'white' } },
  { heroId: 405020, skin: 2, name: '白门残雪', changes: { headdress: 'horned', colors: ['silver', 'navy', 'sky'], hat: 'silver', hair: 'white', cape: 'navy' } },
  { heroId: 405030, skin: 1, name: '杏林春暖', changes: { headdress: 'topknot', colors: ['orange', 'white', 'green'], hat: 'gold', cape: 'white' } },
  { heroId: 405060, skin: 1, name: '广寒拜月', changes: { headdress: 'coronet', pattern: 'clouds', colors: ['white', 'sky', 'gold'], cape: 'navy' } },
  { heroId: 405060, skin: 2, name: '凤仪惊鸿', changes: { pattern: 'snow', colors: ['red', 'black', 'gold'], mark: 'flame', cape: 'gold' } },
];
