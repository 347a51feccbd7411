import { ViewUiBase } from '#framework';
import { defineSkin, dialog, group, label, type RowClass, scrollList, tabStrip, widget } from '#ui';
import { EmptyList } from './EmptyList';

interface Log<Item> {
  title: string;
  Row: RowClass<Item>;
  tabs?: readonly string[];
  /**
   * Requests the items of a tab. It is called when the dialog opens, when the player changes tabs, and after a
   * reconnect.
   */
  ask?(tab: number): unknown;
  empty?: string;
}

const skinOf = <Item>({ title, Row, tabs = [], empty = '暂无记录' }: Log<Item>) =>
  defineSkin(
    'kit/LogView',
    dialog(
      { title, width: 680, height: 1020, padding: [76, 44, 40], gap: 8 },
      tabStrip('tabs', [...tabs], { kind: 'inner', visible: tabs.length > 0 }),
      label('noteLab', { style: 'accent', align: 'center', width: '100%', visible: false }),
      group(
        { width: '100%', height: '100%' },
        scrollList('list', Row, { fill: true, gap: 4 }),
        widget('empty', () => new EmptyList(empty)),
      ),
    ),
  );

/**
 * The base class for dialogs with a single list, such as one of past fights. The subclass listens for the data and
 * passes it to `show`.
 */
export class LogView<Item> extends ViewUiBase<ReturnType<typeof skinOf<Item>>> {
  constructor(private readonly log: Log<Item>) {
    super(skinOf(log));
    const { window, closeBtn, tabs, list } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    tabs.selectedIndex = 0;
    tabs.on('change', () => {
      list.scrollToIndex(0);
      this.ask();
    });
  }

  override onCreate(): void {
    super.onCreate();
    this.ask();
  }

  override onReconnect(): void {
    if (this.log.ask) this.ask();
    else super.onReconnect();
  }

  /** Shows the items. `note` is a plain text above the list. */
  show(items: readonly Item[], note = ''): void {
    const { list, empty, noteLab } = this.parts;
    list.items = items;
    empty.showFor(items);
    noteLab.text = note;
    noteLab.visible = note !== '';
  }

  private ask(): void {
    this.log.ask?.(this.parts.tabs.selectedIndex);
  }
}
