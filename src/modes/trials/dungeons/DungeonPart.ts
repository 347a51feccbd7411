import { CtrlBase, type ModelBase } from '#framework';
import type { DungeonEvents } from './DailyDungeonConst';
import type { DailyDungeonCtrl } from './DailyDungeonCtrl';

/** One mode of `DailyDungeonCtrl`. It is written like a controller, but raises its events on its owner's model. */
export class DungeonPart extends CtrlBase<DungeonEvents> {
  override readonly model: ModelBase<DungeonEvents>;

  constructor(protected readonly dungeons: DailyDungeonCtrl) {
    super();
    this.model = dungeons.model;
  }
}
