import { ViewUiBase } from '#framework';
import { cancelOr, defineSkin, dialog, label, panel, scrollList } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { HRlveRIt } from './HRlveRIt';

const skin = defineSkin(
  'hero/HRlveRUiSk',
  dialog(
    {},
    label('descLabel'),
    panel(
      { tone: 'well', padding: 10 },
      scrollList('goods', HRlveRIt, { width: 532, height: 240, columns: 5, gap: 8, lineGap: 8 }),
    ),
    cancelOr(''),
  ),
);

/**
 * Shows what the player would get for heroes, treasures or other items, and asks for confirmation before they are given
 * up.
 */
export class HRlveRUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { closeBtn, cancelBtn, okBtn, titleLabel, descLabel, goods } = this.parts;
    this.popup({ close: [closeBtn, cancelBtn] });
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT48', ({ titleName, desc, goodsLs, okName = '确定', confirm }) => {
      titleLabel.text = titleName;
      descLabel.markup = desc;
      okBtn.label = okName;
      goods.items = goodsLs;
      this.closingTap(okBtn, confirm);
    });
  }
}
