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

/** The steps of a pass under their captions. It is at least 592 wide. */
export class PassTrack extends Widget.of(skin) {
  /** The standing at which it last scrolled. */
  private scrolledAt = '';

  /** `unit` heads the first column: "等级", "胜场". */
  show(pass: Pass, unit: string): void {
    const { standing, steps } = pass;
    this.parts.unitLab.text = unit;
    this.parts.steps.items = standing ? steps.map(() => pass) : [];
    const at = `${standing?.reached} ${standing?.isAdvanced}`;
    if (!standing || at === this.scrolledAt) return;
    this.scrolledAt = at;
    // A window draws itself before it is on the stage, where alone a list can scroll.
    this.after(0, () => this.parts.steps.rollToIndex(focusIndex(steps, standing)));
  }
}
