import { totalmem } from 'node:os';

/** The memory available to this process and its children, in bytes. In a container, this is the container's limit. */
export const memory = Math.min(totalmem(), process.constrainedMemory() || Infinity);
