/*
 * Compares a hero's present star with the next one: stars, level cap, four attributes and the
 * talent gained, above the bench with the cost. showHero fills in what it can work out at once and
 * asks for the next star's attributes with send20009. EVT57 brings them later, and showAttrs then
 * fills in the right-hand values. Material is put in automatically when a hero is shown and again
 * after EVT56.
 */
import { ViewUiBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { defineSkin, image, label, nested, picture, repeat, row, spacer, text, tiles, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { type Attr, attrValue, type HeroData } from '../../roster/HeroData';
import type { HeroPage } from '../../roster/views/HeroPage';
import { HeroStars } from '../../widgets/HeroStars';
import { gHLevLimit } from '../levels';
import { starTalentText } from '../talents';
import { MaterialBench } from './MaterialBench';

const arrow = (size = 22) => picture('ui_arrow', { size });

const skin = defineSkin(
  'hero/HeroStarUpUiSkin',
  { layout: 'column', gap: 4 },
  row(
    { width: '100%', height: 44, gap: 4, justify: 'center' },
    widget('stars', HeroStars),
    arrow(28),
    widget('nextStars', HeroStars),
    row(
      'capGroup',
      { width: 260, gap: 4 },
      spacer(),
      text('等级上限'),
      label('cap'),
      arrow(),
      label('nextCap', { style: 'newfontStyle34' }),
    ),
  ),
  tiles(
    { columns: 2, gap: 8, lineGap: 4 },
    repeat('attr', 4, (name) =>
      nested(
        name,
        { layout: 'row', width: 284, height: 40, padding: [0, 8], gap: 6 },
        picture('ui_panel_well', { fill: true }),
        image('icon'),
        label('now', { width: '100%' }),
        arrow(),
        label('next', { width: '100%', style: 'newfontStyle34' }),
      ),
    ),
  ),
  label('talentLabel', { style: 'newfontStyle31', height: 34 }),
  widget('bench', MaterialBench),
);

/** The star-up page: what the next star gives, and what it costs. */
export class HeroStarUpUi extends ViewUiBase.of(skin) implements HeroPage {
  private readonly ctrl = HeroCtrl.gInst();
  private hero: HeroData | undefined;

  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'EVT57', (id, attrs) => {
      // Drops an answer about a hero the player has since left, or its values would stand beside
      // another hero's.
      if (id === this.hero?.id) this.showAttrs(attrs);
    });
    // The reply to a star-up clears the chosen material, even if it was chosen for the next star. So choose material
    // again.
    this.aDEvtLit(this.ctrl, 'EVT56', () => {
      // A hidden page leaves the chosen material alone.
      if (this.visible) this.autoPut();
    });
  }

  showHero(hero: HeroData): void {
    const { stars, nextStars, capGroup, cap, nextCap, talentLabel, bench } = this.parts;
    const { starUp } = this.ctrl;
    const { id, base_id, star, stage, wakeLev } = hero;
    const cost = starUp.costOf(hero);
    if (!cost) return;
    // Set before the calls below, since showAttrs, autoPut and the EVT57 handler all read this
    // field.
    this.hero = hero;
    stars.show(star, wakeLev);
    nextStars.show(star + 1, wakeLev);
    capGroup.visible = wakeLev === 0;
    cap.text = String(gHLevLimit(star, stage, wakeLev)?.star_lev_limit ?? '');
    // Only the star goes up by one, so a hero at star 4 is looked up at star 5 with the same stage
    // and wake level.
    nextCap.text = String(gHLevLimit(star + 1, stage, wakeLev)?.star_lev_limit ?? '');
    talentLabel.text = `激活天赋：${starTalentText(base_id, star + 1) ?? '无'}`;
    // Blanks the next values until the answer comes, so that those of the previous hero don't
    // linger.
    this.showAttrs([]);
    bench.show(cost, wakeLev > 0 ? '升 阶' : '升 星', () => starUp.send20006(id));
    starUp.send20009(id, star + 1);
    this.autoPut();
  }

  updateGoods(): void {
    this.parts.bench.refresh();
  }

  private autoPut(): void {
    // With no hero or no cost this passes an empty list.
    this.ctrl.materials.autoPut((this.hero && this.ctrl.starUp.costOf(this.hero)?.nodes) ?? []);
  }

  private showAttrs(next: Attr[]): void {
    for (const [index, { parts }] of this.parts.attr.entries()) {
      // The slot's position decides which attribute it shows. A position missing from the table
      // falls back to key 0.
      const key = AttrNameConst.ATTR_POS_INDEX[index] ?? 0;
      parts.icon.source = `sys_attr_icon_${key}`;
      // An undefined value gives an empty label, while a real 0 is still printed as 0.
      parts.now.text = String(attrValue(this.hero?.attr_list ?? [], key) ?? '');
      parts.next.text = String(attrValue(next, key) ?? '');
    }
  }
}
