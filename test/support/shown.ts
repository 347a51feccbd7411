import { Image } from '#ui';
import { find, findAll, type Scope } from './page/find';

// What a `TestClient` shows beside its texts.

export const isShown = (scope: Scope, path: string) => find({ scope, path }) !== undefined;

/** Which of these parts are in sight. */
export const shown = (scope: Scope, ...paths: string[]) => paths.filter((path) => isShown(scope, path));

export const count = (scope: Scope, path: string) => findAll({ scope, path }).length;

/** The names of the pictures there. */
export const pictures = (scope: Scope, path: string) =>
  findAll({ scope, path }).flatMap((part) => (part instanceof Image ? String(part.source) : []));

export const pictureOf = (scope: Scope, path: string) => pictures(scope, path)[0] ?? '';

/** Whether each of these parts is greyed out. */
export const areGrey = (scope: Scope, path: string) =>
  findAll({ scope, path }).map(({ colorMatrix }) => colorMatrix !== undefined);
