import { RewardRow } from '#items/widgets/RewardRow';
import { type Child, fragment, group, label, picture, roundButton, row, scroller, text, widget } from '#ui';
import { Altar } from './Altar';

/** The top of a resolve page: the altar with its two counters, and what the offerings would give. */
export const altarHead = <C extends Child[]>(verb: string, hint: string, ...onAltar: C) =>
  fragment(
    group(
      widget('altar', Altar),
      roundButton('helpBtn', 'help', { left: 8, top: 8 }),
      label('countLabel', { style: 'outlined', left: 20, bottom: 8 }),
      label('putLabel', { style: 'outlined', right: 20, bottom: 8 }),
      ...onAltar,
    ),
    row(
      { width: 664, height: 100, padding: [0, 12], gap: 12 },
      picture('ui_panel_well', { fill: true }),
      text(`${verb}\n可得`, { style: 'strong' }),
      scroller('returnsScroll', { direction: 'horizontal', width: '100%', height: 84 }, widget('returns', RewardRow)),
      label('hint', hint, { style: 'note', center: true }),
    ),
  );
