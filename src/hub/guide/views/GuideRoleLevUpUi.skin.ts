/*
 * Lays out the level-up popup from top to bottom: the old and new level, the rewards, the unlocked
 * features and a hint to tap. `GuideRoleLevUpUi` fills the named parts and hides `cp7` when there
 * are no features, which is why the heading sits inside `cp7` with its list.
 */
import { RewardRow } from '#items/widgets/RewardRow';
import { bitmapLabel, column, defineSkin, group, heading, list, picture, resultBanner, row, text, widget } from '#ui';
import { GuideRoleLevUpItem } from './GuideRoleLevUpItem';

export const skin = defineSkin(
  'guide/GuideRoleLevUpUiSkin',
  column(
    'cp0',
    { width: 600, center: true, anchorCenter: true, solid: true, padding: [84, 32, 24], gap: 16 },
    picture('ui_panel_dark', { fill: true }),
    resultBanner('', '主公升级', { centerX: 0, top: -64 }),
    row(
      { gap: 24 },
      text('等级', { style: 'lightHeading' }),
      bitmapLabel('cp5', 'num2_fnt', { scale: 1.3 }),
      picture('ui_arrow', { size: 44 }),
      bitmapLabel('cp6', 'num1_fnt', { scale: 1.8 }),
    ),
    heading('', '升级奖励'),
    widget('cp10', RewardRow, { slotScale: 1 }),
    column(
      'cp7',
      { width: '100%', gap: 12 },
      heading('', '功能开启'),
      list('cp15', GuideRoleLevUpItem, { width: '100%', gap: 8 }),
    ),
    text('点击任意处继续', { style: 'lightNote' }),
    group('cp14', { centerX: 0, top: -10, touchable: false }),
  ),
);
