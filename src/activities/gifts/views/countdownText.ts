import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { convertActivityTime } from '#framework';

/** The `format` of a countdown that runs by the second on its last day. */
export const countdownText = (seconds: number): string =>
  `活动倒计时：${seconds > 0 ? convertActivityTime(seconds) : ACTIVITY_ENDED}`;
