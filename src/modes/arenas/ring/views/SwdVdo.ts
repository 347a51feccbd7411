/*
 * Shows the ring's fight records as two-sided rows. Choosing a tab sends request 14217, and the
 * rows are rebuilt from my_list whenever SwdCtrl sends EVT4.
 */
import { timeLayout } from '#framework';
import { FightLogRow, type LoggedFight } from '#kit/log/FightLogRow';
import { LogView } from '#kit/log/LogView';
import type { RecvRecord } from '#net/protocol';
import { rankText } from '../../LadderConst';
import { SwdCtrl } from '../SwdCtrl';

/**
 * The attacker's side comes first. With is_atk_win at 1 the attacker has won and the defender has
 * not; any other value reverses both.
 */
const rowOf = (record: RecvRecord<14217>['my_list'][number]): LoggedFight => ({
  time: timeLayout(record.time),
  sides: (['atk', 'def'] as const).map((side) => ({
    player: {
      name: record[`${side}_name`],
      id: record[`${side}_id`],
      zone_id: record[`${side}_zone_id`],
      looks: record[`${side}_looks`],
    },
    server: 'bracket',
    won: (record.is_atk_win === 1) === (side === 'atk'),
    note: `排名：${rankText(record[`${side}_rank`])}`,
  })),
  action: { caption: '回放', run: () => SwdCtrl.gInst().replayVdo(record.record_id) },
});

/** The fight log of the ring. */
export class SwdVdo extends LogView<LoggedFight> {
  constructor() {
    const ctrl = SwdCtrl.gInst();
    super({
      title: '战斗记录',
      Row: FightLogRow,
      tabs: ['我的记录', '高手对决'],
      // The request takes a number one above the tab's index.
      ask: (tab) => ctrl.send14217(tab + 1),
    });
    this.aDEvtLit(ctrl, 'EVT4', ({ my_list }) => this.show(my_list.map(rowOf)));
  }
}
