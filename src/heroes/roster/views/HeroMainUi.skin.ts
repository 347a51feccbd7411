/*
 * Lays out the hero's main window within the frame of `heroWindow`. The side buttons, the share
 * panel and the floating attribute lines lie over the stage, while the pages, the tab list and its
 * arrows lie on the paper below.
 */
import {
  button,
  column,
  defineSkin,
  fragment,
  group,
  iconButton,
  image,
  panel,
  redDot,
  roundButton,
  scrollList,
} from '#ui';
import { heroWindow, TABS_WIDTH, wing } from './heroWindow.skin';
import { UiTabRenderer7 } from './UiTabRenderer7';

/**
 * Shared by both arrows. They let touches through to the tabs beneath, and stay hidden until the
 * window has checked how far the list scrolls.
 */
const hint = { right: 38, size: 32, touchable: false, visible: false } as const;

/**
 * The pages end 108 short of the right edge and the tab list is 100 wide, which leaves a gap of 8
 * between them.
 */
export const skin = defineSkin(
  'hero/HeroUiSkin',
  heroWindow(
    {
      onStage: fragment(
        wing(
          'left',
          iconButton('strategyBtn', 'wj_icon_gonglue', '攻略'),
          iconButton('skinBtn', 'wj_icon_shizhuang', '时装'),
          group(iconButton('soulBtn', 'wj_icon_shouhun', '兽魂'), redDot('soulRed', { right: 4, top: 2 })),
        ),
        wing(
          'right',
          iconButton('lockBtn', 'wj_icon_jiesuo', '未锁定'),
          iconButton('shareBtn', 'wj_icon_fenxiang', '分享'),
          iconButton('resetBtn', 'wj_icon_chongzhi', '重置'),
        ),
        roundButton('attrBtn', 'search', { right: 2, bottom: -2 }),
        column('attrFloats', { centerX: 170, gap: 2, touchable: false }),
        panel(
          'shareGroup',
          { tone: 'dark', right: 104, top: 140, visible: false, solid: true },
          button('worldBtn', '世界', { size: 'small' }),
          button('guildBtn', '军团', { size: 'small' }),
          button('crossBtn', '跨服', { size: 'small' }),
        ),
      ),
    },
    group('pageGroup', { fill: true, right: TABS_WIDTH }),
    scrollList('tabList', UiTabRenderer7, { right: 0, top: 0, bottom: 0, width: 100, gap: 2, virtual: false }),
    image('upArrow', 'sys_icon_1shang', { ...hint, top: -10 }),
    image('downArrow', 'sys_icon_2shang', { ...hint, bottom: -8 }),
  ),
);
