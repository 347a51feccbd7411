/*
 * Shows the choice window for one kind of item, with a tab for each page. EVT77 brings the kind:
 * offer() writes its texts and opens the bag page. selectPage() then clears the list and asks the
 * choice controller for that page, and showRows() fills the list when EVT78 delivers rows. EVT64
 * is passed on to the controller's followBag().
 */
import { openPlace, ViewUiBase } from '#framework';
import { button, column, defineSkin, dialog, group, label, picture, row, scrollList, tabStrip, text } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { type ChoiceKind, ChoicePage, type WornChoiceRow } from '../ChoiceConst';
import { HCSRItem } from './HCSRItem';

const skin = defineSkin(
  'hero/HCSUiSk',
  dialog(
    { width: 680, height: 960, gap: 8 },
    tabStrip('tabs', [], { tabWidth: 200 }),
    group(
      { width: '100%', height: '100%' },
      scrollList('list', HCSRItem, { fill: true, gap: 8 }),
      column(
        'emptyGroup',
        { center: true, gap: 16, visible: false },
        picture('ui_empty'),
        label('emptyLabel', { style: 'note', fontSize: 24 }),
        row(
          'linkGroup',
          { gap: 12 },
          text('前往', { style: 'large' }),
          button('linkBtn'),
          label('linkVerb', { style: 'large' }),
        ),
      ),
    ),
  ),
);

/** The items that could fill a slot: those in the bag, and those that other heroes wear. */
export class HCSUi extends ViewUiBase.of(skin) {
  private readonly choice = HeroCtrl.gInst().choice;

  constructor() {
    super();
    const { window, closeBtn, tabs, list } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    tabs.on('change', (page) => {
      // The pages share one list, so the scroll position of the old page would otherwise carry
      // over to the new one.
      list.scrollToIndex(0);
      this.selectPage(page);
    });
    this.aDEvtLit(this.choice, 'EVT77', this.offer);
    this.aDEvtLit(this.choice, 'EVT78', this.showRows);
    this.aDEvtLit(this.choice, 'EVT64', () => this.choice.followBag());
  }

  private offer(kind: ChoiceKind): void {
    const { titleLabel, tabs, linkBtn, linkVerb } = this.parts;
    titleLabel.text = kind.title;
    tabs.labels = kind.tabs;
    linkBtn.label = kind.link;
    linkVerb.text = kind.linkVerb;
    // The place depends on the kind, so the tap is set anew with each offer. Closing this window
    // is left to the callback given to openPlace().
    this.tap(linkBtn, () => openPlace(kind.source, () => this.choice.closeHeroChoiceSilkUi()));
    this.selectPage(ChoicePage.bag);
  }

  private selectPage(page: number): void {
    const { tabs, list, emptyGroup, emptyLabel, linkGroup } = this.parts;
    tabs.selectedIndex = page;
    // The old rows and the empty notice go before the request, so that neither is shown under the
    // new tab. showRows() turns the notice on again if no rows come.
    list.items = [];
    emptyGroup.visible = false;
    emptyLabel.text = this.choice.kind?.empty[page] ?? '';
    // The way to a source is offered on the bag page only. The other page shows just its text when
    // it is empty.
    linkGroup.visible = page === ChoicePage.bag;
    this.choice.gHCSilkDt(page);
  }

  private showRows(rows: WornChoiceRow[]): void {
    this.parts.list.items = rows;
    this.parts.emptyGroup.visible = rows.length === 0;
  }
}
