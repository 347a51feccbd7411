import { activityStatus } from '#framework/ComCt';
import { chargeProducts } from '#framework/global/tables';
import type { Amount } from '#items/tables';
import { GProtoRecvMsg, GProtoSendMsg, int64 } from '#net/protocol';
import type { MessageSchema, NetMessage } from '#net/schema';
import { worldRuns } from '#server/calendar/runs';
import type { Feature } from '#server/core/feature';
import { features } from '#server/features';
import { carryOut, foresee, type Request } from './deals';
import type { TestPlayer } from './TestPlayer';

/** Something that a page offers for sale. */
export interface Ware {
  name: string;
  gives: readonly Amount[];
  /** The items that the player must have to buy this ware. */
  costs?: readonly Amount[];
  /** The id of the product, if the player buys this ware with money. Otherwise one of the `requests` buys the ware. */
  product?: number;
  requests?: readonly Request[];
  /** What the player chooses for the places of a custom pack before buying it. */
  choice?: { charge_id: number; gird_list: { index: number; select_id: number }[] };
}

type Row = Record<string, unknown>;

// The replies use different field names for the same thing. Each of these lists has all names for one thing.
const PRICES = ['charge_id', 'gift_id', 'consume_list', 'consume_num', 'cost_num', 'price'];
const KEYS = ['id', 'shop_id', 'pos', 'gift_id'];
const GOODS = ['items', 'item_list', 'exchange_list', 'fix_list'];
const STATUS = ['status', 'activity_status', 'stutas'];
/** A request that opens a page has no fields except these. */
const PARTS = ['type', 'activity_id'];
const MARKETS = [1, 2, 3, 4, 5];

const first = (row: Row, names: readonly string[]) =>
  names.map((name) => row[name]).find((value) => value !== undefined);

const namesIn = (schema: MessageSchema = []) => schema.map(({ name }) => name);
const showsPrices = (schema: MessageSchema = []): boolean =>
  schema.some(({ name, fields }) => PRICES.includes(name) || showsPrices(fields));

const commandsOf = ({ requests = {} }: Feature) => Object.keys(requests).map(Number);

export const openRuns = (player: TestPlayer) =>
  player.act(({ world }) => worldRuns(world).filter(({ status }) => status === activityStatus.open));

/**
 * The replies that a page gets when it opens; none if it is closed. If the request names an activity, all running ones
 * are tried.
 */
function read(player: TestPlayer, command: number, request: NetMessage = {}): Row[] {
  const isAsked = namesIn(GProtoSendMsg[command]).includes('activity_id');
  for (const activity_id of isAsked ? [0, ...openRuns(player).map((run) => run.activity_id)] : [0]) {
    const { replies, refusal } = foresee(player, carryOut({ command, request: { activity_id, ...request } }));
    if (refusal) continue;
    return (replies as Row[]).filter(
      (reply) =>
        reply.is_open !== 0 && [undefined, activityStatus.open].includes(first(reply, STATUS) as 1 | undefined),
    );
  }
  return [];
}

/** The reply itself and every record within it. */
function rowsIn(value: unknown): Row[] {
  if (typeof value !== 'object' || value === null || value instanceof int64) return [];
  return [...(Array.isArray(value) ? [] : [value as Row]), ...Object.values(value).flatMap(rowsIn)];
}

const amountOf = (row: Row): Amount => ({
  base_id: Number(first(row, ['base_id', 'item_id', 'gain_bid'])),
  num: Number(first(row, ['quantity', 'num', 'item_num', 'gain_num'])),
});

function goodsOf(row: Row): Amount[] {
  const list = first(row, GOODS);
  const goods = Array.isArray(list) ? list.map(amountOf) : [amountOf(row)];
  return goods.filter(({ base_id, num }) => base_id > 0 && num > 0);
}

const isFull = (limit: unknown, count: unknown) => Number(limit) > 0 && Number(count) >= Number(limit);

const isSoldOut = (row: Row): boolean =>
  row.left_times === 0 ||
  isFull(row.limit, row.buy_times) ||
  isFull(row.limit_num, row.buy_num ?? row.had_num) ||
  ['server', 'personal', 'daily'].some((kind) => Number(row[`${kind}_limit`]) > 0 && row[`${kind}_left`] === 0);

/** The requests of a feature that could buy a row of its page. */
const buyersOf = (feature: Feature, page: Row, row: Row): Request[] =>
  commandsOf(feature).flatMap((command) => {
    const schema = GProtoSendMsg[command] ?? [];
    const names = namesIn(schema);
    if (!names.some((name) => KEYS.includes(name) && name in row) || schema.some(({ fields }) => fields)) return [];
    const value = (name: string) => (name === 'num' ? 1 : (row[name] ?? page[name] ?? 0));
    return [{ command, request: Object.fromEntries(names.map((name) => [name, value(name)])) }];
  });

/** The first option for each place in a pack. */
const choiceOf = ({ charge_id, gird_list }: Row) =>
  Array.isArray(gird_list)
    ? { choice: { charge_id: Number(charge_id), gird_list: gird_list.map(({ index }) => ({ index, select_id: 1 })) } }
    : {};

function wareOf(feature: Feature, page: Row, row: Row): Ware[] {
  const gives = goodsOf(row);
  if (gives.length === 0 || !PRICES.some((name) => name in row) || isSoldOut(row)) return [];
  const product = Number(first(row, ['charge_id', 'gift_id']));
  const name = `${feature.name} ${product || first(row, KEYS)}`;
  const isForMoney = 'charge_id' in row || (chargeProducts.row(product) !== undefined && !('consume_num' in row));
  // `is_buy` has two meanings. If it is 1, a skin can be bought, but an item of the market has been bought already.
  if (isForMoney)
    return product === 0 || row.is_buy === 0 || row.is_charge === 1 ? [] : [{ name, gives, product, ...choiceOf(row) }];
  const costs = ((row.consume_list as Row[] | undefined) ?? []).map(amountOf);
  return row.is_buy ? [] : [{ name, gives, costs, requests: buyersOf(feature, page, row) }];
}

/** Everything that the pages offer now: whatever has a price and goods in one of the server's replies. */
export const shownWares = (player: TestPlayer): Ware[] =>
  features.flatMap((feature) =>
    commandsOf(feature).flatMap((command) => {
      const asked = namesIn(GProtoSendMsg[command]);
      if (!showsPrices(GProtoRecvMsg[command]) || asked.some((name) => !PARTS.includes(name))) return [];
      const parts = asked.includes('type') ? MARKETS.map((type) => ({ type })) : [{}];
      return parts.flatMap((part) =>
        read(player, command, part).flatMap((reply) =>
          rowsIn(reply).flatMap((row) => wareOf(feature, { ...part, ...reply }, row)),
        ),
      );
    }),
  );

const isDraw = (command: number) => namesIn(GProtoSendMsg[command]).join() === 'times';

/**
 * A single draw for each page that offers draws now. A draw belongs to the page whose command id is the nearest below
 * its own.
 */
export const shownDraws = (player: TestPlayer): Ware[] =>
  features.flatMap((feature) => {
    const pages = commandsOf(feature).filter(
      (command) => !isDraw(command) && namesIn(GProtoRecvMsg[command]).includes('left_free_times'),
    );
    return commandsOf(feature)
      .filter(isDraw)
      .flatMap((command) => {
        const page = pages.findLast((id) => id < command);
        if (!page || read(player, page).length === 0) return [];
        return [{ name: `draw ${command}`, gives: [], requests: [{ command, request: { times: 1 } }] }];
      });
  });
