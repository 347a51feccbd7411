import { defineTopic } from '../schema';
import { signedResult } from './shared';

const atticHero = {
  id: 'int32',
  star: 'int16',
  progress_list: [{ type: 'int32', val: 'int32', max: 'int32' }],
} as const;

export const heroAttic = defineTopic({
  send: {
    /** Asks for the heroes in the attic. */
    12801: {},
    /** Raises the level of a hero in the attic. */
    12803: { id: 'int32', times: 'int16' },
    /** Gives a hero in the attic a star. */
    12804: { id: 'int32' },
  },
  receive: {
    12801: { is_open: 'int8', hero_attic_list: [atticHero] },
    /** Heroes of the attic have changed. */
    12802: { hero_attic_list: [atticHero], update_type: 'int8' },
    12803: { ...signedResult, crit: 'int16', add_list: [{ type: 'int32' }] },
    12804: signedResult,
  },
});
