import { type Child, column, group, image, label, panel, picture, roundButton, row, widget } from '#ui';
import { GetWayList } from '../getWay/GetWayList';
import { ItemSlot } from '../widgets/ItemSlot';

/**
 * The header of an item's tips: its slot and name, with `children` below the name. `titleImg` is a background that
 * depends on the quality.
 */
export const tipsHead = <C extends Child[]>(...children: C) =>
  row(
    { width: '100%', padding: [12, 12], gap: 20 },
    image('titleImg', { fill: true }),
    widget('goodsItem', () => new ItemSlot(true), { isShowNum: false }),
    column({ width: '100%', gap: 8, align: 'start' }, label('nameLabel'), ...children),
  );

/** The dark panel that all item tips use. Its parts are `uiGroup`, the panel itself, and `closeBtn`. */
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

/**
 * Tips for items of which the player can own several. They show how many, the description, `buttons`, and where to get
 * more.
 */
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
