/** What each attribute change does to a hero, and which changes apply to the attacker, its friends and its targets. */
import { SoundMgr } from '#framework';
import { NBonesActNameGroup } from '#render/EntityConst';
import { effects } from '#skills/tables';
import type { BonesActor } from '../actor/BonesActor';
import { ChangeKey, FightEffect, LIGHTNING_SOUND } from '../FightConst';
import { FloatKind } from '../floats/NFightFloatConst';
import type { AttrChange } from '../record';
import type { Battlefield } from './Battlefield';
import { hasChange } from './frames';
import { skillSound } from './Preloader';
import type { Target, Turn } from './Turn';

/**
 * `value` is the signed `val` of the record, so each rule decides for itself what its sign or a 0
 * means.
 */
export type Rule = (field: Battlefield, hero: BonesActor, value: number) => void;
export type Rules = Partial<Record<number, Rule>>;

/**
 * Keys without an entry in `rules` are passed over. `isDying` is read anew before each change, so
 * a change that fells the hero cuts off the rest of the list.
 */
export function applyChanges(field: Battlefield, hero: BonesActor, changes: readonly AttrChange[], rules: Rules): void {
  for (const { key, val } of changes) if (!hero.isDying) rules[key]?.(field, hero, val);
}

/**
 * Shows a word without its value and changes no attribute. With `whenZero` the value picks the
 * word: `damageWord` gives `damageUp` for 1 and `damageDown` for 0.
 */
export const word =
  (kind: FloatKind, whenZero = kind): Rule =>
  (field, hero, value) =>
    field.float(hero, value === 0 ? whenZero : kind);

/**
 * The value replaces the attribute instead of being added to it, and nothing floats up.
 */
const setting =
  (attribute: 'curHp' | 'maxHp' | 'anger'): Rule =>
  (_field, hero, value) =>
    hero.updateFightAttri(attribute, value);

/**
 * Losses are negative in the record, while `skillCutHp` takes a positive amount: -300 cuts 300,
 * and the float still gets -300. Zero and gains are ignored.
 */
const loss =
  (kind: FloatKind): Rule =>
  (field, hero, value) => {
    if (value >= 0) return;
    hero.skillCutHp(-value);
    field.float(hero, kind, value);
  };

export const plainAnger: Rule = (field, hero, value) => {
  hero.changeAnger(value);
  field.float(hero, value > 0 ? FloatKind.angerGained : FloatKind.angerLost, value);
};

/**
 * The effect follows the same sign test as the float in `plainAnger`, so the two agree; a 0 counts
 * as lost in both.
 */
export const anger: Rule = (field, hero, value) => {
  plainAnger(field, hero, value);
  field.effects.executeAppointEffect(value > 0 ? FightEffect.angerGained : FightEffect.angerLost, hero);
};

/**
 * An unyielding hero is turned away before the float, so no healing is shown that did not happen.
 */
export const heal: Rule = (field, hero, value) => {
  if (value <= 0 || hero.isUnyield) return;
  hero.addCurHp(value);
  field.float(hero, FloatKind.heal, value);
};

/**
 * A 0 goes to `loss`, which ignores it.
 */
export const healOrLose: Rule = (field, hero, value) => (value > 0 ? heal : loss(FloatKind.loss))(field, hero, value);

/**
 * Death is settled only after the loss has been cut and shown. The attacker's table takes
 * `healOrLose` instead, so this step is left out for the attacker.
 */
const healOrDie: Rule = (field, hero, value) => {
  healOrLose(field, hero, value);
  if (value < 0) field.fighters.settleDeath(hero);
};

/**
 * Only 1 switches the state on. The word is merely owed here, because the hero may still have hit
 * points; `announceUnyield` pays it once they are down to 0.
 */
export const unyield: Rule = (_field, hero, value) => {
  if (value !== 1) return;
  hero.isUnyield = true;
  hero.owesUnyieldFloat = true;
};

/**
 * The value becomes the hit points instead of being added: a protected hero at 0 that rises with
 * 300 has 300. It bypasses `heal`, so `isUnyield` does not block it.
 */
export const rise: Rule = (field, hero, value) => {
  hero.isBlh = false;
  field.float(hero, FloatKind.rise);
  hero.updateFightAttri('curHp', value);
  field.float(hero, FloatKind.heal, value);
};

/**
 * The loss goes past the shield, and death does not depend on what is left: -10 kills a hero with
 * 1000 hit points. A hero with one of the three flags loses the 10 and stays, so the flags must be
 * set before this runs.
 */
const execute: Rule = (field, hero, value) => {
  if (value >= 0) return;
  hero.skillCutHp(-value, { shieldFirst: false });
  field.float(hero, FloatKind.execute, value);
  if (!hero.isUnyield && !hero.isDeadUseSkill && !hero.isBlh) field.fighters.playDeadSpecial(hero);
};

const lightningHit: Rule = (field, hero, value) => {
  loss(FloatKind.loss)(field, hero, value);
  // `settleDeath` tells whether the hero fell, and only a survivor plays the hit action.
  if (value < 0 && !field.fighters.settleDeath(hero)) hero.playHit();
};

/** Shows once that a hero fights on at 0 hit points, and makes the hero half transparent. */
export function announceUnyield(field: Battlefield, hero: BonesActor): void {
  if (!hero.owesUnyieldFloat || hero.getFightAttri('curHp') > 0) return;
  hero.owesUnyieldFloat = false;
  // Copies the present state instead of `true`, so a hero whose `isUnyield` has been reset in the
  // meantime stays opaque.
  hero.isHalfAlpha = hero.isUnyield;
  field.float(hero, FloatKind.unyield);
}

/**
 * The value is not read, and the rule only sets the flag; for `isBlh` it is `rise` that clears it.
 */
const flag =
  (mark: 'isDeadUseSkill' | 'wdBanRe' | 'isBlh'): Rule =>
  (_field, hero) => {
    hero[mark] = true;
  };

/** The changes that are applied before the blows land, since they decide whether a hero survives them. */
export const MARKS = {
  [ChangeKey.actOnDeath]: flag('isDeadUseSkill'),
  [ChangeKey.unyield]: unyield,
  [ChangeKey.banRevive]: flag('wdBanRe'),
  [ChangeKey.protect]: flag('isBlh'),
} satisfies Rules;

/**
 * `setShield` replaces the shield and `addShield` adds to it. Values of 0 or less change nothing
 * and show nothing.
 */
export const SHIELDS: Rules = {
  [ChangeKey.setShield](field, hero, value) {
    if (value <= 0) return;
    hero.updateFightAttri('yujia', value);
    field.float(hero, FloatKind.shield);
  },
  [ChangeKey.addShield](field, hero, value) {
    if (value <= 0) return;
    hero.addDef(value);
    field.float(hero, FloatKind.shield);
  },
};

const FOR_ALL: Rules = {
  ...SHIELDS,
  [ChangeKey.anger]: anger,
  [ChangeKey.backlash]: loss(FloatKind.backlash),
  [ChangeKey.toxin]: loss(FloatKind.toxin),
};

/**
 * `FOR_HELPED` leaves these out, so a helped friend's list passes over them.
 */
const FOR_COMBATANTS: Rules = {
  [ChangeKey.rise]: rise,
  [ChangeKey.damageWord]: word(FloatKind.damageUp, FloatKind.damageDown),
  [ChangeKey.guardWord]: word(FloatKind.guardUp, FloatKind.guardDown),
};

/** The word that `signatureWord` shows, by the hero's base id. */
const SIGNATURE_WORDS: Partial<Record<number, FloatKind>> = {
  205030: FloatKind.virtue,
  105050: FloatKind.scheme,
  105060: FloatKind.rally,
};

const FOR_ATTACKER: Rules = {
  ...FOR_ALL,
  ...FOR_COMBATANTS,
  [ChangeKey.unyield]: unyield,
  [ChangeKey.hp]: healOrLose,
  [ChangeKey.quietAnger]: (_field, hero, value) => hero.changeAnger(value),
  [ChangeKey.rallyWord]: word(FloatKind.rally),
  [ChangeKey.signatureWord](field, hero) {
    const kind = SIGNATURE_WORDS[hero.getFightAttri('baseId')];
    if (kind) field.float(hero, kind);
  },
  // Shows a loss that is not taken: with -99 the number floats up, but the hit points stay as they
  // are.
  [ChangeKey.feignedLoss](field, hero, value) {
    field.float(hero, FloatKind.loss, value);
    field.effects.executeAppointEffect(FightEffect.feignedLoss, hero);
  },
};

const FOR_HELPED: Rules = {
  ...FOR_ALL,
  [ChangeKey.hp]: healOrDie,
  [ChangeKey.setAnger]: setting('anger'),
  [ChangeKey.setMaxHp]: setting('maxHp'),
  [ChangeKey.setHp]: setting('curHp'),
};

/**
 * `revive` only shows the word here. The hero itself is brought back by the function `revive`
 * before its list is applied, so that `setMaxHp` and `setHp` reach the new actor.
 */
const FOR_STRUCK: Rules = {
  ...FOR_HELPED,
  ...FOR_COMBATANTS,
  [ChangeKey.revive]: word(FloatKind.revive),
  [ChangeKey.execute]: execute,
  [ChangeKey.lightningStrike]: lightningHit,
  [ChangeKey.unstoppableWord]: word(FloatKind.unstoppable),
  [ChangeKey.lightningMark](field, hero, value) {
    if (value !== 1) return;
    hero.marks.set('lightning', true);
    // Loading starts with the mark, since `callLightning` shows a later strike only if its effects
    // are ready by then.
    field.preloader.loadLightning();
  },
};

function revive(field: Battlefield, turn: Turn, target: Target): BonesActor | undefined {
  if (!hasChange(target.changes, ChangeKey.revive)) return undefined;
  turn.hero?.playSkill(NBonesActNameGroup.atk);
  // The new actor is stored in the target, so later readers of this turn do not get the fallen
  // one.
  target.actor = field.fighters.fightActorRevive(target.group, target.id);
  return target.actor;
}

/** Starts the cloud and the bolt of a lightning strike over a hero. Returns false if these effects have not loaded. */
function callLightning(field: Battlefield, hero: BonesActor): boolean {
  const ids = [FightEffect.lightningCloud, FightEffect.lightningBolt];
  const ready = ids.map((id) => effects.row(id)).map((row) => row !== undefined && field.preloader.isReady(row.ani_id));
  // Both effects are checked before either starts, so a cloud never appears without its bolt. A
  // missing row counts as not ready.
  if (ready.includes(false)) return false;
  for (const id of ids) field.effects.executeAppointEffect(id, hero);
  SoundMgr.gInst().playSkillSound(skillSound(LIGHTNING_SOUND));
  return true;
}

/**
 * Applies everything that a cast does besides its blows. Returns callbacks for the changes that must wait until a
 * lightning strike lands.
 */
export function applyCast(field: Battlefield, turn: Turn): (() => void)[] {
  const { hero } = turn;
  if (hero) {
    applyChanges(field, hero, turn.cast.atkAttrGroup, FOR_ATTACKER);
    announceUnyield(field, hero);
  }

  for (const target of turn.helped) {
    const isFallen = !target.actor || target.actor.isDying || target.actor.getIsDead();
    const friend = isFallen ? revive(field, turn, target) : target.actor;
    // The word appears over the caster, since `FOR_HELPED` has no entry for `revive`.
    if (friend && isFallen && hero) field.float(hero, FloatKind.revive);
    if (friend) applyChanges(field, friend, target.changes, FOR_HELPED);
  }

  return turn.struck.flatMap((target) => {
    // An enemy that is still falling counts as gone. Without a `revive` change there is no one to
    // apply the list to, and it is dropped.
    const enemy = !target.actor || target.actor.isDying ? revive(field, turn, target) : target.actor;
    if (!enemy) return [];
    const apply = (changes: AttrChange[]) => {
      applyChanges(field, enemy, changes, FOR_STRUCK);
      announceUnyield(field, enemy);
    };
    // The list is split at the first strike that hurts. With `protect` 1, `lightningStrike` -2000
    // and `rise` 77 the index is 1: the protection counts at once, the strike and the rise when
    // the bolt lands.
    const strike = target.changes.findIndex(({ key, val }) => key === ChangeKey.lightningStrike && val < 0);
    apply(strike < 0 ? target.changes : target.changes.slice(0, strike));
    if (strike < 0 || enemy.isDying) return [];
    const land = () => apply(target.changes.slice(strike));
    if (callLightning(field, enemy)) return land;
    // Without the effects there is nothing to wait for, so the rest is applied at once and no
    // change is lost.
    land();
    return [];
  });
}
