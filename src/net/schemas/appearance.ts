import { defineTopic } from '../schema';
import { look, result } from './shared';

/** Heads, borders, figures, bubbles and titles. */
export const appearance = defineTopic({
  send: {
    12211: {},
    12212: { id: 'int32' },
    12213: { id: 'int32' },
    12221: {},
    12222: { id: 'int32' },
    12223: { id: 'int32' },
    12231: {},
    12232: { id: 'int32' },
    12241: {},
    12242: { id: 'int32' },
    12251: {},
    12253: { id: 'int32' },
  },
  receive: {
    12201: { list: [look] },
    12202: { list: [look] },
    12211: { arr: [{ id: 'int32', time: 'int32', state: 'int8' }] },
    12212: { ...result, id: 'int32' },
    12213: { ...result, id: 'int32' },
    12214: { id: 'int32', time: 'int32' },
    12215: { id: 'int32' },
    12221: { arr: [{ id: 'int32', time: 'int32', state: 'int8' }] },
    12222: { ...result, id: 'int32' },
    12223: { ...result, id: 'int32' },
    12224: { id: 'int32', time: 'int32' },
    12225: { id: 'int32' },
    12231: { cur_id: 'int32', arr: [{ id: 'int32', cond1: 'int8', cond2: 'int8' }] },
    12232: { ...result, id: 'int32' },
    12241: { cur_id: 'int32', arr: [{ id: 'int32', cond1: 'int8', cond2: 'int8' }] },
    12242: { ...result, id: 'int32' },
    12251: { wear_id: 'int32', arr: [{ id: 'int32', time: 'int32' }] },
    12252: { id: 'int32', time: 'int32' },
    12253: { ...result, id: 'int32' },
  },
});
