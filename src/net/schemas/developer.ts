import { defineTopic } from '../schema';

/** Developer commands. */
export const developer = defineTopic({
  send: {
    /** Runs a developer command. */
    10110: { cmd: 'string' },
  },
  receive: {
    10110: { msg: 'string' },
  },
});

/** Messages that neither the client nor the local server uses. */
export const developerUnused = defineTopic({
  send: {
    10100: { match_str: 'string' },
    10101: { cmd: 'string' },
    10102: { mod: 'string', fun: 'string', args: 'string' },
    10120: { id: 'int64', cmd: 'string' },
  },
  receive: {
    10100: { cmds: [{ type: 'string', cmd: 'string', desc: 'string', example: 'string' }] },
    10101: { result: 'string' },
    10102: { result: 'string' },
    10120: { msg: 'string' },
    10121: { cmd: 'string' },
  },
});
