import { Widget } from '#framework';
import { defineSkin, label, picture, row, scrollList } from '#ui';
import type { Pass } from './Pass';
import { PassStepRow, STEP_COLUMNS, STEP_HEIGHT } from './PassStepRow';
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
  private stopScrolling: (() => void) | undefined;

  /** `unit` heads the first column: "等级", "胜场". */
  show(pass: Pass, unit: string): void {
    const { standing, steps } = pass;
    this.parts.unitLab.text = unit;
    this.parts.steps.items = standing ? steps.map(() => pass) : [];
    const at = `${standing?.reached} ${standing?.isAdvanced}`;
    if (!standing || at === this.scrolledAt) return;
    this.scrolledAt = at;
    this.rollTo(focusIndex(steps, standing));
  }

  private rollTo(index: number): void {
    const { steps } = this.parts;
    this.stopScrolling?.();
    this.stopScrolling = this.every(0, () => {
      const { scroller } = steps;
      if (!scroller) return;
      const target = Math.max(0, Math.min(STEP_HEIGHT * index, STEP_HEIGHT * steps.items.length - scroller.height));
      const from = scroller.scrollY;
      scroller.scrollY = Math.min(target, from + target / 60 + 50);
      if (scroller.scrollY <= from || scroller.scrollY >= target) this.stopScrolling?.();
    });
  }
}
