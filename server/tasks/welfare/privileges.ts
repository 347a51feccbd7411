import { ProductKind } from '#recharge/products';
import { DONE, defineFeature, defineState, midnightOf, type Player, refuse, wholeNumber } from '#server/core';
import { grant, pay } from '#server/items/rewards';
import { type PrivilegeRow, privilegeRows } from '#tasks/welfare/tables';
import { FOR_GOOD, type Privilege } from '#tasks/welfare/WelfareConst';

/** How many days a privilege lasts, by the `limit` of its row. 0 means for good. */
const DAYS = [0, 7, 30, 15];

declare module '../../core/feature' {
  interface Hooks {
    /** The player has bought a privilege. Privileges always end at midnight, so use `newDay` to react to their end. */
    privilegeGained: [id: number];
  }
}

const state = defineState('welfare.privileges', () => ({ ends: {} as Record<number, number> }));

/** When a privilege ends: `FOR_GOOD`, a server time, or 0 if the player does not have it. */
export function privilegeEnd(player: Player, id: number): number {
  const end = state.of(player).ends[id] ?? 0;
  return end === FOR_GOOD || end > player.world.now ? end : 0;
}

export const hasPrivilege = (player: Player, id: Privilege): boolean => privilegeEnd(player, id) !== 0;

const rowOf = (id: number) => privilegeRows.row(id) ?? refuse('没有这个特权');

function sendList(player: Player): void {
  const all = privilegeRows.rows().map(({ id }) => ({ gift_id: id, expire_date: privilegeEnd(player, id) }));
  player.send(31001, { privilege_list: all.filter(({ expire_date }) => expire_date !== 0) });
}

function bestow(player: Player, { id, limit }: PrivilegeRow): void {
  const days = DAYS[limit];
  state.of(player).ends[id] = days ? midnightOf(player.world.now, days) : FOR_GOOD;
  player.emit('privilegeGained', id);
}

function sell(player: Player, row: PrivilegeRow): void {
  player.needLevel(row.lev);
  if (privilegeEnd(player, row.id)) refuse('已拥有该特权');
  bestow(player, row);
  grant(player, row.award);
}

export const privileges = defineFeature({
  name: 'privileges',

  requests: {
    31001: sendList,

    31002(player, { gift_id }) {
      const row = rowOf(gift_id);
      if (row.loss.length === 0) refuse('该特权不能用元宝购买');
      sell(player, row);
      pay(player, row.loss);
      player.send(31002, { ...DONE, gift_id, expire_date: privilegeEnd(player, gift_id) });
    },
  },

  sells: {
    [ProductKind.privilege](player, { id }) {
      sell(player, rowOf(id));
      sendList(player);
    },
  },

  commands: {
    激活特权(player, [id]) {
      bestow(player, rowOf(wholeNumber(id, 1)));
      sendList(player);
    },
  },

  on: { newDay: sendList },
});
