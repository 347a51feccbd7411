/*
 * Presents one drawn artifact on a banner with a turning light behind it. The constructor starts
 * the animations, and `show` fills in the figure and texts for a base id. The rewards of the draw
 * are held back until this view is destroyed.
 */
import { Tween } from '#engine';
import { ViewUiBase } from '#framework';
import { showDrawn } from '#kit/draw/requestDraw';
import { bannerPanel, unfold } from '#render/bannerPanel';
import { defineSkin, group, image, label, widget } from '#ui';
import { artifactKinds } from '../tables';
import { ArtifactFigure } from './ArtifactFigure';

const TURN_MS = 12_000;

const skin = defineSkin(
  'godanimal/GALtRsltSk',
  bannerPanel(
    '获得神器',
    group(
      { width: 400, height: 380 },
      image('light', 'ui_radiance', { size: 440, center: true, anchorCenter: true }),
      widget('figure', ArtifactFigure, { x: 200, y: 376, scale: 1.4 }),
    ),
    label('nameLab', { style: 'heading', fontSize: 44 }),
    label('attrLab', { style: 'accent' }),
  ),
);

/** Shows an orange artifact that has been drawn. When the player closes this view, the draw's rewards are shown. */
export class GALtRslt extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ black: true });
    unfold(this.parts);
    Tween.of(this.parts.light, { loop: true }).to({ rotation: 360 }, TURN_MS);
  }

  /**
   * The search screen doesn't call `showDrawn` itself when it opens this view, so without this
   * call the player wouldn't see the rewards.
   */
  protected override onDestroy(): void {
    showDrawn();
  }

  show(base_id: number): void {
    // A base id without a row leaves both texts empty.
    const { name = '', position = '' } = artifactKinds.row(base_id) ?? {};
    this.parts.figure.show({ base_id });
    this.parts.nameLab.text = name;
    this.parts.attrLab.text = position;
  }
}
