/*
 * Shows the statistics of both sides in two lists under shared tabs. Data arrives through
 * controller events: fill stores the two sides and chooses the tabs, and showPage then puts the
 * rows of one tab into the lists. A tab change only informs the controller; the lists follow when
 * SELECT_COUNT_EVT arrives. The sides must be filled before a page is selected, or both lists stay
 * empty.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, label, list, picture, type RowClass, row, tabStrip } from '#ui';
import { FightCtrl } from '../FightCtrl';
import { MAX_ACTOR_COUNT } from '../scene/slots';
import type { ArtifactStatRow, HeroStatRow, SideStatistics } from '../statistics';
import { FightArtiEffectItem } from './FightArtiEffectItem';
import { FightCountItem } from './FightCountItem';
import { FightEffectItem } from './FightEffectItem';
import { ROW_HEIGHT } from './statisticsRow';

type Row = HeroStatRow | ArtifactStatRow;

interface Page {
  caption: string;
  rowClass: RowClass<Row>;
  /**
   * The field of SideStatistics that the page reads; rowClass has to be able to draw the rows of
   * that field.
   */
  rows: 'heroes' | 'artifacts';
}

const DAMAGE: Page = { caption: '伤害治疗', rowClass: FightCountItem, rows: 'heroes' };
const ARTIFACTS: Page = { caption: '神器效果', rowClass: FightArtiEffectItem, rows: 'artifacts' };
const EFFECTS: Page = { caption: '特性效果', rowClass: FightEffectItem, rows: 'heroes' };

const SIDE_WIDTH = 304;

const sideName = <Name extends string>(name: Name, tone: 'red' | 'blue') =>
  row(
    { width: SIDE_WIDTH, height: 40, padding: [0, 24, 0, 16] },
    picture(`ui_tag_${tone}`, { fill: true }),
    label(name, { style: 'outlined', width: '100%', maxLines: 1 }),
  );

const skin = defineSkin(
  'fight/FightCountUiSkin',
  dialog(
    { title: '战斗统计', width: 696, padding: [76, 40, 36], gap: 8 },
    tabStrip('tabs', [], { tabWidth: 168 }),
    row({ gap: 8 }, sideName('leftName', 'red'), sideName('rightName', 'blue')),
    row(
      { gap: 8, align: 'start', minHeight: ROW_HEIGHT * 3 },
      list('leftList', DAMAGE.rowClass, { width: SIDE_WIDTH }),
      list('rightList', DAMAGE.rowClass, { width: SIDE_WIDTH }),
    ),
  ),
);

/** The statistics of a fight: what each hero and artifact has achieved, with the two sides next to each other. */
export class FightCountUi extends ViewUiBase.of(skin) {
  /**
   * Left side first, then right. showPage pairs them with the lists by index.
   */
  private sides: SideStatistics[] = [];
  private pages = [DAMAGE, EFFECTS];

  constructor() {
    super();
    const ctrl = FightCtrl.gInst();
    const { tabs, closeBtn } = this.parts;
    this.popup({ close: closeBtn });
    // The controller counts tabs from 1, the tab strip from 0.
    tabs.on('change', () => ctrl.selectCountStatus(tabs.selectedIndex + 1), this);
    this.aDEvtLit(ctrl, 'INIT_COUNT_UI_EVT', this.fill);
    this.aDEvtLit(ctrl, 'SELECT_COUNT_EVT', this.showPage);
  }

  private fill(left: SideStatistics, right: SideStatistics): void {
    const { tabs, leftName, rightName, leftList } = this.parts;
    this.sides = [left, right];
    const hasArtifacts = this.sides.some(({ artifacts }) => artifacts.length > 0);
    // The artifact tab exists only if a side has artifacts, so tab 2 means ARTIFACTS in one fight
    // and EFFECTS in another.
    this.pages = hasArtifacts ? [DAMAGE, ARTIFACTS, EFFECTS] : [DAMAGE, EFFECTS];
    tabs.labels = this.pages.map(({ caption }) => caption);
    leftName.text = left.name;
    rightName.text = right.name;
    // Every tab gets the same height, so that the window does not change its size.
    leftList.minHeight = ROW_HEIGHT * Math.min(Math.max(left.heroes.length, right.heroes.length), MAX_ACTOR_COUNT);
  }

  private showPage(tab: number): void {
    const { tabs, leftList, rightList } = this.parts;
    // A number beyond the last tab falls back to the damage page.
    const page = this.pages[tab - 1] ?? DAMAGE;
    tabs.selectedIndex = tab - 1;
    for (const [index, rows] of [leftList, rightList].entries()) {
      rows.rowClass = page.rowClass;
      // Rows after the sixth are dropped, in line with the height that fill reserves.
      rows.items = this.sides[index]?.[page.rows].slice(0, MAX_ACTOR_COUNT) ?? [];
    }
  }
}
