import { defineTopic } from '../schema';
import { activityHeader, goods, result } from './shared';

const activity = {
  activity_id: 'int32',
  status: 'int8',
  start_time: 'uint32',
  end_time: 'uint32',
  close_time: 'uint32',
  entrance: 'int8',
} as const;

/** The list of activities, and timed activities. */
export const activities = defineTopic({
  send: {
    /** Asks for the list of the player's activities. */
    19002: {},
    /** Asks for the snap-up gifts. */
    19328: {},
    /** Asks for the limited-time top-up rewards. Each is split over several days. */
    19420: { activity_id: 'int32' },
    /** Claims one day's part of a limited-time top-up reward. */
    19421: { type: 'int8', id: 'int32' },
  },
  receive: {
    19002: { activity_list: [activity] },
    /** Activities have been added, changed or removed. */
    19003: { activity_list: [activity] },
    /** The first-purchase bonus of every top-up product is available again. */
    19231: { status: 'int8' },
    19420: {
      ...activityHeader,
      charge: 'int32',
      list: [
        {
          type: 'int8',
          need_charge: 'int32',
          reward_list: [{ reward_id: 'int32', day: 'int8', status: 'int8', award: [goods] }],
        },
      ],
    },
    19421: { ...result, type: 'int8', id: 'int32' },
    19328: {
      ...result,
      stutas: 'int8',
      end_time: 'uint32',
      show_list: [
        {
          gift_id: 'int32',
          gift_name: 'string',
          buy_num: 'int16',
          limit_num: 'int16',
          worth: 'int32',
          cost: 'int32',
          items: [goods],
        },
      ],
    },
  },
});

/** Messages that neither the client nor the local server uses. */
export const activitiesUnused = defineTopic({
  send: {
    19001: { id: 'int32' },
    19052: { activity_id: 'int32' },
    19054: { activity_id: 'int32', times: 'int32' },
    19140: {},
    19141: { id: 'int8' },
    19390: { activity_id: 'int32' },
    19391: { times: 'uint8' },
    19392: { stage: 'int32' },
  },
  receive: {},
});
