/** Uses a skill once. This makes one frame of the record. */
import { assign } from '#engine/assign';
import { ChangeKey, EBuffActType } from '#fight/FightConst';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { type Extra, type SkillRule, skillRules } from '../tables';
import { addBuff, cleanse } from './buffs';
import type { Field } from './Field';
import { type Fighter, wholeAmount } from './Fighter';
import { curseHolds, damageOf, dodges, healingFactor, healingOf } from './formulas';
import type { Act } from './Recorder';

/**
 * Overrides for a single cast. `targets` and `power` matter only to a blow; a healing rule goes by
 * its own aim and power.
 */
export interface CastOptions {
  /** Replaces the targets that the skill would choose. */
  targets?: Fighter[];
  /** Replaces the power of the skill. */
  power?: number;
  /**
   * Replaces the whole rule, so passives and the rage bonus of the caster are not added to it.
   */
  rule?: SkillRule;
}

/**
 * What the main effect hands on to the extras, which run after it.
 */
interface Landed {
  /** Everybody who was hit, even if it was fatal. */
  struck: Fighter[];
  /**
   * Life taken from the other side only. Hits on the caster's own group are left out, so they feed
   * neither the drain nor the damage statistics.
   */
  dealt: number;
}

export function ruleOf(skillId: number): SkillRule {
  const rule = skillRules.row(skillId);
  if (!rule) throw new Error(`Skill ${skillId} has no rule`);
  return rule;
}

/** The rule of a skill for this fighter, including what its passives and attributes add. */
export function ownRuleOf(caster: Fighter, skillId: number): SkillRule {
  const rule = ruleOf(skillId);
  const { skills, passives = [] } = caster.hero;
  // The combo skill keeps its plain rule, without passives.
  if (skillId === skills.combo) return rule;
  const isRage = skillId === skills.anger;
  // Builds a new object so that the rule from the table stays unchanged for other casts. With a
  // rate of 0.2, a rage skill of power 300 gets 360.
  return {
    ...rule,
    power: rule.power * (1 + (isRage ? caster.rate(AttrNameConst.Player_anger_skill_per) : 0)),
    extras: [...rule.extras, ...passives.flatMap(({ normal, rage }) => (isRage ? rage : normal) ?? [])],
  };
}

function strike(field: Field, act: Act, rule: SkillRule & { heals: false }, options: CastOptions): Landed {
  const { caster } = act;
  const landed: Landed = { struck: [], dealt: 0 };
  // Several extras of a kind add up: 20 and 15 percent give 0.35, which `damageOf` adds to the
  // basic critical chance.
  const keenness = rule.extras.reduce((sum, extra) => sum + (extra.kind === 'keen' ? extra.critical : 0), 0) / 100;
  const finish = rule.extras.reduce((sum, extra) => sum + (extra.kind === 'finish' ? extra.bonus : 0), 0) / 100;
  for (const target of options.targets ?? field.foes(caster, rule.aim)) {
    // Whoever is immune or dodges does not get into `struck`, so the curses of this skill pass
    // them by as well.
    if (target.has(EBuffActType.invincible)) field.record.change(act, target, ChangeKey.immune, 1);
    else if (dodges(field, caster, target)) field.record.change(act, target, ChangeKey.dodge, 1);
    else {
      // Health is read before the blow lands, so a blow can't earn the bonus by its own damage.
      const power = (options.power ?? rule.power) * (target.health < 0.5 ? 1 + finish : 1);
      const { amount, critical } = damageOf(field, caster, target, { power, spell: rule.spell, keenness });
      const lost = target.hurt(amount);
      // Records what `hurt` returned instead of the computed amount, so that the record and the
      // statistics agree.
      field.record.change(act, target, critical ? ChangeKey.criticalBlow : ChangeKey.blow, -lost);
      if (target.group !== caster.group) landed.dealt += lost;
      landed.struck.push(target);
    }
  }
  caster.stat.total_dmg += landed.dealt;
  return landed;
}

function heal(field: Field, act: Act, rule: SkillRule & { heals: true }): Landed {
  const { caster } = act;
  for (const friend of field.friends(caster, rule.aim)) {
    // Rolled anew for each friend, so one cast can be critical for some and ordinary for others.
    const factor = healingFactor(field, caster);
    const amount = healingOf(caster, friend, ((caster.attack * rule.power) / 100) * factor);
    const gained = friend.heal(amount);
    // Heals share the keys of blows; the positive sign tells them apart.
    field.record.change(act, friend, factor > 1 ? ChangeKey.criticalBlow : ChangeKey.blow, gained);
    caster.stat.total_heal += gained;
  }
  // With nobody struck and nothing dealt, extras that need a foe or a drain do nothing after a
  // heal.
  return { struck: [], dealt: 0 };
}

function changeAnger({ record }: Field, act: Act, target: Fighter, by: number): void {
  const change = target.changeAnger(by);
  // No change leaves no trace, so it can't open a frame that would otherwise be empty.
  if (change === 0) return;
  record.change(act, target, ChangeKey.anger, change);
  act.caster.stat[change > 0 ? 'add_anger' : 'dec_anger'] += Math.abs(change);
}

function raiseShield({ record }: Field, act: Act, friend: Fighter, power: number): void {
  const amount = wholeAmount((act.caster.attack * power) / 100);
  friend.shield = Math.min(friend.shield + amount, friend.maxHp);
  // Records the full amount although the shield is capped. With 9900 of 10000 and 300 more, the
  // shield ends at 10000 and the record says 300; the replay has to apply the same cap.
  record.change(act, friend, ChangeKey.addShield, amount);
}

function revive({ fighters, record }: Field, act: Act, life: number): void {
  // Takes the first fallen comrade in field order. `wasRevived` limits each fighter to one
  // revival.
  const fallen = fighters.find(({ group, alive, wasRevived }) => group === act.caster.group && !alive && !wasRevived);
  if (!fallen) return;
  assign(fallen, { hp: wholeAmount((fallen.maxHp * life) / 100), anger: 0, shield: 0, wasRevived: true });
  record.change(act, fallen, ChangeKey.revive, 1);
  // This value and the next are absolute, unlike the differences recorded elsewhere.
  record.change(act, fallen, ChangeKey.setHp, fallen.hp);
  record.change(act, fallen, ChangeKey.setAnger, 0);
  act.caster.stat.total_heal += fallen.hp;
}

function applyExtra(field: Field, act: Act, extra: Extra, { struck, dealt }: Landed): void {
  const { caster } = act;
  // Extras with `on` reach friends without a roll. Those with a `chance` are rolled for each
  // struck target still alive. The other kinds have neither, so their list is empty and the loop
  // does nothing.
  const affected =
    'on' in extra
      ? field.friends(caster, extra.on)
      : struck.filter((foe) => 'chance' in extra && foe.alive && curseHolds(field, caster, foe, extra.chance));
  for (const target of affected) {
    if (extra.kind === 'curse' || extra.kind === 'bless') addBuff(field, caster, target, extra.buff);
    else if (extra.kind === 'sap') changeAnger(field, act, target, -extra.anger);
    else if (extra.kind === 'rouse') changeAnger(field, act, target, extra.anger);
    else if (extra.kind === 'shield') raiseShield(field, act, target, extra.power);
    else if (extra.kind === 'cleanse') cleanse(field, target);
  }
  // Revival and drain happen once per cast, however many targets there were, so they stand outside
  // the loop.
  if (extra.kind === 'revive') revive(field, act, extra.life);
  if (extra.kind === 'drain' && dealt > 0) {
    const gained = caster.heal(healingOf(caster, caster, (dealt * extra.share) / 100));
    field.record.change(act, caster, ChangeKey.hp, gained);
    caster.stat.total_heal += gained;
  }
}

/** Uses a skill. `anger` is the rage that the caster gains or spends. Returns everybody who took damage. */
export function cast(field: Field, act: Act, anger = 0, options: CastOptions = {}): Fighter[] {
  const rule = options.rule ?? ownRuleOf(act.caster, act.skillId);
  field.record.startFrame();
  const landed = rule.heals ? heal(field, act, rule) : strike(field, act, rule, options);
  // Comes after the main effect, because the first target recorded in a frame decides where the
  // caster walks. The separate key leaves `ChangeKey.anger` free for a `rouse` on the caster in
  // the same frame.
  const change = act.caster.changeAnger(anger);
  if (change !== 0) field.record.change(act, act.caster, ChangeKey.quietAnger, change);
  for (const extra of rule.extras) applyExtra(field, act, extra, landed);
  return landed.struck;
}
