/*
 * Asks for confirmation before gold is spent. The amount, the words after it and the action to run
 * come in through EVT47, which must be sent after the view has been constructed, since the
 * listener doesn't exist before.
 */
import { ViewUiBase } from '#framework';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { cancelOr, defineSkin, dialog, image, label, row, text } from '#ui';
import { HeroCtrl } from '../HeroCtrl';

const skin = defineSkin(
  'hero/HBuyGUiSk',
  dialog(
    { title: '提示' },
    row({ height: 140, gap: 4 }, text('是否花费'), image('goldIcon', { size: 36 }), label('question')),
    cancelOr('确定'),
  ),
);

/** Asks whether to spend gold on a purchase. */
export class HBuyGUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { closeBtn, cancelBtn, okBtn, goldIcon, question } = this.parts;
    this.popup({ close: [closeBtn, cancelBtn] });
    goldIcon.source = PropsCtrl.gInst().getMoneyImgByMoneyBaseId(BASE_ID_GOLD);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT47', ({ money, txt, buy }) => {
      question.text = `${money}${txt}`;
      // Wired here because `buy` is known only once the event has arrived.
      this.closingTap(okBtn, buy);
    });
  }
}
