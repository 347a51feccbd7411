import { EMBATTLE_MAX_COUNT } from '#formation/EmbattleConst';
import type { EmbattleItem } from '#formation/records';
import { numbers } from '#framework/util/numbers';
import { EntityMgr } from './EntityMgr';

/** Keeps the figures on the idle map in step with the main line. */
export class IdleLineUp {
  /** Hero kinds by position. */
  private kinds = new Map<number, number>();

  follow(items: readonly EmbattleItem[]): void {
    this.kinds = new Map(items.flatMap(({ index, baseId }) => (baseId ? [[index, baseId]] : [])));
    this.showAll();
  }

  /** The map loads only the figures that have changed. */
  showAll(): void {
    const map = EntityMgr.gInst().idle;
    const positions = numbers(1, EMBATTLE_MAX_COUNT);
    for (const [pos, baseId] of this.kinds) map.addMajorHangupHero(pos, baseId);
    map.hideHgMajorSurplusPlayer(positions.filter((pos) => !this.kinds.has(pos)));
  }

  clear(): void {
    this.kinds.clear();
  }
}
