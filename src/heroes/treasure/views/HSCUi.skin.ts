/*
 * Lays out the cultivation dialog from top to bottom: the row of treasures, the chosen one on its
 * pedestal, the tabs, the attributes, the costs and the action button. It holds no logic; `HSCUi`
 * reaches the parts by their names, so a renamed part must be renamed there too.
 */
import {
  button,
  checkBox,
  column,
  defineSkin,
  dialog,
  group,
  heading,
  label,
  redDot,
  roundButton,
  scrollList,
  tabStrip,
  widget,
} from '#ui';
import { CostSlots } from '../../equipment/widgets/CostSlots';
import { HeroSealItemSlot } from '../../equipment/widgets/HeroSealItemSlot';
import { HSCAIt } from '../../equipment/widgets/HSCAIt';
import { HSCItRen } from '../../equipment/widgets/HSCItRen';
import { onPedestal, pedestal } from '../../equipment/widgets/pedestal';

/**
 * The tabs and the texts of the button and the check box are empty because the view sets them at
 * run time. `costGroup` and `maxMark` take turns: the view shows one and hides the other.
 */
export const skin = defineSkin(
  'hero/seal/HSCUiSk',
  dialog(
    { title: '宝器培养', width: 660, height: 1056, padding: [72, 44, 36], gap: 8 },
    scrollList('sealList', HSCItRen, {
      width: '100%',
      height: 144,
      direction: 'horizontal',
      padding: [8, 4, 0],
      gap: 6,
    }),
    pedestal(
      widget('sealItem', () => new HeroSealItemSlot(true), onPedestal),
      group('effectGroup', { centerX: 0, top: 95, size: 0 }),
      roundButton('helpBtn', 'help', { right: 16, top: 16 }),
    ),
    tabStrip('tabBar', []),
    scrollList('attrList', HSCAIt, { width: '100%', height: '100%', gap: 4 }),
    column('costGroup', { gap: 8 }, heading('costTitle'), widget('costs', CostSlots)),
    group('maxMark', { height: 160 }, label('', '已达上限', { style: 'heading', fontSize: 48, center: true })),
    group(
      { width: '100%' },
      group({ centerX: 0 }, button('actionBtn', '', { tone: 'primary' }), redDot('red')),
      checkBox('quickBox', '', { right: -8, centerY: 0 }),
    ),
  ),
);
