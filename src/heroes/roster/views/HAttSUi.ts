/*
 * Shows a hero's attributes in a popup with two lists and a bonus line. The constructor only wires
 * the parts; the content arrives with the controller's `EVT65`, which carries the hero's career
 * and attributes. `attrGroups` splits these into the two lists, and the career picks the bonus.
 */
import { openPlace, ViewUiBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { button, card, defineSkin, dialog, heading, label, list } from '#ui';
import { attrGroups } from '../attrGroups';
import { HeroCtrl } from '../HeroCtrl';
import { attrValue } from '../HeroData';
import { HeroAttSItem } from './HeroAttSItem';

const cells = { columns: 2, gap: 8, lineGap: 6 } as const;

const skin = defineSkin(
  'hero/HAttSUiSkin',
  dialog(
    { title: '属性总览', gap: 12 },
    heading('', '基础属性'),
    list('baseList', HeroAttSItem, cells),
    heading('', '特殊属性'),
    list('specialList', HeroAttSItem, cells),
    heading('', '加成项'),
    card(
      label('nameLabel', { width: '100%' }),
      label('valueLabel', { style: 'accent' }),
      button('btn', '前往', { size: 'small' }),
    ),
  ),
);

/** All of a hero's attributes. */
export class HAttSUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { closeBtn, btn, baseList, specialList, nameLabel, valueLabel } = this.parts;
    this.popup({ close: closeBtn, black: true });
    this.tap(btn, () => openPlace('guildSkills'));
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT65', ({ career, attr_list }) => {
      const { base, special } = attrGroups(attr_list);
      baseList.items = base;
      specialList.items = special;
      // Careers count from 1 and the lists from 0, so career 1 reads entry 0. A career without an
      // entry gets an empty name.
      nameLabel.text = AttrNameConst.ADDITION_ATTR_NAME_LIST[career - 1] ?? '';
      valueLabel.text = `lv.${attrValue(attr_list, AttrNameConst.ADDITION_ATTR_LIST[career - 1] ?? 0) ?? 0}`;
    });
  }
}
