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
  // Try the headless shell first: it opens a page at half the cost.
  const found = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'].map(onPath);
  return [...found, chromium.executablePath()].filter((path) => path !== undefined).filter(existsSync);
}

/** Launch options for a browser that draws without a GPU. */
export const launchOptions = (executablePath = installed()[0]): LaunchOptions => ({
  executablePath,
  args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--disable-accelerated-2d-canvas', '--mute-audio'],
});

/**
 * Finds a browser that starts, and sets `CHROMIUM` to it for this process and its children. Returns whether there is
 * one.
 */
async function findChromium(): Promise<boolean> {
  for (const path of installed()) {
    try {
      const browser = await chromium.launch(launchOptions(path));
      await browser.close();
      process.env.CHROMIUM = path;
      return true;
    } catch {
      // The browser lacks system libraries, or the file is only a placeholder for a package that is not installed. Try
      // the next.
    }
  }
  return false;
}

/**
 * The commands that install Chromium, in the order to try them. Only root with apt-get can also install the system
 * libraries that Chromium needs.
 */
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

/** Makes sure that the machine has a browser that starts. Call this before you start anything in parallel. */
export const ensureChromium = () => ensure(findChromium, installChromium);
