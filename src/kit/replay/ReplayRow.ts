import { VRdBase } from '#framework';
import { type Child, card, column, defineSkin, label, row, spacer, widget } from '#ui';
import { type ReplaySide, Versus } from './Versus';

/** A past fight that can be replayed. */
export interface Replay {
  /** The title, such as "第1回合". */
  title: string;
  /** A text at the other end of the title's line, such as the date. */
  note?: string;
  sides: readonly (ReplaySide | undefined)[];
  /** Plays the fight; undefined if there is no record of it. */
  play?: () => unknown;
}

/** A card with a past fight. Pass children to show more below the line-ups. */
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

/** A past fight in the list of a dialog. A view that uses this row has to load `VERSUS_SHEET`. @public */
export class ReplayRow extends VRdBase.of(skin)<Replay> {
  protected override dataChanged({ title, note = '', sides, play }: Replay): void {
    this.parts.titleLabel.text = title;
    this.parts.noteLabel.text = note;
    this.parts.versus.show(sides, play);
  }
}
