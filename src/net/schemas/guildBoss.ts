import { defineTopic } from '../schema';

/** The guild boss. */
export const guildBoss = defineTopic({
  send: {
    31201: {},
    31202: {},
    31203: {},
    31204: {},
    31205: {},
    31206: { id: 'int64' },
    31207: {},
    31208: {},
    31210: {},
    31211: {},
    31213: {},
  },
  receive: {},
});
