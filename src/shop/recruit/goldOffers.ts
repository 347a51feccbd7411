/*
 * Builds the two markup lines that ask a player to confirm a draw paid with gold. A table gives
 * each kind of draw its bonus wording, its goods and its prices for one and for ten draws, and
 * offerLines fills them in.
 */
import { colored, green } from '#framework/util/StringUtil';
import { EShowType, FAMOUS_ONCE_GOLD, FAMOUS_TEN_GOLD, GOODS_PER_GOLD_DRAW, RECRUIT_TEN_COUNT } from './RecruitConst';

const offer = (bonus: string, goods = '武将经验', one = FAMOUS_ONCE_GOLD, ten = FAMOUS_TEN_GOLD) => ({
  bonus,
  goods,
  one,
  ten,
});

const OFFERS: Record<EShowType, ReturnType<typeof offer>> = {
  [EShowType.recruit]: offer('次招募'),
  [EShowType.heroRecruit]: offer('次招募'),
  [EShowType.kit]: offer('枚东汉秘宝'),
  [EShowType.godAnimal]: offer('次抽奖次数', '锻器石'),
  [EShowType.godAnimalShootUp]: offer('次宝阁抽取次数', '锻器石'),
  [EShowType.heroRecruitNew]: offer('次招募', '武将经验', 250, 2500),
  [EShowType.jadeDraw]: offer('次雕琢'),
  [EShowType.pjSets]: offer('次点将', '武将经验', 500, 5000),
  [EShowType.charger]: offer('次相马', '战马青草', 250, 2000),
  [EShowType.xjRecruit]: offer('次招募'),
};

/** The two lines of text in the popup that confirms a draw for gold. */
export function offerLines(showType: EShowType, count: number, gold: number, ownPrice?: number) {
  const { bonus, goods, one, ten } = OFFERS[showType];
  // An own price wins, even 0, but leaves the amounts of goods and bonus tied to the count. Any
  // count other than RECRUIT_TEN_COUNT gets the single price, not multiplied.
  const price = ownPrice ?? (count === RECRUIT_TEN_COUNT ? ten : one);
  const held = colored(gold, gold < price ? '#ce4848' : undefined);
  return [
    `${green(price)}（拥有：${held}）`,
    `购买${green(GOODS_PER_GOLD_DRAW * count)}<font color='#da720d'>${goods}</font>（同时附赠${green(count)}${bonus}）`,
  ] as const;
}
