/** Plays the buff events of a frame. */
import { EBuffExeType } from '#render/EntityConst';
import { getBuffEffectDatas } from '#skills/skillData';
import { buffs } from '#skills/tables';
import type { BonesActor } from '../actor/BonesActor';
import { ChangeKey, EBuffActType, ECasterEffectType } from '../FightConst';
import { FloatKind } from '../floats/NFightFloatConst';
import type { BuffPlay } from '../record';
import type { Battlefield } from './Battlefield';
import * as rules from './changes';
import { hasChange } from './frames';
import { present, type Turn } from './Turn';

/**
 * How one kind of buff shows itself on a hero. A kind without an entry in `LOOKS` gets an empty
 * look: its effects still play, but no word floats up when it is added.
 */
interface BuffLook {
  floats?: FloatKind[];
  /** Called with true for each buff that is added, and with false when the hero's last such buff is gone. */
  show?(hero: BonesActor, on: boolean): void;
  /** Each buff of this kind adds a stack to the damage-up mark. */
  stacks?: boolean;
  /** The effect can stay visible after the buff has ended. */
  lingers?: boolean;
  /** The word or number that floats up when the buff does damage. */
  harms?: FloatKind;
  /**
   * Further rules for the changes that arrive with the buff, laid over the shield rules in `add`.
   */
  onAdd?: rules.Rules;
}

/**
 * Builds a `show` function that switches one flag of the hero on and off with the buff.
 */
const state = (name: 'isFreeze' | 'isReeling' | 'isHalfAlpha') => (hero: BonesActor, on: boolean) => {
  hero[name] = on;
};

const LOOKS: Partial<Record<number, BuffLook>> = {
  [EBuffActType.dizzy]: { floats: [FloatKind.dizzy] },
  [EBuffActType.poison]: {
    floats: [FloatKind.poison],
    lingers: true,
    harms: FloatKind.poisonLoss,
    onAdd: { [ChangeKey.poisoned]: rules.word(FloatKind.poisoned) },
  },
  [EBuffActType.reduceHurt]: { floats: [FloatKind.guardUp] },
  [EBuffActType.benumb]: { floats: [FloatKind.benumb] },
  [EBuffActType.silent]: { floats: [FloatKind.silent] },
  [EBuffActType.invincible]: { floats: [FloatKind.immune], lingers: true },
  [EBuffActType.burn]: {
    floats: [FloatKind.burn],
    harms: FloatKind.burnLoss,
    onAdd: { [ChangeKey.burnt]: rules.word(FloatKind.burnt) },
  },
  [EBuffActType.freeCtl]: { lingers: true },
  [EBuffActType.hpInvincible]: { lingers: true },
  [EBuffActType.addHurt]: { floats: [FloatKind.damageUp], stacks: true },
  [EBuffActType.addRdcHurt]: { floats: [FloatKind.damageUp, FloatKind.guardUp], stacks: true },
  [EBuffActType.fightCtl]: { floats: [FloatKind.fightCtl] },
  [EBuffActType.weak]: { floats: [FloatKind.weak], show: (hero, on) => hero.marks.set('weak', on) },
  [EBuffActType.adAtk]: { floats: [FloatKind.attackUp] },
  [EBuffActType.exile]: { floats: [FloatKind.exile], show: state('isFreeze') },
  [EBuffActType.link]: { floats: [FloatKind.link] },
  [EBuffActType.confuse]: { floats: [FloatKind.confuse], show: state('isReeling') },
  [EBuffActType.redTreat]: { floats: [FloatKind.healingDown] },
  [EBuffActType.stifle]: { floats: [FloatKind.stifle] },
  [EBuffActType.empty]: { floats: [FloatKind.empty], show: state('isHalfAlpha') },
};

/**
 * These words float over the hero that cast the buff, not over its target.
 */
const CASTER_WORDS: Partial<Record<number, FloatKind>> = {
  [ECasterEffectType.enchant]: FloatKind.enchant,
  [ECasterEffectType.beburn]: FloatKind.beburn,
};

/**
 * A recorded buff event together with what `applyBuff` has looked up for it.
 */
interface BuffEvent {
  play: BuffPlay;
  hero: BonesActor;
  kind: number;
  look: BuffLook;
}

function add(field: Battlefield, { play, hero, kind, look }: BuffEvent): void {
  // The effects belong to the kind, not to the single buff, so a second buff of the same kind does
  // not start them again.
  if (!hero.buffs.isBuffEffectExist(kind))
    for (const row of getBuffEffectDatas(play.buff_id)) field.effects.executeBuff(kind, row, hero);
  // The `auto_id` tells buffs of one kind apart; `clear` needs the same id to remove this one.
  hero.buffs.addBuff(kind, play.auto_id);
  look.show?.(hero, true);
  // Must stay paired with the -1 in `clear`. Two such buffs give two stacks, and ending one leaves
  // one.
  if (look.stacks) hero.marks.stackDamageUp(1);
  for (const float of look.floats ?? []) field.float(hero, float);
  const caster = field.fighters.getHeroById(play.caster_id, play.caster_group);
  const casterWord = CASTER_WORDS[buffs.row(play.buff_id)?.caster_eff ?? ECasterEffectType.none];
  // The caster may have left the field by now, and most kinds have no word for it.
  if (caster && casterWord) field.float(caster, casterWord);
  rules.applyChanges(field, hero, play.target_change_effs, { ...rules.SHIELDS, ...look.onAdd });
}

const ON_CLEAR: rules.Rules = {
  [ChangeKey.hp]: rules.healOrLose,
  [ChangeKey.anger]: rules.anger,
  [ChangeKey.dispelled]: rules.word(FloatKind.dispelled),
  [ChangeKey.cleansed]: rules.word(FloatKind.cleansed),
};

function clear(field: Battlefield, { play, hero, kind, look }: BuffEvent): void {
  const changes = play.target_change_effs;
  // Taken off for each buff that ends, even while others of its kind remain.
  if (look.stacks) hero.marks.stackDamageUp(-1);
  // True only when the hero's last buff of this kind is gone; until then the look and the effect
  // stay.
  if (hero.buffs.removeBuff(kind, play.auto_id)) {
    look.show?.(hero, false);
    const isDeferred = hasChange(changes, ChangeKey.lingerGuard, ChangeKey.lingerFreedom, ChangeKey.lingerPoison);
    // The buff itself has ended, but its effect stays until `endLingeringBuffs` removes it at the
    // start of a later action. This takes both a kind that may linger and a change that asks for
    // it.
    if (look.lingers && isDeferred) hero.buffs.lingering.add(kind);
    else hero.buffs.removeBuffEffect(kind);
  }
  // A dead hero gets none of the closing changes, so it cannot be healed here.
  if (!hero.getIsDead()) rules.applyChanges(field, hero, changes, ON_CLEAR);
}

/**
 * Plays one beat of a timed buff, which may harm, heal or change other values of its target.
 */
function tick(field: Battlefield, { play, hero, kind, look }: BuffEvent): void {
  const harm = (value: number) => {
    // The loss is taken as a positive number whichever sign the record has, while the float below
    // shows the value as recorded.
    hero.skillCutHp(Math.abs(value), { trail: true });
    // Only a hero that survives plays the hit; `settleDeath` has dealt with the other.
    if (!field.fighters.settleDeath(hero)) hero.playHit();
    rules.announceUnyield(field, hero);
    field.float(hero, look.harms ?? FloatKind.loss, value);
  };
  const mends = kind === EBuffActType.addHp && !hero.isUnyield;
  // Stays undefined for a kind that neither harms nor heals, and for healing on a hero with
  // `isUnyield`.
  let changeHp: rules.Rule | undefined;
  // For poison, a change of -150 cuts 150 hit points and floats -150 as `poisonLoss`.
  if (look.harms) changeHp = (_field, _hero, value) => harm(value);
  else if (mends) changeHp = rules.heal;
  rules.applyChanges(field, hero, play.target_change_effs, {
    ...rules.SHIELDS,
    [ChangeKey.hp]: changeHp,
    [ChangeKey.anger]: mends ? rules.plainAnger : undefined,
    // Applies to kinds without `harms` too, which then float a plain loss. Values of 0 or more do
    // nothing.
    [ChangeKey.damageOverTime]: (_field, _hero, value) => value < 0 && harm(value),
    [ChangeKey.actOnDeath]: rules.MARKS[ChangeKey.actOnDeath],
    [ChangeKey.unyield]: rules.unyield,
    [ChangeKey.timedAnger]: rules.anger,
    [ChangeKey.rise]: (_field, _hero, value) => value > 0 && rules.rise(field, hero, value),
  } satisfies rules.Rules);
  // Comes after all changes, so that the hit point bar starts moving from their combined result.
  hero.startHpMoving();
}

/**
 * A buff that failed only floats a word; it is not added to the hero.
 */
const ON_FAILURE: rules.Rules = {
  [ChangeKey.resisted]: rules.word(FloatKind.resisted),
  [ChangeKey.buffFailed]: rules.word(FloatKind.buffFailed),
};

export function applyBuff(field: Battlefield, play: BuffPlay): void {
  const hero = field.fighters.getHeroById(play.target_id, play.target_group);
  // A target that is no longer on the field makes the whole event void, including the word over
  // the caster.
  if (!hero) return;
  // A buff id without a row falls back to `none`, so the event is still played.
  const kind = buffs.row(play.buff_id)?.eff_type ?? EBuffActType.none;
  const event = { play, hero, kind, look: LOOKS[kind] ?? {} };
  if (play.action_type === EBuffExeType.add) add(field, event);
  else if (play.action_type === EBuffExeType.clear) clear(field, event);
  else if (play.action_type === EBuffExeType.timeEffect) tick(field, event);
  else if (play.action_type === EBuffExeType.addFail)
    rules.applyChanges(field, hero, play.target_change_effs, ON_FAILURE);
}

/**
 * Marks the heroes that a timed effect protects. Call this before the effects are applied, so that these heroes survive
 * the damage that the effects do.
 */
export function markProtected(field: Battlefield, plays: readonly BuffPlay[]): void {
  for (const { action_type, target_id, target_group, target_change_effs } of plays) {
    const hero = field.fighters.getHeroById(target_id, target_group);
    // The flag must be set before `tick` runs, because `harm` settles the death as soon as it has
    // cut the hit points.
    if (hero && action_type === EBuffExeType.timeEffect && hasChange(target_change_effs, ChangeKey.protect))
      hero.isBlh = true;
  }
}

/**
 * Ends lingering buff effects as an action starts: guards on its targets, and poison on the attacker and its friends.
 */
export function endLingeringBuffs(field: Battlefield, turn: Turn): void {
  for (const { actor } of present(turn.struck)) {
    // `map` ends both guards, where `some` would stop at the first. The hero floats one word even
    // if both were lingering.
    const guards = [EBuffActType.invincible, EBuffActType.hpInvincible].map((kind) => actor.buffs.endLingering(kind));
    if (guards.includes(true)) field.float(actor, FloatKind.cleansed);
    // Handled apart from the guards, so a hero that loses a guard and this effect floats the word
    // twice.
    if (actor.buffs.endLingering(EBuffActType.freeCtl)) field.float(actor, FloatKind.cleansed);
  }
  // The attacker is added by hand, since the cast need not list it among the helped. It is
  // undefined for an artifact, hence the optional call.
  for (const actor of [...present(turn.helped).map((target) => target.actor), turn.hero])
    if (actor?.buffs.endLingering(EBuffActType.poison)) field.float(actor, FloatKind.poisonEnds);
}
