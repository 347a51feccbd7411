import type { Point } from '#engine';
import { assign } from '#engine/assign';
import { Widget } from '#framework';
import { getHName } from '#heroes/roster/rosterRules';
import { heroBases } from '#heroes/roster/tables';
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { defineSkin, group, image, label, picture, row, widget } from '#ui';
import type { SideHero } from '../records';

const FEET = { x: 78, y: 122 };
const SCALE = 0.7;
/** The distance from a puppet's feet to its waist, where the finger holds it. */
const GRIP = 56;

const skin = defineSkin(
  'warlords/WarlMItemSk',
  { width: 156, height: 152, solid: true, touchChildren: false },
  picture('zy_pic_tai', { centerX: 0, top: FEET.y - 22 }),
  image('lightImg', 'ui_selection', { fill: true, visible: false }),
  group('modelGroup', FEET, widget('figure', HeroFigure)),
  row(
    'infoGroup',
    { centerX: 0, bottom: 0, gap: 2 },
    image('camp', { size: 24 }),
    label('nameLab', { style: 'outlinedSmall', fontSize: 18 }),
  ),
);

/** A position of a line-up, with the hero on it. */
export class WarlMItem extends Widget.of(skin) {
  hero: SideHero | undefined;

  constructor(isMirrored: boolean) {
    super();
    this.parts.modelGroup.scaleX = isMirrored ? -SCALE : SCALE;
    this.parts.modelGroup.scaleY = SCALE;
  }

  updateData(hero: SideHero | undefined): void {
    const { modelGroup, infoGroup, figure, camp, nameLab } = this.parts;
    const kind = hero && heroBases.row(hero.base_id);
    this.hero = hero;
    modelGroup.visible = infoGroup.visible = kind !== undefined;
    if (!hero || !kind) return;
    figure.show(hero);
    camp.source = `sys_icon_zy${kind.realm}`;
    nameLab.text = `${getHName(hero.wakeLev, kind.name)} ${hero.lev}级`;
  }

  setLigthImgStatus(isLit: boolean): void {
    this.parts.lightImg.visible = isLit;
  }

  /** Hangs the puppet from a point of the stage. Without a point, it returns to its place. */
  holdAt(point?: Point): void {
    const local = point && this.globalToLocal(point.x, point.y + GRIP);
    assign(this.parts.modelGroup, { x: (local ?? FEET).x, y: (local ?? FEET).y, alpha: point ? 0.5 : 1 });
  }
}
