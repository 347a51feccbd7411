/*
 * Builds the three VIP tables: the levels, the tasks that lead to the next level, and the
 * privileges of a level. LEVELS holds the targets and GOALS what they mean; `tasksOf` pairs them
 * by position, and its ids fill the task list of a level. Privileges start at VIP 1, while levels
 * and tasks start at 0.
 */
import { saved } from '#content/build/savedNumbers';
import { fill, keyedBy } from '#content/build/tables';
import { checkAward, coin, gold, growthPills, heroExp, heroOrders } from '#content/items/prizes';
import {
  ENTRY_PURCHASE_LEVELS,
  LEVELS_PER_AID,
  VipPrivilege,
  type VipPrivilegeRow,
  vipLevels,
  vipPrivileges,
  vipTasks,
} from '#recharge/vip/tables';
import { type Deed, linkOf } from '#tasks/deeds';

/** The titles of the VIP levels, from VIP 1. */
const OFFICES = '亭长 县尉 县令 都尉 校尉 太守 中郎将 刺史 州牧 车骑将军 骠骑将军 大将军 丞相'.split(' ');

type Goal = [deed: Deed, name: string, award: (rank: number) => ReturnType<typeof gold>];

/**
 * The order must match the target columns of LEVELS. `rank` is the level that the tasks lead to,
 * so rewards start at rank 1 for a player at level 0.
 */
const GOALS: Goal[] = [
  ['level', '主公等级', (rank) => gold(50 * rank)],
  ['stage', '通关主线', (rank) => heroExp(2000 * rank ** 2)],
  ['recruit', '招募武将', (rank) => heroOrders(Math.ceil(rank / 2))],
  ['quickIdle', '快速作战', (rank) => coin(5000 * rank ** 2)],
  ['login', '登录天数', (rank) => growthPills(40 * rank)],
  ['recharge', '累计充值', (rank) => gold(100 * rank)],
];

/**
 * For each level from 0: how many tasks a player must finish to reach the next level, then the target of each goal. No
 * level follows the last, so it needs no tasks.
 */
// biome-ignore format: a table
const LEVELS: [needed: number, ...targets: number[]][] = [
  [2, 4, 4],
  [3, 12, 10, 5, 6],
  [4, 20, 20, 20, 4, 2, 30],
  [5, 30, 30, 40, 8, 3, 60],
  [5, 40, 40, 60, 12, 5, 100],
  [5, 50, 50, 100, 20, 7, 200],
  [5, 60, 60, 150, 30, 10, 300],
  [5, 75, 70, 200, 40, 14, 500],
  [5, 90, 80, 300, 60, 20, 1000],
  [5, 105, 90, 400, 80, 28, 1500],
  [5, 120, 100, 500, 100, 36, 2000],
  [5, 135, 110, 650, 130, 45, 3000],
  [5, 150, 120, 800, 160, 60, 5000],
  [0],
];
/** The goals of a VIP level. Level 1 skips two of them, so that the first recharge is its fourth task. */
const goalsOf = (lev: number) =>
  lev === 1 ? GOALS.filter(([deed]) => deed !== 'quickIdle' && deed !== 'login') : GOALS;

const tasksOf = (lev: number) =>
  goalsOf(lev).flatMap(([deed, name, award], index) => {
    // The first column is the number of tasks needed, so targets begin at `index + 1`. The index
    // counts within the filtered goals: at level 1 the recharge goal has index 3, target 6 and
    // task id 14.
    const client_value = LEVELS[lev]?.[index + 1];
    // A short row simply has fewer tasks: level 0 gets two, and the last level none. A target of 0
    // would also drop its task.
    if (!client_value) return [];
    return { task_id: lev * 10 + index + 1, type: linkOf(deed), deed, name, client_value, award: [award(lev + 1)] };
  });

const levels = LEVELS.map(([task_num], lev) => {
  const ids = tasksOf(lev).map(({ task_id }) => task_id);
  return { lev, task_num, task_list: ids.join() };
});

const lit = (words: string | number) => `<font color=#9df08a>${words}</font>`;

function privilegesOf(office: string, lev: number): VipPrivilegeRow[] {
  type Line = [from: number, type: string, value: number, remark: string];
  // Counts the thresholds already reached, which is how many entries a player may buy at this
  // level.
  const entries = ENTRY_PURCHASE_LEVELS.filter((from) => from <= lev).length;
  const aids = Math.floor(lev / LEVELS_PER_AID);
  // `from` is the level at which a line first appears. The levy value is in hundredths of a
  // percent: VIP 2 stores 1000 and shows 10%. The speed line swaps its `from` at level 5, so the
  // faster speed counts as new there.
  const lines: Line[] = [
    [1, VipPrivilege.idleMinutes, 60 * lev, `挂机时长上限增加${lit(lev)}小时`],
    [1, VipPrivilege.levyBonus, 500 * lev, `征税所得铜钱增加${lit(`${5 * lev}%`)}`],
    lev < 5 ? [1, 'speed', 0, `战斗可开启${lit('2倍')}速率`] : [5, 'speed', 0, `战斗可开启${lit('3倍')}速率`],
    [2, VipPrivilege.draws, 20 * lev, `每日招募、抽奖上限增加${lit(20 * lev)}次`],
    [2, 'entries', entries, `日常副本每日可购买${lit(entries)}次`],
    [LEVELS_PER_AID, 'aids', aids, `每日可多援助军团成员${lit(aids)}次`],
    [3, 'goods', 0, `可购买商城${lit('VIP专属商品')}`],
  ];
  const title = {
    lev,
    type: 'office',
    value: 0,
    remark: `朝廷册封：<font color=#ffd870>${office}</font>`,
    logo: 2,
    key: 0,
  };
  // Filtering comes before numbering, so the keys run from 1 without gaps, after the title's 0.
  // The logo is 1 where a line is new at this level, 0 where it was held before, and 2 for the
  // title.
  const held = lines.filter(([from]) => from <= lev);
  return [
    title,
    ...held.map(([from, type, value, remark], index) => ({
      lev,
      type,
      value,
      remark,
      logo: Number(from === lev),
      key: index + 1,
    })),
  ];
}

/**
 * The offices count from index 0 but belong to levels from 1. With the key formula below, the
 * title of VIP 1 gets row 100.
 */
const privileges = OFFICES.flatMap((office, index) => privilegesOf(office, index + 1));

export default [
  fill(
    vipLevels,
    keyedBy(levels, ({ lev }) => lev),
  ),
  fill(
    vipTasks,
    keyedBy(
      LEVELS.flatMap((_, lev) => tasksOf(lev)),
      ({ task_id }) => task_id,
    ),
    checkAward,
  ),
  saved('vipTasks', vipTasks, ({ deed }) => deed),
  fill(
    vipPrivileges,
    keyedBy(privileges, ({ lev, key }) => lev * 100 + key),
  ),
];
