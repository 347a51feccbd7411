import { convertActivityTime } from '#framework/util/timeText';

const ICON_STAR_X = 675;
const ICON_STAR_Y = 71;
const COLUMN_STEP = 94;
const ROW_STEP = 100;
/** The second row leaves room for the red packet. */
const ROW_LENGTHS = [7, 6];
const ROW_LENGTH = 7;

/**
 * The centre of each button, given their groups in ascending order. The top row belongs to group 1, even when empty.
 * The others fill the rows below without a gap, so that they reach no further over the buildings than they must.
 */
export function placeButtons(groups: readonly number[]): { x: number; y: number }[] {
  let [row, column] = [0, 0];
  return groups.map((group) => {
    if (column === (ROW_LENGTHS[row] ?? ROW_LENGTH) || (row === 0 && group !== 1)) [row, column] = [row + 1, 0];
    return { x: ICON_STAR_X - COLUMN_STEP * column++, y: ICON_STAR_Y + ROW_STEP * row };
  });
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
