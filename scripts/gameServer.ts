/** The game server alone: `dev.ts` starts it anew after each change, and it ends with that process. */
import { serve } from './serve';

process.send?.(await serve());
process.once('disconnect', () => process.exit());
