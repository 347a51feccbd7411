/*
 * Defines the buffs under short keys, with two helpers that fill in the helpful or harmful flag.
 */
import { EBuffActType as Type } from '#fight/FightConst';
import type { BuffRule } from '#server/fight/tables';

export interface BuffKind extends BuffRule {
  id: number;
  name: string;
}

/**
 * The amounts are spread last, so an amount given here wins over the default set above it.
 */
const good = (id: number, name: string, type: number, turns: number, amounts: Partial<BuffRule> = {}): BuffKind => ({
  id,
  name,
  type,
  turns,
  harmful: false,
  ...amounts,
});
/**
 * Sets `harmful` after the spread, so it is true whatever the details contain.
 */
const bad: typeof good = (...details) => ({ ...good(...details), harmful: true });

/**
 * Amounts are signed percentages: `weak` deals -20, so it reads as damage lowered by 20%. Keep the
 * ids unique, because `namedBuff` takes the first match.
 */
export const buffKinds = {
  stun: bad(101, '眩晕', Type.dizzy, 1),
  palsy: bad(102, '麻痹', Type.benumb, 1),
  silence: bad(103, '沉默', Type.silent, 2),
  confuse: bad(104, '混乱', Type.confuse, 1),
  exile: bad(105, '放逐', Type.exile, 1),
  poison: bad(111, '中毒', Type.poison, 3, { tick: -18 }),
  burn: bad(112, '灼烧', Type.burn, 2, { tick: -25 }),
  weak: bad(121, '虚弱', Type.weak, 2, { dealt: -20 }),
  chained: bad(122, '连环', Type.link, 2, { taken: 20 }),
  wounded: bad(123, '重伤', Type.redTreat, 2, { healed: -60 }),
  guard: good(201, '坚守', Type.reduceHurt, 2, { taken: -25 }),
  riposte: good(202, '反击', Type.reduceHurt, 2, { taken: -10, counter: 70 }),
  invincible: good(203, '无敌', Type.invincible, 1),
  resolute: good(204, '免控', Type.freeCtl, 2),
  regain: good(211, '回春', Type.addHp, 2, { tick: 25 }),
  might: good(221, '振奋', Type.adAtk, 2, { attack: 15 }),
  fury: good(222, '战意', Type.addHurt, 3, { dealt: 25 }),
};
