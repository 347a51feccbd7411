/*
 * Draws one building of the city from its plot in `cityPlan`, with its board, dot, lock and
 * highlight. `skinOf` builds a separate skin for each type, and the constructor adds the touch
 * feedback. Red dot and lock change only when `setRed` and `showLock` are called; the widget
 * doesn't watch the role's level itself.
 */
import type { Rect } from '#engine';
import { boundsOf, cornersOf } from '#engine/geometry';
import { EBtnSoundType, SoundMgr, Widget } from '#framework';
import { defineSkin, group, image, label, picture, row } from '#ui';
import { cityPlan } from '../cityPlan';
import { BUILDING_LEVELS, type EFuncType } from '../NCityConst';

const BOARD_WIDTH = 52;

function skinOf(type: EFuncType) {
  // A plot gives the middle of the lower edge, a skin the top left corner: 将军府 at 360, 520 with
  // 400 by 270 starts at 160, 250.
  const { x, y, width, height, board } = cityPlan[type];
  const source = `zc_building_${type}_avif`;
  return defineSkin(
    'city/CityBuildingSkin',
    { x: x - width / 2, y: y - height, width, height, solid: true },
    picture(source, { fill: true }),
    image('selectBg', source, { fill: true, blendMode: 'add', alpha: 0.35, visible: false }),
    group(
      { x: board[0] - BOARD_WIDTH / 2, y: board[1] },
      image('board', `zc_board_${type}`),
      image('red', 'ui_red_dot', { x: 32, y: 14, visible: false }),
    ),
    row(
      'lock',
      { centerX: 0, bottom: 28, height: 36, padding: [0, 14, 0, 8], gap: 2 },
      picture('ui_panel_shade', { fill: true }),
      picture('ui_lock', { size: 28 }),
      label('lev', `${BUILDING_LEVELS[type] ?? 0}级解锁`, { style: 'outlinedSmall' }),
    ),
  );
}

/** A building with a name board and a red dot. A lock covers it until the role has reached its level. */
export class CityBuilding extends Widget<ReturnType<typeof skinOf>> {
  readonly level: number;

  constructor(readonly type: EFuncType) {
    super(skinOf(type));
    const { selectBg, red } = this.parts;
    this.level = BUILDING_LEVELS[type] ?? 0;
    this.name = `func${type}`;
    // The type is appended to the part names, which makes them differ between buildings, as in
    // `func2_red2`.
    selectBg.name += type;
    red.name += type;
    this.addObjEvtLit(this, 'touchBegin', () => {
      selectBg.visible = true;
      SoundMgr.gInst().playSound(EBtnSoundType.voice2);
    });
    // A touch can end in three ways; if one were left out, the highlight could stay on.
    for (const release of ['touchEnd', 'touchCancel', 'releaseOutside'] as const) {
      this.addObjEvtLit(this, release, () => {
        selectBg.visible = false;
      });
    }
  }

  /** Includes the name board beside the building, so that the tutorial's frame doesn't cut through it. */
  override getGlobalBounds(): Rect {
    return boundsOf([super.getGlobalBounds(), this.parts.board.getGlobalBounds()].flatMap(cornersOf));
  }

  get isRed(): boolean {
    return this.parts.red.visible;
  }

  setRed(isRed: boolean): void {
    this.parts.red.visible = isRed;
  }

  /**
   * The comparison is strict, so a role exactly at the level sees no lock.
   */
  showLock(roleLevel: number): void {
    this.parts.lock.visible = roleLevel < this.level;
  }
}
