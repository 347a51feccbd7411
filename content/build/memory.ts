import { totalmem } from 'node:os';

/** What there is for this process and its children, in bytes, also in a container. */
export const memory = Math.min(totalmem(), process.constrainedMemory() || Infinity);
