/**
 * Serves the sources directly. After each change it rebuilds the content, restarts the game server and reloads the
 * page.
 */
import { type ChildProcess, fork } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { createServer } from 'vite';
import { projectRoot } from '#content/build/paths';
import { VERSION_LIST_ADDRESS } from '#framework/config/versions';
import { ownNames } from '#server/core/ownNames';
import { buildContent } from './run';
import { address, needPort } from './serve';

let game: ChildProcess | undefined;

/** Starts the game server, or restarts it. Returns its port, or nothing if the server's sources are broken. */
async function startGame(port: number): Promise<number | undefined> {
  if (game?.kill()) await once(game, 'exit');
  game = fork(join(projectRoot, 'scripts/gameServer.ts'), { env: { ...process.env, PORT: String(port) } });
  const [started] = await Promise.race([once(game, 'message'), once(game, 'exit').then(() => [])]);
  return started;
}

await needPort();
buildContent();
const port = (await startGame(0)) ?? process.exit(1);
const gameServer = `http://${address.host}:${port}`;
const vite = await createServer({
  plugins: [
    { name: 'reload-when-served', hotUpdate: () => [] },
    {
      name: 'resources-under-their-own-names',
      configureServer: ({ middlewares }) => {
        middlewares.use(`/${VERSION_LIST_ADDRESS}`, (_request, response) => void response.end('{}'));
      },
    },
  ],
  server: {
    ...address,
    strictPort: true,
    allowedHosts: ownNames(),
    // Ignore what the content build writes, or each build would start the next.
    watch: { ignored: ['**/{resource,dist,data,screens,.cache}/**', '**/content/savedNumbers.txt'] },
    proxy: {
      '^/(index.php|api.php|patch)/': { target: gameServer },
      '^/$': { target: gameServer, ws: true, bypass: (request) => (request.headers.upgrade ? undefined : request.url) },
    },
  },
});

const changed = new Set<string>();
let work = Promise.resolve();

async function takeChanges(): Promise<void> {
  if (changed.size === 0) return;
  // The tables read rules and levels from all over the sources, but never from a view. So a change to views needs no
  // rebuild.
  const mayChangeContent = [...changed].some((file) => !/[\\/]views[\\/]/.test(file));
  changed.clear();
  if (mayChangeContent) buildContent();
  await startGame(port);
  vite.ws.send({ type: 'full-reload' });
}

for (const event of ['add', 'change', 'unlink'] as const)
  vite.watcher.on(event, (file) => {
    changed.add(file);
    work = work.then(takeChanges);
  });
await vite.listen();
vite.printUrls();
