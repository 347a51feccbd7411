import { appendFileSync, existsSync, mkdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot } from '#content/build/paths';

/** `npm run screens` sets this to the time at which it began. */
const since = Number(process.env.SCREENS_SINCE);

export const takesPictures = since > 0;
/** The folder of the pictures. Those of a tall phone (`HEIGHT=1600 npm run screens`) have their own. */
export const screensRoot = join(projectRoot, 'screens', process.env.HEIGHT ?? '1280');
export const viewLog = join(screensRoot, 'views.log');

export const picturePath = (name: string) => join(screensRoot, `${name}.png`);

/** Whether this run has not taken the picture yet. */
export const isNewPicture = (name: string) =>
  !existsSync(picturePath(name)) || statSync(picturePath(name)).mtimeMs < since;

export function noteViews(opened: string[], registered: string[]): void {
  if (!takesPictures) return;
  mkdirSync(screensRoot, { recursive: true });
  appendFileSync(viewLog, `${JSON.stringify({ opened, registered })}\n`);
}
