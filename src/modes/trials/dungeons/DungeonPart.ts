import { CtrlPart } from '#framework';
import type { DungeonEvents } from './DailyDungeonConst';
import type { DailyDungeonCtrl } from './DailyDungeonCtrl';

/** One mode of `DailyDungeonCtrl`. */
export class DungeonPart extends CtrlPart<DungeonEvents> {
  constructor(protected readonly dungeons: DailyDungeonCtrl) {
    super(dungeons.model);
  }
}
