/*
 * Shows a dialog with one cell for each box that the guild has won. The controller's AWARD_EVT
 * carries a record that draw() turns into list items: a position, the shared box type and, where
 * somebody has opened that box, the matching award. A cell draws one such item and sends a tap on
 * a closed box back to the controller as openBox with its position. The view stores no awards
 * itself, so a new event rebuilds the whole list.
 */
import { getTimeFormat, ViewUiBase, VRdBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { EmptyList } from '#kit/log/EmptyList';
import { defineSkin, dialog, group, image, label, roundButton, scrollList, widget } from '#ui';
import { BOXIC_SGC } from '../../paintings';
import { warAwards } from '../../tables';
import { type GldWrAwardDt, GldWrCtrl } from '../GldWrCtrl';

const TITLES = ['军团战冠军宝箱', '军团战亚军宝箱', '军团战季军宝箱', '军团战激励宝箱'];

interface GldWrBox {
  pos: number;
  type: number;
  opened: GldWrAwardDt['award_list'][number] | undefined;
}

const boxSkin = defineSkin(
  'guildwar/GldWrAwdRndrSk',
  { width: 144, height: 148 },
  image('boxImg', { size: 120, centerX: 0, top: 0 }),
  widget('item', ItemSlot, { centerX: 0, top: 12 }),
  label('nameLab', { style: 'small', centerX: 0, bottom: 4, maxWidth: 140, maxLines: 1 }),
);

/** A box that the guild has won. */
class GldWrAwdRndr extends VRdBase.of(boxSkin)<GldWrBox> {
  protected override dataChanged({ pos, type, opened }: GldWrBox): void {
    const { boxImg, item, nameLab } = this.parts;
    // Types count from one. A type beyond the pictures gives an empty source instead of undefined.
    boxImg.source = BOXIC_SGC[type - 1] ?? '';
    boxImg.visible = !opened;
    // An unopened box passes a falsy value on, so a cell that is reused does not keep the item of
    // another box.
    item.updateData(opened && warAwards.row(opened.award_id)?.award[0]);
    nameLab.text = opened?.role_name ?? '';
    this.tap(boxImg, () => GldWrCtrl.gInst().openBox(pos));
  }
}

const skin = defineSkin(
  'guildwar/GldWrAwardSk',
  dialog(
    { title: '战利宝箱', close: 'btClose', width: 680, height: 920, gap: 8 },
    label('lbTitle', { style: 'heading', height: 48 }),
    group(
      { width: 588, height: '100%' },
      scrollList('list', GldWrAwdRndr, { fill: true, columns: 4, gap: 4 }),
      widget('gpNull', () => new EmptyList('军团战结束后，在此开启宝箱')),
    ),
    label('lbTime', { style: 'accent', visible: false }),
    roundButton('btHelp', 'help', { left: 36, top: 68 }),
  ),
);

/** The boxes that the guild has won in a war. Each member can open one. */
export class GldWrAward extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, btClose, btHelp } = this.parts;
    this.popup({ tween: window, close: btClose });
    this.tap(btHelp, () => GldWrCtrl.gInst().showRules('boxes'));
    this.aDEvtLit(GldWrCtrl.gInst(), 'AWARD_EVT', this.draw);
  }

  private draw({ all_num, type, award_list }: GldWrAwardDt): void {
    const { lbTitle, list, gpNull, lbTime } = this.parts;
    const deadline = GldWrCtrl.gInst().wrBaseDt?.awrdTime ?? 0;
    // Types past the last title share it: type 9 becomes min(9, 4) - 1 = 3, the fourth title.
    // Without boxes the title is blank.
    lbTitle.text = all_num > 0 ? (TITLES[Math.min(type, TITLES.length) - 1] ?? '') : '';
    // Positions count from one, indexes from zero. With all_num 3 and one award at pos 2 the items
    // are closed, opened, closed.
    list.items = Array.from({ length: all_num }, (_, index) => ({
      pos: index + 1,
      type,
      opened: award_list.find(({ pos }) => pos === index + 1),
    }));
    gpNull.showFor(list.items);
    lbTime.visible = all_num > 0;
    this.countdown(lbTime, deadline, {
      format: (left) => `请在${getTimeFormat(left)}内领取宝箱`,
      over: '宝箱的领取时间已过',
    });
  }
}
