/*
 * Sets a hero's name and level cap beside those it would have once woken, with the cost below.
 * showHero works out both sides and gives the bench the cost, the caption and the request to send.
 * updateGoods redraws just the bench, as the names and caps don't depend on the player's goods.
 */
import { ViewUiBase } from '#framework';
import { column, defineSkin, label, picture, row, text, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroData } from '../../roster/HeroData';
import { getHName } from '../../roster/rosterRules';
import type { HeroPage } from '../../roster/views/HeroPage';
import { levelCapOf } from '../levels';
import { MaterialBench } from './MaterialBench';

const side = { width: 240, gap: 4, solid: true } as const;
const talentLink = (icon: string, caption: string) =>
  row({ gap: 4 }, picture(icon, { size: 56 }), text(caption, { style: 'good' }));

const skin = defineSkin(
  'hero/HeroGodSkin',
  { layout: 'column', gap: 8 },
  row(
    { width: '100%', height: 168, justify: 'center' },
    picture('ui_panel_well', { fill: true }),
    column(
      'before',
      side,
      label('nameLabel', { style: 'heading' }),
      label('capLabel'),
      talentLink('sys_icon_tbtianfu', '当前天赋'),
    ),
    picture('ui_arrow', { size: 48 }),
    column(
      'after',
      side,
      label('wokenName', { style: 'heading' }),
      label('wokenCap', { style: 'newfontStyle34' }),
      talentLink('sys_icon_tbtianfu2', '觉醒天赋'),
    ),
  ),
  widget('bench', MaterialBench),
);

/** The wake page: what waking gives, and what it costs. */
export class HeroGodUi extends ViewUiBase.of(skin) implements HeroPage {
  showHero(hero: HeroData): void {
    const { before, after, nameLabel, capLabel, wokenName, wokenCap, bench } = this.parts;
    const { wake } = HeroCtrl.gInst();
    const cost = wake.costOf(hero);
    // With no cost there is no wake to show, and the page is left as it was.
    if (!cost) return;
    nameLabel.text = hero.name;
    wokenName.text = getHName(1, hero.name);
    capLabel.text = `等级上限:  ${levelCapOf(hero) ?? ''}`;
    // Looks up the cap for a copy that differs only in wakeLev, so the difference between the two
    // caps comes from waking alone. A missing cap leaves the place blank.
    wokenCap.text = `等级上限:  ${levelCapOf({ ...hero, wakeLev: 1 }) ?? ''}`;
    // Both columns open the same talents, so the player can tap either side.
    for (const talents of [before, after]) this.tap(talents, () => wake.clickWakeTf(hero.base_id), 0.98);
    bench.show(cost, '觉 醒', () => wake.send20015(hero.id));
  }

  updateGoods(): void {
    this.parts.bench.refresh();
  }
}
