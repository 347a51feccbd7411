/*
 * Shows one story line in one of two looks, which the constructor picks once. `GuideStoryUi`
 * builds new items for each tap instead of switching the look of old ones.
 */
import { Widget } from '#framework';
import { column, defineSkin, label, picture, tag, text } from '#ui';
import type { GuideStoryLine } from '../tables';

const skin = defineSkin(
  'guide/GuideStoryItemSkin',
  { width: 656 },
  column(
    'cp0',
    { width: 656, height: 214, padding: [60, 48, 40] },
    picture('xs_line', { fill: true }),
    tag('', '掌灯人 · 小灯', { left: 28, top: 18 }),
    label('cp1', { style: 'large', fontSize: 28, lineSpacing: 10, width: '100%' }),
    text('点击继续', { style: 'note', right: 44, bottom: 20 }),
  ),
  column(
    'cp2',
    { width: 656, height: 176, padding: [24, 48], justify: 'center' },
    picture('ui_panel_dark', { fill: true, left: 16, right: 16 }),
    label('cp3', { style: 'lightNote', fontSize: 24, width: '100%' }),
  ),
);

/** A line of a story. The latest one is on paper, earlier ones are on a dark panel. */
export class GuideStoryItem extends Widget.of(skin) {
  constructor(line: GuideStoryLine, isCurrent: boolean) {
    super();
    const { cp0, cp1, cp2, cp3 } = this.parts;
    // Exactly one of the two panels is visible. Both labels are filled, but they hold different
    // texts: the current line shows `start_txt`, and once the story has moved on, the same line
    // shows `end_txt`.
    cp0.visible = isCurrent;
    cp2.visible = !isCurrent;
    cp1.markup = line.start_txt;
    cp3.markup = line.end_txt;
  }
}
