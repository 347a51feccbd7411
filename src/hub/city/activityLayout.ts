import { convertActivityTime } from '#framework/util/timeText';

const ICON_STAR_X = 675;
const ICON_STAR_Y = 71;
const COLUMN_STEP = 94;
const ROW_STEP = 100;
/**
 * Extra space below a row of activity buttons, for the second line of their labels. The first row needs none: only
 * features with opening hours have such labels, and their buttons are further down.
 */
const SECOND_LABEL_LINE = 22;
const ROW_LENGTH = 7;
/**
 * How many activity buttons fit into the second row, which is shorter than the others to leave room for the red packet.
 */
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
 * Places the activity buttons. `groups` has the group of each button, in ascending order; `places` are the centres of
 * the buttons. The top row is only for group 1. Only two rows are always visible, since more would hide the town.
 * Further rows are shown and hidden with an extra button at `fold`.
 */
export function placeButtons(groups: readonly number[]): { places: Place[]; fold?: Place } {
  const places = flow(groups, SECOND_ROW);
  const fold = placeAt(1, SECOND_ROW - 1);
  return places.some(({ y }) => y > fold.y) ? { places: flow(groups, SECOND_ROW - 1), fold } : { places };
}

/** The label of a button that counts down. Some values of `timeType` add words to the time, or replace it. */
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
