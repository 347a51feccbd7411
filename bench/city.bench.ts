/*
 * Notes the path of every request while a player enters the game, then gzips the matching files
 * from disk and adds up their sizes. Two patterns sort the paths into two figures.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { resourceRoot } from '#content/build/paths';
import type { Bench } from './measure';
import { withPlayer } from './withPlayer';

/**
 * The name must be followed by a dot or by `/zc_`, so `/ui/cityIcons` does not match here and
 * counts only among the extras.
 */
const OWN_PICTURES = /\/ui\/(main|guide|city)(\.|\/zc_)/;
const OWN_EXTRAS = /\/ui\/cityIcons|\/effect\/(10050\d\d|1000081)\./;

/** What the main frame and the city add to the way into the game, gzipped. */
const bench: Bench = () =>
  withPlayer(async (player) => {
    // A set, so a file that is requested twice counts once.
    const fetched = new Set<string>();
    player.page.on('request', (request) => fetched.add(new URL(request.url()).pathname.replace('/resource/', '')));
    await player.enter();
    await player.wait(1000);
    const kilobytes = (pattern: RegExp) =>
      [...fetched]
        .filter((path) => pattern.test(path))
        .reduce((sum, path) => sum + gzipSync(readFileSync(join(resourceRoot, path))).length / 1024, 0);
    return [
      { name: 'City and main frame: before they show', value: kilobytes(OWN_PICTURES), atMost: 800, unit: 'KB' },
      { name: 'City and main frame: after that', value: kilobytes(OWN_EXTRAS), atMost: 450, unit: 'KB' },
    ];
  });

export default bench;
