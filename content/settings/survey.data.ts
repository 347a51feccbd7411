import { Item } from '#content/items/items.data';
import { gain } from '#content/items/rewards';
import { Bubble } from '#looks/lookIds';
import { EType } from '#settings/survey/SyConst';

export interface SurveyQuestion {
  title: string;
  kind: number;
  required: boolean;
  /** Options must not contain commas, braces or double quotes. */
  options: string[];
}

const questions: SurveyQuestion[] = [
  { title: '主公最心仪哪一方势力？', kind: EType.single, required: true, options: ['曹魏', '蜀汉', '东吴', '群雄'] },
  {
    title: '主公最爱戏里的哪几样？',
    kind: EType.many,
    required: true,
    options: ['皮影画风', '招募名将', '排兵布阵', '挂机征战', '与人较量', '军团同袍'],
  },
  {
    title: '主公每日看戏多久？',
    kind: EType.single,
    required: false,
    options: ['一盏茶', '一炷香', '一个时辰', '通宵达旦'],
  },
  { title: '主公还想对戏班说些什么？', kind: EType.write, required: false, options: [] },
];

/** To publish a new questionnaire, change the `id`. Everybody can then answer again. */
export const questionnaire = {
  id: 1,
  title: '戏班问卷',
  memo: '戏演得好不好，全凭主公一句话。答完这几问，戏班备有薄礼相谢。',
  rewards: [gain(Item.gold, 200), gain(Item.coin, 20_000), gain(Bubble.adviser)],
  questions,
};
