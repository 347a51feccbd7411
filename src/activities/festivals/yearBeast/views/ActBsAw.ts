/*
 * Fills a popup with the score boxes from the table, each with its condition and rewards. The rows
 * are built once, in the constructor, from the controller's state at that moment, so a later
 * change of score or claims doesn't reach an open window.
 */
import { gLang, ViewMgr, ViewUiBase } from '#framework';
import { ClaimRow } from '#kit/claim/ClaimRow';
import { stateOf } from '#kit/claim/claimState';
import { defineSkin, dialog, scrollList } from '#ui';
import { ActBsText } from '../ActBsConst';
import { ActBsCtrl } from '../ActBsCtrl';
import { scoreBoxes, setting } from '../tables';
import { shownBoxes } from '../yearBeastRules';

const skin = defineSkin(
  'actboss/ActBsAwSk',
  dialog({ title: '积分宝箱', height: 820 }, scrollList('boxes', ClaimRow, { width: '100%', height: '100%', gap: 4 })),
);

/** Lists the score boxes and their contents. The player claims the boxes on the year beast's screen, not here. */
export class ActBsAw extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    // `box_type` is the level of the last claimed box, so 2 marks boxes 1 and 2 as claimed.
    // Without any state, no box counts as claimed.
    const claimed = ActBsCtrl.gInst().bsDt?.box_type ?? 0;
    // Both `claim` and `tooEarly` get this handler, so a tap on a row only shows a tip and sends
    // nothing.
    const explain = () => ViewMgr.gInst().showTips(gLang(ActBsText.boxNotReached));
    this.parts.boxes.items = shownBoxes(scoreBoxes.rows(), claimed, setting('box_times')).map((box) => ({
      title: `${box.box_name}Lv.${box.box_type}`,
      note: `积分达到${box.score_condition}`,
      rewards: box.box_award,
      state: stateOf(false, box.box_type <= claimed),
      caption: '领取',
      claim: explain,
      tooEarly: explain,
    }));
  }
}
