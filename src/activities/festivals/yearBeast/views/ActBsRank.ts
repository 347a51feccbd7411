/*
 * Fills a ranking board whenever the controller sends `EVT2`, turning the ranks into player lines
 * with the score's caption.
 */
import { gLang } from '#framework';
import { RankBoardView } from '#kit/rank/RankList';
import { playerLines } from '../../playerLines';
import { ActBsText } from '../ActBsConst';
import { ActBsCtrl } from '../ActBsCtrl';

export class ActBsRank extends RankBoardView {
  constructor() {
    super('年兽排行榜');
    this.aDEvtLit(ActBsCtrl.gInst(), 'EVT2', (ranks) => this.board.show(playerLines(ranks, gLang(ActBsText.score))));
  }
}
