import { clock } from '#engine';
import { assign } from '#engine/assign';
import { type AnimationNode, GlobalCtrl, type PosData } from '#framework';
import { NAttrName } from '#render/EntityConst';
import { opposite } from '#render/facing';
import { WALK_SPEED } from '#render/MoveActor';
import { SceneMgr } from '#render/SceneMgr';
import { IdleEffect } from '../HangupConst';
import type { HangupHeroActor } from './HangupHeroActor';
import type { IdleEntities } from './IdleEntities';

const SPEED = { charge: 600, boss: 1000 };
const MS = { pan: 200, firstBoss: 80, nextBoss: 20, shout: 200 };

export interface Siege {
  /**
   * Where things happen, in this order: the formation's start, its halt, the city gate, the enemy's place, and where
   * both sides meet. If a point is missing, the show is shorter.
   */
  path: readonly PosData[];
  bosses: readonly { pos: number; baseId: number }[];
  ourShout: string;
  theirShout: string;
  /** Called at the end of the show, even if parts of it were missing. */
  onClash(): void;
}

/** The show before a boss fight: the formation marches on the city, and the boss group comes out to meet it. */
export class CityAttack {
  private gate: AnimationNode | undefined;
  private readonly walkingOut = new Set<HangupHeroActor>();

  constructor(private readonly map: IdleEntities) {}

  start(siege: Siege): void {
    const [start, halt] = siege.path;
    if (!start || !halt) this.clash(siege);
    else SceneMgr.gInst().moveScenePos(siege.path.at(-1) ?? halt, MS.pan, () => this.advance(siege, start, halt));
  }

  /** Ends the show. Bosses that have already reached their places belong to the enemy group, which removes them. */
  stop(): void {
    clock.offOwner(this);
    SceneMgr.gInst().stopSceneMove();
    for (const boss of this.walkingOut) boss.destroy();
    this.walkingOut.clear();
    this.map.formation.speed = WALK_SPEED;
    this.gate?.destroy();
    this.gate = undefined;
  }

  private advance(siege: Siege, start: PosData, halt: PosData): void {
    const { formation } = this.map;
    const [, , gate] = siege.path;
    if (gate) {
      this.lightGate(gate);
      formation.speed = SPEED.charge;
    }
    formation.standAt(start);
    formation.moveToPos(halt, {
      keepPlaces: true,
      onArrive: () => (gate ? this.walkOut(siege, gate) : this.clash(siege)),
    });
    this.map.showGhostBubble(siege.ourShout);
  }

  private lightGate(point: PosData): void {
    this.gate = GlobalCtrl.gInst().res.getAnimation(IdleEffect.gate);
    if (!this.gate) return;
    assign(this.gate, point).playAni(-1);
    SceneMgr.gInst().node.addChildToMapLayer(this.gate);
  }

  private walkOut(siege: Siege, gate: PosData): void {
    const { formation, enemy } = this.map;
    this.map.hideGhostBubble();
    enemy.standAt(siege.path[3] ?? gate, opposite(formation.facing));
    let awaited = siege.bosses.length;
    const arrived = () => {
      if (--awaited > 0) return;
      this.map.showGhostBubble(siege.theirShout, false);
      clock.after(MS.shout, () => this.charge(siege), this);
    };
    if (awaited === 0) this.charge(siege);
    for (const [turn, { pos, baseId }] of siege.bosses.entries()) {
      clock.after(MS.firstBoss + turn * MS.nextBoss, () => this.sendOut(baseId, pos - 1, gate, arrived), this);
    }
  }

  private sendOut(baseId: number, slot: number, gate: PosData, arrived: () => void): void {
    const { enemy, figures } = this.map;
    const boss = figures.enemy(baseId);
    if (!boss) {
      arrived();
      return;
    }
    this.walkingOut.add(boss);
    boss.updateAttr(NAttrName.speed, SPEED.boss);
    boss.standAt(gate);
    boss.formUpAt(enemy.getFightActorRealPos(slot), enemy.facing, () => {
      this.walkingOut.delete(boss);
      enemy.addFightActor(boss, slot);
      arrived();
    });
  }

  private charge(siege: Siege): void {
    const meeting = siege.path[4];
    if (meeting) {
      this.map.formation.moveToPos(meeting, { onArrive: () => this.clash(siege) });
      this.map.enemy.moveToPos(meeting);
    } else this.clash(siege);
  }

  private clash(siege: Siege): void {
    this.map.hideGhostBubble();
    this.map.formation.speed = WALK_SPEED;
    siege.onClash();
  }
}
