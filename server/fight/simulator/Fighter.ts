import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import type { ReplyRecord } from '#net/protocol';
import { ERoundObjType } from '#render/EntityConst';
import { ANGER, type BuffRule, type Passive } from '../tables';

type Shown = ReplyRecord<14002>['role_list'][number]['hero_list'][number];

/** A hero or an enemy as it enters a fight. */
export interface Combatant
  extends Pick<Shown, 'pos' | 'base_id' | 'name' | 'lev' | 'star' | 'stage' | 'wake_lev'>,
    Partial<Pick<Shown, 'skin_id' | 'realm' | 'sworn' | 'soul_id'>> {
  attr_list: readonly { key: number; value: number }[];
  /** `combo` is 0 for none. */
  skills: { normal: number; anger: number; combo: number };
  passives?: readonly Passive[];
  /** Whose hero it is, and which. An enemy has neither. */
  rid?: number;
  id?: number;
  /** A hero's power as its player sees it, without what is added for the fight. */
  fc?: number;
  /** No control holds it, and its blows do not grow with the rounds. */
  boss?: boolean;
  /** For modes in which wounds last. Full life and the usual rage when absent; with no life it stays out. */
  hp?: number;
  anger?: number;
}

export interface Buff {
  /** Names this one buff in the record, and `id` its kind. */
  serial: number;
  id: number;
  rule: BuffRule;
  caster: Fighter;
  turnsLeft: number;
  /** Gained during its bearer's own turn, which does not count. */
  fresh: boolean;
}

/** The record carries amounts as signed 32-bit numbers. */
export const wholeAmount = (amount: number) => Math.min(Math.max(1, Math.round(amount)), 2 ** 31 - 1);

/** A combatant in mid-fight. Its life, shield and rage change just as the replay will show them. */
export class Fighter {
  readonly objType: number = ERoundObjType.hero;
  readonly maxHp: number;
  hp: number;
  anger: number;
  shield = 0;
  buffs: Buff[] = [];
  wasRevived = false;
  readonly stat = {
    total_dmg: 0,
    total_heal: 0,
    add_anger: 0,
    dec_anger: 0,
    palsy_count: 0,
    stun_count: 0,
    silence_count: 0,
  };
  private readonly attrs: Map<number, number>;

  constructor(
    readonly hero: Combatant,
    /** 1 attacks, 2 defends. */
    readonly group: number,
  ) {
    this.attrs = new Map(hero.attr_list.map(({ key, value }) => [key, value]));
    this.maxHp = Math.max(1, Math.round(this.attr(Id.Player_hp_max)));
    this.hp = Math.min(Math.ceil(hero.hp ?? this.maxHp), this.maxHp);
    const headStart = (hero.passives ?? []).reduce((sum, { anger = 0 }) => sum + anger, 0);
    this.anger = Math.min(hero.anger ?? ANGER.start + headStart, ANGER.max);
  }

  /** Its position, which is also its id in the record. */
  get pos(): number {
    return this.hero.pos;
  }

  get alive(): boolean {
    return this.hp > 0;
  }

  get health(): number {
    return this.hp / this.maxHp;
  }

  get attack(): number {
    return this.attr(Id.Player_dmg) * (1 + this.modifier('attack'));
  }

  attr(id: number): number {
    return this.attrs.get(id) ?? 0;
  }

  /** An attribute that counts in ten-thousandths, as a fraction. */
  rate(id: number): number {
    return this.attr(id) / 10000;
  }

  /** What its buffs add up to, as a fraction. */
  modifier(name: 'attack' | 'dealt' | 'taken' | 'healed' | 'counter'): number {
    return this.buffs.reduce((sum, { rule }) => sum + (rule[name] ?? 0), 0) / 100;
  }

  /** Whether it bears a buff of that `EBuffActType`. */
  has(type: number): boolean {
    return this.buffs.some(({ rule }) => rule.type === type);
  }

  /** Gives what shield and life really lost. The record tells that, so that the statistics agree with the numbers in the fight. */
  hurt(amount: number): number {
    const absorbed = Math.min(this.shield, amount);
    const lost = Math.min(this.hp, amount - absorbed);
    this.shield -= absorbed;
    this.hp -= lost;
    if (!this.alive) this.buffs = [];
    return absorbed + lost;
  }

  /** Gives the life really gained. */
  heal(amount: number): number {
    const gained = Math.min(amount, this.maxHp - this.hp);
    this.hp += gained;
    return gained;
  }

  /** Gives the real change. */
  changeAnger(by: number): number {
    const before = this.anger;
    this.anger = Math.min(Math.max(before + by, 0), ANGER.max);
    return this.anger - before;
  }
}
