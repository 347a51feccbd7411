/*
 * Builds the popup that compares the current master level with the next one. Everything is
 * computed once, in the constructor, from the controller's attics, so a star gained later shows
 * only when the popup is opened again. The list of attics doubles as navigation to their tabs.
 */
import { ViewUiBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { attrLine, defineSkin, dialog, heading, label, list, picture, repeat, row } from '#ui';
import { masterLevel, masterSteps } from '../atticRules';
import { ATTIC_TOP_STAR } from '../HAtticConst';
import { HAtticCtrl } from '../HAtticCtrl';
import { HADsItUi } from './HADsItUi';

const skin = defineSkin(
  'heroAttic/HAtticDsSk',
  dialog(
    { title: '武阁大师', gap: 8 },
    list('itemList', HADsItUi, { gap: 4 }),
    heading('', '全体武将加成'),
    row(
      { gap: 16 },
      label('levLabel', { style: 'strong' }),
      picture('ui_arrow', { size: 28 }),
      label('nextLabel', { style: 'accent' }),
    ),
    label('needLabel', { style: 'note' }),
    repeat('attrGroup', 4, (name) => attrLine(name, { width: 552 }), 0),
  ),
);

/** The master level, which is the lowest star of the four attics, and its bonuses. */
export class HAtticDsUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = HAtticCtrl.gInst();
    const { closeBtn, itemList, levLabel, nextLabel, needLabel, attrGroup } = this.parts;
    const level = masterLevel(ctrl.attics);
    this.popup({ close: closeBtn });
    itemList.items = ctrl.attics;
    // A tap selects the attic's tab, which is its id minus 1, and closes the popup to reveal the
    // page.
    itemList.on('itemTap', ({ id }) => {
      ctrl.selectTab(id - 1);
      this.onHide();
    });
    levLabel.text = `武阁大师${level}级`;
    // At level 0 the note asks for all attics at star 1. At level 5 it is hidden, and nextLabel
    // says that the top is reached.
    needLabel.visible = level < ATTIC_TOP_STAR;
    needLabel.text = `(全部武阁升星至${level + 1}级)`;
    nextLabel.text = needLabel.visible ? `武阁大师${level + 1}级` : '已到最高等级上限';
    for (const [index, { key, curValue, nextValue }] of masterSteps(level).entries()) {
      const shown = (value: number) => AttrNameConst.valueText(key, value);
      // At the top level there is no next value, so the line gets no arrow. Otherwise 100 now and
      // 150 next give 150 with a rise of 50.
      const next = nextValue === undefined ? undefined : `${shown(nextValue)} ↑${shown(nextValue - curValue)}`;
      attrGroup[index]?.show(AttrNameConst.GETATTRNAME(key), shown(curValue), next);
    }
  }
}
