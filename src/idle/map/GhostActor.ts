import { clock } from '#engine';
import { getLength, type PosData, subtract } from '#framework/util/TwVector';
import { BaseActor } from '#render/BaseActor';
import { EMovieClipDir } from '#render/EntityConst';
import { type Facing, facingOf, opposite } from '#render/facing';
import { WALK_SPEED } from '#render/MoveActor';
import { Travel } from '#render/Travel';
import type { HangupHeroActor } from './HangupHeroActor';
import { CENTRE_SLOT, GROUP_SIZE, slotPlace } from './places';

/** How far from the monsters a group halts. */
const HALT_DISTANCE = 240;

export interface March {
  /** Whether the group halts short of the target. If so, it gathers at the target before its next march. */
  stopShort?: boolean;
  /** Whether the members turn on the spot. If not, they first walk to their places for the new direction. */
  keepPlaces?: boolean;
  onArrive?: () => void;
}

/**
 * An invisible point that moves a group of up to six heroes in formation. Heroes that are removed from the group are
 * destroyed.
 */
export class GhostActor extends BaseActor {
  facing: Facing = { dir: EMovieClipDir.up, isRight: false };
  private readonly slots = new Map<number, HangupHeroActor>();
  private readonly march = new Travel((point) => this.updatePos(point));
  private target: PosData | undefined;
  private returnPoint: PosData | undefined;

  /**
   * With `isRelativeOrigin` the group's front row stands on its point, otherwise its back row does. `speed` is in
   * pixels per second.
   */
  constructor(
    private readonly isRelativeOrigin: boolean,
    public speed = WALK_SPEED,
  ) {
    super();
  }

  /** The visible heroes, in the order of their slots. */
  get members(): HangupHeroActor[] {
    const members = [];
    for (let slot = 0; slot < GROUP_SIZE; slot++) {
      const hero = this.slots.get(slot);
      if (hero?.visible) members.push(hero);
    }
    return members;
  }

  get living(): HangupHeroActor[] {
    return this.members.filter((hero) => !hero.getIsDead());
  }

  /** The direction in which enemies must face to meet this group at the end of its march. */
  get opposingFacing(): Facing {
    return opposite(this.target ? facingOf(this, this.target, this.facing) : this.facing);
  }

  getHgChildByStand(slot: number): HangupHeroActor | undefined {
    return this.slots.get(slot);
  }

  getMainPlayerPos(): PosData {
    return (this.slots.get(CENTRE_SLOT) ?? this).getCurPos();
  }

  getFightActorRealPos(slot: number): PosData {
    return slotPlace(this, this.facing, slot, !this.isRelativeOrigin);
  }

  addFightActor(hero: HangupHeroActor, slot: number): void {
    this.slots.set(slot, hero);
    this.settle(hero, slot);
    if (this.march.isRunning) for (const figure of hero.troop) figure.playRun();
  }

  removeChildByIt(hero: HangupHeroActor): void {
    for (const [slot, member] of this.slots) if (member === hero) this.slots.delete(slot);
    hero.destroy();
  }

  clearAllChild(): void {
    for (const hero of [...this.slots.values()]) this.removeChildByIt(hero);
  }

  /** Moves the group with all members to a point at once. */
  updatePos(point: PosData): void {
    this.setCurPos(point);
    for (const [slot, hero] of this.slots) hero.standAt(this.getFightActorRealPos(slot));
  }

  /** Stops the group and puts it on a point, with every member in its place. */
  standAt(point: PosData, facing = this.facing): void {
    this.stopAllMove();
    this.setCurPos(point);
    this.facing = facing;
    this.settleAll();
  }

  moveToPos(target: PosData, march: March = {}): void {
    const { returnPoint, facing } = this;
    this.stopAllMove();
    this.target = target;
    this.facing = facingOf(this, returnPoint ?? target, facing);
    // If the group halted short of its last target, it first gathers at that target.
    if (returnPoint) {
      this.setCurPos(returnPoint);
      this.formUp(() => this.moveToPos(target, march));
      return;
    }
    const hasTurned = this.facing.dir !== facing.dir || this.facing.isRight !== facing.isRight;
    if (hasTurned && !march.keepPlaces) this.formUp(() => this.setOut(target, march));
    else this.setOut(target, march);
  }

  /** Stops every member where it is. `onArrive` is not called. */
  stopAllMove(): void {
    this.march.stop();
    clock.offOwner(this);
    this.target = undefined;
    this.returnPoint = undefined;
    this.resetChildrenIdle();
  }

  resetChildrenIdle(): void {
    for (const hero of this.living) for (const figure of hero.troop) figure.halt();
  }

  setActorsHpVisible(visible: boolean): void {
    for (const hero of this.slots.values()) hero.setHpVisible(visible);
  }

  /**
   * Lets the members walk to their places, then calls `then`. It waits for the time of the longest walk, not for
   * arrivals, since a member may be removed on the way.
   */
  private formUp(then: () => void): void {
    let longest = 0;
    for (const [slot, hero] of this.slots) {
      const place = this.getFightActorRealPos(slot);
      if (hero.visible) longest = Math.max(longest, getLength(subtract(place, hero)));
      hero.formUpAt(place, this.facing);
    }
    clock.after((longest / WALK_SPEED) * 1000, then, this);
  }

  private setOut(target: PosData, { stopShort, onArrive }: March): void {
    const way = subtract(target, this);
    const whole = getLength(way);
    const length = stopShort ? Math.max(whole - HALT_DISTANCE, 0) : whole;
    const share = length / (whole || 1);
    const end = { x: Math.floor(this.x + way.x * share), y: Math.floor(this.y + way.y * share) };
    this.returnPoint = stopShort ? target : undefined;
    this.settleAll();
    for (const hero of this.slots.values()) for (const figure of hero.troop) figure.playRun();
    this.march.start(this.getCurPos(), end, (length / this.speed) * 1000, () => {
      this.resetChildrenIdle();
      onArrive?.();
    });
  }

  private settleAll(): void {
    for (const [slot, hero] of this.slots) this.settle(hero, slot);
  }

  private settle(hero: HangupHeroActor, slot: number): void {
    for (const figure of hero.troop) {
      figure.halt();
      figure.face(this.facing);
    }
    hero.standAt(this.getFightActorRealPos(slot));
  }
}
