import { VRdBase } from '#framework';
import { card, column, defineSkin, label } from '#ui';

export interface DayLog {
  day: string;
  /** The lines, as markup. Use `nameMarkup` for the names of players. */
  lines: readonly string[];
}

const skin = defineSkin(
  'kit/DayLogRow',
  card(
    column(
      { width: '100%', align: 'start', gap: 6 },
      label('timeLabel', { style: 'accent' }),
      label('txtLabel', { style: 'small', width: '100%' }),
    ),
  ),
);

/** The events of one day, one per line. */
export class DayLogRow extends VRdBase.of(skin)<DayLog> {
  protected override dataChanged({ day, lines }: DayLog): void {
    this.parts.timeLabel.text = day;
    this.parts.txtLabel.markup = lines.join('\n');
  }
}
