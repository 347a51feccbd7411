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
  // The headless shell goes first: it opens a page at half the cost.
  const installed = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'].map(onPath);
  return process.env.CHROMIUM || [...installed, chromium.executablePath()].find((path) => path && existsSync(path));
}

function installChromium(): string {
  console.log('Installing Chromium...');
  const withApt = process.getuid?.() === 0 && onPath('apt-get');
  const install = (name: string) => `DEBIAN_FRONTEND=noninteractive apt-get install -y -qq ${name} >/dev/null`;
  if (withApt) run(`apt-get update -qq; ${install('chromium-headless-shell')} || ${install('chromium')}`);
  else run('playwright install chromium');
  return findChromium() ?? fail('No Chromium was found or could be installed. Set CHROMIUM to the path of one.');
}

/** How to start the browser, which is installed first if the machine has none. It draws without a GPU. */
export const launchOptions = (): LaunchOptions => ({
  executablePath: findChromium() ?? installChromium(),
  args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--disable-accelerated-2d-canvas', '--mute-audio'],
});
