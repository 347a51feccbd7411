/*
 * Fills the tables of halos and recommended line-ups. The halo of a line-up is not written down
 * but worked out from the realms of its heroes, so it cannot disagree with the list of names. Hero
 * names in the source texts are looked up in the cast and replaced by the names recorded there.
 */
import { byId, fill, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { memberNamed } from '#content/heroes/cast/cast.data';
import { haloIconPath, haloOfCounts } from '#formation/halo';
import { type Halo, halos, type Recommendation, recommendationKey, recommendations } from '#formation/tables';
import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { haloKinds } from './halos.data';
import { lineUps } from './recommendations.data';

const marked = (words: string) => `<font color=#c8551b>${words}</font>`;

/**
 * Attributes are in hundredths of a percent: an attack of 10 is shown as 10% and stored as 1000.
 */
const haloRows = haloKinds.map(
  ({ id, name, need, attack, life }): Halo => ({
    id,
    name,
    desc: `上阵${marked(need)}武将`,
    buff_desc: `全队攻击+${attack}%，生命+${life}%`,
    attr: { [Id.Player_dmg_per]: 100 * attack, [Id.Player_hp_max_per]: 100 * life },
  }),
);

/**
 * The match is lazy, so two bracketed names in one text are replaced separately.
 */
const withNames = (text: string) => text.replace(/\[(.+?)]/g, (_, name: string) => marked(memberNamed(name).name));

const recommended = lineUps.flatMap((tabs, style) =>
  tabs.map(([title, names, idea, advice], tab): Recommendation => {
    const heroes = names.split(' ').map(memberNamed);
    // Counts the heroes of realms 1 to 4 in that order; a hero of another realm would not be
    // counted.
    const haloId = haloOfCounts([1, 2, 3, 4].map((realm) => heroes.filter((hero) => hero.realm === realm).length));
    const halo = haloRows.find(({ id }) => id === haloId);
    // Stops the build when the mix of realms earns none of the halos above.
    if (!halo) throw new Error(`${title} has no halo`);
    return {
      id: style + 1,
      number: tab + 1,
      title,
      array: heroes.map(({ id }) => id).join(),
      array_id: halo.id,
      name: halo.name,
      notes: [
        { heading: '阵容思路', text: withNames(idea) },
        { heading: '培养建议', text: withNames(advice) },
        { heading: '阵法光环', text: `${marked(`【${halo.name}】`)}${halo.buff_desc}。` },
      ],
    };
  }),
);

export default [
  fill(halos, byId(haloRows), ({ id }, needs) => needs.file(`assets/icon/${haloIconPath(id)}`)),
  fill(
    recommendations,
    keyedBy(recommended, ({ id, number }) => recommendationKey(id, number)),
  ),
  texts({ 10901: '同名武将只能上阵一个，武将卡不受此限' }),
];
