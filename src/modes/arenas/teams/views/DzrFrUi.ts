import { numberToChinese, ViewUiBase } from '#framework';
import { defineSkin, label, panel, row, widget } from '#ui';
import { SeriesResult } from '../../league/KfLolConst';
import { SeriesMarks } from '../../views/SeriesMarks';

const FIGHTS = 3;

const skin = defineSkin(
  'dzrarena/DzrFrUiSk',
  { touchable: false },
  panel(
    { tone: 'shade', centerX: 0, top: 166, padding: [4, 14] },
    row({ gap: 10 }, label('roundLab', { style: 'lightSmall' }), widget('marks', SeriesMarks, { scale: 0.6 })),
  ),
);

/** Shown over the fight of a challenge: which of the three fights it is, and how the earlier ones ended. */
export class DzrFrUi extends ViewUiBase.of(skin) {
  show(wins: readonly boolean[]): void {
    const resultOf = (won?: boolean) => (won === undefined ? SeriesResult.ahead : Number(won));
    this.parts.roundLab.text = `当前：第${numberToChinese(wins.length + 1)}局`;
    this.parts.marks.show(Array.from({ length: FIGHTS }, (_, index) => ({ res: resultOf(wins[index]) })));
  }
}
