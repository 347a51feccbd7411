/*
 * Shows either the experience bar or the promotion series, depending on whether `series` is empty,
 * and adds the buffer when there is any. The thresholds come from the division table of the given
 * variant.
 */
import { Widget } from '#framework';
import { bar, defineSkin, label, widget } from '#ui';
import { SeriesMarks } from '../../views/SeriesMarks';
import { tableOf } from '../KfLolConst';

const skin = defineSkin(
  'kflol/DivisionProgress',
  { layout: 'row', gap: 16, height: 56, align: 'center' },
  bar('expBar', { width: 320 }),
  label('bufferLab', { style: 'outlinedSmall' }),
  label('seriesLab', { style: 'outlinedGold', fontSize: 24 }),
  widget('marks', SeriesMarks),
);

/** The progress to the next division: the experience bar, or the marks of the promotion series. */
export class DivisionProgress extends Widget.of(skin) {
  show(variant: number, level: number, exp: number, buffer: number, series: readonly { res: number }[]): void {
    const { expBar, bufferLab, seriesLab, marks } = this.parts;
    const { divisions } = tableOf(variant);
    const division = divisions.row(level);
    const hasNext = divisions.row(level + 1) !== undefined;
    expBar.visible = series.length === 0;
    // The top division has no next row, so its label drops the maximum: 120 with a need of 300
    // reads `120/300` lower down, but `120` there.
    expBar.labelFunction = (value, maximum) => (hasNext ? `${value}/${maximum}` : String(value));
    expBar.setProgress(exp, division?.need_exp ?? 1);
    bufferLab.text = `缓冲 ${buffer}`;
    bufferLab.visible = buffer > 0;
    // A level without a row also gets the best-of-three text.
    seriesLab.text = division?.cond === 1 ? '1局1胜后升段' : '3局2胜后升段';
    seriesLab.visible = !expBar.visible;
    marks.show(series);
  }
}
