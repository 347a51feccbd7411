import { Widget } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { defineSkin, image, label, panel, row, scene, widget } from '#ui';
import { PlayerFigure } from '../player/PlayerFigure';
import { type RankLine, showWho, whoParts, write } from './RankEntry';

/** A scene for the first place of a ranking, painted for 584 x 290. The player's figure stands at the left. */
export const FIRST_PLACE_STAGE = 'assets/ui/rank/firstPlace.webp';

const skin = defineSkin(
  'kit/FirstPlaceSkin',
  { width: '100%', height: 290 },
  scene('stage', FIRST_PLACE_STAGE),
  widget('modelGroup', PlayerFigure, { left: 44, bottom: 30, scale: 1.25 }),
  image('', 'sys_icon_pm01', { left: 14, top: 14, touchable: false }),
  panel(
    'infoGroup',
    { right: 22, bottom: 24, width: 336, padding: [10, 14], gap: 8, align: 'start', visible: false },
    row({ width: '100%', gap: 8 }, whoParts(170)),
    label('scoreLab', { style: 'accent', width: '100%' }),
    label('detailLab', { style: 'small', width: '100%' }),
  ),
  label('vacantLab', '虚位以待', { style: 'title', right: 96, centerY: 20, visible: false }),
);

/**
 * The first place of a ranking, 290 pixels high: the player's figure on a stage, next to the portrait, the name and the
 * values. Only the stage is visible until the view's requests have been answered.
 */
export class FirstPlace extends Widget.of(skin) {
  constructor() {
    super();
    const { infoGroup, vacantLab } = this.parts;
    // If the server has refused to send the ranking, the place counts as vacant.
    NetMgr.gInst().whenAnswered(() => {
      vacantLab.visible = !infoGroup.visible;
    });
  }

  /** Replaces the scene, which is `FIRST_PLACE_STAGE` by default. */
  set scene(source: string) {
    this.parts.stage.image.source = source;
  }

  /** Shows a player. Without one, it says that the place is vacant. The caption goes in front of the value. */
  show(line: RankLine | undefined): void {
    const { parts } = this;
    parts.modelGroup.show(line?.player);
    parts.infoGroup.visible = Boolean(line);
    parts.vacantLab.visible = !line;
    if (!line) return;
    showWho(parts, line);
    write(parts.scoreLab, line.caption ? `${line.caption}：${line.value}` : line.value);
    write(parts.detailLab, line.detail);
  }
}
