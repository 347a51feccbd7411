/*
 * Derives the hero tables from the cast list: base rows, strategies, looks, and the paths of
 * battle and map models. The rows are computed once, when the module loads, from `cast`, `skins`,
 * `followers`, `notes` and `lineUps`. The default export hands them to `fill`, together with
 * callbacks that state which rows, files or notes a row depends on. A hero's id ties the tables
 * together, since it also serves as the id of its model and icon.
 */
import { isRanged } from '#content/art/puppet/blows';
import { fill, keyedBy } from '#content/build/tables';
import { lineUps } from '#content/formation/recommendations.data';
import { skirmishSkillOf } from '#content/idle/skirmishSkills';
import { hangupModels, models } from '#framework/anim/tables';
import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { SeededRandom } from '#framework/util/SeededRandom';
import { type HeroBase, heroBases, heroQualities, heroStrategies, type Strategy } from '#heroes/roster/tables';
import { ELittleAtkType } from '#render/EntityConst';
import { careerAttrs, careerNames, maxStarOf, wakes } from './careers';
import { MODEL_RECT, mapFigurePath, modelIdOf, skeletonPath } from './cast/addresses';
import { cast, followers, skins } from './cast/cast.data';
import type { CastMember } from './cast/member';
import { notes } from './notes.data';
import { skillIdsOf } from './skillIds';

const named = cast.filter(({ kind }) => kind === 'hero');
const highlight = (words: string) => `<font color=#b35400>${words}</font>`;

/** A hero's base attributes. Each hero leans a little towards attack or towards life. */
function baseAttrs({ id, career, star }: CastMember) {
  // The seed holds the hero's id, so a hero keeps its lean from one build to the next. A draw of
  // 0.75 gives 0.75 * 0.16 - 0.08 = 0.04: attack rises by 4% and life falls by 4%.
  const lean = new SeededRandom(`build of ${id}`).next() * 0.16 - 0.08;
  const attrs = careerAttrs(career, 5 + 2 * star);
  // Yields an object with a single key, which is spread after `attrs` so that it replaces the
  // plain value. An attribute that the career lacks counts as 0.
  const leaning = (key: number, by: number) => ({ [key]: Math.round((attrs[key] ?? 0) * (1 + by)) });
  return { ...attrs, ...leaning(Id.Player_dmg, lean), ...leaning(Id.Player_hp_max, -lean) };
}

/**
 * The named hero that `member` needs as material for a star-up: one of the four-star heroes of the same realm.
 * Different members need different ones.
 */
function pointHeroOf(member: CastMember): number {
  const others = named.filter(({ id, realm, star }) => realm === member.realm && star === 4 && id !== member.id);
  // The last digit of the id is dropped before the remainder is taken: with five candidates,
  // 205010 gives 20501 % 5 = 1, the second one. With no candidates the index is NaN, the lookup
  // finds nothing and the result is 0.
  return others[Math.floor(member.id / 10) % others.length]?.id ?? 0;
}

function baseRow(member: CastMember): HeroBase {
  const { id, name, realm, career, star, kind, recipe } = member;
  // Entries 0, 1 and 5 of a note are used here; `partnerOf` reads entry 4. A member without a note
  // gets an empty list, so the fallback texts below apply.
  const [epithet, role, , , , story] = notes[id] ?? [];
  return {
    base_id: id,
    name,
    realm,
    career,
    star,
    stage: 1,
    max_star: maxStarOf(member),
    wake_lev: Number(wakes(member)),
    position: role ?? `${careerNames[career]}兵卒`,
    position2: epithet ?? '军中士卒',
    position3: story ?? '随军征战，可作升星与献祭之用',
    attr: baseAttrs(member),
    ...skillIdsOf(member),
    point_hero: pointHeroOf(member),
    manual: Number(kind === 'hero'),
    is_hidden: Number(kind !== 'hero'),
    hangup_modelId: id,
    hangup_skill: skirmishSkillOf(member),
    hangup_atk: isRanged(recipe.weapon) ? ELittleAtkType.far : ELittleAtkType.close,
  };
}

/**
 * Keyed by career, like `priorities`. The texts carry no closing punctuation because `strategyOf`
 * joins them into one sentence.
 */
const placements = {
  1: '宜居后排，由肉盾挡在身前',
  2: '宜居后排',
  3: '宜居前排，为身后的武将挡下攻势',
  4: '宜居后排',
};

const priorities = {
  1: '养成时优先提升攻击',
  2: '先手打乱敌阵；命中越高，牵制越稳',
  3: '养成时优先提升生命与防御',
  4: '活得越久收益越大，兼顾生命与防御',
};

/** The heroes in the front row of any recommended line-up. */
const vanguard = new Set(lineUps.flat().flatMap(([, heroes]) => heroes.split(' ').slice(0, 3)));

function placementOf({ name, career }: CastMember): string {
  // A tank keeps its front-row advice even when a line-up puts it there; another career in the
  // vanguard is said to suit both rows.
  if (careerNames[career] !== '肉盾' && vanguard.has(name)) return '前后排皆宜';
  return placements[career];
}

const partnerOf = ({ id }: CastMember) => named.find((hero) => hero.id === notes[id]?.[4]);

function strategyOf(member: CastMember): Strategy {
  const { id, realm, career } = member;
  const [epithet = '', role = '', , , , story] = notes[id] ?? [];
  // Packs the advice into one string, as `title;id,name|id,name;words`. Names and words must
  // therefore avoid the ASCII marks `;`, `,` and `|`; the texts here use full-width punctuation.
  const advice = (title: string, heroes: CastMember[], words: string) =>
    [title, heroes.map((hero) => `${hero.id},${hero.name}`).join('|'), words].join(';');
  const partner = partnerOf(member);
  // Picks the first other hero of the realm for each career, the front-row career 3 leading. A
  // career without a match adds an empty list, which `flatMap` drops.
  const comrades = [3, 1, 2, 4].flatMap(
    (wanted) => named.find((hero) => hero.realm === realm && hero.career === wanted && hero.id !== id) ?? [],
  );
  return {
    hero_loc: `${careerNames[career]} · ${role}`,
    hero_fea: `${highlight(epithet)}：${story}。${placementOf(member)}，${priorities[career]}。`,
    bat_1: advice('故交良伴', partner ? [partner] : [], `与${partner?.name}配合默契，不妨一同上阵。`),
    bat_2: advice('同阵营搭配', comrades, '同阵营武将一同上阵可激活阵营光环，前排、输出与辅助齐备则攻守皆宜。'),
  };
}

const look = (modelId: number) => ({
  modelId,
  icon: modelId,
  fly_params: '90;260',
  air_params: '110;220',
  die_params: '60;240',
});

const skinModels = skins.map(({ heroId, skin }) => modelIdOf(heroId, skin));
const forIds = <Row>(ids: number[], row: (id: number) => Row) => Object.fromEntries(ids.map((id) => [id, row(id)]));
const castIds = cast.map(({ id }) => id);

export default [
  fill(
    heroBases,
    keyedBy(cast.map(baseRow), ({ base_id }) => base_id),
    (row, needs) => {
      // The material hero has to be a row of this same table.
      needs.row(heroBases, row.point_hero);
      needs.row(hangupModels, row.hangup_modelId);
    },
  ),
  ...named.map((hero) =>
    fill(heroStrategies, { [hero.id]: strategyOf(hero) }, (_, needs) =>
      needs.that(partnerOf(hero), `${hero.name} needs a note that names another hero as the partner`),
    ),
  ),
  fill(
    heroQualities,
    {
      ...Object.fromEntries(castIds.flatMap((id) => [1, 2, 3].map((range) => [id * 100 + range, look(id)]))),
      ...forIds(skinModels, look),
    },
    ({ modelId, icon }, needs) => {
      needs.row(models, modelId);
      needs.file(`assets/icon/hero/${icon}.png`);
      needs.file(`assets/icon/herocard/${icon}.png`);
    },
  ),
  fill(
    models,
    forIds([...castIds, ...skinModels], (id) => ({ filePath: skeletonPath(id), rect: MODEL_RECT, free_effects: '' })),
    ({ filePath }, needs) => needs.file(`assets/model/${filePath}_ske.json`),
  ),
  fill(
    hangupModels,
    forIds([...castIds, ...Object.keys(followers).map(Number)], (id) => ({
      front_path: mapFigurePath(id, 'front'),
      back_path: mapFigurePath(id, 'back'),
      scale: id in followers ? 0.62 : 1,
    })),
    ({ front_path }, needs) => needs.file(`assets/model/${front_path}.json`),
  ),
];
