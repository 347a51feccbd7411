/*
 * Draws a row of up to three marks for the fights of a series, picking the picture by result.
 */
import { Widget } from '#framework';
import { defineSkin, image, repeat } from '#ui';
import { SeriesResult } from '../league/KfLolConst';

const PICTURES: Record<number, string> = {
  [SeriesResult.won]: 'kf_icon_jinji1',
  [SeriesResult.lost]: 'kf_icon_jinji2',
};

const skin = defineSkin(
  'kflol/SeriesMarks',
  { layout: 'row', gap: 12, touchable: false },
  repeat('mark', 3, (name) => image(name, { size: 56 })),
);

/** Marks for up to three fights of a match: won, lost or still to come. */
export class SeriesMarks extends Widget.of(skin) {
  show(series: readonly { res: number }[]): void {
    // A series without entries hides the whole row.
    this.visible = series.length > 0;
    for (const [index, mark] of this.parts.mark.entries()) {
      const fight = series[index];
      mark.visible = fight !== undefined;
      // Results without a picture of their own, such as a fight still ahead, get the third one.
      if (fight) mark.source = PICTURES[fight.res] ?? 'kf_icon_jinji3';
    }
  }
}
