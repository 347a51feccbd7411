import { type Child, fragment, group, label, picture, roundButton, row, scroller, spacer, text, widget } from '#ui';
import { ALTAR_HEIGHT, Altar } from './Altar';
import { ReturnsRow } from './ReturnsRow';

/**
 * The top of a page on which heroes are sacrificed or treasures broken up: room for the altar, and a row with what the
 * player would get.
 */
export const altarHead = (verb: string, hint: string) =>
  fragment(
    spacer(ALTAR_HEIGHT),
    row(
      { width: 664, height: 100, padding: [0, 12], gap: 12 },
      picture('ui_panel_well', { fill: true }),
      text(`${verb}\n可得`, { style: 'strong' }),
      scroller('returnsScroll', { direction: 'horizontal', width: '100%', height: 84 }, widget('returns', ReturnsRow)),
      label('hint', hint, { style: 'note', center: true }),
    ),
  );

/**
 * The altar, with a label for a count in each of its lower corners. It must be the page's last child, so that heroes
 * and treasures fly to it in front of the cards.
 */
export const altarStage = <C extends Child[]>(...onAltar: C) =>
  group(
    { top: 0, centerX: 0 },
    widget('altar', Altar),
    roundButton('helpBtn', 'help', { left: 8, top: 8 }),
    label('countLabel', { style: 'outlined', left: 20, bottom: 8 }),
    label('putLabel', { style: 'outlined', right: 20, bottom: 8 }),
    ...onAltar,
  );
