import { TOKEN } from '../LadderConst';

/** What a challenge button reads, and what it costs once the day's free challenges are gone. */
export const challengeButton = (freeCount = 0) =>
  freeCount > 0 ? { caption: '免费挑战' } : { caption: '挑战', cost: { base_id: TOKEN, num: 1 } };
