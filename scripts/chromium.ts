import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium, type LaunchOptions } from '@playwright/test';
import { fail, run } from './run';

const onPath = (name: string) =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, name))
    .find(existsSync);

function findChromium(): string | undefined {
  const installed = ['chromium', 'chromium-browser', 'google-chrome'].map(onPath);
  return process.env.CHROMIUM || [...installed, chromium.executablePath()].find((path) => path && existsSync(path));
}

function installChromium(): string {
  console.log('Installing Chromium...');
  const withApt = process.getuid?.() === 0 && onPath('apt-get');
  const apt = 'apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq chromium >/dev/null';
  run(withApt ? apt : 'playwright install chromium');
  return findChromium() ?? fail('No Chromium was found or could be installed. Set CHROMIUM to the path of one.');
}

/** How to start the browser, which is installed first if the machine has none. It draws without a GPU. */
export const launchOptions = (): LaunchOptions => ({
  executablePath: findChromium() ?? installChromium(),
  args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--disable-accelerated-2d-canvas', '--mute-audio'],
});
