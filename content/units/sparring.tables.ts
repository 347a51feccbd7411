import { monsterGroups } from './monsters';

/** Opponents for the developer command "关战": one line-up for each realm, and a weak group that anybody can beat. */
export default monsterGroups([
  { id: 1, name: '魏国演武队', lev: 60, star: 5, heroes: [105060, 105140, 105070, 105020, 105010, 105050] },
  { id: 2, name: '蜀国演武队', lev: 60, star: 5, heroes: [205040, 205010, 205050, 205060, 205020, 205030] },
  { id: 3, name: '吴国演武队', lev: 60, star: 5, heroes: [305140, 305010, 305070, 305020, 305060, 305030] },
  { id: 4, name: '群雄演武队', lev: 60, star: 5, heroes: [405010, 405020, 405080, 405040, 405060, 405030] },
  { id: 5, name: '黄巾散兵', lev: 1, star: 1, strength: 40, heroes: [601010, 0, 601010, 0, 601020] },
]);
