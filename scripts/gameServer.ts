/**
 * Runs only the game server, without a page. `dev.ts` restarts it after each change, and it exits together with that
 * process. It also runs by itself, behind a web server that has the page.
 */
import { DATA_DIR, serve } from './serve';

const port = await serve();
if (process.send) process.send(port);
else console.log(`The game server is ready on port ${port} and saves in ${DATA_DIR}`);
process.once('disconnect', () => process.exit());
