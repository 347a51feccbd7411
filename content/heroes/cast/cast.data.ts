import { type Recipe, soldier } from '#content/art/puppet/recipe';
import { enemies } from './enemies.data';
import type { CastMember } from './member';
import { qun } from './qun.data';
import { shu } from './shu.data';
import { wei } from './wei.data';
import { wu } from './wu.data';

/** Everybody who can stand in a fight. */
export const cast: readonly CastMember[] = [...wei, ...shu, ...wu, ...qun, ...enemies];

/** The small soldiers who follow a hero over the map, by map model id. */
export const followers: Record<number, Recipe> = {
  800010: soldier('helmet', 'spear', ['blue', 'silver', 'red']),
  800020: soldier('hat', 'spear', ['green', 'hide', 'red']),
  800030: soldier('turban', 'sabreAndShield', ['red', 'hide', 'gold']),
  800040: soldier('horned', 'sabre', ['purple', 'grey', 'gold']),
};

/** A skin is what it changes in its hero's recipe. Skins are numbered from 1 for each hero. */
export const skins: readonly { heroId: number; skin: number; name: string; changes: Partial<Recipe> }[] = [
  { heroId: 105010, skin: 1, name: '冢虎临朝', changes: { headdress: 'crown', colors: ['black', 'gold', 'red'] } },
];
