import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { convertActivityTime } from '#framework';

/** How a countdown shows the time left, with the seconds on the last day. Pass it as `format`. */
export const countdownText = (seconds: number): string =>
  `活动倒计时：${seconds > 0 ? convertActivityTime(seconds) : ACTIVITY_ENDED}`;
