import { defineTopic } from '../schema';
import { look, result } from './shared';

/** Heads, borders, figures, bubbles and titles. */
export const appearance = defineTopic({
  send: {
    /** Asks for the titles that the player holds. */
    12211: {},
    /** Takes off the title. */
    12212: { id: 'int32' },
    /** Wears a title. */
    12213: { id: 'int32' },
    /** Asks for the head borders that the player holds. */
    12221: {},
    /** Takes off the border. */
    12222: { id: 'int32' },
    /** Wears a border. */
    12223: { id: 'int32' },
    /** Asks for the heads to choose from. */
    12231: {},
    /** Wears a head. */
    12232: { id: 'int32' },
    /** Asks for the figures to choose from. */
    12241: {},
    /** Wears a figure. */
    12242: { id: 'int32' },
    /** Asks for the chat bubbles that the player holds. */
    12251: {},
    /** Wears a bubble. */
    12253: { id: 'int32' },
  },
  receive: {
    /** The player has changed a look of the role, such as the title. */
    12201: { list: [look] },
    /** A look that the player doesn't choose, such as the VIP level, has changed. */
    12202: { list: [look] },
    12211: { arr: [{ id: 'int32', time: 'int32', state: 'int8' }] },
    12212: { ...result, id: 'int32' },
    12213: { ...result, id: 'int32' },
    /** The player has won a title. */
    12214: { id: 'int32', time: 'int32' },
    /** The player has lost a title. */
    12215: { id: 'int32' },
    12221: { arr: [{ id: 'int32', time: 'int32', state: 'int8' }] },
    12222: { ...result, id: 'int32' },
    12223: { ...result, id: 'int32' },
    /** The player has won a border. */
    12224: { id: 'int32', time: 'int32' },
    /** The player has lost a border. */
    12225: { id: 'int32' },
    12231: { cur_id: 'int32', arr: [{ id: 'int32', cond1: 'int8', cond2: 'int8' }] },
    12232: { ...result, id: 'int32' },
    12241: { cur_id: 'int32', arr: [{ id: 'int32', cond1: 'int8', cond2: 'int8' }] },
    12242: { ...result, id: 'int32' },
    12251: { wear_id: 'int32', arr: [{ id: 'int32', time: 'int32' }] },
    /** The player has won a chat bubble. */
    12252: { id: 'int32', time: 'int32' },
    12253: { ...result, id: 'int32' },
  },
});
