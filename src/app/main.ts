import { boot } from './boot';

boot().catch((error: unknown) => {
  // Throw an error of our own. The page reacts only to errors that name one of the game's scripts, and the browser's
  // own errors may name none.
  throw new Error(`The game cannot start: ${error}`, { cause: error });
});
