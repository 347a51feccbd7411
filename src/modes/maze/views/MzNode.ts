import { discardChildren, Widget } from '#framework';
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, label, picture, row, widget } from '#ui';

export const NODE = { width: 200, height: 130 };
/** The point of the stone on which a figure stands. */
export const FEET = { x: 100, y: 74 };

export interface NodeLook {
  /** The picture of the stone. Without it nothing is drawn. */
  tile?: string;
  picture?: string;
  model?: number;
  power?: number;
  /** The picture of the chest that the guard leaves when it is beaten. */
  chest?: string;
  /** The id of a looping effect beneath the stone. */
  glow?: number;
}

const skin = defineSkin(
  'maze/MzNodeSk',
  { ...NODE, solid: true, touchChildren: false },
  image('tileImg', { fill: true }),
  group('glowGroup', FEET),
  image('eventImg', { size: 116, centerX: 0, y: -26 }),
  group('figureGroup', FEET, widget('figure', HeroFigure, { scale: 0.72 })),
  row(
    'powerGroup',
    { centerX: 0, y: 78, height: 30, padding: [0, 12], gap: 4, align: 'center' },
    picture('ui_panel_shade', { fill: true }),
    image('chestImg', { size: 28 }),
    label('powerLab', { style: 'outlinedSmall' }),
  ),
);

/** One stepping stone of the path, with the figure or the picture of its event. */
export class MzNode extends Widget.of(skin) {
  private glow: number | undefined;

  show({ tile = '', picture = '', model, power, chest = '', glow }: NodeLook): void {
    const { tileImg, glowGroup, eventImg, figureGroup, figure, powerGroup, chestImg, powerLab } = this.parts;
    this.visible = tile !== '';
    tileImg.source = tile;
    eventImg.source = picture;
    figureGroup.visible = Boolean(model);
    if (model) figure.show({ base_id: model });
    powerGroup.visible = Boolean(power);
    chestImg.source = chest;
    chestImg.visible = chest !== '';
    powerLab.text = `战力 ${power ?? 0}`;
    if (glow === this.glow) return;
    this.glow = glow;
    discardChildren(glowGroup);
    if (glow) playEffect(glowGroup, glow, { loop: true });
  }
}
