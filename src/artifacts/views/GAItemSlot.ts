/*
 * Draws one deploy position and decides what a tap on it does. `isOpen` and `artifact` together
 * give three cases, locked, empty and occupied, and these govern the images, the text and the tap
 * alike, so a new case has to be added in each of these places.
 */
import { ViewMgr, Widget } from '#framework';
import { defineSkin, group, image, label, picture, redDot, row, tag, widget } from '#ui';
import { GACtrl } from '../GACtrl';
import { type Artifact, getPosLv } from '../growth';
import { ArtifactFigure } from './ArtifactFigure';
import { ArtifactStars, writeArtifactName } from './pieces';

const skin = defineSkin(
  'godanimal/GAItemSlotSkin',
  { width: 330, height: 310, solid: true },
  picture('ss_pic_tai', { centerX: 0, top: 184 }),
  widget('figure', ArtifactFigure, { x: 165, y: 212, scale: 0.86 }),
  image('addImg', 'ui_round_add', { size: 88, centerX: 0, top: 104 }),
  image('lockImg', 'ui_lock', { size: 80, centerX: 0, top: 116 }),
  row(
    'starGroup',
    { centerX: 0, top: 232, padding: [0, 10] },
    picture('ui_panel_shade', { fill: true }),
    widget('stars', ArtifactStars, { scale: 0.9 }),
  ),
  row(
    { centerX: 0, top: 262, minWidth: 200, height: 46, padding: [0, 18], gap: 10, justify: 'center' },
    picture('ui_panel_dark', { fill: true }),
    label('nameLabel', { fontSize: 26 }),
    label('levLabel', { style: 'light', fontSize: 24 }),
  ),
  group({ x: 20, y: 268 }, tag('posLabel', '')),
  redDot('red', { right: 52, top: 250 }),
);

export interface Position {
  pos: number;
  isOpen: boolean;
  /**
   * Left out while nothing is deployed here.
   */
  artifact?: Artifact;
  red: boolean;
}

/** One deploy position: an artifact over its stand, an empty stand, or a locked one. */
export class GAItemSlot extends Widget.of(skin) {
  updateData({ pos, isOpen, artifact, red }: Position): void {
    const { figure, addImg, lockImg, stars, nameLabel, levLabel, posLabel } = this.parts;
    const opensAt = `${getPosLv(pos)}级开启`;
    // Called for an empty position too, so that a slot that loses its artifact also loses the
    // figure.
    figure.show(artifact);
    addImg.visible = isOpen && !artifact;
    lockImg.visible = !isOpen;
    this.parts.starGroup.visible = nameLabel.visible = artifact !== undefined;
    posLabel.text = `${pos}位`;
    const hint = isOpen ? '点击上阵' : opensAt;
    // One label serves all cases: the artifact's level, the prompt to deploy one, or the level at
    // which a locked position opens.
    levLabel.text = artifact ? `${artifact.lev}级` : hint;
    this.parts.red.visible = red;
    // For an empty position the old stars and name stay in their parts, but the lines above have
    // hidden them.
    if (artifact) {
      stars.show(artifact.star);
      writeArtifactName(nameLabel, artifact);
    }
    // The tap uses the data of this update. The lock is tested first; after that, an artifact
    // leads to its own page and an empty stand to the list for this position.
    this.addVTapLit(this, () => {
      if (!isOpen) ViewMgr.gInst().showTips(opensAt);
      else if (artifact) GACtrl.gInst().showMain(artifact.id);
      else GACtrl.gInst().openLsUi(pos);
    });
  }
}
