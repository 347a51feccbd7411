/*
 * Draws one task of the opening gift with its rewards, progress and status. The status and `isCur`
 * together decide whether the bar, the button or the stamp shows. Claims go to the gift part of
 * the controller.
 */
import { gLang, setComponentGray, ViewMgr, VRdBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { bar, button, card, column, defineSkin, image, label, markRed, row, widget } from '#ui';
import { type OpGiftTask, TaskStatus } from '../HangupConst';
import { HangupCtrl } from '../HangupCtrl';

const skin = defineSkin(
  'hangup/opGift/OpGiftRdSk',
  card(
    { height: 156 },
    column(
      { width: '100%', align: 'start', gap: 6 },
      label('cp5', { style: 'strong' }),
      row({ gap: 10 }, widget('cp3', RewardRow, { gap: 8 }), label('cp6', { style: 'accent' })),
    ),
    column(
      { width: 150, gap: 8 },
      bar('cp0', { width: 150 }),
      button('cp4', '', { tone: 'primary', size: 'small' }),
      label('cp8', { style: 'note' }),
      image('cp2', 'sys_icon_yzylq'),
    ),
  ),
);

/** One task of the opening gift. */
export class OpGiftRd extends VRdBase.of(skin)<OpGiftTask> {
  protected override dataChanged({ id, tName, name, cVal, tVal, status, items, isCur }: OpGiftTask): void {
    const { cp0, cp2, cp3, cp4, cp5, cp6, cp8 } = this.parts;
    const isClaimable = status === TaskStatus.claimable;
    // Any status from `claimed` upwards counts as claimed.
    const isClaimed = status >= TaskStatus.claimed;
    cp5.text = tName;
    cp6.text = name;
    cp3.show(items);
    cp0.setProgress(cVal, tVal);
    // The bar and the note `cp8` share this rule. They give way to the stamp once claimed, and to
    // the button when the current task can be claimed. A claimable task that is not current keeps
    // them and has no button.
    cp0.visible = !isClaimed && !(isClaimable && isCur);
    cp2.visible = isClaimed;
    cp4.label = gLang(8612);
    cp4.visible = isCur;
    cp8.text = gLang(isClaimable ? 8613 : 8616);
    cp8.visible = !isClaimed && !(isClaimable && isCur);
    // The button is grey while the task cannot be claimed, but it still takes taps, so that the
    // handler below can show a hint instead.
    setComponentGray(cp4, isClaimable);
    markRed(cp4, isClaimable);
    this.tap(cp4, () => (isClaimable ? HangupCtrl.gInst().gift.sd14122(id) : ViewMgr.gInst().showLangTips(8614)));
  }
}
