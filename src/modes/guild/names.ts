import { colored, outlined } from '#framework/util/StringUtil';
import { nameMarkup } from '#kit/player/looks';

// biome-ignore format: by VIP level
const VIP_COLORS = [
  '#b78a5d', '#86c327', '#64c15d', '#41b992', '#2db2cb', '#389ee2', '#528be0',
  '#8f67e1', '#cd5de9', '#e768dd', '#eba029', '#f47c1c', '#ea4d23', '#db0000',
];

/** A player's name as markup for a log, coloured by VIP level. */
export const vipName = (name: string, vip: number): string => outlined(colored(nameMarkup({ name }), VIP_COLORS[vip]));
