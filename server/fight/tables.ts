import { defineRows } from '#framework/config/ConfigTable';

/**
 * Which foes a skill hits. If the front or back row is empty, the skill hits the other row. A lane is a front hero and
 * the hero behind it.
 */
export type FoeAim = 'front' | 'back' | 'weakest' | 'strongest' | 'lane' | 'frontRow' | 'backRow' | 'three' | 'all';

/**
 * Which friends a skill helps. `neediest` are the three with the lowest share of life, `mightiest` the two comrades
 * with the highest attack.
 */
export type FriendAim = 'self' | 'neediest' | 'mightiest' | 'comrades' | 'party';

/**
 * What a skill does besides its damage or healing. Amounts and chances are percentages. `power` is a percentage of the
 * caster's attack.
 */
export type Extra =
  | { kind: 'curse'; buff: number; chance: number }
  | { kind: 'sap'; anger: number; chance: number }
  | { kind: 'bless'; buff: number; on: FriendAim }
  | { kind: 'rouse'; anger: number; on: FriendAim }
  | { kind: 'shield'; power: number; on: FriendAim }
  | { kind: 'cleanse'; on: FriendAim }
  /** Heals the caster by a share of the damage dealt. */
  | { kind: 'drain'; share: number }
  /** Does more damage to targets with less than half their life. */
  | { kind: 'finish'; bonus: number }
  | { kind: 'keen'; critical: number }
  /** After a kill, the caster makes another ordinary attack. */
  | { kind: 'encore' }
  /**
   * Revives a fallen comrade. Only works for healing skills: for any other skill the replay would apply the damage
   * twice.
   */
  | { kind: 'revive'; life: number };

export type SkillRule = { power: number; extras: readonly Extra[] } & (
  | {
      heals: false;
      aim: FoeAim;
      /** Whether spell defence protects against the skill, rather than physical defence. */
      spell: boolean;
      /** For a combination skill: the `base_id` of the hero who must be on the same side and joins the attack. */
      partner?: number;
    }
  | { heals: true; aim: FriendAim }
);

/** What a buff does. Amounts are percentages. */
export interface BuffRule {
  /**
   * An `EBuffActType`. Stun, invincibility and the like work by their type alone. Other buffs also need some of the
   * amounts below.
   */
  type: number;
  /** How many of the bearer's turns the buff lasts. */
  turns: number;
  harmful: boolean;
  /** The life gained or lost at the start of each turn, as a percentage of the caster's attack. */
  tick?: number;
  attack?: number;
  dealt?: number;
  taken?: number;
  healed?: number;
  /** The bearer answers each attack with an ordinary attack of this power. */
  counter?: number;
}

/** Abilities that a hero has besides its skills, from a tactic, for instance. */
export interface Passive {
  /** Extra effects of the hero's ordinary attack. */
  normal?: readonly Extra[];
  /** Extra effects of the hero's rage skill. */
  rage?: readonly Extra[];
  /** Extra rage at the start of a fight. */
  anger?: number;
}

/** What an artifact does to the foes that its skill has hit. `share` is a percentage of their full life. */
export type Wonder =
  | { kind: 'exile'; buff: number; chance: number }
  /** At the end of the round, the foes lose `share` of their life. */
  | { kind: 'lightning'; share: number }
  /** Kills every foe whose remaining life is at most `share`. */
  | { kind: 'execute'; share: number };

export type ArtifactRule = SkillRule & { wonder?: Wonder };

/** The most life that an artifact's wonder can take, as a multiple of the artifact's attack. */
export const WONDER_REACH = 8;

/** By skill id. `changed` is for a transformed artifact. */
export const artifactRules = defineRows<{ plain: ArtifactRule; changed: ArtifactRule }>(
  'skill_data_json',
  'artifactRules',
);
export const passives = defineRows<Passive>('skill_data_json', 'passives');
export const skillRules = defineRows<SkillRule>('skill_data_json', 'skillRules');
export const buffRules = defineRows<BuffRule>('skill_buff_data_json', 'buffRules');

/**
 * The rage that a hero starts with, gains by an ordinary attack, gains when hit by one, needs for a rage skill, and can
 * hold at most.
 */
export const ANGER = { start: 2, attack: 2, struck: 1, cost: 4, max: 8 } as const;
