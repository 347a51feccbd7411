/*
 * Lists the games of one match as replay rows with a total score. Opening the view passes in the
 * match's entries, the first of which is enough to ask for the games; the 'games' event then fills
 * the list.
 */
import { LogView } from '#kit/log/LogView';
import { type Replay, ReplayRow } from '#kit/replay/ReplayRow';
import { heroesOf } from '../records';
import type { TournamentCtrl } from '../TournamentCtrl';
import { nameIn } from './texts';

/** The games of a match in the bracket, with their replays. */
export class WarlCtVUi extends LogView<Replay> {
  constructor(ctrl: TournamentCtrl) {
    super({ title: '比赛录像', Row: ReplayRow, empty: '比赛尚未开始' });
    this.aDEvtLit(ctrl, 'INVEIN_EVT', ([first]) => {
      if (first) ctrl.askGames(first);
    });
    this.aDEvtLit(ctrl, 'games', (list) => {
      // Sorts a copy, leaving the event's list untouched. The score below relies on this order: it
      // reads the wins from the last game, such as 2 : 1.
      const games = [...list].sort((a, b) => a.loop - b.loop);
      const replays = games.map(({ loop, record_id, role_list }) => ({
        title: `第${loop}局`,
        sides: role_list.map((side) => ({
          name: nameIn(ctrl.kind, side),
          note: `战斗力：${side.fc}`,
          won: side.result === 1,
          heroes: heroesOf(side),
        })),
        play: () => ctrl.replay(record_id),
      }));
      this.show(
        replays,
        games
          .at(-1)
          ?.role_list.map(({ win }) => win)
          .join(' : '),
      );
    });
  }
}
