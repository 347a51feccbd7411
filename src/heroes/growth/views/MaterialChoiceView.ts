/*
 * The base of a popup for choosing heroes as material: a grid of candidates, a count and links to
 * places where more can be found. A subclass passes in its row class, calls offer with the
 * candidates and their node, and then showCount. That order matters, because showCount prints the
 * need that offer stores. The clear, auto and confirm buttons get their handlers from the
 * subclass.
 */
import { openPlace, ViewUiBase } from '#framework';
import { button, defineSkin, dialog, emptyNote, label, type RowClass, row, spacer, text } from '#ui';
import { heroGrid } from '../../widgets/heroGrid';
import type { MaterialNode } from '../materials';

/**
 * A function and not a constant, because the grid is built from the row class that each subclass
 * brings. Its return type also gives the view its typed parts.
 */
const skinOf = <Item>(cardRow: RowClass<Item>) =>
  defineSkin(
    'hero/HeroChoiceUiSkin',
    dialog(
      { title: '选择武将', width: 708, height: 900, padding: [80, 34, 44], gap: 8 },
      heroGrid('list', cardRow),
      row(
        { width: 620, gap: 8 },
        label('countLabel', { style: 'strong' }),
        spacer(),
        text('获取途径', { style: 'note' }),
        button('recruitBtn', '招募', { size: 'small' }),
        button('officeBtn', '将军府', { size: 'small' }),
      ),
      row(
        { gap: 10 },
        button('clearBtn', '清空'),
        button('autoBtn', '自动选择'),
        button('okBtn', '确定', { tone: 'primary' }),
      ),
      emptyNote('empty', '没有符合条件的武将', { centerY: -70 }),
    ),
  );

/** The popup in which the player chooses heroes as material, with links to places where more can be found. */
export class MaterialChoiceView<Item> extends ViewUiBase<ReturnType<typeof skinOf<Item>>> {
  /**
   * How many heroes the current slot needs; 0 until the first offer.
   */
  private need = 0;

  constructor(cardRow: RowClass<Item>) {
    super(skinOf(cardRow));
    const { closeBtn, recruitBtn, officeBtn } = this.parts;
    this.popup({ close: closeBtn, isForm: true });
    // Hiding is passed along as a callback, so it is openPlace that decides when this popup goes.
    this.tap(recruitBtn, () => openPlace('recruit', () => this.onHide()));
    this.tap(officeBtn, () => openPlace('office', () => this.onHide()));
  }

  protected offer(candidates: Item[], { num }: MaterialNode): void {
    this.need = num;
    this.parts.list.items = candidates;
    this.parts.empty.visible = candidates.length === 0;
  }

  protected showCount(chosen: number): void {
    this.parts.countLabel.text = `已选择：${chosen}/${this.need}`;
  }
}
