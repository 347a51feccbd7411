/*
 * Runs the real server over real sockets and HTTP. It covers what must outlast a crash, how bad
 * input and repeated logins end a connection, which origins may connect, and how the client's
 * files are served. Most tests start the server in this process through `start`. Two run it as a
 * child process, one to kill it and one to check the start script.
 */
import { fork, spawn } from 'node:child_process';
import { once } from 'node:events';
import { rmSync, writeFileSync } from 'node:fs';
import { hostname } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';
import { expect, onTestFinished, test } from 'vitest';
import { SocketPlayer } from '#test/support/SocketPlayer';
import { requestFrame } from '#test/support/TestPlayer';
import { makeTempFolder, removeTempFolder } from '#test/support/tempFolder';
import { startServer } from './startServer';

function tempDir(): string {
  const folder = makeTempFolder();
  onTestFinished(() => removeTempFolder(folder));
  return folder;
}

async function start(options: Partial<Parameters<typeof startServer>[0]> = {}) {
  // Port 0 lets the system pick a free port. The finish hooks run in reverse order, so the server
  // closes before its data folder is removed.
  const server = await startServer({ port: 0, dataDir: tempDir(), ...options });
  onTestFinished(server.close);
  return server;
}

const { connect } = SocketPlayer;

test('a change whose reply was sent survives kill -9', async () => {
  const dataDir = tempDir();
  const child = fork(new URL('../test/fixtures/serverProcess.ts', import.meta.url), [dataDir], {
    execArgv: ['--import', 'tsx'],
  });
  onTestFinished(() => void child.kill('SIGKILL'));
  const player = await connect((await once(child, 'message'))[0]);
  const { gold } = await player.enter('tester');
  // Each reply is awaited, so all 20 changes are confirmed before the kill. SIGKILL leaves the
  // process no chance to save anything on its way out.
  for (let count = 0; count < 20; count++) await player.request(10110, { cmd: '获得非绑元宝 1' });
  child.kill('SIGKILL');
  // The old process must be gone before a second server opens the same data folder.
  await once(child, 'exit');

  const again = await connect((await start({ dataDir })).port);
  expect((await again.enter('tester')).gold).toBe(gold + 20);
});

test('behind another web server, the game server starts without a page', async () => {
  const script = fileURLToPath(new URL('../scripts/gameServer.ts', import.meta.url));
  const child = spawn(process.execPath, ['--import', 'tsx', script], {
    env: { ...process.env, PORT: '0', DATA_DIR: tempDir() },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  onTestFinished(() => void child.kill('SIGKILL'));
  // Only the first line of output is read, so the script must print its port there.
  const { value: line } = await createInterface(child.stdout)[Symbol.asyncIterator]().next();
  const player = await connect(Number(/ready on port (\d+)/.exec(line)?.[1]));
  expect((await player.enter('tester')).lev).toBe(1);
});

test.each<[string, Uint8Array | string]>([
  ['an unknown command', Uint8Array.of(2, 0, 0, 0, 1, 0)],
  ['a payload that ends too early', Uint8Array.of(4, 0, 0, 0, 0x7e, 0x27, 9, 0)],
  ['a frame that announces gigabytes', Uint8Array.of(255, 255, 255, 255, 0x1a, 0x27)],
  ['a huge message', new Uint8Array(2 ** 20)],
  ['a flood in one message', Buffer.concat(Array(1000).fill(requestFrame(10010)))],
  ['text', 'hello'],
])('%s closes that socket and no other', async (_, data) => {
  const { port } = await start();
  const bystander = await connect(port);
  const hostile = await connect(port);
  await bystander.enter('bystander');
  await hostile.enter('hostile');
  hostile.socket.send(data);
  await once(hostile.socket, 'close');
  // An answer here shows that neither the server nor the other player's socket went down with the
  // hostile one.
  expect((await bystander.request(10110, { cmd: '设等级 2' })).msg).toBe('成功');
});

test('a kicked player hears why before the close, and dropped connections can come back', async () => {
  const server = await start();
  const first = await connect(server.port);
  const second = await connect(server.port);
  await first.enter('tester');
  // The second login to the same account kicks the first. The wait for `close` has to begin before
  // the login, or the event could pass unnoticed and the test would hang.
  await Promise.all([once(first.socket, 'close'), second.enter('tester')]);
  expect((await first.next(12021)).type).toBe(1);

  await second.request(10110, { cmd: '设等级 9' });
  server.dropConnections();
  await once(second.socket, 'close');
  expect((await (await connect(server.port)).enter('tester')).lev).toBe(9);
});

test("only the server's own page and the listed origins may open a socket", async () => {
  const { port } = await start({ origins: ['https://game.example'] });
  // Turns a refused connection into `false`. Unless a case sets its own `host`, only the origin
  // varies.
  const opens = (origin: string, host = `127.0.0.1:${port}`) =>
    connect(port, { origin, headers: { host } }).then(Boolean, () => false);
  expect(await opens(`http://127.0.0.1:${port}`)).toBe(true);
  expect(await opens(`http://localhost:${port}`, `localhost:${port}`)).toBe(true);
  const named = `${hostname().toLowerCase()}:${port}`;
  expect(await opens(`http://${named}`, named)).toBe(true);
  expect(await opens('https://game.example')).toBe(true);
  expect(await opens('https://evil.example')).toBe(false);
  expect(await opens('http://127.0.0.1:1')).toBe(false);
  // Browsers send the text `null` as the origin of pages that have none of their own, such as
  // sandboxed frames.
  expect(await opens('null')).toBe(false);
  // A foreign site can point its own domain name at this machine. It must be refused even then.
  expect(await opens(`http://evil.example:${port}`, `evil.example:${port}`)).toBe(false);
});

test('it serves the files of the client and nothing beside them', async () => {
  const staticDir = tempDir();
  writeFileSync(join(staticDir, 'index.html'), 'the page');
  const { port } = await start({ staticDir });
  const get = (path: string) => fetch(`http://127.0.0.1:${port}${path}`);
  const page = await get('/');
  expect([await page.text(), page.headers.get('content-security-policy')]).toEqual([
    'the page',
    "frame-ancestors 'self'",
  ]);
  // The slashes are encoded because `fetch` would resolve a plain `/../` itself and never send it.
  // `%zz` can't be decoded, which must end in a 404 too.
  for (const path of ['/missing.js', '/..%2f..%2fetc/passwd', '/%zz']) expect((await get(path)).status).toBe(404);
});

test('no range, and no file that has gone, ends the server', async () => {
  const staticDir = tempDir();
  for (const name of ['index.html', 'gone.js']) writeFileSync(join(staticDir, name), 'the page');
  const { port } = await start({ staticDir });
  rmSync(join(staticDir, 'gone.js'));
  const status = async (path: string, headers = {}) =>
    (await fetch(`http://127.0.0.1:${port}${path}`, { headers })).status;
  // The page has 8 bytes. `2-5` lies inside it and gives a part. `5-2` runs backwards and `99-`
  // starts past the end, so both get 416. For the other three, the answer is a plain 200, as if no
  // range had been asked for.
  const ranges = { '5-2': 416, '99-': 416, '2-5': 206, '-3': 200, 'x--1': 200, '0-99999999999999999999': 200 };
  for (const [range, expected] of Object.entries(ranges)) {
    expect(await status('/', { range: `bytes=${range}` }), range).toBe(expected);
  }
  // `%00` decodes to a null byte, which Node's file functions reject with an error. The page is
  // requested last to show that the server is still running after both failures.
  expect([await status('/gone.js'), await status('/%00'), await status('/')]).toEqual([404, 404, 200]);
});
