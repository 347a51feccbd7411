import { clock, type Ticker, type Timer } from '#engine';
import { EMBATTLE_MAX_COUNT } from '#formation/EmbattleConst';
import { GlobalCtrl, getLength, type PosData, subtract } from '#framework';
import { numbers } from '#framework/util/numbers';
import { restWhileHidden } from '#render/map/restWhileHidden';
import { SceneMgr } from '#render/SceneMgr';
import { HangupCtrl } from '../HangupCtrl';
import { CityAttack } from './CityAttack';
import { anyOf } from './chance';
import { Figures } from './Figures';
import { GhostActor } from './GhostActor';
import { HgRealTimeAiMgr } from './HgRealTimeAiMgr';

const HERO_ATTACK = 1000;
const ENEMY_SPEED = 500;
const NEXT_WALK_MS = 100;
/**
 * The camera's speed in pixels per second. The camera is faster than the walking formation, so it lags behind only when
 * the formation's position jumps.
 */
const CAMERA_SPEED = 600;

/** Everything that moves on the idle map. `HangupWalk` decides where to go, and this class carries it out. */
export class IdleEntities {
  readonly formation = new GhostActor(true);
  readonly enemy = new GhostActor(false, ENEMY_SPEED);
  private readonly scene = SceneMgr.gInst().node;
  readonly figures = new Figures(this.scene);
  readonly cityAttack = new CityAttack(this);
  private readonly skirmish = new HgRealTimeAiMgr(this.formation, this.enemy, () => this.nextHangupFight());
  /** True from the start of a walk to a monster point until the end of the skirmish there. */
  isNormalHging = false;
  private isCameraFollowMajor = true;
  private cameraPoint: PosData | undefined;
  private nextWalk: Timer | undefined;
  private isOnMap = false;

  setOpenSceneVisible(visible: boolean): void {
    this.scene.visible = visible;
  }

  /** Lets heroes join the formation. Call this when the map is ready. */
  createMajor(): void {
    this.isOnMap = true;
    clock.addTick(this.checkMajorPos, this);
  }

  isHangupMajorEmpty(): boolean {
    return this.formation.members.length === 0;
  }

  /** Puts a hero on a position, counted from 1. When the formation was empty, its walk begins. */
  addMajorHangupHero(position: number, baseId: number): void {
    if (!this.isOnMap) return;
    const wasEmpty = this.isHangupMajorEmpty();
    const reused = this.formation.getHgChildByStand(position - 1);
    if (reused?.visible && reused.baseId === baseId) return;
    const hero = this.figures.hero(baseId, GlobalCtrl.gInst().res.getHeroCountry(baseId), reused);
    if (!hero) return;
    hero.hangupAtkValue = HERO_ATTACK;
    this.formation.addFightActor(hero, position - 1);
    if (wasEmpty) this.walkOnAfter(0);
  }

  /** Shows the heroes of a line-up, given as base ids by position. Only figures that have changed are loaded. */
  showLineUp(kinds: ReadonlyMap<number, number>): void {
    for (const [position, baseId] of kinds) this.addMajorHangupHero(position, baseId);
    this.hideHgMajorSurplusPlayer(numbers(1, EMBATTLE_MAX_COUNT).filter((position) => !kinds.has(position)));
  }

  hideHgMajorSurplusPlayer(positions: readonly number[]): void {
    for (const position of positions) this.formation.getHgChildByStand(position - 1)?.resetHgBody();
  }

  addHangupMonster(slot: number, baseId: number, attack: number): void {
    const monster = this.figures.enemy(baseId);
    if (!monster) return;
    monster.hangupAtkValue = attack;
    this.enemy.addFightActor(monster, slot);
    for (const figure of monster.troop) figure.enter();
  }

  /** Removes all enemies, and puts their group on a point, facing the formation that marches there. */
  fixHangupOrientate(point: PosData): void {
    this.enemy.clearAllChild();
    this.enemy.standAt(point, this.formation.opposingFacing);
  }

  majorMoveTo(point: PosData, stopShort: boolean, onArrive: () => void): void {
    this.isNormalHging = true;
    this.formation.moveToPos(point, { stopShort, onArrive });
  }

  /** Sets whether the camera follows the formation. When the camera starts to do so, it jumps to the formation. */
  setIsCameraFollowMajor(follows: boolean): void {
    this.isCameraFollowMajor = follows;
    this.cameraPoint = undefined;
  }

  startHangupFight(): void {
    this.isNormalHging = true;
    this.skirmish.startFightAi();
  }

  /** Makes the campaign start the formation's next walk after this time. */
  walkOnAfter(ms: number): void {
    this.nextWalk?.cancel();
    this.nextWalk = clock.after(ms, () => HangupCtrl.gInst().prepareMoveMonsPoint(), this);
  }

  /** Ends the walk, the skirmish and the attack on the city. Only the formation stays on the map. */
  majorStopMove(): void {
    this.nextWalk?.cancel();
    this.isNormalHging = false;
    this.skirmish.finishFightAi();
    this.formation.stopAllMove();
    this.hideGhostBubble();
    this.prepareHangupFight();
  }

  /** Clears the map for a boss fight: the gate's light goes out, and the enemies leave. */
  prepareHangupFight(): void {
    this.cityAttack.stop();
    this.enemy.stopAllMove();
    this.enemy.clearAllChild();
  }

  showGhostBubble(words: string, isOwnSide = true): void {
    anyOf((isOwnSide ? this.formation : this.enemy).members)?.say(words);
  }

  hideGhostBubble(): void {
    for (const hero of this.formation.members) hero.say();
  }

  /** Removes everything from the map, so that the next account finds it empty. */
  clear(): void {
    this.majorStopMove();
    this.formation.clearAllChild();
    this.isOnMap = false;
    clock.offOwner(this);
  }

  private nextHangupFight(): void {
    this.isNormalHging = false;
    this.walkOnAfter(NEXT_WALK_MS);
  }

  private checkMajorPos(elapsed: number, ticker: Ticker): void {
    restWhileHidden(ticker);
    this.figures.sortByDepth();
    if (!this.isCameraFollowMajor) return;
    const goal = this.formation.getMainPlayerPos();
    const from = this.scene.isHidden ? goal : (this.cameraPoint ?? goal);
    const way = subtract(goal, from);
    if (goal.x === this.cameraPoint?.x && goal.y === this.cameraPoint.y) return;
    const share = Math.min(1, (CAMERA_SPEED * elapsed) / 1000 / (getLength(way) || 1));
    this.cameraPoint = { x: Math.round(from.x + way.x * share), y: Math.round(from.y + way.y * share) };
    this.scene.updateCameraPos(this.cameraPoint.x, this.cameraPoint.y);
  }
}
