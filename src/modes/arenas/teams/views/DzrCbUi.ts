/*
 * Turns each log that DzrCtrl sends with E7 into rows of two sides. The button of a row asks for
 * the single fights of that match by its id.
 */
import { FightLogRow, type LoggedFight } from '#kit/log/FightLogRow';
import { LogView } from '#kit/log/LogView';
import { outcomeOf } from '../../ladder';
import { dateText } from '../../views/loggedFights';
import { DzrCtrl } from '../DzrCtrl';

/** The log of matches in the team arena. */
export class DzrCbUi extends LogView<LoggedFight> {
  constructor() {
    super({ title: '战斗记录', Row: FightLogRow });
    const ctrl = DzrCtrl.gInst();
    // The sign of the change follows the result, whatever sign arrives: 7 becomes -7 for a side
    // whose result is not 1.
    this.aDEvtLit(ctrl, 'E7', (log) =>
      this.show(
        log.map(({ time, id, result, role_list }) => ({
          time: dateText(time, true),
          outcome: outcomeOf(result),
          sides: role_list.map((role) => ({
            player: role,
            server: 'bracket',
            won: role.result === 1,
            note: `积分：${role.point}`,
            change: Math.abs(role.change_point) * (role.result === 1 ? 1 : -1),
          })),
          action: { caption: '详情', run: () => ctrl.sd31810(id) },
        })),
      ),
    );
  }
}
