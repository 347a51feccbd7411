/** The functions with which the lists of skills are written. */
import type { Motif, Tint } from '#content/art/effect/skills/clips';
import type { Extra, FoeAim, FriendAim } from '#server/fight/tables';
import { buffKinds } from './buffs.data';

/**
 * Taken from the keys of `buffKinds`, so a kit that names an unknown buff fails the type check.
 */
type BuffName = keyof typeof buffKinds;

/**
 * `heals` decides which aims are allowed: damage takes a foe aim and healing a friend aim.
 * `skillsOf` tests the same flag before it adds `spell`.
 */
export type Rage = { name: string; power: number; extras: Extra[] } & (
  | { heals: false; aim: FoeAim }
  | { heals: true; aim: FriendAim }
);

/** The look of a rage skill: its colour, what hits the targets, and the glyph of its icon and apparition. */
export type Style = [tint: Tint, motif: Motif, emblem: string];

/**
 * The partner is the id of a cast member. `skillsOf` throws if a member has a combination skill
 * but this id matches nobody.
 */
export type Kit = [normal: string, rage: Rage, style: Style, combo?: [name: string, partner: number]];

/**
 * Leaves out `spell`, because that depends on the member's weapon, and `skillsOf` adds it.
 */
export const hit = (name: string, aim: FoeAim, power: number, ...extras: Extra[]): Rage => ({
  name,
  heals: false,
  aim,
  power,
  extras,
});
export const mend = (name: string, aim: FriendAim, power: number, ...extras: Extra[]): Rage => ({
  name,
  heals: true,
  aim,
  power,
  extras,
});

/**
 * Stores the buff's id, not its key. The chance is in percent, and the default of 100 is certain.
 */
export const curse = (buff: BuffName, chance = 100): Extra => ({ kind: 'curse', buff: buffKinds[buff].id, chance });
export const bless = (buff: BuffName, on: FriendAim = 'self'): Extra => ({
  kind: 'bless',
  buff: buffKinds[buff].id,
  on,
});
export const sap = (anger: number, chance = 100): Extra => ({ kind: 'sap', anger, chance });
export const rouse = (anger: number, on: FriendAim = 'self'): Extra => ({ kind: 'rouse', anger, on });
export const shield = (power: number, on: FriendAim = 'self'): Extra => ({ kind: 'shield', power, on });
export const cleanse = (on: FriendAim): Extra => ({ kind: 'cleanse', on });
export const drain = (share: number): Extra => ({ kind: 'drain', share });
export const finish = (bonus: number): Extra => ({ kind: 'finish', bonus });
export const keen = (critical: number): Extra => ({ kind: 'keen', critical });
export const revive = (life: number): Extra => ({ kind: 'revive', life });
/**
 * A constant, since it has no amount; all kits that use it share this one object.
 */
export const encore: Extra = { kind: 'encore' };
