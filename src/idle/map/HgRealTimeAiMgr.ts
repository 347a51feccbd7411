import { clock, type Ticker } from '#engine';
import { getLength, type PosData, subtract } from '#framework';
import { restWhileHidden } from '#render/map/restWhileHidden';
import { SceneMgr } from '#render/SceneMgr';
import { EntityMgr } from '../EntityMgr';
import { IdleEffect } from '../HangupConst';
import type { GhostActor } from './GhostActor';
import type { HangupHeroActor } from './HangupHeroActor';
import { dropLoot } from './loot';
import { Missiles, readyEffect } from './Missiles';
import { CENTRE_SLOT } from './places';

const LIVES = { hero: 5000, monster: 3 };
const MS = { notice: 500, bars: 200, victory: 300 };
/** Ends a skirmish after this time, so that a figure that never loads cannot stop the march for good. */
const TIME_LIMIT_MS = 30_000;

/** The nearest target. Of two at the same distance, it is the first in the list. */
function nearest<Target extends PosData>(from: PosData, targets: readonly Target[]): Target | undefined {
  const distance = (target: Target) => getLength(subtract(target, from));
  return targets.toSorted((a, b) => distance(a) - distance(b))[0];
}

/** The skirmish on the idle map. It is only for show: it earns nothing, and the formation cannot lose. */
export class HgRealTimeAiMgr {
  private readonly missiles = new Missiles();

  constructor(
    private readonly formation: GhostActor,
    private readonly enemy: GhostActor,
    private readonly onEnd: () => void,
  ) {}

  startFightAi(): void {
    const { formation, enemy } = this;
    for (const hero of formation.members) this.arm(hero, LIVES.hero);
    for (const monster of enemy.members) this.arm(monster, LIVES.monster);
    const leader = enemy.getHgChildByStand(CENTRE_SLOT);
    const notice = leader && readyEffect(IdleEffect.notice);
    if (leader && notice) {
      leader.setNoticeAni(notice);
      notice.playAni();
    }
    const showBars = () => {
      leader?.setNoticeAniVisible(false);
      for (const group of [formation, enemy]) group.setActorsHpVisible(true);
      clock.after(MS.bars, () => clock.addTick(this.aiTick, this), this);
    };
    clock.after(MS.notice, showBars, this);
    clock.after(enemy.living.length > 0 ? TIME_LIMIT_MS : 0, () => this.end(), this);
  }

  /** Ends the skirmish at once. `onEnd`, which would start the next march, is not called. */
  finishFightAi(): void {
    clock.offOwner(this);
    this.missiles.clear();
    for (const group of [this.formation, this.enemy]) {
      group.setActorsHpVisible(false);
      group.resetChildrenIdle();
    }
  }

  private arm(hero: HangupHeroActor, lives: number): void {
    hero.setMaxLifeCount(lives);
    hero.onStrike = (attacker, target) => this.missiles.launch(attacker, target);
    hero.onFallen = (fallen) => this.recvRemoveActor(fallen);
  }

  private aiTick(_: number, ticker: Ticker): void {
    restWhileHidden(ticker);
    const heroes = this.formation.living;
    const monsters = this.enemy.living;
    if (![...heroes, ...monsters].every((fighter) => fighter.isFinishInit)) return;
    if (monsters.length === 0 && !heroes.some((hero) => hero.isInFighting())) {
      clock.offOwner(this);
      clock.after(MS.victory, () => this.end(), this);
      return;
    }
    for (const [side, others] of [
      [heroes, monsters],
      [monsters, heroes],
    ] as const) {
      for (const fighter of side) {
        const target = !fighter.isInFighting() && nearest(fighter, others);
        if (target) fighter.attackHero(target);
      }
    }
  }

  private recvRemoveActor(hero: HangupHeroActor): void {
    if (SceneMgr.gInst().node.visible && !EntityMgr.gInst().getIsFighting()) dropLoot(hero.getCurPos());
    this.enemy.removeChildByIt(hero);
  }

  private end(): void {
    this.finishFightAi();
    this.onEnd();
  }
}
