import { Widget } from '#framework';
import { defineSkin, label, picture, row, scrollList } from '#ui';
import type { Pass } from './Pass';
import { PassStepRow, STEP_COLUMNS } from './PassStepRow';
import { focusIndex } from './passRules';

const caption = <Name extends string>(name: Name, words: string, width: number) =>
  label(name, words, { style: 'lightAccent', width, align: 'center' });

const skin = defineSkin(
  'kit/PassTrack',
  { layout: 'column', gap: 4 },
  row(
    { width: '100%', height: 40 },
    picture('ui_panel_shade', { fill: true }),
    caption('unitLab', '', STEP_COLUMNS.need),
    caption('', '普通奖励', STEP_COLUMNS.free),
    caption('', '进阶奖励', STEP_COLUMNS.advanced),
  ),
  scrollList('steps', PassStepRow, { width: '100%', height: '100%' }),
);

/** The list of a pass's steps, with a caption above each column. It is at least 592 pixels wide. */
export class PassTrack extends Widget.of(skin) {
  /** The player's progress when the list last scrolled by itself. */
  private scrolledAt = '';

  /** Shows the steps. `unit` is the caption of the first column, such as "等级" or "胜场". */
  show(pass: Pass, unit: string): void {
    const { standing, steps } = pass;
    this.parts.unitLab.text = unit;
    this.parts.steps.items = standing ? steps.map(() => pass) : [];
    const at = `${standing?.reached} ${standing?.isAdvanced}`;
    if (!standing || at === this.scrolledAt) return;
    this.scrolledAt = at;
    // Wait a frame: a window is filled before it is on the stage, and until then a list can't scroll.
    this.after(0, () => this.parts.steps.rollToIndex(focusIndex(steps, standing)));
  }
}
