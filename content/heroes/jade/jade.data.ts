import { curse, drain, finish, shield } from '#content/skills/kit';
import { type AttrMap, AttrNameConst as Id } from '#framework/role/AttrNameConst';
import type { Passive } from '#server/fight/tables';
import { rate } from '../silk/silk.data';

export const GOLDEN = 6;
export const RED = 5;

interface JadeKind {
  name: string;
  tint: string;
  emblem: string;
  about: string;
  /** The effect of a jade. `strength` rises from 2 to 34 with the jade's colour and level. */
  effect(strength: number): { attr: AttrMap; passive?: Passive };
  /** The random bonuses that ascending may add, as ids of `ROLLS`. Skill jade has none. */
  rolls?: number[];
}

/** The random bonuses that ascended jade can have, by id from 1: the attribute, and its percentage before refining. */
export const ROLLS = [
  [Id.Player_dmg_per, 2],
  [Id.Player_crit_pro_per, 1.5],
  [Id.Player_critdmg, 3],
  [Id.Player_hitrate_pro_per, 2],
  [Id.Player_dmg_enhance, 1],
  [Id.Player_hp_max_per, 2],
  [Id.Player_again_crit_per, 1.5],
  [Id.Player_critdmg_reduce, 3],
  [Id.Player_evasion_pro_per, 1],
  [Id.Player_dmg_reduce, 1],
] as const;
export const OFFENCE = [1, 2, 3, 4, 5];
export const DEFENCE = [6, 7, 8, 9, 10];

const life = (points: number) => ({ [Id.Player_hp_max]: points });
const attack = (points: number) => ({ [Id.Player_dmg]: points });

/** The jade kinds 1 to 8. */
const kinds: JadeKind[] = [
  {
    name: '生命',
    tint: '#58c088',
    emblem: 'peach',
    about: '温润养身，提升生命与物防。',
    rolls: DEFENCE,
    effect: (strength) => ({ attr: { ...life(400 * strength), [Id.Player_phy_def]: 6 * strength } }),
  },
  {
    name: '攻击',
    tint: '#e8704c',
    emblem: 'crossed-sabres',
    about: '锋芒内敛，提升攻击与命中。',
    rolls: OFFENCE,
    effect: (strength) => ({ attr: { ...attack(50 * strength), ...rate(Id.Player_hitrate_pro_per, strength / 5) } }),
  },
  {
    name: '增伤',
    tint: '#b078e0',
    emblem: 'lightning-storm',
    about: '暗藏雷霆，提升造成的伤害。',
    rolls: OFFENCE,
    effect: (strength) => ({ attr: { ...attack(20 * strength), ...rate(Id.Player_dmg_enhance, 0.3 * strength) } }),
  },
  {
    name: '减伤',
    tint: '#e8b048',
    emblem: 'mountains',
    about: '厚重如山，降低受到的伤害。',
    rolls: DEFENCE,
    effect: (strength) => ({
      attr: { [Id.Player_spell_def]: 8 * strength, ...rate(Id.Player_dmg_reduce, 0.3 * strength) },
    }),
  },
  {
    name: '青龙',
    tint: '#40b8c0',
    emblem: 'dragon-head',
    about: '东方之灵，施放怒气技时吸取生命。',
    effect: (strength) => ({ attr: life(150 * strength), passive: { rage: [drain(4 + strength)] } }),
  },
  {
    name: '白虎',
    tint: '#d0d8d8',
    emblem: 'tiger-head',
    about: '西方之灵，怒气技对重伤的敌人更加凶猛。',
    effect: (strength) => ({ attr: attack(20 * strength), passive: { rage: [finish(4 + strength)] } }),
  },
  {
    name: '朱雀',
    tint: '#e84858',
    emblem: 'condor-emblem',
    about: '南方之灵，普通攻击可灼烧敌人。',
    effect: (strength) => ({ attr: attack(20 * strength), passive: { normal: [curse('burn', 8 + 2 * strength)] } }),
  },
  {
    name: '玄武',
    tint: '#5878b8',
    emblem: 'turtle',
    about: '北方之灵，施放怒气技时获得护盾。',
    effect: (strength) => ({ attr: life(150 * strength), passive: { rage: [shield(20 + 4 * strength)] } }),
  },
];

/** The jade colours. Red jade turns golden without losing its level, so both colours have the same levels. */
const grades = [
  { color: 3, prefix: '璞', strength: 2, step: 1, caps: [3, 2], worth: 100 },
  { color: 4, prefix: '琢', strength: 5, step: 1, caps: [5, 3], worth: 300 },
  { color: RED, prefix: '灵', strength: 10, step: 2, caps: [10, 5], worth: 1000 },
  { color: GOLDEN, prefix: '神', strength: 14, step: 2, caps: [10, 0], worth: 1000 },
];

/** The item id of a jade. Kinds run from 1 to 8 and colours from 3 to 5. Kinds 1 to 4 also turn golden by ascending. */
export const jadeId = (kind: number, color: number) => 25000000 + 1000 * kind + 10 * color;
/** The id of the item that gives experience to this kind of jade. */
export const jadeFeedId = (kind: number) => 26000000 + 1000 * kind;
export const FEED_EXP = 100;

export const jadeKindList = kinds.map((kind, index) => ({ ...kind, type: index + 1 }));

export const jades = jadeKindList.flatMap((kind) =>
  grades
    .map((grade) => ({ ...grade, kind, id: jadeId(kind.type, grade.color), cap: grade.caps[kind.rolls ? 0 : 1] ?? 0 }))
    .filter(({ cap }) => cap > 0),
);
