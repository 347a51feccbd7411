import { TOKEN } from '../LadderConst';

/** The caption of a challenge button, and its price once the day's free challenges are used up. */
export const challengeButton = (freeCount = 0) =>
  freeCount > 0 ? { caption: '免费挑战' } : { caption: '挑战', cost: { base_id: TOKEN, num: 1 } };
