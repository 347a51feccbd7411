/*
 * Makes one banner for each rage skill, coloured by the word for its member's realm.
 */
import { skillBanner } from '#content/fight/skillBanner';
import { skillList } from './skillList.data';

const REALMS = { 1: 'wei', 2: 'shu', 3: 'wu', 4: 'qun' } as const;

export default skillList
  .filter(({ type }) => type === 2)
  .map(({ id, name, member }) => skillBanner(id, name, REALMS[member.realm]));
