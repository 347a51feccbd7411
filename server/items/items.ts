import { assign } from '#engine/assign';
import { sellGoodsType } from '#items/bag/BackpackConst';
import { artifactOfFragment, compoundOf, isChoiceGift } from '#items/catalogue';
import { ItemGroup } from '#items/PropsConst';
import { type Amount, type CompoundRow, type ItemEffect, itemConfigs } from '#items/tables';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '../core';
import { configOf, entriesOf, sendStorage, takeFromEntry, tellChanged } from './bag';
import { grant, Notice, pay } from './rewards';

const MAX_USES = 9999;

/** How many of each item the veteran gets, by item group. */
const VETERAN_STOCK: Partial<Record<number, number>> = {
  [ItemGroup.material]: 500,
  [ItemGroup.gift]: 5,
  [ItemGroup.starUp]: 10,
  [ItemGroup.heroFragment]: 30,
};

function open(player: Player, { gives = [], draws = [] }: ItemEffect): Amount[] {
  const drawn = draws.length > 0 ? player.dice.weighted(draws, ({ weight }) => weight) : undefined;
  return drawn ? [...gives, drawn.reward] : gives;
}

/**
 * Takes the fragments for `count` things and composes them. Returns the base id of each composed thing, which the
 * caller must grant.
 */
function compound(
  player: Player,
  baseId: number,
  count: number,
  groups: number[],
  fixed: (row: CompoundRow) => number | undefined,
): number[] {
  const row = (groups.includes(configOf(baseId).group) && compoundOf(baseId)) || refuse('该物品不能合成');
  pay(player, [{ base_id: baseId, num: row.num }], wholeNumber(count, 1));
  return Array.from(
    { length: count },
    () => (row.pool ? player.dice.pick(row.pool) : fixed(row)) ?? refuse('该物品不能合成'),
  );
}

const oneOfEach = (baseIds: number[]) => baseIds.map((base_id) => ({ base_id, num: 1 }));

export const items = defineFeature({
  name: 'items',
  errorReply: 17099,

  requests: {
    17000: (player, { storagetype }) => sendStorage(player, storagetype),

    17008(player, { id, quantity }) {
      const config = configOf(takeFromEntry(player, id, wholeNumber(quantity, 1, MAX_USES)).base_id);
      if (config.effect.gives || config.effect.draws) {
        grant(player, Array.from({ length: quantity }, () => open(player, config.effect)).flat());
        return;
      }
      const use = { config, quantity, done: false };
      player.emit('useItem', use);
      if (!use.done) refuse('该物品不能使用');
    },

    17017(player, { type, list }) {
      if (type !== sellGoodsType.backpack || list.length === 0) refuse('参数错误');
      const proceeds = list.flatMap(({ id, quantity }) => {
        const { can_sell, sell_prize } = configOf(takeFromEntry(player, id, quantity).base_id);
        if (!can_sell) refuse('该物品不能出售');
        return sell_prize.map(({ base_id, num }) => ({ base_id, num: num * quantity }));
      });
      grant(player, proceeds, Notice.float);
      player.send(17017, { type });
    },

    17037(player, { id, select_id, num }) {
      const gift = configOf(takeFromEntry(player, id, num).base_id);
      const choice =
        (isChoiceGift(gift) && gift.select_items.find(({ item_id }) => item_id === select_id)) ||
        refuse('礼包中没有该物品');
      grant(player, [{ base_id: select_id, num: choice.num }], Notice.popup, num);
      player.send(17037, { res: 1, code: 0 });
    },

    17051(player, { id, num }) {
      const heroes = compound(player, id, num, [ItemGroup.heroFragment], () => id);
      for (const baseId of heroes) player.emit('grantHero', baseId);
      player.send(17051, { res: 1, err_code: 0, ids: heroes.map((base_id) => ({ base_id })) });
    },

    17055(player, { pieces_bid, num }) {
      const groups = [ItemGroup.artifactFragment, ItemGroup.artifactPiece];
      grant(
        player,
        oneOfEach(compound(player, pieces_bid, num, groups, () => artifactOfFragment(pieces_bid))),
        Notice.compose,
      );
      player.send(17055, DONE);
    },

    17056(player, { pieces_bid, num }) {
      grant(player, oneOfEach(compound(player, pieces_bid, num, [ItemGroup.horseFragment], (row) => row.horse_id)));
      player.send(17056, DONE);
    },
  },

  commands: {
    /** Arguments: the base id, the count and optionally the type of notice, to try it out. */
    获得物品(player, [baseId, count = '1', notice = '0']) {
      const type = Object.values(Notice).find((each) => each === Number(notice)) ?? refuse('参数错误');
      grant(player, [{ base_id: wholeNumber(baseId, 1), num: wholeNumber(count, 1) }], type);
    },
    清空背包(player) {
      tellChanged(
        player,
        entriesOf(player).map((entry) => assign(entry, { quantity: 0 })),
      );
    },
  },

  on: {
    veteran(player) {
      const stock = itemConfigs.rows().map(({ base_id, group }) => ({ base_id, num: VETERAN_STOCK[group] ?? 0 }));
      grant(player, stock, Notice.silent);
    },
  },
});
