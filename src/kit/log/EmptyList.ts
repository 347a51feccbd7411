import { BONES_SGC, BonesAni, DATA_SGC, RES_SGC, TEX_SGC, Widget } from '#framework';
import { defineSkin, group, label, picture } from '#ui';

const LANTERN_BOY = `${RES_SGC}ui/900010`;

const skin = defineSkin(
  'kit/EmptyListSkin',
  { width: 520, height: 280, center: true, visible: false, touchable: false },
  picture('ui_radiance', { size: 300, centerX: 0, top: -30, alpha: 0.6 }),
  group('modelGroup', { x: 260, y: 220 }),
  label('tipsLabel', { style: 'note', fontSize: 24, centerX: 0, bottom: 0 }),
);

/** The lantern boy, a figure that fills the space of an empty list. */
export class EmptyList extends Widget.of(skin) {
  private figure: BonesAni | undefined;

  constructor(caption: string) {
    super();
    this.parts.tipsLabel.text = caption;
  }

  /** Shows the figure if there are no items. */
  showFor(items: readonly unknown[]): void {
    this.visible = items.length === 0;
    if (!this.visible || this.figure) return;
    this.figure = new BonesAni(LANTERN_BOY + BONES_SGC, LANTERN_BOY + DATA_SGC, LANTERN_BOY + TEX_SGC, 'Armature');
    this.parts.modelGroup.addChild(this.figure).playAni('stand1');
  }
}
