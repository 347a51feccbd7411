/*
 * Defines the tactics and who may wear them. `tacticKinds` holds short tuples grouped by colour,
 * and `tacticList` flattens them into records with computed ids for the code that builds items,
 * texts and tables. The `who` word of a tuple is a key of `wearers`, whose hero lists are worked
 * out from the cast when the module loads. Since ids come from positions, the order of the tuples
 * is part of the data.
 */
import { bless, cleanse, curse, drain, encore, finish, keen, revive, rouse, sap, shield } from '#content/skills/kit';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { Passive } from '#server/fight/tables';
import { cast } from '../cast/cast.data';
import type { CastMember } from '../cast/member';

/**
 * Builds the two wearer columns for one group of heroes. Cast members of another kind are dropped
 * before `fits` is asked, and the ids that remain are joined by commas without spaces. The list
 * follows the cast, so a hero added there with a fitting career joins the group without a change
 * here.
 */
const heroesWho = (who: string, fits: (hero: CastMember) => boolean) => ({
  suit_hero: cast.flatMap((member) => (member.kind === 'hero' && fits(member) ? member.id : [])).join(),
  suit_hero_desc: `${who}可穿戴`,
});

/**
 * Which heroes may wear a tactic. Tactics that add to the blows of a rage skill are not for healers, whose rage skills
 * strike nobody.
 */
export const wearers = {
  all: { suit_hero: '', suit_hero_desc: '全部武将可穿戴' },
  output: heroesWho('输出', ({ career }) => career === 1),
  control: heroesWho('控制', ({ career }) => career === 2),
  tank: heroesWho('肉盾', ({ career }) => career === 3),
  support: heroesWho('辅助', ({ career }) => career === 4),
  healer: heroesWho('治疗武将', ({ heals }) => heals),
  striker: heroesWho('非治疗武将', ({ heals }) => !heals),
  mainstay: heroesWho('输出、治疗武将', ({ career, heals }) => career === 1 || heals),
  poisoner: heroesWho('施毒武将', ({ id }) => id === 405080 || id === 405120),
};

/**
 * The fields go by position, so a tactic with attributes but no passive must write `undefined` in
 * the fourth place, as 运筹帷幄 does. The type of `who` rejects a word that `wearers` lacks. The word
 * `all` matters beyond the wearers: the lots table uses it to decide what the first draw of a
 * colour may give.
 */
type TacticKind = [name: string, glyph: string, who: keyof typeof wearers, passive?: Passive, attr?: AttrMap];

/**
 * The tactics by colour. A tactic's id is 8000000, plus 100 for each colour from orange on, plus its position in the
 * list.
 */
// biome-ignore format: one tactic to a line
const tacticKinds: Record<number, TacticKind[]> = {
  4: [
    ['先声夺人', 'gong', 'all', { normal: [keen(25)] }],
    ['破釜沉舟', 'broken-pottery', 'output', { rage: [finish(20)] }],
    ['釜底抽薪', 'cauldron', 'all', { normal: [sap(1, 25)] }],
    ['休养生息', 'teapot-leaves', 'all', { rage: [bless('regain')] }],
    ['雪中送炭', 'fire-bowl', 'support', { rage: [shield(25, 'neediest')] }],
    ['坚壁清野', 'stone-wall', 'tank', { normal: [shield(40)] }],
    ['声东击西', 'striking-arrows', 'control', { normal: [curse('palsy', 20)] }],
    ['笑里藏刀', 'curvy-knife', 'all', { normal: [curse('weak', 35)] }],
    ['趁火打劫', 'torch', 'all', { normal: [curse('burn', 35)] }],
    ['瞒天过海', 'big-wave', 'control', { normal: [curse('silence', 15)] }],
    ['以战养战', 'bloody-sword', 'all', { normal: [drain(30)] }],
    ['一鼓作气', 'hunting-horn', 'output', { rage: [bless('might')] }],
    ['以逸待劳', 'meditation', 'tank', { rage: [shield(80)] }],
    ['擒贼擒王', 'grapple', 'striker', { rage: [curse('wounded', 50)] }],
  ],
  5: [
    ['兵贵神速', 'feathered-wing', 'all', { anger: 1 }, { 82: 500 }],
    ['出其不意', 'thrown-daggers', 'striker', { rage: [keen(25)] }, { 18: 1000 }],
    ['运筹帷幄', 'scroll-unfurled', 'mainstay', undefined, { 125: '1500' }],
    ['固若金汤', 'defensive-wall', 'tank', { normal: [bless('guard')] }, { 51: 800 }],
    ['众志成城', 'spears', 'all', { rage: [shield(25, 'party')] }],
    ['金蝉脱壳', 'cricket', 'all', { rage: [cleanse('self')] }, { 79: 600 }],
    ['连环之计', 'crossed-chains', 'striker', { rage: [curse('chained', 40)] }],
    ['反间之计', 'fox-head', 'control', { normal: [curse('confuse', 20)] }],
    ['借刀杀人', 'sword-clash', 'support', { rage: [bless('fury', 'mightiest')] }],
    ['调虎离山', 'tiger', 'control', { rage: [sap(1, 35)] }],
    ['草船借箭', 'arrow-cluster', 'tank', { rage: [bless('riposte')] }, { 23: 500 }],
    ['妙手回春', 'herbs-bundle', 'healer', { rage: [bless('regain', 'party')] }, { 84: 1000 }],
    ['势如破竹', 'bamboo', 'output', { normal: [finish(40)], rage: [finish(30)] }],
    ['背水一战', 'waterfall', 'striker', { rage: [drain(25)] }, { 22: 500 }],
  ],
  6: [
    ['先发制人', 'lightning-saber', 'all', { anger: 2 }, { 22: 500 }],
    ['百战百胜', 'flying-flag', 'output', { rage: [keen(35), bless('fury')] }, { 18: 2000 }],
    ['神机妙算', 'yin-yang', 'all', undefined, { 125: 3000 }],
    ['乘胜追击', 'high-shot', 'striker', { rage: [finish(30), encore] }, { 53: 800 }],
    ['饮鸩止渴', 'bottle-vapors', 'striker', { rage: [curse('poison', 60), drain(20)] }],
    ['蛊毒攻心', 'snake', 'poisoner', { normal: [curse('poison')], rage: [curse('weak', 60)] }, { 53: 1500 }],
    ['竭泽而渔', 'fishing-net', 'control', { normal: [sap(2, 50)], rage: [sap(1, 50)] }],
    ['火烧连营', 'wildfires', 'striker', { normal: [curse('burn')], rage: [curse('burn', 60)] }],
    ['起死回生', 'lotus', 'healer', { rage: [revive(30)] }, { 84: 1500 }],
    ['桃园结义', 'peach', 'all', { rage: [bless('might', 'party')] }, { 51: 1000 }],
    ['美人之计', 'handheld-fan', 'control', { rage: [curse('confuse', 20)] }, { 82: 1000 }],
    ['甘霖普降', 'raining', 'support', { rage: [cleanse('party'), shield(30, 'party')] }],
    ['八门金锁', 'maze', 'striker', { rage: [curse('stun', 20)] }, { 23: 800 }],
    ['玄武镇岳', 'turtle', 'tank', { normal: [shield(80)], rage: [bless('guard', 'party')] }, { 51: 1500 }],
    ['呼风唤雨', 'tornado', 'support', { rage: [rouse(1, 'comrades')] }],
    ['空城之计', 'pagoda', 'all', { rage: [bless('invincible')] }],
  ],
};

/**
 * `Object.entries` yields integer keys in ascending order, so the list runs through colours 4, 5
 * and 6 however the table is written, and inside a colour it keeps the written order. The tables
 * rely on that order when they cut a colour into handbooks. Add a new tactic at the end of its
 * colour, because one inserted earlier shifts the ids of all that follow it there.
 */
export const tacticList = Object.entries(tacticKinds).flatMap(([color, kinds]) =>
  kinds.map(([name, glyph, who, passive, attr = {}], index) => {
    // For 运筹帷幄, colour 5 and index 2, this is 100 * 2 + 2 + 1 = 203, so the id is 8000203. It has
    // no passive, so its talent id is 0. 先声夺人 gets 101, which gives id 8000101 and talent id 5101.
    // A colour has room for 100 tactics; the next one would take the first id of the following
    // colour.
    const number = 100 * (Number(color) - 3) + index + 1;
    const talentId = passive ? 5000 + number : 0;
    return { id: 8000000 + number, color: Number(color), index, name, glyph, who, passive, attr, talentId };
  }),
);
