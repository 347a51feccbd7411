/*
 * Builds the layout that the skin view and the soul view share. The caller's `choices` fill a
 * panel at the bottom, above a button and a hidden link row, and the stage with the figure takes
 * the space above the panel. The views find the parts by name, so renaming one here breaks both of
 * them, and they must show either the button or the link row themselves.
 */
import {
  betweenBars,
  button,
  type Child,
  CORNER_WIDTH,
  column,
  group,
  label,
  pageGround,
  picture,
  roundButton,
  row,
  strip,
  titlePlaque,
  widget,
} from '#ui';
import { litScreen } from '../../roster/views/heroWindow.skin';
import { HeroFigure } from '../../widgets/HeroFigure';

/**
 * The stage ends this far above the bottom. The panel itself is 428 high and starts at -16, so its
 * top lies at 412 and overlaps the stage by 12.
 */
const PANEL_HEIGHT = 400;
/**
 * The screen behind the hero starts at 52, 8 below the rail's top edge, which leaves no gap. The
 * figure stands at 74, 14 above that edge.
 */
const RAIL_HEIGHT = 60;

/**
 * A view for trying on outfits: a hero on the stage, what the outfit gives on the rail, and below that the `choices`
 * and a button.
 */
export const dressingRoom = <C extends Child[]>(...choices: C) =>
  group(
    { fill: true, solid: true },
    picture('ui_brocade', { fill: true, tile: true }),
    group(
      betweenBars,
      column(
        { left: 0, right: 0, bottom: -16, height: PANEL_HEIGHT + 28, padding: [28, 24, 28], gap: 8, align: 'center' },
        pageGround(),
        group({ width: '100%', height: '100%' }, ...choices),
        button('btn', '', { tone: 'primary' }),
        row(
          'linkGroup',
          { height: 72, visible: false },
          strip({ tone: 'red' }, label('linkLabel', { style: 'lightAccent' })),
        ),
      ),
      group(
        'stageGroup',
        { fill: true, bottom: PANEL_HEIGHT },
        litScreen({ bottom: RAIL_HEIGHT - 8 }),
        widget('figure', HeroFigure, { centerX: 0, bottom: RAIL_HEIGHT + 14 }),
        picture('wj_pic_valance', { left: 0, right: 0, top: -8, height: 84, touchable: false }),
        titlePlaque('titleLabel', '', { centerX: 0, top: 0 }),
        row(
          { left: 0, right: 0, bottom: 0, height: RAIL_HEIGHT, justify: 'center' },
          picture('wj_pic_rail', { fill: true }),
          label('attrLabel', { style: 'outlined' }),
        ),
        roundButton('closeBtn', 'back', { left: CORNER_WIDTH, top: 4 }),
      ),
    ),
  );
