/** Handles the events of a skeleton's action: blows, heals, their effects, and how the targets react. */
import { Ease, type FrameEvent, report, Tween } from '#engine';
import { EFightShowType, GameWorld, GlobalCtrl } from '#framework';
import { NBoneFrameName } from '#render/EntityConst';
import type { BonesActor } from '../actor/BonesActor';
import { ChangeKey, EShowType } from '../FightConst';
import { FloatKind } from '../floats/NFightFloatConst';
import type { AttrChange } from '../record';
import type { Battlefield } from './Battlefield';
import { announceUnyield } from './changes';
import { hasChange } from './frames';
import { SINGLE_BLOW, type SkillFrameInfo, shareOf } from './shares';
import { present, type Target, type Turn } from './Turn';

/**
 * Also decides which changes cost hit points in `strike`: a key that is not listed here gets a
 * share of 0.
 */
const DAMAGE_FLOATS: Partial<Record<number, FloatKind>> = {
  [ChangeKey.blow]: FloatKind.loss,
  [ChangeKey.criticalBlow]: FloatKind.critical,
  [ChangeKey.pursuitBlow]: FloatKind.pursuit,
  [ChangeKey.splashBlow]: FloatKind.splash,
  [ChangeKey.linkBlow]: FloatKind.linkLoss,
  [ChangeKey.piercingBlow]: FloatKind.piercing,
};

const MISS_FLOATS: Partial<Record<number, FloatKind>> = {
  [ChangeKey.dodge]: FloatKind.dodge,
  [ChangeKey.immune]: FloatKind.immune,
};

/**
 * The same two keys stand for a normal and a critical heal when `healed` searches for them.
 */
const isDirect = ({ key }: AttrChange) => key === ChangeKey.blow || key === ChangeKey.criticalBlow;

/** Whether the blows are aimed at the hero. If not, they only reach it by a splash or a link. */
export const isAimedAt = ({ changes }: Target): boolean =>
  changes.some(isDirect) || hasChange(changes, ChangeKey.dodge, ChangeKey.immune);

interface Blow {
  /** The blow's number, counted from 1. */
  number: number;
  /**
   * How the recorded value is divided among the blows. Its `count` is also the number of the last
   * blow.
   */
  split: SkillFrameInfo;
  /** How the blow moves its target, as an `EShowType`. */
  showType: number;
}

/**
 * The distance kept from the window's edge: a puppet that is thrown back falls over backwards, and must stay in sight.
 */
const EDGE_ROOM = 88;

/**
 * The result depends on the hero's model and star, and can be missing. `push` then leaves the hero
 * where it is, and `toss` reports it.
 */
const throwOf = (hero: BonesActor, kind: EFightShowType) =>
  GlobalCtrl.gInst().res.getModelFightShowInfo(hero.getFightAttri('baseId'), hero.getFightAttri('star'), kind);

function push(hero: BonesActor, kind: EFightShowType, forward: number): void {
  const way = throwOf(hero, kind);
  if (!way) return;
  // With a window 1000 wide the limit is 500 - 88 = 412, so a hero at 380 pushed by 60 stops at
  // 412. A hero already at 430 raises the limit to 430, so it is not pulled back inwards.
  const reach = Math.max(GameWorld.winWidth / 2 - EDGE_ROOM, Math.abs(hero.x));
  const x = Math.min(Math.max(hero.x + way.pixel * forward, -reach), reach);
  Tween.of(hero).to({ x }, way.time, Ease.quadOut);
}

function toss(hero: BonesActor): void {
  const way = throwOf(hero, EFightShowType.air);
  if (!way) {
    report(`The hero ${hero.getFightAttri('baseId')} has no air_params`);
    return;
  }
  // The hero is lifted at once and only its fall is animated: with a home `y` of 300 and 80
  // pixels, it starts at 220 and drops to 300. Starting from home keeps repeated tosses from
  // adding up.
  hero.y = hero.home.y - way.pixel;
  Tween.of(hero).to({ y: hero.home.y }, way.time, Ease.quadIn);
}

/** Knocks the hero down. Afterwards it gets up and returns to its place. */
function knockDown(hero: BonesActor, runsHome: boolean): void {
  Tween.remove(hero);
  // Holds back the buffs of the frame, which wait while a struck hero has this flag.
  hero.isShowing = true;
  const goHome = () => {
    // A hero that was not thrown back and still stands at its home `x` needs no run.
    if (!runsHome && hero.x === hero.home.x) {
      hero.isShowing = false;
      hero.playIdle();
      return;
    }
    Tween.remove(hero);
    hero.playRun(hero.home);
  };
  hero.playDie(() => hero.playRise(goHome));
}

/**
 * Shows how a target takes one blow. `felt` is false if the blow brought it neither a direct loss
 * nor a miss; it then shows no hit and is not thrown.
 */
function react(field: Battlefield, turn: Turn, hero: BonesActor, { number, split, showType }: Blow, felt: boolean) {
  const goesBack = showType === EShowType.fly || showType === EShowType.both;
  const goesUp = showType === EShowType.air || showType === EShowType.both;
  // Death is settled only at the last blow or at a throw backwards. A hero that reaches 0 at blow
  // 2 of 3 thus stays to take the third.
  const dies = (number === split.count || showType === EShowType.fly) && field.fighters.settleDeath(hero);
  if (showType === EShowType.none) {
    if (dies) push(hero, EFightShowType.die, turn.forward);
    else if (felt) hero.playHit();
    return;
  }
  if (!felt) return;
  // `knockDown` removes the hero's running tweens, so it must come before `toss` and `push`, which
  // start new ones. A dying hero is not made to get up, but still flies.
  if (!dies) knockDown(hero, goesBack);
  if (goesUp) toss(hero);
  if (goesBack) push(hero, EFightShowType.fly, turn.forward);
}

/**
 * Applies one blow to each present target and adds the losses to the total on the screen.
 */
function strike(field: Battlefield, turn: Turn, blow: Blow): void {
  const shares: number[] = [];
  for (const { actor, changes } of present(turn.struck)) {
    if (changes.length === 0) continue;
    let felt = false;
    for (const change of changes) {
      const miss = MISS_FLOATS[change.key];
      const damage = DAMAGE_FLOATS[change.key];
      const share = damage === undefined ? 0 : shareOf(change.val, blow.number, blow.split);
      shares.push(share);
      // Losses by splash, link, pursuit or piercing do not count as felt by themselves.
      felt ||= miss !== undefined || (share < 0 && isDirect(change));
      if (miss) field.float(actor, miss);
      if (damage === undefined || share >= 0) continue;
      field.float(actor, damage, share);
      // Shares of damage are negative, so the sign is turned. A piercing blow does not draw on the
      // shield first.
      actor.skillCutHp(-share, { trail: true, shieldFirst: change.key !== ChangeKey.piercingBlow });
    }
    if (blow.number === blow.split.count) announceUnyield(field, actor);
    react(field, turn, actor, blow, felt);
  }
  // Shares of -300, -120 and 0 add 420 to the total. A single positive share turns the flag to
  // false, the value that `treat` passes.
  const total = shares.reduce((sum, share) => sum + Math.abs(share), 0);
  field.layer.hud.addToTotal(!shares.some((share) => share > 0), total);
}

/**
 * Collects those who gain hit points: the caster itself, if it is a hero, and the helped targets.
 * Each contributes its first direct change only, and a hero with `isUnyield` is left out.
 */
function healed(turn: Turn): { actor: BonesActor; change: AttrChange }[] {
  const self = turn.hero ? [{ actor: turn.hero, changes: turn.cast.atkAttrGroup }] : [];
  return [...self, ...present(turn.helped)].flatMap(({ actor, changes }) => {
    const change = changes.find(isDirect);
    return change && !actor.isUnyield ? { actor, change } : [];
  });
}

function treat(field: Battlefield, turn: Turn, { number, split }: Blow): void {
  let total = 0;
  for (const { actor, change } of healed(turn)) {
    const share = shareOf(change.val, number, split);
    actor.addCurHp(share);
    field.float(actor, change.key === ChangeKey.blow ? FloatKind.heal : FloatKind.criticalHeal, share);
    total += Math.abs(share);
  }
  field.layer.hud.addToTotal(false, total);
}

const actorsOf = (targets: readonly Target[]) => present(targets).map(({ actor }) => actor);

export function executeFrameFloat(field: Battlefield, turn: Turn, { name, ints, strings }: FrameEvent): void {
  // Without a skill row the count is 0, so the range check below rejects every blow and heal.
  const { frame_count = 0, frame_type = 0, frame_param } = turn.skill ?? {};
  const [number = 0] = ints;
  const [text = ''] = strings;
  // The event's text has two uses: blows read it as the number of a show type, effect events as a
  // list of names separated by semicolons.
  const blow = {
    number,
    split: { count: frame_count, type: frame_type, param: Number(frame_param) || 0 },
    showType: Number(text) || EShowType.none,
  };
  switch (name) {
    case NBoneFrameName.atkHurt:
    case NBoneFrameName.treat:
      // An event outside 1 to `frame_count` is dropped before `hasLanded` is set, so it does not
      // keep `landAtOnce` from playing the cast.
      if (number < 1 || number > frame_count) return;
      turn.hasLanded = true;
      (name === NBoneFrameName.treat ? treat : strike)(field, turn, blow);
      return;
    case NBoneFrameName.hitEffect:
      field.effects.playOn(actorsOf(turn.struck), text.split(';'), turn);
      return;
    case NBoneFrameName.treatEffect:
      field.effects.playOn(actorsOf(turn.helped), text.split(';'), turn);
      return;
    case NBoneFrameName.shock:
      field.layer.background.fightShock(number);
      return;
    case NBoneFrameName.lgnEft:
      // Only the hit reaction is shown here; no hit points change.
      for (const actor of actorsOf(turn.struck)) actor.playHit();
  }
}

/**
 * Plays all blows and heals of a cast at once. This is for casts that have no events, because their model, action or
 * skill row is missing.
 */
export function landAtOnce(field: Battlefield, turn: Turn): void {
  const blow = { number: 1, split: SINGLE_BLOW, showType: EShowType.none };
  // Unlike `isAimedAt`, this also accepts targets reached only by a splash, a link or another
  // indirect loss.
  const isHit = (target: Target) => isAimedAt(target) || target.changes.some(({ key }) => key in DAMAGE_FLOATS);
  if (turn.struck.some(isHit)) strike(field, turn, blow);
  if (healed(turn).length > 0) treat(field, turn, blow);
}
