import { describeTactic } from '../tactics/describe';

/** A tactic's full text without its colours, since it appears both on dark tips and on parchment. */
export const fullText: typeof describeTactic = (effect) => describeTactic(effect).replace(/<.*?>/g, '');

/** A tactic's text for a list row, without the explanations of buffs. */
export const shortText: typeof describeTactic = (effect) => fullText(effect).replace(/（.*?）|。$/g, '');
