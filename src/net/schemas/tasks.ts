import { defineTopic } from '../schema';
import { goods, levelledPass, passMark, passTask, result, signedResult } from './shared';

const boxes = { active: 'int32', max_active: 'int32', active_list: [{ status: 'uint8' }] } as const;
const taskProgress = { task_id: 'int32', progress: 'int32' } as const;
const passTasks = { week_tasks: [passTask], month_tasks: [passTask] } as const;

/** Achievements, daily tasks, the battle pass, seven-day targets and the returning player's rewards. */
export const tasks = defineTopic({
  send: {
    /** Asks for the achievements. */
    12501: {},
    /** Claims the reward for an achievement. */
    12503: { id: 'int32' },
    /** Asks for the daily tasks and their boxes. */
    30501: {},
    /** Claims the reward for a daily task. */
    30503: { task_id: 'int32' },
    /** Claims a box of the daily tasks. */
    30504: { index: 'uint8' },
    /** Asks for the seven-day targets. */
    30901: {},
    /** Claims the reward for a seven-day target. */
    30904: { task_id: 'int32' },
    /** Claims a box for finished seven-day targets. */
    30905: { treasure_id: 'int32' },
    /** Buys a day's gift of the seven-day targets. */
    30906: { gift_id: 'int32' },
    /** Asks for the state of the battle pass. */
    19121: {},
    /** Asks for the battle pass's levels and tasks. */
    19122: {},
    /** Buys levels of the battle pass. */
    19126: { num: 'uint16' },
    /** The client never sends this. */
    19127: {},
    /** Claims the battle pass's weekly gift. */
    19128: {},
    /** Claims the reward for a level of the battle pass. */
    19129: { lev: 'int16' },
    /** Claims the reward for a weekly task of the battle pass. */
    19130: { id: 'int32' },
    /** Claims the reward for a monthly task of the battle pass. */
    19131: { id: 'int32' },
    /** Asks for the rewards of a returning player. */
    19350: { activity_id: 'int32' },
    /** Claims the gift for returning to the game. */
    19351: {},
    /** Claims a returning player's reward for a day's login. */
    19352: { day: 'int8' },
    /** Claims the reward for a returning player's task. */
    19354: { id: 'int32' },
    /** Claims a returning player's box for finished tasks. */
    19355: { reward_num: 'uint16' },
  },
  receive: {
    12501: { achieve_list: [{ id: 'int32', progress: 'int32', status: 'uint8' }] },
    /** An achievement has progressed. */
    12502: { id: 'int32', progress: 'int32' },
    12503: { ...signedResult, id: 'int32' },
    19121: levelledPass,
    19122: { id: 'int32', status: 'uint8', lev: 'int16', is_adv: 'uint8', lev_award: [passMark], ...passTasks },
    /** The list of rewards that the player has claimed from the battle pass has changed. */
    19123: { lev_award: [passMark] },
    /** Weekly tasks of the battle pass have progressed. */
    19124: { week_tasks: [passTask] },
    /** Monthly tasks of the battle pass have progressed. */
    19125: { month_tasks: [passTask] },
    19126: result,
    19127: result,
    19128: result,
    19129: result,
    19130: result,
    19131: result,
    19350: {
      activity_id: 'int32',
      unique_id: 'int32',
      start_time: 'uint32',
      end_time: 'uint32',
      task_end_time: 'uint32',
      status: 'uint8',
      entrance: 'uint8',
      is_reward: 'uint8',
      return_gift: [goods],
      tips: 'string',
      login_list: [{ day: 'uint8', status: 'uint8', award: [goods] }],
      login_day: 'uint8',
      task_list: [
        {
          id: 'int32',
          name: 'string',
          progress: 'int32',
          max_progress: 'int32',
          status: 'uint8',
          award: [goods],
          link: 'int32',
        },
      ],
      finish_num: 'uint16',
      finish_num_max: 'uint16',
      treasure_list: [{ num: 'uint16', status: 'uint8', award: [goods] }],
    },
    19351: result,
    19352: result,
    /** A returning player's task has progressed. */
    19353: { id: 'int32', progress: 'int32', status: 'uint8' },
    19354: result,
    19355: result,
    30501: { task_list: [{ ...taskProgress, status: 'uint8' }], ...boxes },
    /** A daily task has progressed. */
    30502: taskProgress,
    30503: { ...result, task_id: 'int32' },
    30504: { ...result, index: 'uint8' },
    /** The boxes of the daily tasks have changed. */
    30505: boxes,
    30901: {
      end_time: 'uint32',
      day: 'uint8',
      finish_num: 'uint16',
      /** One entry for each box: the box's id once it has been claimed, otherwise 0. */
      treasure_list: [{ id: 'int32' }],
      day_list: [
        {
          day: 'uint8',
          task_list: [{ ...taskProgress, status: 'uint8' }],
          gift_list: [{ gift_id: 'int32', remain_num: 'uint16' }],
        },
      ],
      deprecate_task_list: [{ task_id: 'int32' }],
    },
    /** The number of finished seven-day targets has changed. */
    30902: { finish_num: 'uint16' },
    /** A seven-day target has progressed. */
    30903: taskProgress,
    30904: { ...result, task_id: 'int32' },
    30905: { ...result, treasure_id: 'int32' },
    30906: { ...result, gift_id: 'int32', remain_num: 'uint16' },
  },
});

/** Messages that neither the client nor the local server uses. */
export const tasksUnused = defineTopic({
  send: {
    30002: { task_id: 'int32' },
    30004: {},
    30007: {},
    30011: {},
    30013: { chapter_id: 'int8' },
    30015: { chapter_id: 'int8' },
    30017: { task_id: 'int32', rate: 'int8' },
    30018: { task_id: 'int32', type: 'int8' },
    30019: { task_id: 'int32', type: 'int8' },
    30020: { task_id: 'int32', type: 'int8' },
    30024: {},
    30031: { id: 'int16' },
    30032: {},
    30033: { task_id: 'int32', item_ids: [{ id: 'int32' }] },
  },
  receive: {},
});
