import { convertActivityTime } from '#framework/util/timeText';

const ICON_STAR_X = 675;
const ICON_STAR_Y = 71;
const COLUMN_STEP = 94;
const ROW_STEP = 100;
/** Modes that keep hours stand no higher than the second row, and have labels of two lines. */
const SECOND_LABEL_LINE = 22;
const ROW_LENGTH = 7;
/** The second row leaves room for the red packet. */
const SECOND_ROW = 6;

interface Place {
  x: number;
  y: number;
}

const placeAt = (row: number, column: number): Place => ({
  x: ICON_STAR_X - COLUMN_STEP * column,
  y: ICON_STAR_Y + ROW_STEP * row + SECOND_LABEL_LINE * Math.max(0, row - 1),
});

function flow(groups: readonly number[], secondRow: number): Place[] {
  let row = 0;
  let column = 0;
  return groups.map((group) => {
    const isFull = column === (row === 1 ? secondRow : ROW_LENGTH);
    if (isFull || (row === 0 && group !== 1)) {
      row++;
      column = 0;
    }
    return placeAt(row, column++);
  });
}

/**
 * The centre of each button, given their groups in ascending order. The top row belongs to group 1, even when empty.
 * The others fill the rows below without a gap. What does not fit into two rows would hide the town: it folds away
 * behind the button at `fold`.
 */
export function placeButtons(groups: readonly number[]): { places: Place[]; fold?: Place } {
  const places = flow(groups, SECOND_ROW);
  const fold = placeAt(1, SECOND_ROW - 1);
  return places.some(({ y }) => y > fold.y) ? { places: flow(groups, SECOND_ROW - 1), fold } : { places };
}

/** The label of a button that counts down, by its kind of time. */
export function countdownText(secondsLeft: number, timeType: string): string {
  const time = convertActivityTime(secondsLeft);
  const texts: Record<string, string> = {
    gldwr: `挑战阶段\n${time}`,
    warlords: `${time}后开启`,
    actBsEnd: '结算中',
    siegebd: `编队阶段\n${time}`,
    siegezd: '战斗中',
  };
  return texts[timeType] ?? time;
}
