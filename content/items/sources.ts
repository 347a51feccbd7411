/**
 * Where players get items, read from the tables of those places. This way, a link in an item's tips never leads to a
 * place that does not give the item.
 */

import { exchangeGoods, horseDraws, jadeDraws } from '#activities/limited/tables';
import { searchPrizes } from '#artifacts/tables';
import { combRecipes, silkRecipes } from '#bag/compose/tables';
import { GainId } from '#idle/HangupConst';
import { bossAwards, openingTasks, stageFights } from '#idle/tables';
import { compoundOf } from '#items/catalogue';
import { itemConfigs } from '#items/tables';
import { Border, Bubble, Title } from '#looks/lookIds';
import { diceCells } from '#modes/adventure/dice/tables';
import { travelRewards } from '#modes/adventure/dispatch/tables';
import { tierOf } from '#modes/adventure/hunt/huntRules';
import { huntPrizes, luckRewards } from '#modes/adventure/hunt/tables';
import { mineOutputs } from '#modes/adventure/mine/tables';
import { HELP_FRAGMENTS } from '#modes/guild/GuildConst';
import { activeLevels, chapters, feteChests, warAwards } from '#modes/guild/tables';
import { dailyDungeonType } from '#modes/trials/dungeons/DailyDungeonConst';
import { gDgnBase } from '#modes/trials/dungeons/dungeonRules';
import { firstPassRewards } from '#modes/trials/realms/realmRules';
import { endlessFirstAwards, endlessStages } from '#modes/trials/tables';
import { WITH_EVERY_SUMMON } from '#office/officeRules';
import { summons } from '#office/tables';
import { parseGoods } from '#shop/goodsRules';
import { recruitPools } from '#shop/recruit/tables';
import { refreshShopType, shopType } from '#shop/ShopConst';
import { itemsOf } from '#shop/stock';
import { goodsRows, refreshShopRows } from '#shop/tables';
import { eventsByItem } from './events';
import { Item } from './items.data';
import { Way } from './ways.data';

/** What a place gives, and what it takes in return, as base ids. */
interface Trade {
  gives: number[];
  takes: number[];
}

const ids = (amounts: readonly ({ base_id: number } | undefined)[]) => amounts.flatMap((each) => each?.base_id ?? []);

function campaign(): Trade[] {
  const columns = [
    ...stageFights.rows().flatMap(({ reward, drops }) => [reward, drops]),
    ...bossAwards.rows().flatMap(({ reward, goal_reward }) => [reward, goal_reward]),
    ...openingTasks.rows().map(({ reward }) => reward),
  ];
  return [{ gives: [...Object.values(GainId), ...ids(columns.flatMap((column) => Object.values(column)))], takes: [] }];
}

const shop = (type: number): Trade[] =>
  goodsRows
    .rows()
    .filter(({ shop_type }) => shop_type === type)
    .map(parseGoods)
    .map(({ base_id, today_buy_loss }) => ({
      gives: [base_id],
      takes: ids(today_buy_loss.flatMap(({ loss }) => loss)),
    }));

const stall = (type: number): Trade[] =>
  refreshShopRows.row(type)?.stock.map((stock) => ({ gives: itemsOf(stock), takes: [stock.price.base_id] })) ?? [];

const smithy = (): Trade[] => [
  ...combRecipes
    .rows()
    .map(({ gain, loss, currency_loss }) => ({ gives: ids(gain), takes: ids([...loss, ...currency_loss]) })),
  ...Object.entries(silkRecipes.value ?? {}).map(([id, row]) => ({
    gives: [Number(id)],
    takes: ids(row.currency_loss),
  })),
];

/**
 * What recruiting gives. Heroes count as their fragments, which have the same ids. `takes` is empty, since some draws
 * are free.
 */
const inn = (): Trade[] => [
  { gives: recruitPools.rows().flatMap(({ odds }) => odds.flatMap(({ heroes }) => heroes)), takes: [] },
];

const office = (): Trade[] => [
  { gives: [...summons.rows().map(({ item_id }) => item_id), ...ids(WITH_EVERY_SUMMON)], takes: [Item.summons] },
  ...shop(shopType.General),
];

/**
 * What the search for artifacts gives, and what its shop sells. The search has an empty `takes`, since some draws are
 * free.
 */
const search = (): Trade[] => [
  { gives: searchPrizes.rows().map(({ item_id }) => item_id), takes: [] },
  ...shop(shopType.GodAnimalLotto),
];

const dungeon = (type: number): Trade[] => [
  { gives: gDgnBase(type).flatMap((row) => ids([...firstPassRewards(row), ...(row.pass_award || [])])), takes: [] },
];

const endlessTrial = (): Trade[] => [
  { gives: ids([...endlessStages.rows(), ...endlessFirstAwards.rows()].flatMap(({ award }) => award)), takes: [] },
];

/** The featured prizes of limited-time draws. `takes` is empty, since some draws are free. */
const featured = (editions: readonly { ups: number[] }[]): Trade[] => [
  { gives: editions.flatMap(({ ups }) => ups), takes: [] },
];

/**
 * The bargains of the timed exchanges. The other goods are left out, since the exchanges are not always open. `takes`
 * is empty, since players find the tokens while idling.
 */
const cycleShop = (): Trade[] => [
  { gives: ids(exchangeGoods.rows().flatMap(({ award, value }) => (value ? award : []))), takes: [] },
];

const freely = (rows: readonly { award: readonly { base_id: number }[] }[]): Trade[] => [
  { gives: ids(rows.flatMap(({ award }) => award)), takes: [] },
];

/** Titles, borders and chat bubbles that a place gives for a rank or a victory. */
const honours = (...gives: number[]): Trade => ({ gives, takes: [] });

const guildDungeon = () =>
  freely(chapters.rows().map(({ hurt_award, kill_award }) => ({ award: [...hurt_award, ...kill_award] })));

const dispatch = (): Trade[] => [
  { gives: ids(travelRewards.rows().map(({ award }) => award)), takes: [Item.travelPoint] },
];

function hunt(tier: number): Trade[] {
  const prizes = huntPrizes.rows().flatMap(({ type, item_id }) => (type === tier ? item_id : []));
  const gifts = luckRewards.rows().flatMap(({ type, award }) => (type === tier ? ids(award) : []));
  return [{ gives: [...prizes, ...gifts, Item.huntPoint], takes: [tierOf(tier).key] }];
}

/** What the dice game gives, and what its shop sells. The game has an empty `takes`, since some rolls are free. */
const diceTravel = (): Trade[] => [
  { gives: diceCells.rows().flatMap(({ award }) => ids(award)), takes: [] },
  ...shop(shopType.dice),
];

/** What the jade mine gives. `takes` is empty, since the first visit gives shovels. */
const jadeMine = (): Trade[] => [
  { gives: [Item.rawJade, ...mineOutputs.rows().map(({ item_id }) => item_id)], takes: [] },
];

/** An item and everything that players can get out of it: the contents of a box, or the horse that a fragment makes. */
function withContents(baseId: number): number[] {
  const { effect, select_items = [] } = itemConfigs.row(baseId) ?? {};
  return [
    baseId,
    ...ids([...(effect?.gives ?? []), ...(effect?.draws ?? []).map(({ reward }) => reward)]),
    ...select_items.map(({ item_id }) => item_id),
    compoundOf(baseId)?.horse_id ?? baseId,
  ];
}

/** What each place gives and takes, by the key of the place in `Way`. Item tips list the places in this order. */
export function tradesByWay(): [way: number, trades: Trade[]][] {
  const places: [number, Trade[]][] = [
    [Way.idle, campaign()],
    [Way.recruit, inn()],
    [Way.compose, smithy()],
    [Way.market, stall(refreshShopType.Spirit)],
    [Way.weaponMarket, stall(refreshShopType.Weapon)],
    [Way.silkMarket, stall(refreshShopType.Kit)],
    [Way.heroShop, stall(refreshShopType.Hero)],
    [Way.office, office()],
    [Way.artifactSearch, search()],
    [Way.horseShop, shop(shopType.hrs)],
    [Way.shop, shop(shopType.Normal)],
    [Way.arenaShop, shop(shopType.Arena)],
    [Way.expeditionShop, shop(shopType.Expedition)],
    [Way.guildShop, shop(shopType.Guild)],
    [Way.horseDraw, featured(horseDraws.rows())],
    [Way.jadeDraw, featured(jadeDraws.rows())],
    [Way.cycleShop, cycleShop()],
    [Way.treasureShop, stall(refreshShopType.Treasure)],
    [Way.coinDungeon, dungeon(dailyDungeonType.coin)],
    [Way.expDungeon, dungeon(dailyDungeonType.exp)],
    [Way.heroDungeon, dungeon(dailyDungeonType.hero)],
    [Way.weaponDungeon, dungeon(dailyDungeonType.shenqi)],
    [Way.silkDungeon, dungeon(dailyDungeonType.fuwen)],
    [Way.tower, [...dungeon(dailyDungeonType.runningMan), honours(Title.tower, Bubble.tower)]],
    [Way.secretRealm, dungeon(dailyDungeonType.fairyland)],
    [Way.endlessTrial, [...endlessTrial(), honours(Title.endless)]],
    [Way.guildRite, [...freely(feteChests.rows()), { gives: [Item.guildExp], takes: [] }]],
    [Way.guildDungeon, guildDungeon()],
    [Way.guildActivity, freely(activeLevels.rows())],
    [Way.guildHelp, [{ gives: HELP_FRAGMENTS, takes: [] }]],
    [Way.guildWar, [...freely(warAwards.rows()), honours(Title.guildWar, Border.guild, Bubble.guild)]],
    [Way.travel, dispatch()],
    [Way.treasureHunt, hunt(1)],
    [Way.advancedHunt, hunt(2)],
    [Way.dice, diceTravel()],
    [Way.jadeMine, jadeMine()],
  ];
  return places.map(([way, trades]) => [
    way,
    trades.map(({ gives, takes }) => ({ gives: gives.flatMap(withContents), takes })),
  ]);
}

/**
 * Sets each item's `link`: first the places whose tables give the item, then the other ways that its own row names. If
 * the row names a place whose tables lack the item, that place is dropped.
 */
export function linkSources(): void {
  const stocks = new Map(tradesByWay().map(([way, trades]) => [way, new Set(trades.flatMap(({ gives }) => gives))]));
  const events = eventsByItem();
  for (const row of itemConfigs.rows()) {
    const found = [...stocks].flatMap(([way, stock]) => (stock.has(row.base_id) ? way : []));
    const named = row.link.split(',').flatMap((key) => (key && !stocks.has(Number(key)) ? Number(key) : []));
    if (named.includes(Way.event)) {
      row.events = events.get(row.base_id);
      if (!row.events) named.splice(named.indexOf(Way.event), 1);
    }
    // Very many places give a little gold. So for gold, the ways named in its row come first. Otherwise they would be
    // out of sight.
    row.link = (row.base_id === Item.gold ? [...named, ...found] : [...found, ...named]).join();
  }
}
