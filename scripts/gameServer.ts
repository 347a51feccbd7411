/** Runs only the game server. `dev.ts` restarts it after each change, and it exits together with that process. */
import { serve } from './serve';

process.send?.(await serve());
process.once('disconnect', () => process.exit());
