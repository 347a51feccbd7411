/*
 * Shows the borders in a grid with the details of the selected one below, and lends those details
 * and the time text to the border's popup. A list reply refills the picker, which keeps the
 * selection and calls back to redraw the details. A change of the recharged amount redraws the
 * details alone. Whether the player owns the selected border decides which of the two buttons is
 * there.
 */
import { DAY } from '#engine/time/units';
import { format, getTimeFormat2, openPlace, RoleCtrl, Widget } from '#framework';
import type { BorderRow } from '#looks/tables';
import { NetMgr } from '#net/NetMgr';
import { button, card, column, defineSkin, label, row, scrollList, widget } from '#ui';
import { SettingCtrl } from '../../SettingCtrl';
import { LookTab } from '../lookRules';
import { BorderedHead } from './BorderedHead';
import { ChangeHeadBorderItem } from './lookItems';
import { Picker } from './Picker';
import { page, wearButton, well, wholeList } from './pagePieces';

/** The details of a border, for this page and the border's popup. */
export const borderDetails = () =>
  card(
    { height: 176, gap: 32, padding: [14, 20, 18, 40] },
    widget('border', BorderedHead),
    column(
      { gap: 4, align: 'start' },
      label('nameTxt', { style: 'heading' }),
      label('descTxt'),
      label('timeTxt'),
      label('moneyTxt', { style: 'note' }),
    ),
  );

/** Says how long the player still has a border, or how long it would last if the player does not have it. */
export function borderTime({ id, time }: BorderRow): string {
  // Ownership decides the wording. For a border not held, a `time` of 30 × DAY gives 使用期限：30天. For
  // one that is held, the current time is taken from its end time. A zero in either the row or the
  // held entry means 永久.
  const held = SettingCtrl.gInst().model.getHeadBorderDataById(id);
  if (!held) return `使用期限：${time ? format('[0]天', time / DAY) : '永久'}`;
  return `剩余时间：${time && held.time ? getTimeFormat2(held.time - NetMgr.gInst().getTime()) : '永久'}`;
}

const skin = defineSkin(
  'setting/BorderPageSkin',
  page,
  well(scrollList('borders', ChangeHeadBorderItem, { ...wholeList, columns: 4 })),
  borderDetails(),
  row(wearButton('changeBorderHeadBtn'), button('changeBorderHeadBtn2', '前往充值', { visible: false })),
);

/**
 * Counts as 0 until the role's data is there.
 */
const recharged = () => RoleCtrl.gInst().getRoleInfo()?.money ?? 0;

export class BorderPage extends Widget.of(skin) {
  private readonly ctrl = SettingCtrl.gInst();

  constructor() {
    super();
    const { ctrl, parts } = this;
    const picker = new Picker(parts.borders, (border) => this.initHeadBorderInfo(border));
    let worn: number | undefined;
    this.aDEvtLit(ctrl, 'SCMD_12221', () => {
      const listed = ctrl.model.getHeadBorderList(recharged());
      const before = worn;
      // Worn is the entry whose `state` is 1. It stays undefined if there is none, and the first
      // listed border is then the one to follow.
      worn = ctrl.model.scmd12221Data?.arr.find(({ state }) => state === 1)?.id;
      picker.fill(listed, worn);
      // Select the worn border only if the player now wears another one. When a border has merely been gained, the
      // selection stays.
      if (!picker.refresh() || worn !== before) picker.follow(worn ?? listed[0]?.id);
    });
    // Other attributes change too, but the details show only the money.
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', (field) => {
      if (field === 'money') picker.refresh();
    });
    this.tap(parts.changeBorderHeadBtn, () =>
      picker.withSelected('请选择要更换的头像框', ({ id }) => ctrl.wearLook(LookTab.headBorder, id)),
    );
    this.tap(parts.changeBorderHeadBtn2, () => openPlace('recharge'));
  }

  private initHeadBorderInfo(border: BorderRow): void {
    const { parts } = this;
    // Exactly one button is visible: the one to wear a border that is owned, or the one that opens
    // the recharge window.
    const isOwned = this.ctrl.model.getHeadBorderDataById(border.id) !== null;
    parts.border.show(border.id);
    parts.nameTxt.text = border.name;
    parts.descTxt.markup = border.desc;
    parts.timeTxt.text = borderTime(border);
    parts.moneyTxt.text = format('已充值 : [0]元', recharged());
    parts.changeBorderHeadBtn.visible = isOwned;
    parts.changeBorderHeadBtn2.visible = !isOwned;
  }
}
