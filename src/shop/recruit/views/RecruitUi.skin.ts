/*
 * Lays out the inn: three banners side by side, the countdown to a sure five-star hero, and the
 * bar and button for recruiting points. RecruitUi fills it and reaches the parts by the names
 * given here.
 */
import { bar, column, defineSkin, group, image, label, picture, roundButton, row, scene, text, widget } from '#ui';
import { ERecruitType } from '../RecruitConst';
import { RecruitBanner } from './RecruitBanner';

/**
 * Also places the glow of a full bar, whose origin belongs in the middle, at 202.
 */
export const BAR_WIDTH = 404;

/**
 * The return button stays outside bgGroup, so it keeps its place when RecruitUi slides the content
 * away. That slide relies on the group's width of 720. The banners are made by functions because
 * each needs its own kind.
 */
export const skin = defineSkin(
  'recruit/RecruitUiSkin',
  scene('bgImage', 'assets/ui/recruit/js_pic_bg1.jpg', { fill: true, solid: true }),
  group(
    'bgGroup',
    { width: 720, top: 96, bottom: 128, centerX: 0 },
    group(
      { width: 720, height: 1056, center: true },
      image('girlImage', 'js_pic_bg2', { x: 0, y: 50, touchable: false }),
      roundButton('describeBtn', 'help', { right: 16, top: 16 }),
      row(
        { centerX: 0, top: 326, gap: 4 },
        widget('war', () => new RecruitBanner(ERecruitType.war)),
        widget('friend', () => new RecruitBanner(ERecruitType.friend)),
        widget('famous', () => new RecruitBanner(ERecruitType.famous)),
      ),
      row(
        'cp3',
        { right: 14, top: 286, height: 44, padding: [0, 14], gap: 2, touchable: false },
        picture('ui_panel_dark', { fill: true }),
        label('cp4', { style: 'outlinedGold', fontSize: 28 }),
        text('次内必得5星', { style: 'light' }),
      ),
    ),
    column(
      { x: 150, bottom: 26, gap: 4 },
      text('招募积分满额，可换5星武将', { style: 'outlinedSmall' }),
      group(
        bar('recruitProgress', { width: BAR_WIDTH, bare: true }),
        group('progressEffect', { x: BAR_WIDTH / 2, y: 14, blendMode: 'add', touchable: false }),
        label('recruitLabel', { style: 'outlinedSmall', center: true }),
      ),
    ),
    group(
      'pointBtn',
      { x: 576, bottom: 6, size: 92, solid: true },
      group('pointEffectGroup', { x: 46, y: 46 }),
      picture('js_btn_point', { fill: true }),
    ),
  ),
  roundButton('retBtn', 'back', { left: 12, bottom: 136 }),
);
