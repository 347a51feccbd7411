/** Generates skill descriptions from the server's own rules, so that text and rules always match. */
import { EBuffActType } from '#fight/FightConst';
import { ANGER, type BuffRule, type Extra, type FoeAim, type FriendAim, type SkillRule } from '#server/fight/tables';
import { type BuffKind, buffKinds } from './buffs.data';

const AIMS: Record<FoeAim | FriendAim, string> = {
  front: '敌方前排单体',
  back: '敌方后排单体',
  weakest: '生命最低的敌人',
  strongest: '攻击最高的敌人',
  lane: '敌方一路前后排',
  frontRow: '敌方前排',
  backRow: '敌方后排',
  three: '随机3名敌人',
  all: '敌方全体',
  self: '自身',
  neediest: '伤势最重的3名己方武将',
  mightiest: '攻击最高的2名队友',
  comrades: '所有队友',
  party: '己方全体',
};

/**
 * Types without an entry here add no clause, and their amounts have to explain the buff.
 */
const STATES: Record<number, string | undefined> = {
  [EBuffActType.dizzy]: '无法行动',
  [EBuffActType.benumb]: '无法普通攻击',
  [EBuffActType.silent]: '无法施放怒气技',
  [EBuffActType.confuse]: '只会攻击队友',
  [EBuffActType.exile]: '无法行动，队友在场时也不会被选为目标',
  [EBuffActType.invincible]: '不受任何伤害',
  [EBuffActType.freeCtl]: '免疫眩晕、麻痹、沉默与混乱',
};

const marked = (words: string) => `<font color=#c8551b>${words}</font>`;
const percent = (amount: number) => marked(`${amount}%`);
/**
 * A missing or zero change comes back as undefined or 0, which `describeBuff` filters out. An
 * amount of -20 gives 降低20%: the sign chooses the verb and is then dropped.
 */
const changed = (what: string, by?: number) => by && `${what}${by > 0 ? '提高' : '降低'}${Math.abs(by)}%`;

/** The amounts that a buff can have. If you add one, give it words below. */
type Amount = Exclude<keyof BuffRule, 'type' | 'turns' | 'harmful'>;

export function describeBuff({ type, tick, attack, dealt, taken, healed, counter, turns }: BuffKind): string {
  // The `Record` makes the type check fail when `BuffRule` gains an amount that has no words here.
  // The order of the keys is the order of the clauses.
  const amounts: Record<Amount, string | number | undefined> = {
    tick: tick && `每回合${tick > 0 ? '恢复' : '损失'}相当于施加者攻击${Math.abs(tick)}%的生命`,
    attack: changed('攻击', attack),
    dealt: changed('造成的伤害', dealt),
    taken: changed('受到的伤害', taken),
    healed: changed('受到的治疗', healed),
    counter: counter && `受击后以${counter}%攻击还击`,
  };
  // For `riposte` the state is missing, taken is -10 and counter is 70, so two clauses remain:
  // 受到的伤害降低10% and 受击后以70%攻击还击.
  const clauses = [STATES[type], ...Object.values(amounts)].filter(Boolean);
  return `${clauses.join('，')}，持续${turns}回合`;
}

/**
 * Extras carry only a buff's id, so the name and rule are looked up again here. An unknown id
 * throws instead of leaving a gap in the text.
 */
function namedBuff(id: number): string {
  const kind = Object.values(buffKinds).find((buff) => buff.id === id);
  if (!kind) throw new Error(`There is no buff ${id}`);
  return `${marked(`【${kind.name}】`)}（${describeBuff(kind)}）`;
}

/**
 * A chance of 100 or more is certain and gets no words.
 */
const odds = (chance: number) => (chance < 100 ? `有${percent(chance)}几率` : '');

/**
 * Returns a clause without final punctuation, because `describeRule` joins the clauses and its
 * callers end the sentence.
 */
export function describeExtra(extra: Extra): string {
  switch (extra.kind) {
    case 'curse':
      return `${odds(extra.chance)}使目标陷入${namedBuff(extra.buff)}`;
    case 'sap':
      return `${odds(extra.chance)}减少目标${marked(`${extra.anger}点`)}怒气`;
    case 'bless':
      return `${AIMS[extra.on]}获得${namedBuff(extra.buff)}`;
    case 'rouse':
      return `${AIMS[extra.on]}增加${marked(`${extra.anger}点`)}怒气`;
    case 'shield':
      return `为${AIMS[extra.on]}附加相当于攻击${percent(extra.power)}的护盾`;
    case 'cleanse':
      return `清除${AIMS[extra.on]}的负面状态`;
    case 'drain':
      return `将所造成伤害的${percent(extra.share)}转为自身生命`;
    case 'finish':
      return `对生命低于一半的目标伤害提高${percent(extra.bonus)}`;
    case 'keen':
      return `本次暴击几率提高${percent(extra.critical)}`;
    case 'encore':
      return '击杀目标后追加一次普通攻击';
    case 'revive':
      return `复活1名阵亡队友并恢复其${percent(extra.life)}生命（每人每场限一次）`;
  }
}

/**
 * The damage or healing comes first and the extras follow in the order of the kit, separated by ；.
 */
export function describeRule(rule: SkillRule): string {
  const main = rule.heals
    ? `为${AIMS[rule.aim]}恢复相当于攻击${percent(rule.power)}的生命`
    : `对${AIMS[rule.aim]}造成${percent(rule.power)}攻击的${rule.spell ? '法术' : '物理'}伤害`;
  return [main, ...rule.extras.map(describeExtra)].join('；');
}

export const describeNormal = (rule: SkillRule) => `${describeRule(rule)}，自身增加${ANGER.attack}点怒气。`;

export function describeRage(rule: SkillRule): string {
  // Tests for the key and not for its value, so a curse with a chance of 100 also brings this
  // caveat, although `odds` says nothing about it.
  const caveat = rule.extras.some((extra) => 'chance' in extra) ? '目标攻击超过自身两倍时，附加效果的几率降低。' : '';
  return `消耗${ANGER.cost}点怒气，${describeRule(rule)}。${caveat}`;
}

/**
 * The rule's power is used twice: for the extra blow and for the partner's pursuit. A power of 50
 * therefore shows 50% in both places.
 */
export const describeCombo = (rule: SkillRule, partner: string) =>
  `与${marked(`【${partner}】`)}同时在场时，施放怒气技后再${describeRule(rule)}，` +
  `${partner}随即以${percent(rule.power)}攻击追击一次。任一人眩晕、麻痹或混乱时无法合击。`;
