/*
 * Turns the entries of the arena log into rows with the player on the left, whoever attacked. The
 * list is built from the controller's state, on opening and after each change.
 */
import { timeLayout } from '#framework';
import { FightLogRow, type LoggedFight } from '#kit/log/FightLogRow';
import { LogView } from '#kit/log/LogView';
import { EFightResultType } from '../../LadderConst';
import { outcomeOf, playersOf } from '../../ladder';
import { ArenaCtrl, type ArenaState } from '../ArenaCtrl';

function rowOf(entry: ArenaState['log_list'][number]): LoggedFight {
  const outcome = outcomeOf(entry.result);
  const won = outcome?.isGood ?? false;
  const [attacker, defender] = playersOf(entry);
  // This relies on the numeric order of the results: both attack results must stay at or below
  // `atkFail`, both defence results above it.
  const isAttack = entry.result <= EFightResultType.atkFail;
  // As attacker the player has `s_point_change`, as defender `t_point_change`. The opponent's
  // change is not shown.
  const change = isAttack ? entry.s_point_change : entry.t_point_change;
  return {
    time: timeLayout(entry.time),
    outcome,
    sides: [
      { player: isAttack ? attacker : defender, won, change, same: '不变' },
      { player: isAttack ? defender : attacker, won: !won },
    ],
    action: { caption: '回放', run: () => ArenaCtrl.gInst().showFightRcrd(entry.record_id) },
  };
}

/** The fight log of the local arena. */
export class AnRcrdUi extends LogView<LoggedFight> {
  constructor() {
    super({ title: '战斗记录', Row: FightLogRow });
    const ctrl = ArenaCtrl.gInst();
    const draw = () => this.show(ctrl.state?.log_list.map(rowOf) ?? []);
    this.aDEvtLit(ctrl, 'change', draw);
    draw();
  }
}
