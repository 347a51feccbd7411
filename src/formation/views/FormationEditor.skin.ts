/*
 * Builds the layout that formation screens share, in pieces that nest: a frame with a bottom rail
 * takes a body, and a body can combine the painting with the paper area below it. The shared
 * pieces are functions, so a skin calls them and passes in its own children. The painting ends and
 * the paper starts at `FIELD_HEIGHT`, so the two meet whatever its value.
 */
import { sourceOf } from '#heroes/roster/sheets';
import { RealmTabs } from '#heroes/widgets/RealmTabs';
import {
  betweenBars,
  bitmapLabel,
  type Child,
  CORNER_WIDTH,
  column,
  defineSkin,
  group,
  pageGround,
  picture,
  type RowClass,
  roundButton,
  row,
  scene,
  scrollList,
  text,
  widget,
} from '#ui';
import type { FormationHero } from '../records';
import { DRILL_GROUND } from '../sheets';
import { ERenItem } from './ERenItem';
import { FIELD_HEIGHT, FormationField } from './FormationField';

/**
 * Serves both as the rail's height and as the paper's bottom inset, so the paper ends where the
 * rail begins and the last cards aren't covered.
 */
const RAIL_HEIGHT = 96;

/** The painting behind the positions. */
export const drillGround = () => scene('', sourceOf(DRILL_GROUND), { left: 0, right: 0, top: 0, height: FIELD_HEIGHT });

/** The paper area below the field, with a gilt rail along its top. */
export const lowerPage = <C extends Child[]>(...children: C) =>
  group(
    { fill: true, top: FIELD_HEIGHT, bottom: RAIL_HEIGHT },
    pageGround(),
    picture('bz_pic_liang', { left: 0, right: 0, top: -8, height: 20 }),
    ...children,
  );

/** A formation screen between the main frame's two bars. The `buttons` are on its bottom rail, next to `closeBtn`. */
export const formationScreen = <Body extends Child, C extends Child[]>(body: Body, ...buttons: C) =>
  group(
    { fill: true, solid: true },
    picture('ui_brocade', { fill: true, tile: true }),
    group(
      'group',
      betweenBars,
      row(
        'downGroup',
        { left: 0, right: 0, bottom: 0, height: RAIL_HEIGHT, padding: [8, 24, 0, 104], gap: 24, justify: 'end' },
        picture('ui_rail', { fill: true, tile: true }),
        ...buttons,
        roundButton('closeBtn', 'back', { left: 8, top: 8 }),
      ),
      body,
    ),
  );

/**
 * Later children are drawn in front. So `hitImage`, visible only during a drag, covers the tabs
 * and cards, and the field comes last to keep a dragged puppet visible above it. `ERenItem` is
 * just the starting row class, since `offer` may swap it.
 */
export const skin = defineSkin(
  'embattle/FormationEditorSkin',
  drillGround(),
  lowerPage(
    widget('realmTabs', RealmTabs, { centerX: 0, top: 12 }),
    scrollList('itemGroup', ERenItem as RowClass<FormationHero>, {
      width: 660,
      centerX: 0,
      top: 90,
      bottom: 4,
      columns: 4,
      gap: 12,
      lineGap: 8,
      padding: [4, 12],
    }),
    column(
      'hitImage',
      { fill: true, visible: false, justify: 'center', gap: 16 },
      picture('sys_mask_hei', { fill: true, alpha: 0.85 }),
      picture('bz_icon_xiazhen'),
      text('拖到此处下阵', { style: 'lightHeading', fontSize: 40 }),
    ),
  ),
  row(
    { left: CORNER_WIDTH, top: 12, height: 64, minWidth: 280, padding: [0, 40, 0, 24], gap: 8 },
    picture('bz_bg_zhanli', { fill: true }),
    picture('bz_art_zhanli'),
    bitmapLabel('powerLabel', 'mainfightnum1_fnt'),
  ),
  widget('field', FormationField, { centerX: 0, top: 0 }),
);
