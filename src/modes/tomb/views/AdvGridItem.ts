/*
 * Draws one cell of the tomb's board and passes taps on it to the controller. updateData repaints
 * the cell from its record and can run many times on the same item, so effects need care: the
 * looping glow is started only when absent, and the opening effect depends on wasOpen, the one
 * thing remembered between calls.
 */
import { Ease, Tween } from '#engine';
import { assign } from '#engine/assign';
import { discardChildren, Widget } from '#framework';
import { units } from '#framework/role/tables';
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, label, picture, type TextStyleName, widget } from '#ui';
import { type AdvGridCell, CellType, LEADER_CELL, SIDE, TombEffect, tombPicture } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';
import { foeLevel, foeName, hasFoe } from '../tombRules';

const FOE_STYLES: TextStyleName[] = [
  'newfontStyle164',
  'newfontStyle166',
  'newfontStyle170',
  'newfontStyle173',
  'newfontStyle175',
];
const BOB_MS = 600;

/**
 * Levels count from 1, so level 1 takes the first style; a level outside the list falls back to
 * 'outlined'.
 */
export const foeStyle = (cell: number): TextStyleName => FOE_STYLES[foeLevel(cell) - 1] ?? 'outlined';
/**
 * The result 0 means that no figure is known, and updateData then leaves the figure as it is.
 */
export const figureOf = ({ unit_id }: AdvGridCell): number => units.row(unit_id)?.hero_base_id ?? 0;

/** Whether the cell is in the middle row or column, which have slabs of another stone. */
const isOnCross = (cell: number) => cell % SIDE === LEADER_CELL % SIDE || Math.abs(cell - LEADER_CELL) <= 2;

function slabOf(cell: number): string {
  // This cell passes isOnCross too, so it must be tested first or it would get 'slab2'.
  if (cell === LEADER_CELL) return 'seal';
  return isOnCross(cell) ? 'slab2' : 'slab1';
}

const skin = defineSkin(
  'tomb/AdvGridItemSk',
  { width: 128, height: 114, solid: true, touchChildren: false, visible: false },
  picture(tombPicture('floor'), { fill: true }),
  image('gridImg', { fill: true }),
  image('iconImg', { size: 84, x: 22, y: 10 }),
  group('figureGroup', { x: 60, y: 96 }, widget('figure', HeroFigure, { scale: 0.6 })),
  label('nameLabel', { centerX: 0, bottom: 0 }),
  group('glowGroup', { x: 64, y: 57 }),
  group('effectGroup', { x: 64, y: 57 }),
);

/** One cell of the board: a slab, an event, a guard or the stairs. */
export class AdvGridItem extends Widget.of(skin) {
  /**
   * Starts as true so that a cell which is already open when first drawn plays no opening effect.
   */
  private wasOpen = true;

  constructor() {
    super();
    // The icon moves between y 10 and y 18 without end, even while it has no picture, so
    // updateData only has to change the source.
    Tween.of(this.parts.iconImg, { loop: true })
      .to({ y: 18 }, BOB_MS, Ease.sineInOut)
      .to({ y: 10 }, BOB_MS, Ease.sineInOut);
  }

  updateData(cell: AdvGridCell): void {
    const { gridImg, iconImg, figureGroup, figure, nameLabel, glowGroup, effectGroup } = this.parts;
    const isOpen = cell.is_open === 1;
    const isGuarded = hasFoe(cell);
    this.visible = true;
    gridImg.source = isOpen ? '' : tombPicture(slabOf(cell.id));
    // The icon needs an open, unfinished cell without a guard; a guard is drawn as a figure
    // instead.
    iconImg.source = isOpen && !cell.is_fin && !isGuarded && cell.icon ? tombPicture(cell.icon) : '';
    figureGroup.visible = nameLabel.visible = isGuarded;
    if (isGuarded) {
      if (figureOf(cell)) figure.show({ base_id: figureOf(cell) });
      assign(nameLabel, { text: foeName(cell.id), style: foeStyle(cell.id), fontSize: 20 });
    }
    // The glow loops, so it is added only to an empty group; otherwise each update would stack
    // another one.
    if (cell.etype !== CellType.stairs) discardChildren(glowGroup);
    else if (glowGroup.children.length === 0) playEffect(glowGroup, TombEffect.stairs, { loop: true });
    // Plays only on the change from closed to open, which is why wasOpen is updated after this
    // line.
    if (isOpen && !this.wasOpen) playEffect(effectGroup, isOnCross(cell.id) ? TombEffect.crossSlab : TombEffect.slab);
    this.wasOpen = isOpen;
    this.addVTapLit(this, () => AdvCtrl.gInst().eventHandler(cell));
  }
}
