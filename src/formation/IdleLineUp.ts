import { pending } from '#framework';
import { EMBATTLE_MAX_COUNT } from './EmbattleConst';
import type { EmbattleItem } from './records';

/** Keeps the figures on the idle map in step with the main line. */
export class IdleLineUp {
  /** Hero kinds by position. */
  private kinds = new Map<number, number>();

  /** Loads only the figures that have changed. */
  follow(items: readonly EmbattleItem[]): void {
    const before = this.kinds;
    this.kinds = new Map(items.flatMap(({ index, baseId }) => (baseId ? [[index, baseId]] : [])));
    for (const [pos, baseId] of this.kinds) {
      if (before.get(pos) !== baseId) pending.tell('EntityMgr.addMajorHangupHero');
    }
    const empty = Array.from({ length: EMBATTLE_MAX_COUNT }, (_, index) =>
      this.kinds.has(index + 1) ? -1 : index + 1,
    );
    pending.value('EntityMgr.hideHgMajorSurplusPlayer', empty);
  }

  showAll(): void {
    for (const [_pos, _baseId] of this.kinds) pending.tell('EntityMgr.addMajorHangupHero');
  }

  clear(): void {
    this.kinds.clear();
  }
}
