import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium, type LaunchOptions } from '@playwright/test';
import { ensure } from './ensure.js';
import { fail, run } from './run';

const onPath = (name: string) =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, name))
    .find(existsSync);

function installed(): string[] {
  if (process.env.CHROMIUM) return [process.env.CHROMIUM];
  // The headless shell goes first: it opens a page at half the cost.
  const found = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'].map(onPath);
  return [...found, chromium.executablePath()].filter((path) => path !== undefined).filter(existsSync);
}

/** How to start the browser. It draws without a GPU. */
export const launchOptions = (executablePath = installed()[0]): LaunchOptions => ({
  executablePath,
  args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--disable-accelerated-2d-canvas', '--mute-audio'],
});

/** Whether the machine has a browser that starts, which this process and its children then use. */
async function findChromium(): Promise<boolean> {
  for (const path of installed()) {
    try {
      const browser = await chromium.launch(launchOptions(path));
      await browser.close();
      process.env.CHROMIUM = path;
      return true;
    } catch {
      // It lacks libraries of the system, or only stands for a package that is not there.
    }
  }
  return false;
}

/** Where there is no apt-get, or no right to use it, the system must have the libraries already. */
function waysToInstall(): string[] {
  if (process.getuid?.() !== 0 || !onPath('apt-get')) return ['playwright install chromium'];
  const apt = 'DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=600';
  return [
    `${apt} update; ${apt} install -y chromium-headless-shell >/dev/null`,
    `${apt} install -y chromium >/dev/null`,
    'playwright install --with-deps chromium',
  ];
}

async function installChromium(): Promise<void> {
  if (process.env.CHROMIUM) fail(`CHROMIUM names no browser that starts: ${process.env.CHROMIUM}`);
  console.log('Installing Chromium...');
  for (const way of waysToInstall()) {
    run(way);
    if (await findChromium()) return;
  }
  fail(
    installed().length > 0
      ? 'Chromium does not start: the system lacks libraries for it. Run: sudo npx playwright install-deps chromium'
      : 'No Chromium was found or could be installed. Install one, or set CHROMIUM to its path.',
  );
}

/** Sees to it that the machine has a browser. To be called before anything runs side by side. */
export const ensureChromium = () => ensure(findChromium, installChromium);
