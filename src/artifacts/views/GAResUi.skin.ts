/*
 * Lays out the furnace screen. The tab strip starts without labels and the confirm button without
 * a caption, because `GAResUi` sets both for the kind and page. Parts used there but not named
 * here come from `screenFrame`, `altarHead` and `altarStage`.
 */
import { ComNumberBarUi } from '#framework';
import { altarHead, altarStage } from '#heroes/growth/views/altarHead.skin';
import { button, defineSkin, emptyNote, group, row, screenFrame, scrollList, tabStrip, widget } from '#ui';
import { GAResItemRdr } from './GAResItemRdr';

export const skin = defineSkin(
  'godanimal/GAResUiSk',
  screenFrame(
    { gap: 4, footer: tabStrip('tabBar', [], { kind: 'strip' }) },
    altarHead('预计', ''),
    group(
      { width: 664, height: '100%' },
      scrollList('list', GAResItemRdr, { fill: true, columns: 6, gap: 10, padding: 7 }),
      emptyNote('empty', '背包中空空如也'),
    ),
    row(
      { gap: 24 },
      widget('stepper', () => new ComNumberBarUi(0, 0, 0, 10, 1)),
      button('quickBtn', '快速放入'),
      button('okBtn', '', { tone: 'danger', minWidth: 150 }),
    ),
    altarStage(),
  ),
);
