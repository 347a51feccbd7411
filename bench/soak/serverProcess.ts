import { type ChildProcess, fork } from 'node:child_process';
import { once } from 'node:events';
import { SocketPlayer } from '#test/support/SocketPlayer';

export async function kill(server: ChildProcess): Promise<void> {
  if (server.kill('SIGKILL')) await once(server, 'exit');
}

/**
 * Runs the server in its own process and kills it when `work` has ended. If `time` (in ms) is given, the server's clock
 * stands still at that time.
 */
export async function withServer<Result>(
  { dataDir, time }: { dataDir: string; time?: number },
  work: (player: SocketPlayer, server: ChildProcess) => Promise<Result>,
): Promise<Result> {
  const program = new URL('../../test/fixtures/serverProcess.ts', import.meta.url);
  const server = fork(program, [dataDir, ...(time ? [String(time)] : [])]);
  try {
    const [port] = await Promise.race([once(server, 'message'), once(server, 'exit')]);
    return await work(await SocketPlayer.connect(port), server);
  } finally {
    await kill(server);
  }
}
