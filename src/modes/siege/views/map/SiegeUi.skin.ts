/*
 * Lays out the siege's main screen for SiegeUi, which fills the named parts and binds the buttons.
 * The map lies at the bottom in a scroller, and the phase, the notice, the side buttons, the
 * deploy button and the bottom bar are placed over it. Parts that depend on the siege's state
 * begin hidden and wait for SiegeUi to show them, so the screen offers nothing it can't yet
 * justify. The names are the link between the two: renaming one here requires the same change
 * there.
 */
import {
  betweenBars,
  button,
  CORNER_WIDTH,
  column,
  defineSkin,
  group,
  iconButton,
  image,
  label,
  panel,
  picture,
  rect,
  redDot,
  roundButton,
  row,
  scroller,
  spacer,
  strip,
  tag,
} from '#ui';
import { MAP } from '../../paintings';

/**
 * The group with MAP is the scrolled content, and its size sets how far the map can be dragged.
 * Tiles and cities share that group, so they move together and use the same coordinates; the tiles
 * come first, beneath the cities, and take no touches. The fold and unfold buttons are a pair, of
 * which only the first starts visible, matching an open notice. The notice's text and the note
 * that replaces it occupy the same panel, and SiegeUi shows one of them according to the player's
 * rights.
 */
export const skin = defineSkin(
  'siege/SiegeUiSk',
  group(
    { fill: true, solid: true },
    group(
      betweenBars,
      // The colour beneath the map, visible until the map's picture has loaded.
      rect('ground', { fill: true, color: 0xc5cc9a, touchable: false }),
      scroller(
        'mapScroll',
        { fill: true, direction: 'both', bounces: false },
        group(MAP, group('tileLayer', { touchable: false }), group('cityLayer', { fill: true })),
      ),

      row(
        { left: CORNER_WIDTH, right: 8, top: 8, gap: 8, align: 'start' },
        column(
          { width: '100%', gap: 6, align: 'start' },
          row(
            { width: '100%', padding: [8, 16], gap: 12, solid: true },
            picture('ui_panel_shade', { fill: true }),
            image('flagImg'),
            column(
              { width: '100%', gap: 4, align: 'start' },
              row({ gap: 12 }, label('phaseLab', { style: 'lightHeading' }), label('startLab', { style: 'lightGood' })),
              label('leaderLab', { style: 'lightSmall', maxLines: 1 }),
              label('seasonLab', { style: 'lightSmall' }),
            ),
            roundButton('legendBtn', 'search'),
            roundButton('ruleBtn', 'help'),
          ),
          row(
            { gap: 0, align: 'start' },
            panel(
              'noticeGroup',
              { tone: 'shade', width: 400, padding: [8, 16], align: 'start', solid: true },
              label('noticeLab', { style: 'lightSmall', width: '100%' }),
              label('hiddenLab', '未达到统帅设置的门槛，无法查看公告', { style: 'lightNote', width: '100%' }),
            ),
            roundButton('foldBtn', 'left'),
            roundButton('unfoldBtn', 'right', { visible: false }),
          ),
        ),
        column(
          { width: 104, gap: 8 },
          group(iconButton('passBtn', 'gc_btn_pass', '霸业之证'), redDot('passRed')),
          column(
            'activityGroup',
            { visible: false },
            group(iconButton('activityBtn', 'gc_btn_reward', '犒赏三军'), redDot('activityRed')),
            label('activityLab', { style: 'outlinedSmall', fontSize: 18 }),
          ),
          iconButton('thresholdBtn', 'gc_btn_threshold', '参战门槛', { visible: false }),
          iconButton('editBtn', 'gc_btn_notice', '发布公告', { visible: false }),
        ),
      ),

      column(
        'deployGroup',
        { centerX: 0, bottom: 104, gap: 4, visible: false },
        strip('hintGroup', { padding: [4, 32], touchable: false }, label('hintLab', { style: 'light' })),
        group(
          button('deployBtn', '编队', { tone: 'primary' }),
          redDot('deployRed'),
          group('deployedMark', { left: -16, top: -16, touchable: false }, tag('', '已编队', { tone: 'green' })),
        ),
      ),

      row(
        { left: 0, right: 0, bottom: 0, height: 96, padding: [0, 16, 8, 8], gap: 24, align: 'end', solid: true },
        picture('ui_rail', { fill: true, tile: true }),
        roundButton('closeBtn', 'back', { left: 8, top: 8 }),
        spacer(),
        iconButton('mapBtn', 'gc_btn_map', '天下'),
        iconButton('rankBtn', 'gc_btn_rank', '排行'),
        iconButton('shopBtn', 'gc_btn_shop', '商店'),
        iconButton('chatBtn', 'gc_btn_chat', '聊天'),
        iconButton('noticeBtn', 'gc_btn_notice'),
      ),
    ),
  ),
);
