import { type Child, column, group, image, label, panel, picture, roundButton, row, widget } from '#ui';
import { GetWayList } from '../getWay/GetWayList';
import { ItemSlot } from '../widgets/ItemSlot';

/** The head of an item's tips: its slot, its name, and `children` beneath the name. `titleImg` is the quality's art. */
export const tipsHead = <C extends Child[]>(...children: C) =>
  row(
    { width: '100%', padding: [12, 12], gap: 20 },
    image('titleImg', { fill: true }),
    widget('goodsItem', () => new ItemSlot(true), { isShowNum: false }),
    column({ width: '100%', gap: 8, align: 'start' }, label('nameLabel'), ...children),
  );

/** The dark panel of all item tips, as part `uiGroup`, with `closeBtn`. */
export const tipsPanel = <C extends Child[]>(...children: C) =>
  panel(
    'uiGroup',
    {
      tone: 'dark',
      width: 600,
      centerX: 0,
      centerY: -60,
      padding: [20, 20, 28],
      gap: 16,
      align: 'center',
      solid: true,
    },
    ...children,
    roundButton('closeBtn', 'close', { right: -16, top: -16 }),
  );

/** The tips of an item that is counted: what the player owns, the description, `buttons`, and the get-ways. */
export const countedTips = <C extends Child[]>(...buttons: C) =>
  tipsPanel(
    tipsHead(
      row(
        'numGroup',
        { gap: 4 },
        label('', '拥有：', { style: 'lightNote', fontSize: 22 }),
        label('numLabel', { style: 'light' }),
      ),
    ),
    group(
      { width: '100%', minHeight: 96 },
      label('descLabel', { left: 16, right: 16, style: 'light', lineSpacing: 10 }),
    ),
    picture('ui_divider', { width: '100%', height: 16, alpha: 0.7 }),
    row('btnGroup', { gap: 40 }, ...buttons),
    widget('getWays', GetWayList, { width: '100%' }),
  );
