/*
 * Popup with one card for each id in TRAVEL_PRIVILEGES, giving the privilege's name, its
 * description and whether the player holds it. The skin takes its number of cards from that list
 * and the constructor fills them by index, so card and id stay matched when the list changes. The
 * state is read once, while the popup is built, and a card already on screen is not redrawn from
 * here.
 */
import { ViewUiBase } from '#framework';
import { privilegeRows } from '#tasks/welfare/tables';
import { Privilege } from '#tasks/welfare/WelfareConst';
import { WelfareCtrl } from '#tasks/welfare/WelfareCtrl';
import { card, column, defineSkin, dialog, label, nested, picture, repeat, row, text } from '#ui';

export const TRAVEL_PRIVILEGES = [Privilege.travel, Privilege.grandTravel];

const skin = defineSkin(
  'travel/TravelPrivilegeSkin',
  dialog(
    { title: '游历特权' },
    repeat('privilege', TRAVEL_PRIVILEGES.length, (name) =>
      nested(
        name,
        { width: '100%' },
        card(
          picture('yl_icon_tequan'),
          column(
            { width: '100%', gap: 8, align: 'start' },
            row(label('nameLab', { style: 'strong' }), label('activeLab')),
            label('descLab'),
          ),
        ),
      ),
    ),
    text('特权可在充值大厅的特权商城激活', { style: 'note' }),
  ),
);

export class TravelPrivilegeUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    for (const [index, { parts }] of this.parts.privilege.entries()) {
      // The skin repeats the card by the length of this list, so the index stays in range and the
      // 0 is not reached.
      const id = TRAVEL_PRIVILEGES[index] ?? 0;
      const isHeld = WelfareCtrl.gInst().model.getPrivilegeGiftSats(id);
      parts.nameLab.text = privilegeRows.row(id)?.name ?? '';
      parts.descLab.markup = privilegeRows.row(id)?.desc ?? '';
      parts.activeLab.text = isHeld ? '（已激活）' : '（未激活）';
      parts.activeLab.style = isHeld ? 'good' : 'bad';
    }
  }
}
