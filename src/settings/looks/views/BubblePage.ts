/*
 * Shows the chat bubbles in a grid, with a larger picture, the description and the time left of
 * the selected one. The list reply fills the picker first and then follows the worn bubble, since
 * the picker can select only what it already holds. Selecting calls back to redraw the details.
 */
import { ViewMgr, Widget } from '#framework';
import { defineSkin, image, label, panel, row, scrollList, text } from '#ui';
import { SettingConst } from '../../SettingConst';
import { SettingCtrl } from '../../SettingCtrl';
import { LookTab } from '../lookRules';
import { ChaTBItem } from './lookItems';
import { Picker } from './Picker';
import { page, wearButton, well, wholeList } from './pagePieces';

const skin = defineSkin(
  'setting/BubblePageSkin',
  page,
  well(scrollList('bubbles', ChaTBItem, { ...wholeList, columns: SettingConst.BUBBLE_MAX_NUM })),
  panel(
    { width: '100%', height: 220, gap: 0 },
    label('nameTxt', { style: 'heading' }),
    image('bubbleImg', { width: 320, height: 84 }),
    label('descTxt'),
    row(text('剩余时间：', { style: 'note' }), label('timeTxt', { style: 'good' })),
  ),
  wearButton('chaTBBtn'),
);

export class BubblePage extends Widget.of(skin) {
  private readonly ctrl = SettingCtrl.gInst();

  constructor() {
    super();
    const { ctrl, parts } = this;
    const picker = new Picker(parts.bubbles, ({ id }) => this.updateCurBub(id));
    this.aDEvtLit(ctrl, 'SCMD_12251', () => {
      const list = ctrl.model.scmd12251Data;
      picker.fill(list?.arr ?? [], list?.wear_id);
      picker.follow(list?.wear_id);
    });
    this.tap(parts.chaTBBtn, () =>
      picker.withSelected('请选择聊天气泡', ({ id }) => {
        // Wearing the same bubble again sends no request, only a tip.
        if (id === ctrl.model.scmd12251Data?.wear_id) ViewMgr.gInst().showTips('当前聊天气泡正在使用中');
        else ctrl.wearLook(LookTab.bubble, id);
      }),
    );
  }

  private updateCurBub(id: number): void {
    const { nameTxt, descTxt, bubbleImg, timeTxt } = this.parts;
    const { model } = this.ctrl;
    const row = model.getBubbleConfigById(id);
    // Without a row in the tables, the details of the bubble shown before stay.
    if (!row) return;
    nameTxt.text = row.name;
    descTxt.text = row.desc;
    this.loadVIcon(`bubble/XS_${id}.png`, bubbleImg);
    // A bubble that is not in the reply, or whose `time` is 0, has no end and reads 永久.
    const end = model.scmd12251Data?.arr.find((bubble) => bubble.id === id)?.time;
    // The label is shared by all the bubbles. It is released first, so that a countdown begun for
    // one bubble does not write over the text of the next.
    this.unbind(timeTxt);
    if (end) this.countdown(timeTxt, end, { over: '已过期' });
    else timeTxt.text = '永久';
  }
}
