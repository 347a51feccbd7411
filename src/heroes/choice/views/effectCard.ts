import { ItemSlot } from '#items/widgets/ItemSlot';
import { type Child, card, column, label, row, widget } from '#ui';

/** A list card with an item, its name with `marks` beside it, what it does, and `actions` at the right. */
export const effectCard = <Marks extends Child, C extends Child[]>(marks: Marks, ...actions: C) =>
  card(
    { minHeight: 136, gap: 12 },
    widget('item', ItemSlot),
    column(
      { width: '100%', gap: 4, align: 'start' },
      row({ gap: 8 }, label('nameLabel'), marks),
      label('descLabel', { style: 'small', width: '100%' }),
    ),
    ...actions,
  );
