import { clock } from '#engine';
import { EntityMgr } from './EntityMgr';
import { anyOf, drawCount, someOf } from './map/chance';
import { CENTRE_SLOT } from './map/places';
import {
  getAtkCityPosGroup,
  getChapterRoads,
  getStageBossMonster,
  getStageMonsCountGroup,
  getStageMonsterGroup,
  type Roads,
} from './stageConfig';
import { idleTips, stages } from './tables';

const TWO_HOPS_CHANCE = 0.3;
const BUBBLE_MS = { shown: 3000, pause: 30_000 };
const OTHER_SLOTS = [0, 2, 3, 4, 5];
/** The possible attacks of a monster, in percent of the stage's `mon_dmg`. One is drawn for each monster. */
const ATTACK_SPREAD = [95, 96, 97, 98, 99, 101, 102, 103, 104, 105];

/** Decides where the formation walks on the chapter's map, and which monsters it meets. The server is not involved. */
export class HangupWalk {
  private roads: Roads | undefined;
  /** The point at which the formation stands, or to which it is walking. */
  private at = 0;
  /** The point from which the formation came. */
  private cameFrom: number | undefined;
  /** "prepare": a hero says a tip on the next long walk. "wait": that walk has begun. "none": no tip for a while. */
  private bubble: 'none' | 'prepare' | 'wait' = 'prepare';

  constructor(private readonly currentStage: () => number) {}

  private get map() {
    return EntityMgr.gInst().idle;
  }

  enterChapter(): void {
    this.roads = getChapterRoads(this.currentStage());
    this.updateMajorBornPos();
  }

  /** Stops everything on the map, and puts the formation on its starting point, with the camera on it. */
  updateMajorBornPos(): void {
    this.map.majorStopMove();
    this.map.setIsCameraFollowMajor(true);
    this.at = this.roads?.born ?? 0;
    this.cameFrom = undefined;
    const point = this.roads?.points[this.at];
    if (point) this.map.formation.standAt(point);
  }

  /**
   * Starts a walk to a monster point one or two hops away. It does nothing while a walk is under way or the formation
   * is empty.
   */
  prepareMoveMonsPoint(): void {
    if (!this.roads?.points.length || this.map.isNormalHging || this.map.isHangupMajorEmpty()) return;
    const isLong = Math.random() < TWO_HOPS_CHANCE;
    if (isLong && this.bubble === 'prepare') this.bubble = 'wait';
    this.executeMoveToMonsPoint(isLong ? 2 : 1);
  }

  attackCity(onClash: () => void): void {
    const stageId = this.currentStage();
    const stage = stages.row(stageId);
    this.map.majorStopMove();
    this.map.setIsCameraFollowMajor(false);
    this.map.cityAttack.start({
      path: getAtkCityPosGroup(stageId),
      bosses: getStageBossMonster(stageId),
      ourShout: stage?.we_shout ?? '',
      theirShout: stage?.enemy_shout ?? '',
      onClash,
    });
  }

  clear(): void {
    clock.offOwner(this);
    this.map.clear();
    this.roads = undefined;
    this.bubble = 'prepare';
    this.at = 0;
    this.cameFrom = undefined;
  }

  private executeMoveToMonsPoint(hops: number): void {
    const ways = (hops > 0 && this.roads?.neighbours.get(this.at)) || [];
    const next = anyOf(ways.length > 1 ? ways.filter((point) => point !== this.cameFrom) : ways);
    const target = next !== undefined && this.roads?.points[next];
    if (!target) {
      this.map.startHangupFight();
      return;
    }
    this.cameFrom = this.at;
    this.at = next;
    this.map.majorMoveTo(target, hops === 1, () => this.executeMoveToMonsPoint(hops - 1));
    if (hops > 1) return;
    this.map.fixHangupOrientate(target);
    this.createNewMonster();
    if (this.bubble === 'wait') this.showTip();
  }

  private createNewMonster(): void {
    const stageId = this.currentStage();
    const others = someOf(OTHER_SLOTS, drawCount(getStageMonsCountGroup(stageId)) - 1);
    for (const slot of [CENTRE_SLOT, ...others]) {
      const attack = Math.floor(((stages.row(stageId)?.mon_dmg ?? 0) * (anyOf(ATTACK_SPREAD) ?? 100)) / 100);
      this.map.addHangupMonster(slot, anyOf(getStageMonsterGroup(stageId)) ?? 0, attack);
    }
  }

  private showTip(): void {
    this.bubble = 'none';
    this.map.showGhostBubble(anyOf(idleTips.rows())?.describe ?? '');
    clock.after(BUBBLE_MS.shown, () => this.map.hideGhostBubble(), this);
    const allowNext = () => {
      this.bubble = 'prepare';
    };
    clock.after(BUBBLE_MS.shown + BUBBLE_MS.pause, allowNext, this);
  }
}
