import { convertActivityTime } from '#framework/util/timeText';

const ICON_STAR_X = 675;
const ICON_STAR_Y = 71;
const COLUMN_STEP = 94;
const ROW_STEP = 100;
const FIRST_ROW_LENGTH = 7;

/** The centre of each button, given their groups in ascending order. The top row belongs to group 1, even when empty. */
export function placeButtons(groups: readonly number[]): { x: number; y: number }[] {
  let [row, column, current] = [0, 0, 1];
  return groups.map((group) => {
    const wraps = group === 1 && column === FIRST_ROW_LENGTH;
    if (wraps || group !== current) [row, column, current] = [wraps ? 1 : row + 1, 0, group];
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
