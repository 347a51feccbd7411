import { defineTopic } from '../schema';
import { look, result } from './shared';

/** How a player looks to others: portrait, border, figure, chat bubble and title. */
export const appearance = defineTopic({
  send: {
    /** Asks for the titles that the player owns. */
    12211: {},
    /** Takes off the title. */
    12212: { id: 'int32' },
    /** Wears a title. */
    12213: { id: 'int32' },
    /** Asks for the portrait borders that the player owns. */
    12221: {},
    /** Removes the border from the player's portrait. */
    12222: { id: 'int32' },
    /** Puts a border around the player's portrait. */
    12223: { id: 'int32' },
    /** Asks for the portraits to choose from. */
    12231: {},
    /** Chooses the player's portrait. */
    12232: { id: 'int32' },
    /** Asks for the figures to choose from. */
    12241: {},
    /** Chooses the player's figure. */
    12242: { id: 'int32' },
    /** Asks for the chat bubbles that the player owns. */
    12251: {},
    /** Chooses the player's chat bubble. */
    12253: { id: 'int32' },
  },
  receive: {
    /** The player has changed a part of the role's appearance, such as the title. */
    12201: { list: [look] },
    /** A part of the role's appearance that the player doesn't choose has changed, such as the VIP level. */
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
    /** The player has won a border for the portrait. */
    12224: { id: 'int32', time: 'int32' },
    /** The player has lost a border for the portrait. */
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
