import { defineTopic } from '../schema';
import { look, result } from './shared';

/** Heads, borders, figures, bubbles and titles. */
export const appearance = defineTopic({
  send: {
    /** The titles that the player holds. */
    12211: {},
    /** Takes the title off. */
    12212: { id: 'int32' },
    /** Wears a title. */
    12213: { id: 'int32' },
    /** The head borders that the player holds. */
    12221: {},
    /** Takes the border off. */
    12222: { id: 'int32' },
    /** Wears a border. */
    12223: { id: 'int32' },
    /** The heads to choose from. */
    12231: {},
    /** Wears a head. */
    12232: { id: 'int32' },
    /** The figures to choose from. */
    12241: {},
    /** Wears a figure. */
    12242: { id: 'int32' },
    /** The chat bubbles that the player holds. */
    12251: {},
    /** Wears a bubble. */
    12253: { id: 'int32' },
  },
  receive: {
    /** A new look: the first of its kind that the role wears. */
    12201: { list: [look] },
    /** A look has changed. */
    12202: { list: [look] },
    12211: { arr: [{ id: 'int32', time: 'int32', state: 'int8' }] },
    12212: { ...result, id: 'int32' },
    12213: { ...result, id: 'int32' },
    /** A title has been won. */
    12214: { id: 'int32', time: 'int32' },
    /** A title has been lost. */
    12215: { id: 'int32' },
    12221: { arr: [{ id: 'int32', time: 'int32', state: 'int8' }] },
    12222: { ...result, id: 'int32' },
    12223: { ...result, id: 'int32' },
    /** A border has been won. */
    12224: { id: 'int32', time: 'int32' },
    /** A border has been lost. */
    12225: { id: 'int32' },
    12231: { cur_id: 'int32', arr: [{ id: 'int32', cond1: 'int8', cond2: 'int8' }] },
    12232: { ...result, id: 'int32' },
    12241: { cur_id: 'int32', arr: [{ id: 'int32', cond1: 'int8', cond2: 'int8' }] },
    12242: { ...result, id: 'int32' },
    12251: { wear_id: 'int32', arr: [{ id: 'int32', time: 'int32' }] },
    /** A bubble has been won. */
    12252: { id: 'int32', time: 'int32' },
    12253: { ...result, id: 'int32' },
  },
});
