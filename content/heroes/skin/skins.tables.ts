/*
 * Builds the skin table from the outfits, adding for each hero the default look that has no item,
 * no time limit and no attributes. It also supplies the related error and window texts.
 */
import { fill } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { DAY } from '#engine/time/units';
import { errorTexts } from '#framework/global/tables';
import { SKIN_OWNED, skinRows } from '#heroes/skin/tables';
import { itemConfigs } from '#items/tables';
import { skinItemId } from '../mountIds';
import { describeTactic } from '../tactics/describe';
import { outfits } from './skins.data';

const WEEK = 7 * DAY - 1;

const rows = outfits.flatMap(({ heroId, heroName, skin, name, attr, isTimed }) => {
  const own = {
    hero_id: heroId,
    skin_id: 0,
    name: '默认',
    title_name: heroName,
    item_id: 0,
    time: 0,
    attr: {},
    att_txt: '无属性加成',
    link: '',
  };
  const row = {
    ...own,
    skin_id: skin,
    name,
    title_name: name,
    attr,
    item_id: skinItemId(heroId, skin, isTimed),
    time: isTimed ? WEEK : 0,
    att_txt: `穿戴加成：${describeTactic({ attr }).replace('；', '  ').replace('。', '')}`,
  };
  // The default look joins the permanent version of skin 1, so it appears once per hero and not
  // once per outfit.
  return skin === 1 && !isTimed ? [own, row] : [row];
});

/**
 * Row ids are positions counted from 1, so an outfit inserted earlier shifts the ids after it.
 */
export default [
  fill(
    skinRows,
    Object.fromEntries(rows.map((row, index) => [index + 1, { ...row, id: index + 1 }])),
    ({ item_id }, needs) => needs.row(itemConfigs, item_id),
  ),
  fill(errorTexts, { 2004501: SKIN_OWNED }),
  texts({ 3423: '已永久拥有该时装，是否将这件出售，换取素锦？' }),
];
