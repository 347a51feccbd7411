/*
 * Uses one dialog for both the leader and the other members. The constructor sets what is the same
 * for both, and `show` fills in the notice and decides by `isLeader` whether it can be edited and
 * what the button does. A changed text leaves through `SiegeCtrl`.
 */
import { assign } from '#engine/assign';
import { gLang, ViewUiBase } from '#framework';
import { button, defineSkin, dialog, input, row } from '#ui';
import { NOTICE_LENGTH } from '../SiegeConst';
import { SiegeCtrl } from '../SiegeCtrl';

const skin = defineSkin(
  'siege/new/SNoticeUiSk',
  dialog(
    {},
    input('noticeInput', { width: '100%', height: 200, padding: 16, multiline: true, maxLength: NOTICE_LENGTH }),
    row({ gap: 40 }, button('cancelBtn', '关闭'), button('okBtn', '', { tone: 'primary' })),
  ),
);

/** The realm's notice, which only its leader can change. */
export class SNoticeUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn, titleLabel } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    titleLabel.text = gLang(10634);
  }

  show(notice: string, isLeader: boolean): void {
    const { noticeInput, okBtn } = this.parts;
    const prompt = isLeader ? `最多${NOTICE_LENGTH}个字` : '暂无公告';
    // The prompt stands in for an empty notice: the leader reads the length limit there, the
    // others that there is no notice.
    assign(noticeInput, { text: notice, prompt, touchable: isLeader });
    okBtn.label = gLang(isLeader ? 10635 : 10636);
    this.closingTap(okBtn, () => {
      if (isLeader) SiegeCtrl.gInst().sd31921(noticeInput.text);
    });
  }
}
