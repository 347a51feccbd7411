import { Widget } from '#framework';
import { defineSkin, label, roundButton } from '#ui';
import { KfLolCtrl } from '../KfLolCtrl';

const skin = defineSkin(
  'kflol/SeasonPager',
  { layout: 'row', gap: 12, height: 68, align: 'center' },
  roundButton('prevBtn', 'left', { keepSpace: true, visible: false }),
  label('titleLab', { style: 'outlinedGold', fontSize: 26, minWidth: 200, align: 'center' }),
  roundButton('nextBtn', 'right', { keepSpace: true, visible: false }),
);

/** The title of a season between two buttons, which turn to the season before and after. */
export class SeasonPager extends Widget.of(skin) {
  /** Without a `season` the buttons are hidden. */
  show(title: string, season: number | undefined, turnTo: (season: number) => unknown): void {
    const { prevBtn, titleLab, nextBtn } = this.parts;
    titleLab.text = title;
    prevBtn.visible = season !== undefined && season > 1;
    nextBtn.visible = season !== undefined && season < (KfLolCtrl.gInst().scmd14301?.season_id ?? 0);
    this.tap(prevBtn, () => {
      if (season) turnTo(season - 1);
    });
    this.tap(nextBtn, () => {
      if (season) turnTo(season + 1);
    });
  }
}
