import { IEquipAttrType as ExAttr } from '#framework/ComCt';
import { climb } from '#heroes/jade/feeding';
import * as rules from '#heroes/jade/jadeRules';
import { jadeEffectKey, jadeKinds, jadeSlots } from '#heroes/jade/tables';
import { HeroConst } from '#heroes/roster/HeroConst';
import { ItemGroup, Quality } from '#items/PropsConst';
import type { RequestRecord } from '#net/protocol';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { passives } from '#server/fight/tables';
import { configOf, entriesOf, setExattr, takeFromEntry } from '#server/items/bag';
import { grant, Notice, pay } from '#server/items/rewards';
import { slotRequests } from '../choice/slots';
import { highestSix, kindsOf, makePiece } from '../equipment/stock';
import { Wardrobe, type Worn } from '../equipment/Wardrobe';
import { heroOf, pushHeroes } from '../roster';

const wornJade = new Wardrobe('jade_list');

const slots = slotRequests(wornJade, (player, hero, { base_id, pos }) => {
  const { group, type } = configOf(base_id);
  if (!rules.isOpYs(pos, player.role.lev, hero)) refuse('该玉石位尚未解锁');
  if (group !== ItemGroup.jade || type !== jadeSlots.row(pos)?.need_type) refuse('该位置不能穿戴此物品');
});

/** Makes the handler of a request that changes a jade worn by a hero. */
const cultivating =
  <Id extends 20054 | 20070 | 20071 | 20072 | 20073 | 20074>(
    id: Id,
    change: (player: Player, jade: Worn, request: RequestRecord<Id>) => void,
  ) =>
  (player: Player, request: RequestRecord<Id> & RequestRecord<20070>) => {
    const hero = heroOf(player, request.hero_id);
    if (id !== 20054) player.needLevel(HeroConst.HYS_SGC);
    change(player, wornJade.at(player, hero, request.pos), request);
    pushHeroes(player, [hero]);
    player.send<20054 | 20070 | 20071 | 20072 | 20073 | 20074>(id, DONE);
  };

/**
 * What strengthening a jade needs: the table of its levels, and the extra attributes that store the jade's level and
 * experience.
 */
const STRENGTH = { ladderOf: rules.strengthenLadder, levType: ExAttr.ysLev, expType: ExAttr.ysExp };
/**
 * What refining a jade needs: the table of its levels, and the extra attributes that store the jade's level and
 * experience.
 */
const REFINEMENT = { ladderOf: rules.refineLadder, levType: ExAttr.ysTlLev, expType: ExAttr.ysTlExp };
type Track = typeof STRENGTH | typeof REFINEMENT;

function addExp(jade: Worn, { ladderOf, levType, expType }: Track, added: number): void {
  const { lev, exp } = climb(ladderOf(jade), added);
  if (exp >= 2 ** 31) refuse('材料过多');
  setExattr(jade, levType, lev);
  setExattr(jade, expType, exp);
}

function feed(player: Player, jade: Worn, track: Track, items: RequestRecord<20054>['item_list']): void {
  const { lev, maxLev } = track.ladderOf(jade);
  if (lev >= maxLev) refuse('等级已达上限');
  if (items.length === 0) refuse('请选择材料');
  for (const { item_id, num } of items) {
    const material = takeFromEntry(player, item_id, num);
    if (!rules.feeds(material, rules.kindOf(jade))) refuse('该物品不能作为材料');
    addExp(jade, track, rules.gYsExp(material) * num);
  }
}

const roll = (player: Player, jade: Worn) => player.dice.pick(jadeKinds.row(rules.kindOf(jade))?.rolls ?? []);

function dropOffer(jade: Worn): void {
  jade.exattr = jade.exattr.filter(({ type }) => type < ExAttr.ysAttr1_t || type > ExAttr.ysAttr5_t);
}

/**
 * Raises a jade to its next rank. Unlike other costs, this one may use up strengthened jades, the least valuable first:
 * the client has already asked the player to agree.
 */
function ascend(player: Player, jade: Worn, isFirst: boolean): void {
  const rank = rules.rankOf(jade);
  const { cost, base_id } = (isFirst === (rank === 0) && rules.ascentOf(jade)) || refuse('该玉石不能升阶');
  const held = entriesOf(player).filter((entry) => entry.base_id === cost.base_id);
  if (held.length < cost.num) refuse(`${configOf(cost.base_id).name}不足`);
  for (const { id } of held.sort((a, b) => rules.gYsExp(a) - rules.gYsExp(b)).slice(0, cost.num))
    takeFromEntry(player, id, 1);

  const gained = roll(player, jade);
  jade.base_id = base_id;
  setExattr(jade, ExAttr.ysRankNum, rank + 1);
  setExattr(jade, ExAttr.ysAttr1 + rank, gained);
  // If reforged attributes wait for the player to accept or drop them, add the new attribute there, too. Otherwise it
  // would be lost when the player accepts them.
  if (rules.rollsOf(jade, ExAttr.ysAttr1_t).length > 0) setExattr(jade, ExAttr.ysAttr1_t + rank, gained);
  // The new rank may allow more refining, so apply the experience that was left over at the old cap.
  addExp(jade, REFINEMENT, 0);
}

export const jade = defineFeature({
  name: 'jade',

  requests: {
    20050: (player, request) => player.send(20050, slots.wear(player, request)),
    20051: (player, request) => player.send(20051, slots.takeOff(player, request)),
    20052: (player, request) => player.send(20052, slots.move(player, request)),
    20053: (player, request) => player.send(20053, slots.wornByOthers(player, request)),

    20054: cultivating(20054, (player, jade, { item_list }) => feed(player, jade, STRENGTH, item_list)),
    20070: cultivating(20070, (player, jade) => ascend(player, jade, true)),
    20071: cultivating(20071, (player, jade) => ascend(player, jade, false)),
    20072: cultivating(20072, (player, jade, { item_list }) => feed(player, jade, REFINEMENT, item_list)),

    20073: cultivating(20073, (player, jade) => {
      pay(player, [rules.reforgeCostOf(jade) ?? refuse('该玉石不能洗炼')]);
      for (const index of rules.rollsOf(jade).keys()) setExattr(jade, ExAttr.ysAttr1_t + index, roll(player, jade));
    }),

    20074: cultivating(20074, (_player, jade) => {
      const offered = rules.rollsOf(jade, ExAttr.ysAttr1_t);
      if (offered.length === 0) refuse('还没有可替换的属性，请先洗炼');
      for (const [index, value] of offered.entries()) setExattr(jade, ExAttr.ysAttr1 + index, value);
      dropOffer(jade);
    }),
  },

  on: {
    ...wornJade.hooks,

    heroAttrs(_player, { jade_list }, bonuses) {
      bonuses.push(...jade_list.flatMap(rules.jadeBonuses));
    },

    heroPassives(_player, { jade_list }, brought) {
      brought.push(
        ...jade_list.flatMap((jade) => passives.row(jadeEffectKey(jade.base_id, rules.levelOf(jade))) ?? []),
      );
    },

    veteran(player) {
      const kinds = kindsOf(ItemGroup.jade).filter(({ color }) => color < Quality.golden);
      const team = highestSix(player);
      for (const { base_id, type } of kinds.filter(({ color }) => color === Quality.orange)) {
        for (const hero of team) wornJade.put(player, hero, type, makePiece(player, base_id, { [ExAttr.ysLev]: 2 }));
      }
      pushHeroes(player, team);
      const jades = kinds.map((kind) => ({
        base_id: kind.base_id,
        num: kind.color === Quality.red && rules.isAttributeJade(kind) ? 10 : 2,
      }));
      grant(
        player,
        [...jades, ...kindsOf(ItemGroup.jadeExp).map(({ base_id }) => ({ base_id, num: 600 }))],
        Notice.silent,
      );
    },
  },
});
