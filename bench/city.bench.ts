import { gzipSync } from 'node:zlib';
import type { Response } from '@playwright/test';
import type { Bench } from './measure';
import { withPlayer } from './withPlayer';

const OWN_PICTURES = /\/ui\/(main|guide|city)(\.|\/zc_)/;
const OWN_ANIMATIONS = /\/effect\/(10050\d\d|1000081)\./;

async function kilobytes(responses: Response[], pattern: RegExp): Promise<number> {
  const bodies = await Promise.all(responses.filter((each) => pattern.test(each.url())).map((each) => each.body()));
  return bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) / 1024;
}

/** What the main frame and the city add to the way into the game. */
const bench: Bench = () =>
  withPlayer(async (player) => {
    const responses: Response[] = [];
    player.page.on('response', (response) => responses.push(response));
    await player.enter();
    await player.wait(1000);
    return [
      {
        name: 'City and main frame: before they show',
        value: await kilobytes(responses, OWN_PICTURES),
        atMost: 800,
        unit: 'KB',
      },
      {
        name: 'City and main frame: animations after that',
        value: await kilobytes(responses, OWN_ANIMATIONS),
        atMost: 400,
        unit: 'KB',
      },
    ];
  });

export default bench;
