import { Ease, type Point, Tween } from '#engine';
import { assign } from '#engine/assign';
import { numberToChinese, Widget } from '#framework';
import { HeroConst } from '#heroes/roster/HeroConst';
import { getHName } from '#heroes/roster/rosterRules';
import { heroBases } from '#heroes/roster/tables';
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { defineSkin, group, image, label, picture, row, widget } from '#ui';
import type { EmbattleItem } from '../records';

const FLIGHT_MS = 300;
/** Where the puppet's feet are within the widget. */
export const FEET = { x: 58, y: 160 } as const;
/** The height of the puppet's waist above its feet. While dragged, it is held by the waist. */
const GRIP = 80;

const skin = defineSkin(
  'embattle/EmbattleModelItemSkin',
  { width: 2 * FEET.x, height: FEET.y + 44, solid: true, touchChildren: false },
  image('lightImg', 'bz_pic_guang', { centerX: 0, top: FEET.y - 132, visible: false }),
  picture('bz_pic_tai', { centerX: 0, top: FEET.y - 30 }),
  label('txtLabel', { style: 'lightHeading', fontSize: 36, centerX: 0, top: FEET.y - 26 }),
  group('modelGroup', FEET, widget('figure', HeroFigure)),
  row(
    'nameBg',
    { centerX: 0, top: FEET.y + 12, height: 32, padding: [0, 18, 0, 4], gap: 2, visible: false },
    picture('ui_panel_shade', { fill: true, left: 12 }),
    image('zyImg', { size: 32 }),
    label('heroNameLab', { style: 'newfontStyle1' }),
  ),
);

/** One position of a formation: a dais, with a puppet and its name if a hero stands there. */
export class EmbattleModelItem extends Widget.of(skin) {
  item: EmbattleItem | undefined;

  constructor(readonly index: number) {
    super();
    this.parts.txtLabel.text = numberToChinese(index);
    this.updateData(undefined);
  }

  /** Shows a hero on this position. Without an entry the dais is empty. */
  updateData(item: EmbattleItem | undefined): void {
    const { figure, modelGroup, txtLabel, heroNameLab, zyImg } = this.parts;
    const kind = item?.baseId ? heroBases.row(item.baseId) : undefined;
    this.item = item && { ...item, index: this.index };
    modelGroup.visible = kind !== undefined;
    txtLabel.visible = !kind;
    this.settle();
    if (!kind) return;
    figure.show({ ...item?.hero_data, base_id: kind.base_id });
    heroNameLab.text = getHName(item?.hero_data?.wakeLev, kind.name);
    zyImg.source = HeroConst.HREICLS_SGC[kind.realm] ?? '';
  }

  setLigthImgStatus(isLit: boolean): void {
    this.parts.lightImg.visible = isLit;
  }

  /** Lets the puppet leap onto the dais from a point on the stage. */
  flyFrom(point: Point): void {
    this.moveTo(point);
    Tween.of(this.parts.modelGroup).to(FEET, FLIGHT_MS, Ease.quintOut);
  }

  /** Lets the puppet hang from the player's finger, which is at this point on the stage. */
  holdAt(point: Point): void {
    this.moveTo(point);
    this.parts.modelGroup.alpha = 0.5;
    this.parts.nameBg.visible = false;
  }

  /** Puts the puppet back on its dais. */
  settle(): void {
    const { modelGroup, nameBg } = this.parts;
    Tween.remove(modelGroup);
    assign(modelGroup, { ...FEET, alpha: 1 });
    nameBg.visible = modelGroup.visible;
    this.setLigthImgStatus(false);
  }

  private moveTo(point: Point): void {
    const { x, y } = this.globalToLocal(point.x, point.y);
    Tween.remove(this.parts.modelGroup);
    this.parts.modelGroup.x = x;
    this.parts.modelGroup.y = y + GRIP;
  }
}
