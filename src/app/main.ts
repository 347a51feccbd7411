import { boot } from './boot';

boot().catch((error: unknown) => {
  // The page reacts only to errors that name one of the game's scripts, and the browser's own errors may name none. So
  // throw a new one.
  throw new Error(`The game cannot start: ${error}`, { cause: error });
});
