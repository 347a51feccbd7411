import { ChangeKey, EBuffActType } from '#fight/FightConst';
import { EBuffExeType } from '#render/EntityConst';
import { buffRules } from '../tables';
import type { Field } from './Field';
import { type Buff, type Fighter, wholeAmount } from './Fighter';
import { healingOf } from './formulas';

const { dizzy, benumb, silent, confuse, freeCtl, invincible } = EBuffActType;

const CONTROLS: readonly number[] = [dizzy, benumb, silent, confuse];
const COUNTED: Record<number, keyof Fighter['stat'] | undefined> = {
  [dizzy]: 'stun_count',
  [benumb]: 'palsy_count',
  [silent]: 'silence_count',
};

function remove({ record }: Field, bearer: Fighter, buff: Buff, wordKey?: number): void {
  bearer.buffs = bearer.buffs.filter((other) => other !== buff);
  record.buff(EBuffExeType.clear, buff, bearer, ...(wordKey ? [{ key: wordKey, val: 1 }] : []));
}

/** Adds a buff, unless the bearer resists it. Buffs with the same id do not stack: the new one replaces the old one. */
export function addBuff(field: Field, caster: Fighter, bearer: Fighter, id: number): void {
  const rule = buffRules.row(id);
  if (!rule) throw new Error(`Buff ${id} has no rule`);
  const buff = { serial: ++field.buffCount, id, rule, caster, turnsLeft: rule.turns, fresh: bearer === field.acting };
  if (CONTROLS.includes(rule.type) && (bearer.hero.boss || bearer.has(freeCtl))) {
    field.record.buff(EBuffExeType.addFail, buff, bearer, { key: ChangeKey.resisted, val: 1 });
    return;
  }
  const old = bearer.buffs.find((other) => other.id === id);
  if (old) remove(field, bearer, old);
  bearer.buffs.push(buff);
  field.record.buff(EBuffExeType.add, buff, bearer);
  const counted = COUNTED[rule.type];
  if (counted) caster.stat[counted]++;
}

export function cleanse(field: Field, bearer: Fighter): void {
  for (const [index, buff] of bearer.buffs.filter(({ rule }) => rule.harmful).entries()) {
    // The floating word for a cleansing comes with the removal of a buff. Send it only with the first buff, so that it
    // appears once.
    remove(field, bearer, buff, index === 0 ? ChangeKey.cleansed : undefined);
  }
}

/** Applies poison, fire and gradual healing at the start of the bearer's turn. */
export function tickBuffs({ record }: Field, bearer: Fighter): void {
  for (const buff of bearer.buffs) {
    const { caster, rule } = buff;
    if (!rule.tick || !bearer.alive || (rule.harmful && bearer.has(invincible))) continue;
    const strength = (caster.attack * Math.abs(rule.tick)) / 100;
    const val = rule.harmful ? -bearer.hurt(wholeAmount(strength)) : bearer.heal(healingOf(caster, bearer, strength));
    if (val < 0) caster.stat.total_dmg -= val;
    else caster.stat.total_heal += val;
    record.buff(EBuffExeType.timeEffect, buff, bearer, { key: ChangeKey.hp, val });
  }
}

/** Counts down the bearer's buffs at the end of its turn. */
export function ageBuffs(field: Field, bearer: Fighter): void {
  for (const buff of bearer.buffs) {
    if (buff.fresh) buff.fresh = false;
    else if (--buff.turnsLeft <= 0) remove(field, bearer, buff);
  }
}
