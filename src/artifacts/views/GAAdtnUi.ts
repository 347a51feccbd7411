/*
 * Lists the total bonus that the deployed artifacts give each hero, above a fixed note on how
 * artifacts take turns in a fight.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, list, panel, text } from '#ui';
import { ARTIFACT_REST } from '../GAConst';
import { GACtrl } from '../GACtrl';
import { totalBonus } from '../growth';
import { AttrCell } from './AttrCell';

const skin = defineSkin(
  'godanimal/GAAdtnUiSk',
  dialog(
    { title: '神器加成' },
    text('上阵神器为每名武将提供以下属性'),
    panel({ tone: 'well', width: '100%', padding: [16, 12] }, list('itemList', AttrCell, { columns: 2, gap: 8 })),
    text(
      `战斗中，神器按位置顺序在每回合开始时出手一件，同一件至少相隔${ARTIFACT_REST}回合；其攻击为己方武将的平均攻击。`,
      {
        style: 'note',
      },
    ),
  ),
);

/** What the deployed artifacts give every hero. */
export class GAAdtnUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    // The total is computed once, from the holdings at the moment the dialog is constructed.
    this.parts.itemList.items = totalBonus(GACtrl.gInst().holdings.deployed);
  }
}
