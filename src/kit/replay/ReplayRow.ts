import { VRdBase } from '#framework';
import { type Child, card, column, defineSkin, label, row, spacer, widget } from '#ui';
import { type ReplaySide, Versus } from './Versus';

/** One past fight. */
export interface Replay {
  /** Such as "第1回合". */
  title: string;
  /** At the other end of the title's line, such as the date. */
  note?: string;
  sides: readonly (ReplaySide | undefined)[];
  /** Absent when there is no record. */
  play?: () => unknown;
}

/** The card of a fight, for a row that has more to show beneath the line-ups. */
export const replayCard = <C extends Child[]>(headSize: number, ...below: C) =>
  card(
    column(
      { width: '100%', gap: 8 },
      row(
        { width: '100%' },
        label('titleLabel', { style: 'accent' }),
        spacer(),
        label('noteLabel', { style: 'note', fontSize: 18 }),
      ),
      widget('versus', () => new Versus(headSize)),
      ...below,
    ),
  );

const skin = defineSkin('kit/ReplayRowSkin', { layout: 'column' }, replayCard(70));

/** A row of a dialog's list of fights. The view names `VERSUS_SHEET`. @public */
export class ReplayRow extends VRdBase.of(skin)<Replay> {
  protected override dataChanged({ title, note = '', sides, play }: Replay): void {
    this.parts.titleLabel.text = title;
    this.parts.noteLabel.text = note;
    this.parts.versus.show(sides, play);
  }
}
