/**
 * Runs only the game server, without a page. `dev.ts` restarts it after each change, and it exits together with that
 * process. It also runs by itself, behind a web server that has the page.
 */
import { pageUrls, serve } from './serve';

const port = await serve();
if (process.send) process.send(port);
else console.log(`The game server is ready at ${pageUrls(port).join(' or ')}`);
process.once('disconnect', () => process.exit());
