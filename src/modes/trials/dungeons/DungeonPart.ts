import { CtrlPart } from '#framework';
import type { DungeonEvents } from './DailyDungeonConst';
import type { DailyDungeonCtrl } from './DailyDungeonCtrl';

/** A part of `DailyDungeonCtrl` that runs one of its modes. */
export class DungeonPart extends CtrlPart<DungeonEvents> {
  constructor(protected readonly dungeons: DailyDungeonCtrl) {
    super(dungeons.model);
  }
}
