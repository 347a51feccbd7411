/*
 * Shows the player's heroes one realm at a time. Selecting a realm tab passes the realm to the
 * controller, while the list itself comes in through EVT26, which fills the grid, toggles the
 * empty note and updates the count.
 */
import { ViewUiBase } from '#framework';
import { entranceOf } from '#framework/places';
import { button, defineSkin, emptyNote, label, roundButton, row, spacer, text, widget } from '#ui';
import { heroGrid } from '../../widgets/heroGrid';
import { RealmTabs } from '../../widgets/RealmTabs';
import { HeroCtrl } from '../HeroCtrl';
import { HeroItemRemderer } from './HeroItemRemderer';

const skin = defineSkin(
  'hero/HBagUiSk',
  { layout: 'column', gap: 4 },
  widget('realms', RealmTabs),
  heroGrid('itemGroup', HeroItemRemderer),
  row(
    { width: 632, gap: 8 },
    text('武将数量', { style: 'body' }),
    label('countLabel', { style: 'accent' }),
    roundButton('addBtn', 'add'),
    spacer(),
    button('embattleBtn', '布阵', { tone: 'primary' }),
  ),
  emptyNote('empty', '这个阵营还没有武将'),
);

/** The roster page of the hero window, with the player's heroes. */
export class HBagUi extends ViewUiBase.of(skin) {
  private readonly ctrl = HeroCtrl.gInst();

  constructor() {
    super();
    const { realms, itemGroup, addBtn, embattleBtn, empty } = this.parts;
    this.tap(addBtn, () => this.ctrl.openHeroBuyGirdUi());
    this.tap(embattleBtn, () => entranceOf('lineUp').open());
    this.aDEvtLit(this.ctrl, 'EVT27', this.showCount);
    this.aDEvtLit(this.ctrl, 'EVT26', (heroes) => {
      itemGroup.items = heroes;
      empty.visible = heroes.length === 0;
      this.showCount();
    });
    realms.onSelect = (realm) => {
      this.ctrl.gDtByRlm(realm);
      itemGroup.scrollToIndex(0);
    };
    // Comes last, so that a list sent during this first selection finds the handler and the EVT26
    // listener already in place.
    realms.select(0);
  }

  /**
   * Counts the rows in the grid, so EVT26 must assign the items first. With 12 heroes and a `maxN`
   * of 100 it reads "12/100".
   */
  private showCount(): void {
    this.parts.countLabel.text = `${this.parts.itemGroup.items.length}/${this.ctrl.maxN}`;
  }
}
