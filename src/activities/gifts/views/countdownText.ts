import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { convertActivityTime } from '#framework';

/** A countdown's `format`, which also shows the seconds on the last day. */
export const countdownText = (seconds: number): string =>
  `活动倒计时：${seconds > 0 ? convertActivityTime(seconds) : ACTIVITY_ENDED}`;
