/*
 * Spreads each silk bag over the info, passive and exclusive tables under the same id, then adds
 * the slots and the window's texts. A bag without a fight effect or favoured heroes adds no row to
 * the table concerned.
 */
import { fill } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { getFighting } from '#framework/global/fighting';
import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { heroBases } from '#heroes/roster/tables';
import { silkExclusives, silkInfos, silkSlots } from '#heroes/silk/tables';
import { passives } from '#server/fight/tables';
import { shortText } from '../choice/describe';
import { rate, silkBags } from './silk.data';
import { plainAttr } from './silkKinds';

/**
 * The position gives the slot number, counted from 1: slots 1 and 2 need level 56, slot 10 needs
 * 145.
 */
const SLOT_LEVELS = [56, 56, 60, 70, 80, 90, 100, 115, 130, 145];

export default [
  ...silkBags.flatMap((bag) => {
    const { id, color, who, attr, passive, favours } = bag;
    // An empty list means that anyone may wear the bag. Splitting an empty string would instead
    // give `[0]`, a limit to hero 0.
    const limit = who.suit_hero ? who.suit_hero.split(',').map(Number) : [];
    const desc2 = shortText(bag) + (limit.length > 0 ? `（${who.suit_hero_desc}）` : '');
    // The bonus grows with colour: 1% attack and life for colour 3, 4% for colour 6.
    const bonus = { ...rate(Id.Player_dmg_per, color - 2), ...rate(Id.Player_hp_max_per, color - 2) };
    const exclusive = { item_id: id, hero: favours, attr: bonus, desc: `穿戴时另有${shortText({ attr: bonus })}` };
    // Stops the build when a favoured hero is outside the limit, since that bonus could never
    // apply.
    if (limit.length > 0 && favours.some((hero) => !limit.includes(hero))) {
      throw new Error(`Silk bag ${id} favours a hero who cannot wear it`);
    }
    return [
      fill(silkInfos, {
        [id]: { desc2, limit, fc: getFighting(plainAttr(bag)), attr: { ...plainAttr(bag), ...attr } },
      }),
      fill(passives, Object.keys(passive).length > 0 ? { [id]: passive } : {}),
      fill(silkExclusives, favours.length > 0 ? { [id]: exclusive } : {}, ({ hero }, needs) => {
        for (const kind of hero) needs.row(heroBases, kind);
      }),
    ];
  }),
  fill(silkSlots, Object.fromEntries(SLOT_LEVELS.map((need_role_lev, index) => [index + 1, { need_role_lev }]))),
  texts({
    10800: '该锦囊正由[0]穿戴，已用于方案：[1]',
    10803: '方案中有[0]个锦囊正由其他武将穿戴，使用方案会将其取下，是否继续？',
    10804: '操作太频繁，请稍后再试',
    10805: '请输入方案名称',
    10806: '方案数量已扩充至上限',
    10807: '方案数量已满，请先扩充或删除方案',
    10808: '扩充1个锦囊方案位？',
    10809: '至少要有一个锦囊才能保存方案',
    10810: '确定要删除该锦囊方案吗？',
    10811: '背包中没有适合该武将的锦囊',
    10812: '该锦囊已用于方案：[0]',
  }),
];
