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
  /** `combo` is 0 if there is no combination skill. */
  skills: { normal: number; anger: number; combo: number };
  passives?: readonly Passive[];
  /** The owner's role id. Absent for an enemy. */
  rid?: number;
  /** The hero's id within its owner's roster. Absent for an enemy. */
  id?: number;
  /** The hero's power as its player sees it, without bonuses that only apply in this fight. */
  fc?: number;
  /** Whether this is a boss: control effects fail on it, and its damage does not grow with the rounds. */
  boss?: boolean;
  /**
   * The life that the hero starts with, for modes in which wounds last. The default is full life. A hero with 0 does
   * not take part.
   */
  hp?: number;
  /** The rage that the hero starts with. The default is the usual amount. */
  anger?: number;
}

export interface Buff {
  /** Identifies this buff in the record. `id` only names its type, which other buffs may share. */
  serial: number;
  id: number;
  rule: BuffRule;
  caster: Fighter;
  turnsLeft: number;
  /** Whether the bearer gained the buff during its own turn. That turn does not count towards `turnsLeft`. */
  fresh: boolean;
}

/** Rounds an amount, and limits it to what the record's signed 32-bit numbers can hold. */
export const wholeAmount = (amount: number) => Math.min(Math.max(1, Math.round(amount)), 2 ** 31 - 1);

/** A combatant during a fight. Its life, shield and rage always match what the replay shows at that moment. */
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
    /** 1 is the attacker's side, 2 the defender's. */
    readonly group: number,
  ) {
    this.attrs = new Map(hero.attr_list.map(({ key, value }) => [key, value]));
    this.maxHp = Math.max(1, Math.round(this.attr(Id.Player_hp_max)));
    this.hp = Math.min(Math.ceil(hero.hp ?? this.maxHp), this.maxHp);
    const headStart = (hero.passives ?? []).reduce((sum, { anger = 0 }) => sum + anger, 0);
    this.anger = Math.min(hero.anger ?? ANGER.start + headStart, ANGER.max);
  }

  /** The fighter's position, which is also its id in the record. */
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

  /** An attribute that is counted in ten-thousandths, as a fraction. */
  rate(id: number): number {
    return this.attr(id) / 10000;
  }

  /** The sum of this modifier over all buffs, as a fraction. */
  modifier(name: 'attack' | 'dealt' | 'taken' | 'healed' | 'counter'): number {
    return this.buffs.reduce((sum, { rule }) => sum + (rule[name] ?? 0), 0) / 100;
  }

  /** Whether the fighter has a buff of this `EBuffActType`. */
  has(type: number): boolean {
    return this.buffs.some(({ rule }) => rule.type === type);
  }

  /**
   * Takes damage from the shield, then from life. Returns the real loss: record that, so that the statistics agree with
   * the numbers shown in the fight.
   */
  hurt(amount: number): number {
    const absorbed = Math.min(this.shield, amount);
    const lost = Math.min(this.hp, amount - absorbed);
    this.shield -= absorbed;
    this.hp -= lost;
    if (!this.alive) this.buffs = [];
    return absorbed + lost;
  }

  /** Heals, and returns the life that was really gained. */
  heal(amount: number): number {
    const gained = Math.min(amount, this.maxHp - this.hp);
    this.hp += gained;
    return gained;
  }

  /** Changes the rage, and returns the real difference. */
  changeAnger(by: number): number {
    const before = this.anger;
    this.anger = Math.min(Math.max(before + by, 0), ANGER.max);
    return this.anger - before;
  }
}
