import { getLength, normalize, type PosData, subtract } from '#framework/util/TwVector';
import { NAttrName } from '#render/EntityConst';
import { type Facing, facingOf } from '#render/facing';
import { ATTACK, HangupFigure } from './HangupFigure';
import type { HangupLittleActor } from './HangupLittleActor';
import { soldierPlace } from './places';
import { SpeechBubble } from './SpeechBubble';

/** Soldiers walk faster than their hero, to be in place when the hero arrives. */
const ADJUST_SPEED = 400;
const FRONT_ROW = [0, 1, 2];
const BACK_ROW = [3, 4, 5];

/** A hero, a monster or a boss on the idle map, with the soldiers that follow. */
export class HangupHeroActor extends HangupFigure {
  baseId = 0;
  /** The distance to the target from which the hero can strike. */
  skillDistance = 0;
  /** Called when the hero has fallen. */
  onFallen: ((hero: HangupHeroActor) => void) | undefined;
  /** Called whenever a blow lands. */
  onStrike: ((hero: HangupHeroActor, target: HangupHeroActor) => void) | undefined;
  private maxLife = 50;
  private life = this.maxLife;
  private target: HangupHeroActor | undefined;
  /** The soldiers, by their place in the hero's troop. */
  private readonly army = new Map<number, HangupLittleActor>();
  private bubble: SpeechBubble | undefined;

  constructor() {
    super();
    this.setAtkFrameCallback(() => this.strike());
  }

  get soldiers(): HangupLittleActor[] {
    return [...this.army.values()];
  }

  /** The hero and the soldiers. */
  get troop(): HangupFigure[] {
    return [this, ...this.army.values()];
  }

  private get canBeHit(): boolean {
    return this.isFinishInit && this.life > 0;
  }

  addLittleActor(soldier: HangupLittleActor, place: number): void {
    this.army.get(place)?.destroy();
    this.army.set(place, soldier);
    soldier.face(this.facing);
    soldier.setCurPos(soldierPlace(this, this.facing, place));
  }

  /** Puts the hero on a point at once, with the soldiers around. */
  standAt(point: PosData): void {
    this.setCurPos(point);
    for (const [place, soldier] of this.army) soldier.setCurPos(soldierPlace(point, this.facing, place));
  }

  /** Lets the hero and the soldiers walk to a point, where all turn to the given direction. */
  formUpAt(point: PosData, facing: Facing, onArrive?: () => void): void {
    const walk = (figure: HangupFigure, to: PosData, then?: () => void) =>
      figure.moveToPos(to, () => {
        figure.playIdle();
        figure.face(facing);
        then?.();
      });
    for (const [place, soldier] of this.army) {
      soldier.updateAttr(NAttrName.speed, Math.max(ADJUST_SPEED, this.getAttr(NAttrName.speed) ?? 0));
      walk(soldier, soldierPlace(point, facing, place));
    }
    walk(this, point, onArrive);
  }

  setMaxLifeCount(count: number): void {
    this.maxLife = count;
    this.life = count;
    this.lifeBar?.refill();
  }

  isInFighting(): boolean {
    return this.target !== undefined;
  }

  /** Strikes the target once, after walking up to it if necessary. Then the hero is free for another target. */
  attackHero(target: HangupHeroActor): void {
    this.target = target;
    const way = subtract(target, this);
    this.face(facingOf(this, target, this.facing));
    if (getLength(way) <= this.skillDistance) {
      for (const soldier of this.army.values()) soldier.useAttackAction(this.facing);
      this.useSkill();
      return;
    }
    const { x, y } = normalize(way);
    const point = {
      x: Math.floor(target.x - x * this.skillDistance),
      y: Math.floor(target.y - y * this.skillDistance),
    };
    this.moveToPos(point, () => this.useSkill());
    for (const [place, soldier] of this.army) soldier.goAndAttack(soldierPlace(point, this.facing, place), this.facing);
  }

  /**
   * Every hit costs one life. When a third of the lives is lost, the back row of soldiers falls; after two thirds, the
   * front row.
   */
  attackedByEnemy(): void {
    this.life--;
    this.lifeBar?.shrinkTo(this.life / this.maxLife);
    if (this.life <= Math.ceil((this.maxLife * 2) / 3)) this.loseSoldiers(BACK_ROW);
    if (this.life <= Math.ceil(this.maxLife / 3)) this.loseSoldiers(FRONT_ROW);
    if (this.life === 0) this.fall(() => this.onFallen?.(this));
  }

  override stopAttack(): void {
    super.stopAttack();
    this.target = undefined;
  }

  /** Hides the hero and the soldiers, and removes their look. They appear again when they get a new one. */
  resetHgBody(): void {
    for (const figure of this.troop) {
      figure.halt();
      figure.resetBodys();
      figure.isShadowVisiable(false);
    }
    this.visible = false;
  }

  showExistHgBody(): void {
    for (const figure of this.troop) figure.isShadowVisiable(true);
    this.visible = true;
  }

  /** Shows words in a speech bubble. Without words the bubble is hidden. */
  say(words = ''): void {
    if (words) this.bubble ??= this.addChild(new SpeechBubble());
    this.bubble?.show(words);
  }

  override destroy(): void {
    super.destroy();
    for (const soldier of this.army.values()) soldier.destroy();
    this.army.clear();
    this.target = undefined;
  }

  private useSkill(): void {
    const finishAttack = () => {
      for (const figure of this.troop) figure.halt();
    };
    this.playIdle();
    if (this.target?.canBeHit) this.playSkill(ATTACK, finishAttack);
    else finishAttack();
  }

  private strike(): void {
    const { target } = this;
    if (!target) return;
    if (target.canBeHit) target.attackedByEnemy();
    this.onStrike?.(this, target);
  }

  private loseSoldiers(places: readonly number[]): void {
    for (const place of places) {
      this.army.get(place)?.dead();
      this.army.delete(place);
    }
  }
}
