/*
 * Announces a star upgrade in a banner with the horse before and after, the changed figures and
 * the skill of the new star. `EVT34` brings the horse as it is after the upgrade, and `fill`
 * derives the former one from it by taking one star away.
 */
import { ViewUiBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { bannerPanel, unfold } from '#render/bannerPanel';
import { attrLine, defineSkin, label, picture, repeat, row, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { gHrsTlCfg, type Horse } from '../growth';
import { STAR_TITLES, showStarLines, starFigures } from './starLines';

const skin = defineSkin(
  'hero/horse/HrsStarSucSk',
  bannerPanel(
    '升星成功',
    row(
      { gap: 40 },
      widget('oldItem', ItemSlot, { scale: 1.2 }),
      picture('ui_arrow', { size: 48 }),
      widget('newItem', ItemSlot, { scale: 1.2 }),
    ),
    repeat('line', STAR_TITLES.length, (name) => attrLine(name, { width: '100%' })),
    label('skillLabel', { style: 'body', width: '100%' }),
  ),
);

/** Announces a horse's new star. */
export class HrsStarSuc extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ black: true });
    unfold(this.parts);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT34', this.fill);
  }

  private fill(horse: Horse): void {
    const { oldItem, newItem, line, skillLabel } = this.parts;
    const { base_id, star } = horse;
    // A horse that arrives with star 3 is shown here with star 2 and beside it with star 3.
    oldItem.updateData({ base_id, star: star - 1 });
    newItem.updateData({ base_id, star });
    // The former figures use the default rounding, down, and the new ones are rounded up. The two
    // bonuses come straight from the star's row and ignore the rounding.
    showStarLines(line, starFigures({ ...horse, star: star - 1 }), starFigures(horse, Math.ceil));
    skillLabel.markup = `<font color=#b35400>【${star}星激活】：</font>${gHrsTlCfg(base_id, star)?.skill_desc ?? ''}`;
  }
}
