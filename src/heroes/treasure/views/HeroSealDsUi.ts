/*
 * Compares a hero's current master level with the next one, for strengthening or refining by tab.
 * `EVT88` says which hero to show, and `EVT64` redraws that hero after a change. The view keeps
 * only the hero's id: `draw` reads the worn pair afresh and derives the levels from it, so nothing
 * here can go stale.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, heading, label, list, nested, picture, row, tabStrip } from '#ui';
import { attrText } from '../../equipment/pieces';
import { TREASURE_POSITIONS } from '../../equipment/slots';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { TRACK_NAMES, Track } from '../growth';
import { MASTER_TRACKS, masterAttrs, masterLevel, mastersOf } from '../treasureRules';
import { HSDPIt } from './HSDPIt';

/**
 * Both panels use the same label names. Nesting keeps them apart, as `cur` and `next`, each with
 * its own `parts`.
 */
const levelPanel = <Name extends string>(name: Name, style: 'body' | 'good') =>
  nested(
    name,
    { layout: 'column', width: '100%', height: 232, padding: [16, 8], gap: 6, align: 'center' },
    picture('ui_panel_well', { fill: true }),
    label('levLabel', { style: 'accent', fontSize: 22 }),
    label('needLabel', { style: 'note' }),
    label('attrLabel', { style, lineSpacing: 10 }),
  );

const skin = defineSkin(
  'hero/seal/HeroSealDsUiSkin',
  dialog(
    { title: '宝器大师', gap: 12 },
    tabStrip('tabBar', ['宝器强化', '宝器精炼']),
    heading('progressTitle'),
    list('progressList', HSDPIt, { width: '100%', gap: 4 }),
    heading('levTitle'),
    row(
      { width: '100%', gap: 4 },
      levelPanel('cur', 'body'),
      picture('ui_arrow', { size: 32 }),
      levelPanel('next', 'good'),
    ),
  ),
);

/** A hero's two master levels, and what is missing for the next ones. */
export class HeroSealDsUi extends ViewUiBase.of(skin) {
  private readonly masters = HeroCtrl.gInst().masters;
  private heroId = 0;

  constructor() {
    super();
    const { window, closeBtn, tabBar } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    tabBar.on('change', this.draw, this);
    this.aDEvtLit(this.masters, 'EVT88', (heroId) => {
      this.heroId = heroId;
      tabBar.selectedIndex = 0;
      // Drawn explicitly, because the tab index doesn't change when the first tab was already
      // selected.
      this.draw();
    });
    this.aDEvtLit(this.masters, 'EVT64', this.draw);
  }

  private draw(): void {
    const { parts } = this;
    const worn = this.masters.pairOf(this.heroId);
    const type = MASTER_TRACKS[parts.tabBar.selectedIndex] ?? Track.strengthen;
    const name = TRACK_NAMES[type];
    // The master level isn't stored but worked out from the lower treasure of the pair, so an
    // empty position holds it down.
    const level = masterLevel(worn, type);
    // At master level 0 for refining, row 1 requires 2, and a treasure at level 1 shows 1/2. Past
    // the last row the requirement is 0, which the progress rows take as complete.
    const max_value = mastersOf(type).row(level + 1)?.need_lev ?? 0;
    parts.progressTitle.text = `${name}进度`;
    parts.levTitle.text = `宝器${name}大师等级`;
    parts.progressList.items = TREASURE_POSITIONS.map((pos) => ({
      type,
      pos,
      max_value,
      sealData: worn.find((each) => each.pos === pos),
    }));
    // Step 0 is the current level and step 1 the next. At the highest level the second lookup
    // finds no row, and that panel says so instead of naming a level.
    for (const [step, { parts: panel }] of [parts.cur, parts.next].entries()) {
      const master = mastersOf(type).row(level + step);
      panel.levLabel.text = master ? `宝器${name}大师 ${master.lev} 级` : `宝器${name}大师已满级`;
      // A requirement of 0 and a missing row both leave a single space, so the label is never
      // empty.
      panel.needLabel.text = master?.need_lev ? `(全身宝器${name} ${master.need_lev} 级)` : ' ';
      panel.attrLabel.text = masterAttrs(master)
        .map((attr) => attrText(attr))
        .join('\n');
    }
  }
}
