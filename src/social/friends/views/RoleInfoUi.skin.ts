/*
 * Lays out the dialog with a player's card: the portrait and texts on top, then the line-up, the
 * artifacts and a row of buttons. Buttons for opposite states, such as blocking and unblocking,
 * are all present, and the view that uses the skin decides which are visible.
 */
import { EWayType } from '#items/tips/TipsConst';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { LineUpPreview } from '#kit/player/LineUpPreview';
import { button, column, defineSkin, dialog, heading, label, panel, repeat, row, widget } from '#ui';

/**
 * `as const` keeps the type of `size` at the literal 'small', where it would otherwise widen to
 * string.
 */
const small = { size: 'small' } as const;

/**
 * `repeat` makes six slots under the name `item`, which the view fills by index. `artifactGroup`
 * and `btnGroup` have names so that the view can hide each as a whole.
 */
export const skin = defineSkin(
  'friend/RoleInfoUiSk',
  dialog(
    { title: '玩家信息', width: 680, gap: 12 },
    panel(
      { width: '100%' },
      row(
        { width: '100%', gap: 16 },
        widget('head', () => new HeadSlot(true)),
        column(
          { width: '100%', align: 'start', gap: 6 },
          label('nameLabel', { style: 'strong', fontSize: 28 }),
          label('fightLabel', { style: 'accent' }),
          row({ gap: 32 }, label('guildLabel'), label('danLabel')),
        ),
      ),
    ),
    heading('lineUpLabel'),
    widget('heroGroup', LineUpPreview),
    column(
      'artifactGroup',
      { gap: 8 },
      heading('', '神器'),
      row(
        { gap: 8 },
        repeat(
          'item',
          6,
          (name) => widget(name, () => new ItemSlot(true), { scale: 0.84, wayType: EWayType.backpack }),
          0,
        ),
      ),
    ),
    row(
      'btnGroup',
      { gap: 4 },
      button('reportBtn', '举报', { ...small, minWidth: 120 }),
      button('blockBtn', '加黑名单', { ...small, tone: 'danger' }),
      button('unblockBtn', '黑名单', { ...small, tone: 'danger' }),
      button('deleteBtn', '删除好友', { ...small, tone: 'danger' }),
      button('addBtn', '加好友', small),
      button('fightBtn', '切磋', { ...small, tone: 'primary' }),
    ),
  ),
);
