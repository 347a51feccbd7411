// Plain JavaScript, because `setup.js` runs this before anything is installed.
import { once } from 'node:events';
import { mkdirSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';

/**
 * The folder in which to create the sockets. On Windows they are named pipes, which the whole machine shares, so their
 * names contain the project's folder.
 */
const addresses = process.platform === 'win32' ? join('\\\\.\\pipe', process.cwd()) : '.cache';

/**
 * The address of the socket that serves as a lock: a command listens there until it has finished preparing. If the
 * command is killed, the address stays taken, so the next command uses the address of the next `turn`. Waiting commands
 * must not remove the old address, or two of them could go ahead at once.
 */
const addressOf = (turn) => join(addresses, `preparing-${turn}`);

async function isTaken(server, turn) {
  try {
    mkdirSync('.cache', { recursive: true });
    // Let other users connect, too: the next command may be theirs.
    await once(server.listen({ path: addressOf(turn), writableAll: true }), 'listening');
    return false;
  } catch (error) {
    // Only a taken address means that another command is preparing. If listening fails for any other reason, go ahead
    // without the lock.
    return error.code === 'EADDRINUSE';
  }
}

async function wasKilled(turn) {
  const call = connect(addressOf(turn));
  const refusal = await once(call, 'connect').catch((error) => error);
  call.destroy();
  return refusal.code === 'ECONNREFUSED';
}

/** Calls `prepare` unless `isReady` already. If several commands start at once, one prepares and the others wait. */
export async function ensure(isReady, prepare) {
  if (await isReady()) return;
  const server = createServer((call) => call.destroy());
  let turn = 0;
  let isTold = false;
  while (await isTaken(server, turn)) {
    await setTimeout(100);
    if (await wasKilled(turn)) turn++;
    else if (!isTold) {
      isTold = true;
      console.log('Waiting for another command, which is preparing the game...');
    }
  }
  // `prepare` may exit the process, which skips the `finally` below.
  process.once('exit', () => server.close());
  try {
    if (!(await isReady())) await prepare();
  } finally {
    server.close();
  }
}
