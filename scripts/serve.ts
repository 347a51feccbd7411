import { once } from 'node:events';
import { createServer } from 'node:net';
import { networkInterfaces } from 'node:os';
import { join } from 'node:path';
import { projectRoot } from '#content/build/paths';
import { fail } from './run';

const { PORT = '8720', HOST = '127.0.0.1', ORIGINS } = process.env;
export const { DATA_DIR = join(projectRoot, 'data') } = process.env;

if (!/^\d{1,5}$/.test(PORT) || Number(PORT) > 65535) fail(`PORT must be a number up to 65535, not "${PORT}".`);

// Check now whether the database can load, not only when the server starts: a build of minutes may come first.
await import('libsql').catch((error) => {
  if (process.platform !== 'win32' || error.code !== 'ERR_DLOPEN_FAILED') throw error;
  fail("The game needs Visual C++'s runtime. Install it: https://aka.ms/vs/17/release/vc_redist.x64.exe");
});

export const address = { port: Number(PORT), host: HOST };

/** The addresses to open in a browser. A server that listens everywhere has one in each network. */
export function pageUrls(port: number): string[] {
  const isEverywhere = ['0.0.0.0', '::', ''].includes(HOST);
  const outward = Object.values(networkInterfaces())
    .flatMap((addresses = []) => addresses)
    .filter(({ internal, family }) => !internal && family === 'IPv4');
  const hosts = isEverywhere ? [...outward.map((found) => found.address), '127.0.0.1'] : [HOST];
  return hosts.map((host) => `http://${host.includes(':') ? `[${host}]` : host}:${port}`);
}

/** A message for problems that the player can solve. Returns nothing for faults of our own. */
function reasonFor(error: NodeJS.ErrnoException & { rawCode?: number }): string | undefined {
  const { code = '', rawCode = 0, syscall = '', message } = error;
  if (code === 'EADDRINUSE') return `Port ${PORT} is in use. Set PORT to another, such as ${address.port + 1}.`;
  if (['listen', 'getaddrinfo'].includes(syscall)) return `The server cannot listen at ${HOST}:${PORT} (${message}).`;
  if (['SQLITE_NOTADB', 'SQLITE_CORRUPT'].includes(code))
    return `The save in ${DATA_DIR} is damaged (${message}). Move it away to begin a new game.`;
  // SQLite has several read-only errors, and some have no name in `code`. The low byte of `rawCode` is 8 in all of
  // them.
  const isReadOnly = (rawCode & 255) === 8;
  if (syscall || isReadOnly || /^SQLITE_(FULL|IOERR|CANTOPEN|BUSY)/.test(code))
    return `The game cannot be saved in ${DATA_DIR} (${message}).`;
  return undefined;
}

function explain(error: Error): never {
  const reason = reasonFor(error);
  if (reason) fail(reason);
  throw error;
}

/** Ends the process with a clear message if the server cannot listen. Call it before a build, which can take minutes. */
export async function needPort(): Promise<void> {
  const probe = createServer((call) => call.destroy());
  await once(probe.listen(address), 'listening').catch(explain);
  await once(probe.close(), 'close');
}

/**
 * Starts the local server with the settings from the environment. `staticDir` is the built client, if there is one.
 * Returns the port.
 */
export async function serve(staticDir?: string): Promise<number> {
  // Import the server only now: it reads the tables that the content build writes.
  const { startServer } = await import('#server/startServer');
  const origins = ORIGINS?.split(/,\s*/);
  const server = await startServer({ ...address, dataDir: DATA_DIR, origins, staticDir }).catch(explain);
  if (server.isSaveShared)
    console.log(`Another server has the save in ${DATA_DIR} open, too. Both play the same game, and nothing is lost.`);
  // Keep handling the signal after the first: a terminal often sends it twice, and the second must not interrupt the
  // shutdown.
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'])
    process.on(signal, () => server.close().then(() => process.exit()));
  return server.port;
}
