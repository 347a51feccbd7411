import { ViewUiBase } from '#framework';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { button, column, defineSkin, dialog, group, heading, label, list, picture, row, scrollList, text } from '#ui';
import { equipTypeList } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { EquipChoiceData } from '../HeroEquipment';
import { HEqRen } from './HEqRen';

/** The title, and what the view says when nothing fits. `source` is where to get some, with its jump code. */
const EQUIPMENT = {
  title: '装备更换',
  none: '当前没有空闲可穿戴的装备',
  verb: '购买',
  source: { name: '神秘集市', value: 7 },
};
const TREASURE = { none: '当前没有空闲可穿戴的宝器', verb: '获得', source: { name: '九州秘境', value: 52 } };
const KINDS: Record<number, typeof EQUIPMENT> = {
  [equipTypeList.shenbing]: {
    title: '神兵更换',
    none: '当前没有该武将的专属神兵',
    verb: '购买',
    source: { name: '神兵集市', value: 8 },
  },
  [equipTypeList.seal1]: { title: '宝器更换', ...TREASURE },
  [equipTypeList.seal2]: { title: '战鼓更换', ...TREASURE },
};

const skin = defineSkin(
  'hero/HEqUiSk',
  dialog(
    { height: 940, gap: 8 },
    list('wornList', HEqRen, { width: '100%' }),
    heading('', '可穿戴'),
    group(
      { width: '100%', height: '100%' },
      scrollList('equipList', HEqRen, { fill: true, gap: 4 }),
      column(
        'gotoGroup',
        { center: true, gap: 16 },
        picture('ui_empty'),
        label('noneLabel', { style: 'large' }),
        row(
          { gap: 12 },
          text('前往', { style: 'large' }),
          button('gotoBtn', '', { size: 'small' }),
          label('verbLabel', { style: 'large' }),
        ),
      ),
    ),
  ),
);

/** The change view of one gear slot. */
export class HEqUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT38', this.fill);
  }

  private fill({ slot, putOnData, equipList }: EquipChoiceData): void {
    const { parts } = this;
    const { title, none, verb, source } = KINDS[slot] ?? EQUIPMENT;
    parts.titleLabel.text = title;
    parts.wornList.items = putOnData ? [{ item: putOnData }] : [];
    parts.equipList.items = equipList;
    parts.gotoGroup.visible = !putOnData && equipList.length === 0;
    parts.noneLabel.text = none;
    parts.verbLabel.text = verb;
    parts.gotoBtn.label = source.name;
    this.tap(parts.gotoBtn, () => {
      HeroCtrl.gInst().equipment.closeHeroChoiceEquipUiFunc();
      GetWayCtrl.gInst().getWayHandler(source);
    });
  }
}
