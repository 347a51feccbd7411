import { boot } from './boot';

boot().catch((error: unknown) => {
  // The page heeds only a fault that names one of the game's scripts, and a browser's own may name none.
  throw new Error(`The game cannot start: ${error}`, { cause: error });
});
