/*
 * Shows the war's rankings on a board whose tabs choose between guilds and single players. The
 * constructor asks for nothing by itself: a tab change calls ask(), which is public so that others
 * can request the ranking too, and ARANK_EVT brings the scores.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, widget } from '#ui';
import { ScoreBoard } from '../../views/ScoreBoard';
import { GldWrCtrl } from '../GldWrCtrl';

const skin = defineSkin(
  'guildwar/GldWrRankSk',
  dialog(
    { title: '军团战排行', close: 'btClose', width: 716, height: 960, padding: [76, 30, 34] },
    widget('board', ScoreBoard, { valueTitle: '伤害' }),
  ),
);

/** The rankings of the guild war. */
export class GldWrRank extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, btClose, board } = this.parts;
    this.popup({ tween: window, close: btClose });
    board.onTab(() => this.ask());
    this.aDEvtLit(GldWrCtrl.gInst(), 'ARANK_EVT', (scores) => board.show(scores));
  }

  ask(): void {
    GldWrCtrl.gInst().askRanks(this.parts.board.isSingle);
  }
}
