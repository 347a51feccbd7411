import { join } from 'node:path';
import { projectRoot } from '#content/build/paths';
import { fail } from './run';

const { PORT = '8720', HOST = '127.0.0.1', DATA_DIR = join(projectRoot, 'data'), ORIGINS } = process.env;

export const address = { port: Number(PORT), host: HOST };

/** Starts the local server with the settings of the environment and, if given, the built client. Gives its port. */
export async function serve(staticDir?: string): Promise<number> {
  // Not before the content is built: the server reads its tables.
  const { startServer } = await import('#server/startServer');
  const origins = ORIGINS?.split(/,\s*/);
  const server = await startServer({ ...address, dataDir: DATA_DIR, origins, staticDir }).catch((error) => {
    if (error?.code === 'EADDRINUSE')
      fail(`Port ${PORT} is in use. Choose another: PORT=${address.port + 1} npm start`);
    if (['SQLITE_NOTADB', 'SQLITE_CORRUPT'].includes(error?.code))
      fail(`The save in ${DATA_DIR} is damaged (${error.message}). Move it away to begin a new game.`);
    throw error;
  });
  for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => server.close().then(() => process.exit()));
  return server.port;
}
