/*
 * Fills the game tables for portraits, figures, borders, titles and bubbles. Heroes and skins
 * first become one list of likenesses, which feeds both the portrait and the figure table, while
 * `honour` supplies the common columns of the other three. The last argument of each `fill` names
 * the picture or row that an entry depends on, so ids here have to match those used by the art.
 */
import { byId, fill } from '#content/build/tables';
import { modelIdOf } from '#content/heroes/cast/addresses';
import { cast, skins } from '#content/heroes/cast/cast.data';
import { DAY } from '#engine/time/units';
import { aniData, heroLooks } from '#framework/anim/tables';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { borders, bubbles, figures, type HonourRow, heads, type LikenessRow, titles } from '#looks/tables';
import { borderLooks, bubbleLooks, type Honour, titleLooks } from './looks.data';

/** The portraits that a new player can choose from: two heroes of each realm. */
const STARTERS = [205010, 205050, 105020, 105050, 305020, 305060, 405020, 405060];
/** The role level that unlocks a hero's portrait even without the hero, by the hero's star. */
const LEVELS: Record<string, number> = { 3: 30, 4: 60, 5: 120 };
/**
 * Level for the portrait of a skin, and also for a hero whose star has no entry in `LEVELS`.
 */
const SKIN_LEVEL = 160;
/** The attack and life that a worn title gives for each of its grades. */
const GRADE = { attack: 40, life: 400 };

const named = cast.filter(({ kind }) => kind === 'hero');
/**
 * Gives undefined for an id outside `named`, so a skin's `heroId` must belong to a cast member of
 * kind 'hero'.
 */
const nameOf = (heroId: number) => named.find(({ id }) => id === heroId)?.name;

function likeness(hero_id: number, skin_id: number, name: string, lev: number, cond1_txt: string): LikenessRow {
  const id = modelIdOf(hero_id, skin_id);
  return {
    id,
    icon: id,
    name,
    hero_id,
    skin_id,
    lev,
    cond1_txt,
    cond2_txt: lev > 1 ? `或主公达到${lev}级` : '或开局赠送',
  };
}

/**
 * A hero's star is read from the third digit of the id: a 4 there gives level 60. Starters are
 * checked first, so 205010 gets level 1 and not 120, and its second condition reads “或开局赠送”.
 */
const likenesses = [
  ...named.map(({ id, name }) =>
    likeness(id, 0, name, STARTERS.includes(id) ? 1 : (LEVELS[String(id).charAt(2)] ?? SKIN_LEVEL), `招募到${name}`),
  ),
  ...skins.map(({ heroId, skin, name }) =>
    likeness(heroId, skin, name, SKIN_LEVEL, `永久获得${nameOf(heroId)}的这件时装`),
  ),
];

const honour = ({ id, name, desc, days, free, earned }: Honour): HonourRow => ({
  id,
  name,
  desc,
  time: days * DAY,
  act: Number(free ?? 0),
  earned,
});

/**
 * Figures need another id than portraits: a likeness without a skin turns from 205010 into
 * 20501001, while one with a skin keeps its id. `base_id` holds the likeness id in both cases.
 */
export default [
  fill(heads, byId(likenesses), ({ icon }, needs) => needs.file(`assets/icon/hero/${icon}.png`)),
  fill(
    figures,
    byId(likenesses.map((row) => ({ ...row, id: row.skin_id ? row.id : row.id * 100 + 1, base_id: row.id }))),
    ({ id }, needs) => needs.row(heroLooks, id),
  ),
  fill(borders, byId(borderLooks.map((look) => ({ ...honour(look), show: look.show ?? 0 }))), ({ id }, needs) =>
    needs.row(aniData, id),
  ),
  fill(
    titles,
    byId(
      titleLooks.map((look) => {
        // Grade 3 gives 3 x 40 = 120 attack and 3 x 400 = 1200 life. The same numbers go into
        // `attr` and its text, so the two agree.
        const attack = GRADE.attack * look.grade;
        const life = GRADE.life * look.grade;
        return {
          ...honour(look),
          attr: { [AttrNameConst.Player_dmg]: attack, [AttrNameConst.Player_hp_max]: life },
          attr_txt: `佩戴：全体攻击+${attack} 生命+${life}`,
          txt: look.days === 1 ? '（每日0点更新）' : '',
          type: look.link ?? 0,
        };
      }),
    ),
    ({ id }, needs) => needs.file(`assets/icon/designation/${id}.png`),
  ),
  fill(
    bubbles,
    byId(bubbleLooks.map((look) => ({ ...honour(look), desc: `激活条件：${look.desc}` }))),
    ({ id }, needs) => needs.file(`assets/icon/bubble/${id}.png`),
  ),
];
