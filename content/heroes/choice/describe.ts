import { describeTactic } from '../tactics/describe';

/** Without colours, since it stands on dark tips as well as on parchment. */
export const fullText: typeof describeTactic = (effect) => describeTactic(effect).replace(/<.*?>/g, '');

/** For a list row: buffs are named and not explained. */
export const shortText: typeof describeTactic = (effect) => fullText(effect).replace(/（.*?）|。$/g, '');
