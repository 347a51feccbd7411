/*
 * Shows a packet's sender and greeting, how many portions are left, and a row for each grab. The
 * view requests nothing itself: it subscribes to `EVT1` in the constructor, and
 * `ChatHBCtrl.exeInfoUi` then sends the details that the controller has kept. The subscription
 * must therefore exist before that call.
 */
import { escapeMarkup } from '#engine';
import { ViewUiBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { defineSkin, dialog, label, scrollList, strip, widget } from '#ui';
import type { HBDetail } from '../ChatHBConst';
import { ChatHBCtrl } from '../ChatHBCtrl';
import { ChatHBII } from './rows';

const skin = defineSkin(
  'chatHB/ChatHBInfoSk',
  dialog(
    { title: '红包详情', gap: 12 },
    widget('head', HeadSlot),
    strip({ tone: 'red' }, label('fromLabel', { style: 'lightStrong' })),
    label('descLabel', { style: 'heading', fontSize: 28 }),
    label('leftLabel'),
    scrollList('grabs', ChatHBII, { width: '100%', height: 480, gap: 4 }),
  ),
);

/** The window that lists who has grabbed how much from a packet. */
export class ChatHBInfoUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn, black: true });
    this.aDEvtLit(ChatHBCtrl.gInst(), 'EVT1', this.show);
  }

  private show({ send_id, send_name, looks, mark, left_num, total_num, get_list }: HBDetail): void {
    const { head, fromLabel, descLabel, leftLabel, grabs } = this.parts;
    head.updateData({ id: send_id, looks });
    // The coloured name needs markup, so the name itself is escaped; otherwise characters such as
    // `<` in it could be read as tags.
    fromLabel.markup = `来自<font color=#ffba00>${escapeMarkup(send_name)}</font>的红包`;
    descLabel.text = mark;
    leftLabel.text = `剩余领取个数：${left_num}/${total_num}`;
    grabs.items = get_list;
  }
}
