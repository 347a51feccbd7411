/** A fighter's turn, including the counter-attacks that it provokes. */
import { ChangeKey, EBuffActType } from '#fight/FightConst';
import { ERoundAtkType } from '#render/EntityConst';
import { ANGER } from '../tables';
import { ageBuffs, tickBuffs } from './buffs';
import { type CastOptions, cast, ownRuleOf, ruleOf } from './cast';
import type { Field } from './Field';
import type { Fighter } from './Fighter';

const { dizzy, benumb, silent, confuse, exile } = EBuffActType;

/**
 * `silent` is left out because it holds back only rage skills: a silenced partner or countering
 * foe can still strike.
 */
const canJoinIn = (fighter: Fighter) =>
  fighter.alive && ![dizzy, benumb, confuse, exile].some((type) => fighter.has(type));

/** An extra ordinary attack, such as a counter-attack. It gives no rage and provokes no counter-attack. */
function followUp(field: Field, caster: Fighter, options?: CastOptions): void {
  // The cast that led to this blow may have ended the fight or felled the caster.
  if (field.isDecided || !canJoinIn(caster)) return;
  // The 0 is the caster's change of rage, where an attack on its own turn passes `ANGER.attack`.
  cast(field, { caster, skillId: caster.hero.skills.normal, actionType: ERoundAtkType.addAtk }, 0, options);
}

function combine(field: Field, caster: Fighter): void {
  const skillId = caster.hero.skills.combo;
  const rule = skillId ? ruleOf(skillId) : undefined;
  // Ruling out healing skills also narrows the type to the rules that can have a `partner`.
  if (!rule || rule.heals || field.isDecided || !canJoinIn(caster)) return;
  const partner = field.friends(caster, 'comrades').find((it) => it.hero.base_id === rule.partner && canJoinIn(it));
  if (!partner) return;
  cast(field, { caster, skillId, actionType: ERoundAtkType.addSkill });
  // The partner uses its own ordinary skill, but with the power of the combination skill.
  followUp(field, partner, { power: rule.power });
}

function rage(field: Field, caster: Fighter): Fighter[] {
  const skillId = caster.hero.skills.anger;
  const struck = cast(field, { caster, skillId, actionType: ERoundAtkType.attack }, -ANGER.cost);
  // Only kills by the rage skill itself count, since `struck` comes from that cast. Foes hit just
  // by the encore or the combination are not returned either, so they do not counter.
  const hasEncore = ownRuleOf(caster, skillId).extras.some(({ kind }) => kind === 'encore');
  if (hasEncore && struck.some(({ alive }) => !alive)) followUp(field, caster);
  combine(field, caster);
  return struck;
}

function attack(field: Field, caster: Fighter, targets?: Fighter[]): Fighter[] {
  const act = { caster, skillId: caster.hero.skills.normal, actionType: ERoundAtkType.attack };
  const struck = cast(field, act, ANGER.attack, { targets });
  // The fallen gain no rage, and a gain is recorded only if `changeAnger` reports one.
  for (const target of struck.filter(({ alive }) => alive)) {
    if (target.changeAnger(ANGER.struck)) field.record.change(act, target, ChangeKey.setAnger, target.anger);
  }
  return struck;
}

/** Lets the fighter act. Returns the foes who took damage. */
function act(field: Field, fighter: Fighter): Fighter[] {
  if (!fighter.alive || fighter.has(dizzy) || fighter.has(exile)) return [];
  // A confused fighter hits a comrade and never uses its rage skill. The empty result keeps that
  // comrade from countering.
  if (fighter.has(confuse)) {
    const comrades = field.friends(fighter, 'comrades');
    if (comrades.length > 0 && !fighter.has(benumb)) attack(field, fighter, [field.dice.pick(comrades)]);
    return [];
  }
  if (fighter.anger >= ANGER.cost && !fighter.has(silent)) return rage(field, fighter);
  // `benumb` stops only the ordinary attack. With 4 rage or more, the line above has already let
  // the rage skill through.
  return fighter.has(benumb) ? [] : attack(field, fighter);
}

export function playTurn(field: Field, fighter: Fighter): void {
  field.acting = fighter;
  field.record.startTurn();
  // A tick can kill the fighter, in which case `act` returns no foes.
  tickBuffs(field, fighter);
  const struck = act(field, fighter);
  ageBuffs(field, fighter);
  for (const foe of struck) {
    const power = foe.modifier('counter') * 100;
    // The modifier is a fraction and `power` a percentage, so 0.5 becomes 50. An earlier counter
    // may have killed the fighter, hence the check for each foe.
    if (power > 0 && fighter.alive) followUp(field, foe, { targets: [fighter], power });
  }
}
