/*
 * Draws one hero as a head beside its name, power and an optional note. The offer rows, the
 * player's own rows and the card of the lent hero all share it, and each fills it through `show`,
 * which overwrites every part.
 */
import { Widget } from '#framework';
import { HeroConst } from '#heroes/roster/HeroConst';
import type { HeroData } from '#heroes/roster/HeroData';
import { getHName } from '#heroes/roster/rosterRules';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import { column, defineSkin, image, label, row, widget } from '#ui';

type Shown = Pick<HeroData, 'base_id' | 'star' | 'lev' | 'name' | 'career' | 'fc' | 'wakeLev'>;

const skin = defineSkin(
  'endlesstrial/AssistLineSk',
  { layout: 'row', width: '100%', gap: 12 },
  widget('head', ComHeroHeadSlot, { scale: 0.9 }),
  column(
    { width: '100%', align: 'start', gap: 2 },
    row({ gap: 6 }, image('careerImg', { size: 28 }), label('nameLab', { style: 'strong' })),
    label('powerLab', { style: 'accent', fontSize: 22 }),
    label('noteLab', { style: 'note', width: '100%', maxLines: 1 }),
  ),
);

/** A hero in the assist window: its head, name and power, with a note beneath. */
export class AssistLine extends Widget.of(skin) {
  show(hero: Shown, note = ''): void {
    const { head, careerImg, nameLab, powerLab, noteLab } = this.parts;
    head.updateData(hero);
    // A career without an icon gives an empty source instead of `undefined`.
    careerImg.source = HeroConst.HCICONLS2_SGC[hero.career] ?? '';
    nameLab.text = getHName(hero.wakeLev, hero.name);
    powerLab.text = `战力：${hero.fc}`;
    noteLab.text = note;
    // Set on every call, so a line that had a note before loses it when the next hero comes
    // without one.
    noteLab.visible = note !== '';
  }
}
