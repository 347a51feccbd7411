/*
 * Turns the logged matches that arrive with EVT12 into the rows of the shared log view. Choosing a
 * tab only sends a request; the rows are drawn when the event comes. Each row keeps the record's
 * id and type, so that its button can ask for the details.
 */
import { FightLogRow, type LoggedFight } from '#kit/log/FightLogRow';
import { LogView } from '#kit/log/LogView';
import { rankText } from '../../LadderConst';
import { smallBadgeOf } from '../../paintings';
import { dateText } from '../../views/loggedFights';
import { KfLolCtrl } from '../KfLolCtrl';
import { ownDivisionText } from './counters';

/** The log of league matches. */
export class KfCbatLUi extends LogView<LoggedFight> {
  constructor() {
    const ctrl = KfLolCtrl.gInst();
    super({
      title: '挑战记录',
      Row: FightLogRow,
      tabs: ['我的记录', '高手对决'],
      // Log types count from 1 and tabs from 0, so the first tab asks for type 1.
      ask: (tab) => ctrl.gKfCbLogData(tab + 1),
    });
    this.aDEvtLit(ctrl, 'EVT12', ({ type, list }) => {
      const rows = list.map(
        ({ id, time, role_list }): LoggedFight => ({
          time: dateText(time),
          // In this record `level` is the division. Keep it out of `player`, where it would be shown as the role's
          // level.
          sides: role_list.map(({ level, rank, result, ...player }) => {
            // A level without a row leaves the name empty and the icon undefined, and the rank
            // still shows on the second line of the note.
            const division = ctrl.gDanInfo(level);
            return {
              player,
              server: 'bracket',
              won: result === 1,
              note: `${division?.name ?? ''}\n排名：${rankText(rank)}`,
              icon: division && smallBadgeOf(division.prefix),
            };
          }),
          action: { caption: '详情', run: () => ctrl.send14308(type, id) },
        }),
      );
      this.show(rows, ownDivisionText());
    });
  }
}
