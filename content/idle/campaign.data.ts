/*
 * Holds the chapters of the campaign in the order of play. The position in the list is the
 * chapter's number: the map job counts from it, and the award stages are computed from the length
 * of the list. Moving a chapter thus gives it another map number, and adding one extends the
 * awards by another 20 stages.
 */
import type { MapLook } from './paintMap';

/**
 * Four generals with five stages each fill a chapter, so this number and the length of every
 * `generals` list must change together. Six chapters give 120 stages, which is also where the
 * goals and the difficulty curves end.
 */
export const STAGES_PER_CHAPTER = 20;

/**
 * The picked fields go unchanged into the chapter's map job, so their types follow what the map
 * painter accepts. `city` is the place whose name the map needs, while `name` is the title of the
 * chapter.
 */
interface Chapter extends Pick<MapLook, 'city' | 'enemy' | 'trees'> {
  name: string;
  /** The common soldiers. Those for the front row come first. */
  troops: number[];
  /** The generals of the chapter. Each defends a place for five stages, and fights in person in the fifth. */
  generals: [place: string, id: number, shout: string][];
  /** The battle cry of the player's side. */
  cry: string;
}

// biome-ignore format: one general to a line
export const campaign: Chapter[] = [
  {
    name: '桃园结义', city: '涿郡', enemy: { color: '#e2b93c', sign: '黄' }, trees: ['blossomTree', 'blossomTree', 'willow', 'leafyTree', 'rocks'],
    troops: [601010, 602010, 601020, 602020], cry: '上报国家，下安黎庶！',
    generals: [
      ['大兴山', 604010, '吾乃程远志，谁敢挡我！'],
      ['青州', 604030, '人公将军在此，速速受死！'],
      ['阳城', 604020, '风来！雷来！看我法术！'],
      ['广宗', 405040, '苍天已死，黄天当立！'],
    ],
  },
  {
    name: '讨伐董卓', city: '洛阳', enemy: { color: '#b48ad8', sign: '董' }, trees: ['blossomTree', 'pine', 'leafyTree', 'rocks'],
    troops: [402010, 602030, 401010, 601020], cry: '奉诏讨贼，匡扶汉室！',
    generals: [
      ['汜水关', 405100, '关东鼠辈，谁来送死？'],
      ['荥阳', 405120, '尔等已入我彀中矣。'],
      ['虎牢关', 405020, '吕奉先在此，一起上吧！'],
      ['洛阳', 405010, '顺我者生，逆我者死！'],
    ],
  },
  {
    name: '官渡之战', city: '官渡', enemy: { color: '#e8c878', sign: '袁' }, trees: ['leafyTree', 'willow', 'pine', 'leafyTree', 'rocks'],
    troops: [402010, 401010, 602030, 202010], cry: '兵不在多，在人调遣！',
    generals: [
      ['白马', 404030, '河北颜良在此！'],
      ['延津', 403010, '还我兄弟命来！'],
      ['乌巢', 105040, '粮草重地，休得靠近！'],
      ['官渡', 404010, '我家四世三公，岂会败于你手！'],
    ],
  },
  {
    name: '血战长坂', city: '当阳', enemy: { color: '#7aa8dc', sign: '曹' }, trees: ['pine', 'blossomTree', 'bamboo', 'rocks'],
    troops: [102010, 402010, 101010, 401010], cry: '护住百姓，杀出重围！',
    generals: [
      ['博望坡', 105060, '区区伏兵，何足惧哉！'],
      ['新野', 104010, '虎痴许褚，前来会你！'],
      ['长坂坡', 105070, '张文远在此，哪里走！'],
      ['当阳桥', 105020, '宁教我负天下人！'],
    ],
  },
  {
    name: '西凉烽火', city: '冀城', enemy: { color: '#e8e2d0', sign: '马' }, trees: ['rocks', 'rocks', 'pine', 'rocks', 'leafyTree'],
    troops: [402010, 602030, 401010, 202010], cry: '黄沙百战，不破不还！',
    generals: [
      ['潼关', 104030, '三日五百，六日一千！'],
      ['渭水', 103010, '此河，你们过不去！'],
      ['长安', 405080, '略施小计，便教你自乱。'],
      ['冀城', 205070, '西凉锦马超，来战！'],
    ],
  },
  {
    name: '雪夜荆州', city: '江陵', enemy: { color: '#ee8a6a', sign: '吴' }, trees: ['pine', 'pine', 'blossomTree', 'bamboo', 'rocks'],
    troops: [301010, 602040, 302010, 202010], cry: '踏雪而来，誓取荆襄！',
    generals: [
      ['公安', 303020, '士别三日，当刮目相看！'],
      ['夏口', 305070, '铃声一响，甘兴霸到了！'],
      ['夷陵', 305050, '书生拜将，亦能破敌。'],
      ['江陵', 305040, '江东基业，寸土不让！'],
    ],
  },
];
