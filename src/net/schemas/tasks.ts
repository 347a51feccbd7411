import { defineTopic } from '../schema';
import { signedResult } from './shared';

/** Achievements, daily tasks and seven-day targets. */
export const tasks = defineTopic({
  send: {
    12501: {},
    12503: { id: 'int32' },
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
    30501: {},
    30503: { task_id: 'int32' },
    30504: { index: 'uint8' },
    30901: {},
    30904: { task_id: 'int32' },
    30905: { treasure_id: 'int32' },
    30906: { gift_id: 'int32' },
    31101: {},
    31104: { id: 'int32' },
    31105: {},
  },
  receive: {
    12501: { achieve_list: [{ id: 'int32', progress: 'int32', status: 'uint8' }] },
    12502: { id: 'int32', progress: 'int32' },
    12503: { ...signedResult, id: 'int32' },
  },
});
