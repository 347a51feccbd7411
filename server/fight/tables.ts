import { defineRows } from '#framework/config/ConfigTable';

/** Whom a skill strikes. A row that is empty gives way to the other; a lane is a front hero and the one behind it. */
export type FoeAim = 'front' | 'back' | 'weakest' | 'strongest' | 'lane' | 'frontRow' | 'backRow' | 'three' | 'all';

/** Whom a skill helps. `neediest` are the three with the lowest share of life, `mightiest` the two best attackers. */
export type FriendAim = 'self' | 'neediest' | 'mightiest' | 'comrades' | 'party';

/** What a skill does beside its blows. Amounts and chances are percentages; `power` is one of the caster's attack. */
export type Extra =
  | { kind: 'curse'; buff: number; chance: number }
  | { kind: 'sap'; anger: number; chance: number }
  | { kind: 'bless'; buff: number; on: FriendAim }
  | { kind: 'rouse'; anger: number; on: FriendAim }
  | { kind: 'shield'; power: number; on: FriendAim }
  | { kind: 'cleanse'; on: FriendAim }
  /** Heals the caster by a share of the damage dealt. */
  | { kind: 'drain'; share: number }
  /** More damage to a target below half its life. */
  | { kind: 'finish'; bonus: number }
  | { kind: 'keen'; critical: number }
  /** An ordinary attack follows a kill. */
  | { kind: 'encore' }
  /** Only for a skill that heals: the replay would deal the blows of any other twice. */
  | { kind: 'revive'; life: number };

export type SkillRule = { power: number; extras: readonly Extra[] } & (
  | {
      heals: false;
      aim: FoeAim;
      /** Meets spell defence, and not physical defence. */
      spell: boolean;
      /** For a combination skill: the hero kind that must stand on the same side, and joins in. */
      partner?: number;
    }
  | { heals: true; aim: FriendAim }
);

/** Amounts are percentages. */
export interface BuffRule {
  /** An `EBuffActType`. The kinds that control or protect act by this alone. */
  type: number;
  /** How many of its bearer's turns it lasts. */
  turns: number;
  harmful: boolean;
  /** Life gained or lost as each turn begins, from the caster's attack. */
  tick?: number;
  attack?: number;
  dealt?: number;
  taken?: number;
  healed?: number;
  /** Its bearer answers a blow with an ordinary attack of this power. */
  counter?: number;
}

/** What a hero brings into a fight from outside its skills, as by a tactic. */
export interface Passive {
  /** Added to its ordinary attack, and to its rage skill. */
  normal?: readonly Extra[];
  rage?: readonly Extra[];
  /** Rage that it starts with, beyond the usual. */
  anger?: number;
}

/** What an artifact does to those whom its skill has struck. `share` is a percentage of their full life. */
export type Wonder =
  | { kind: 'exile'; buff: number; chance: number }
  /** Takes that share as the round ends. */
  | { kind: 'lightning'; share: number }
  /** Kills whoever is left with no more than that share. */
  | { kind: 'execute'; share: number };

export type ArtifactRule = SkillRule & { wonder?: Wonder };

/** No wonder takes more life than this many times the artifact's attack. */
export const WONDER_REACH = 8;

/** By skill id. */
export const artifactRules = defineRows<{ plain: ArtifactRule; changed: ArtifactRule }>(
  'skill_data_json',
  'artifactRules',
);
export const passives = defineRows<Passive>('skill_data_json', 'passives');
export const skillRules = defineRows<SkillRule>('skill_data_json', 'skillRules');
export const buffRules = defineRows<BuffRule>('skill_buff_data_json', 'buffRules');

/** Rage: what a hero starts with, gains by an ordinary attack and by suffering one, spends on a skill, and can hold. */
export const ANGER = { start: 2, attack: 2, struck: 1, cost: 4, max: 8 } as const;
