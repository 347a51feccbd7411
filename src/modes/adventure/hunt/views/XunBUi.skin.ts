/*
 * Declares the layout of the treasure hunt's screen and names the parts that `XunBUi` fills and
 * wires up. Labels, prices and pictures that depend on the tier stay empty here, because the view
 * sets them on each draw. The tab names follow the order of `TIERS`, and the view turns a tab's
 * index into a tier by adding 1, so the two orders must keep matching.
 */
import { ItemCost } from '#items/widgets/ItemCost';
import { MilestoneBar } from '#kit/claim/MilestoneBar';
import {
  button,
  column,
  defineSkin,
  divider,
  group,
  iconButton,
  label,
  nested,
  panel,
  picture,
  roundButton,
  row,
  scene,
  screenFrame,
  scroller,
  tabStrip,
  widget,
} from '#ui';
import { TIERS, tierOf } from '../huntRules';
import { HuntWheel } from './HuntWheel';

/**
 * `Name` keeps the literal type of the name, so that the view can reach `parts.once.parts.btn`
 * with type checking. The button has no text yet, because `draw` writes the number of hunts on it.
 */
const huntButton = <Name extends string>(name: Name, tone: 'primary' | 'secondary') =>
  nested(name, { layout: 'column', gap: 0 }, widget('cost', ItemCost), button('btn', '', { tone }));

/**
 * `priceGroup` and `freeLab` are shown and hidden together, while `refreshBtn` between them stays
 * visible and only changes its label.
 */
export const skin = defineSkin(
  'treasure/XunBSkin',
  screenFrame(
    {
      title: '寻宝',
      ground: 'dark',
      gap: 4,
      footer: tabStrip(
        'tabs',
        TIERS.map((tier) => tierOf(tier).name),
        { kind: 'strip' },
      ),
    },
    scene('scenery', '', { left: -24, right: -24, top: -96, bottom: -108, touchable: false }),
    row(
      { width: '100%', height: 124, padding: [4, 12], gap: 8 },
      picture('ui_panel_shade', { fill: true }),
      label('luckLab', { style: 'lightAccent', width: 104, align: 'center' }),
      widget('luckBar', MilestoneBar, { width: '100%', showsItems: true }),
    ),
    group(
      { width: '100%', height: '100%' },
      widget('wheel', HuntWheel, { center: true }),
      roundButton('helpBtn', 'help', { left: 0, top: 8 }),
      column(
        { right: 0, top: 4, gap: 0 },
        iconButton('shopBtn', 'xb_icon_shop', '商店'),
        iconButton('oddsBtn', 'xb_icon_odds', '概率'),
      ),
      column(
        { right: -12, bottom: 0, width: 144, gap: 0 },
        row(
          'priceGroup',
          { padding: [0, 8] },
          picture('ui_panel_shade', { fill: true }),
          widget('refreshCost', ItemCost, { mode: 'need' }),
        ),
        button('refreshBtn', '', { size: 'small', width: 140, padding: [0, 0, 4] }),
        label('freeLab', { style: 'outlinedSmall' }),
      ),
    ),
    panel(
      { tone: 'dark', width: '100%', padding: [14, 24, 10], gap: 4 },
      scroller('records', { width: '100%', height: 76 }, label('recordLab', { style: 'lightSmall', width: '100%' })),
      divider(),
      row(
        { width: '100%', gap: 12, align: 'end' },
        huntButton('once', 'secondary'),
        label('capLab', { style: 'lightSmall', width: '100%', align: 'center', height: 64 }),
        huntButton('batch', 'primary'),
      ),
    ),
  ),
);
