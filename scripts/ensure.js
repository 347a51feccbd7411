// Plain JavaScript: `setup.js` needs it before anything is installed.
import { once } from 'node:events';
import { mkdirSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';

/** Windows listens at no file, but at a named pipe. Those are the whole machine's, so it is named after this folder. */
const addresses = process.platform === 'win32' ? join('\\\\.\\pipe', process.cwd()) : '.cache';

/**
 * A command listens here while it prepares something. The system ends that with the process, however that is killed.
 * Its address then stays taken and the next one counts: if the others removed it, two of them could go on.
 */
const addressOf = (turn) => join(addresses, `preparing-${turn}`);

async function isTaken(server, turn) {
  try {
    mkdirSync('.cache', { recursive: true });
    // Another user may be the next, and must be able to call.
    await once(server.listen({ path: addressOf(turn), writableAll: true }), 'listening');
    return false;
  } catch (error) {
    // Where nobody can listen, each goes on alone.
    return error.code === 'EADDRINUSE';
  }
}

async function wasKilled(turn) {
  const call = connect(addressOf(turn));
  const refusal = await once(call, 'connect').catch((error) => error);
  call.destroy();
  return refusal.code === 'ECONNREFUSED';
}

/** Prepares what is not ready. Of several commands that are started at once, one does it and the others wait. */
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
  // `prepare` may end the process.
  process.once('exit', () => server.close());
  try {
    if (!(await isReady())) await prepare();
  } finally {
    server.close();
  }
}
