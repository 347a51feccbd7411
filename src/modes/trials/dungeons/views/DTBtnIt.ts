/*
 * Draws one tab from its page number, which picks the icon, the caption and the red dot. The tab
 * holds no state and handles no taps; the window calls `show` again whenever the selection
 * changes.
 */
import { setComponentGray, Widget } from '#framework';
import { defineSkin, image, label, picture, redDot } from '#ui';
import { dailyDungeonType, RESOURCE_NAMES, typeRedKey } from '../DailyDungeonConst';

/**
 * In page order, so it must stay in step with `RESOURCE_NAMES`.
 */
const TAB_ICONS = ['fb_icon_gntb', 'fb_icon_gnjy', 'fb_icon_gnwj', 'fb_icon_gnsq', 'fb_icon_gnjn'];

const skin = defineSkin(
  'dailydungeon/DTBtnItSk',
  { width: 112, height: 84, solid: true },
  picture('ui_tab_off', { fill: true }),
  image('selectImg', 'ui_tab_on', { fill: true }),
  image('icon', { size: 52, centerX: 0, top: -2 }),
  label('caption', { style: 'outlinedSmall', centerX: 0, top: 46 }),
  image('lock', 'ui_lock', { size: 30, right: 6, top: 4 }),
  redDot('red', { right: 0, top: 0 }),
);

/** A tab in the window of the resource dungeons. */
export class DTBtnIt extends Widget.of(skin) {
  show(page: number, isSelected: boolean, isLocked: boolean): void {
    const { selectImg, icon, caption, lock, red } = this.parts;
    selectImg.visible = isSelected;
    icon.source = TAB_ICONS[page] ?? '';
    caption.text = RESOURCE_NAMES[page] ?? '';
    lock.visible = isLocked;
    // The flag is true for an unlocked tab, the reverse of `lock.visible`. A locked tab can still
    // be tapped, and the window then names the level it needs.
    setComponentGray(this, !isLocked);
    this.redDot(red, typeRedKey(dailyDungeonType.coin + page));
  }
}
