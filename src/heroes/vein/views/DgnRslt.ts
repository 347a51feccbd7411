/*
 * Presents the result of entering the vein: a turning light behind the hero's figure, and a list
 * that compares values outside and inside. The constructor sets the fixed texts and the animation,
 * and EVT10 then supplies the hero and the lines through fill.
 */
import { Tween } from '#engine';
import { gLang, ViewUiBase } from '#framework';
import { bannerPanel, unfold } from '#render/bannerPanel';
import { defineSkin, group, image, label, list, picture, strip, widget } from '#ui';
import { HERO_CLOTH, sourceOf } from '../../roster/sheets';
import { HeroFigure } from '../../widgets/HeroFigure';
import { DgnCtrl, type SeatedHero } from '../DgnCtrl';
import { ComparisonRow } from './ComparisonRow';

const TURN_MS = 3000;

const skin = defineSkin(
  'dragon/DgnRsltSk',
  bannerPanel(
    '',
    group(
      { width: '100%', height: 368 },
      picture(sourceOf(HERO_CLOTH), { fill: true }),
      image('light', 'ui_radiance', { size: 340, center: true, anchorCenter: true }),
      widget('figure', HeroFigure, { centerX: 0, bottom: 56, scale: 1.5 }),
      strip({ centerX: 0, bottom: 6 }, label('noteLabel', { style: 'outlined' })),
    ),
    list('lines', ComparisonRow, { width: '100%', gap: 4 }),
  ),
);

/** Shows what a hero has gained by entering the vein. */
export class DgnRslt extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { titleLabel, noteLabel, light } = this.parts;
    this.popup({ black: true });
    unfold(this.parts);
    titleLabel.text = gLang(8539);
    noteLabel.markup = gLang(8508);
    // A full turn ends at the angle where it began, so the loop repeats without a visible jump.
    Tween.of(light, { loop: true }).to({ rotation: 360 }, TURN_MS);
    this.aDEvtLit(DgnCtrl.gInst(), 'EVT10', this.fill);
  }

  private fill({ hero, oldLv, lines }: SeatedHero): void {
    // oldLv is the level outside the vein and hero.lev the one inside, so the level can be listed
    // ahead of the other lines in the same shape.
    const level = { title: '等级', outside: `${oldLv}级`, inside: `${hero.lev}级` };
    // The spread makes a copy, so setting skin_id to 0 affects the figure alone.
    this.parts.figure.show({ ...hero, skin_id: 0 });
    this.parts.lines.items = [level, ...lines].map(({ title, outside, inside }) => [title, outside, inside]);
  }
}
