/*
 * Lists the raised attributes as rows of icon and percentage, with a line about the activity that
 * is visible only while status is 1. The dialog listens to no event, so it keeps the state that
 * was passed to show.
 */
import { ViewUiBase, VRdBase } from '#framework';
import { card, defineSkin, dialog, image, label, list } from '#ui';
import { type AdvMainData, BUFF_STEP, BUFFS } from '../AdvConst';

type Buff = AdvMainData['buff_list'][number];

const rowSkin = defineSkin(
  'tomb/AdvBuffUiRndrSk',
  card(image('iconImg', { size: 40 }), label('textLab', { style: 'strong', width: '100%' })),
);

/** An attribute that the tomb's buffs have raised. */
class AdvBuffUiRndr extends VRdBase.of(rowSkin)<Buff> {
  protected override dataChanged({ buff_id, num }: Buff): void {
    // An id that is not in BUFFS leaves the icon and the text empty.
    const buff = BUFFS[buff_id];
    this.parts.iconImg.source = buff ? `sys_attr_icon_${buff.icon}` : '';
    // The product is in hundredths of a percent: if BUFF_STEP were 50, a num of 3 would read 1.5%.
    this.parts.textLab.text = buff ? `${buff.text}${(num * BUFF_STEP) / 100}%` : '';
  }
}

const skin = defineSkin(
  'tomb/AdvBuffUiSk',
  dialog(
    { title: '皇陵加成' },
    list('itemList', AdvBuffUiRndr, { width: '100%', gap: 4 }),
    label('activityLab', '皇陵活动进行中', { style: 'good' }),
    label('', '加成在本轮对所有武将生效', { style: 'note' }),
  ),
);

/** The attributes that the tomb's buffs have raised so far. */
export class AdvBuffUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
  }

  show({ buff_list, status }: AdvMainData): void {
    this.parts.itemList.items = buff_list;
    this.parts.activityLab.visible = status === 1;
  }
}
