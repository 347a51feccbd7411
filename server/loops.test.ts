/*
 * Turns the game's tables and rules into one long list of conversions, each of which takes some
 * amounts and gives others, and searches that list for a round trip that ends with more than it
 * began with. Shops, recipes, single items, heroes, draws, events and refunds each contribute
 * their part. Chances enter as average yields, so amounts are often fractions, and purchase limits
 * and opening times are left out. The search then starts from each good that some conversion takes
 * and works out what the other goods cost and are worth in terms of it. The tables must be built
 * before the conversions are collected, which is why this happens inside functions.
 */
import { beforeAll, expect, test } from 'vitest';
import { kitPeriods, kitWares } from '#activities/festivals/kitDraw/tables';
import { DEVOTIONS } from '#activities/festivals/luckBeast/PropitiousActivityConst';
import { beastActivities, beastWares } from '#activities/festivals/luckBeast/tables';
import { arrowRows, drawRows, treasureRows } from '#activities/gifts/tables';
import { type DrawPrize, type DrawRow, poolOf } from '#activities/kinds/drawRows';
import {
  artifactDraws,
  exchangeGoods,
  exchanges,
  helpWares,
  horseDraws,
  jadeDraws,
  jadePool,
  pointHeroDraws,
  pointHeroPool,
} from '#activities/limited/tables';
import {
  type Artifact,
  artifactOf,
  getLvCost,
  getStUpCost,
  levelCap,
  rebirthReward,
  resolveReward,
  searchPool,
  starCap,
} from '#artifacts/growth';
import { artifactKinds, searchBands } from '#artifacts/tables';
import { COMB_SILK_NEED_NUM } from '#bag/compose/CombConst';
import { combRecipes, jadeRecipes, silkRecipes } from '#bag/compose/tables';
import { numbers } from '#framework/util/numbers';
import { sacrificeReturns } from '#heroes/growth/returns';
import { gHrsChipRb, gHrsOpAwrds, horseOf, levelStep, starStep } from '#heroes/horse/growth';
import { horseKinds, horsePieces } from '#heroes/horse/tables';
import { EReborn } from '#heroes/roster/HeroConst';
import { careerKey, careerStages, heroBases, heroLevels, heroStars } from '#heroes/roster/tables';
import { capOf, costOf, LEVEL_ATTRS, TRACKS } from '#heroes/treasure/growth';
import { treasureInfos } from '#heroes/treasure/tables';
import { resolveReturns } from '#heroes/treasure/treasureRules';
import { weaponLevels, weaponOwners } from '#heroes/weapon/tables';
import { getShenBingStrengCostList, resolvePrice } from '#heroes/weapon/weaponRules';
import { artifactOfFragment, compoundOf, sumAmounts } from '#items/catalogue';
import {
  BASE_ID_EXPLORE,
  BASE_ID_GOLD,
  BASE_ID_HERO_EXP,
  BASE_ID_ICON,
  ItemGroup,
  SpecialItem,
} from '#items/PropsConst';
import { type Amount, itemConfigs } from '#items/tables';
import { FULL_LUCK, luckRewardsOf, prizesOf, TIERS, tierOf } from '#modes/adventure/hunt/huntRules';
import { SKILL_POSITIONS } from '#modes/guild/GuildConst';
import { gGdSkillLoss, nextPosition, totalOf } from '#modes/guild/guildRules';
import { skillRefunds } from '#modes/guild/tables';
import { GnrlConst } from '#office/GnrlConst';
import { summonPool, WITH_EVERY_SUMMON } from '#office/officeRules';
import { ECjType } from '#recharge/RechargeConst';
import { parseGoods } from '#shop/goodsRules';
import { ERecruitType, FAMOUS_TOKEN, GOODS_PER_GOLD_DRAW, RECRUIT_ORDER } from '#shop/recruit/RecruitConst';
import { recruitPools } from '#shop/recruit/tables';
import { itemsOf } from '#shop/stock';
import { goodsRows, refreshShopRows } from '#shop/tables';
import { useBuiltTables } from '#test/support/tables';
import { kitLottery } from './activities/festivals/kitDraw';
import { goldShops } from './activities/gifts/tables';
import { lotteryOf } from './activities/kinds/runDraws';
import type { Lottery } from './kit/draws';
import { mazeStock } from './modes/maze/tables';
import { stock as tombStock } from './modes/tomb/tables';

beforeAll(useBuiltTables);

/** The base id of an item or a money kind, or a hero as `heroOf` or `materialOf` numbers it. */
type Good = number;
interface Conversion {
  name: string;
  takes: Amount[];
  /** What the conversion yields on average. */
  gives: Amount[];
}

/**
 * A made-up id for all heroes that start with `ownStar` stars and now have `star`. It ignores their realm and `base_id`,
 * although some star-ups need heroes of a certain kind.
 */
const heroOf = (ownStar: number, star = ownStar): Good => -(1000 * ownStar + star);
/**
 * A hero that started with 3 stars and now has 5 is -3005, while any hero used up as 5-star
 * material is -5. Negative ids keep clear of real items. Star numbers must stay below 101, or they
 * would run into the ids of the points below.
 */
const materialOf = (star: number): Good => -star;
const one = (base_id: Good, num = 1): Amount => ({ base_id, num });
/** A made-up id for points that have no item. */
const KIT_POINT: Good = -101;
const BEAST_POINT: Good = -102;
/**
 * The hunt's prizes depend on the level of the player, and `draws` looks them up for this one.
 */
const TOP_LEVEL = 150;
/** After each of these numbers of upgrades, the test compares their cost with the refund for undoing them. */
const STOPS = [1, 2, 3, 5, 10, 30, 60, 99];

/**
 * The weights may have any sum. Two rows that weigh 1 and 3 and give 4 of something each yield 1
 * and 3 of it per draw. An empty list yields nothing, and no division takes place.
 */
function average<Row extends { weight: number }>(rows: readonly Row[], gives: (row: Row) => Amount[]): Amount[] {
  const whole = rows.reduce((sum, { weight }) => sum + weight, 0);
  return rows.flatMap((row) => gives(row).map(({ base_id, num }) => one(base_id, (num * row.weight) / whole)));
}

/** Every good in the shops, at the lowest price ever asked for it. */
function shops(): Conversion[] {
  // Each entry of `today_buy_loss` becomes a conversion of its own, so the search can use the
  // cheapest as often as it likes.
  const counters = goodsRows.rows().flatMap((row) =>
    parseGoods(row).today_buy_loss.map(({ loss }) => ({
      name: `${row.page_name} ${row.id}`,
      takes: loss,
      gives: [one(row.base_id, row.num)],
    })),
  );
  const stalls = refreshShopRows.rows().flatMap(({ shop_type, stock, discounts }) =>
    stock.flatMap((line) => {
      // Discounts are in tenths of the price, and 0 stands for none, so it has to become 10 before
      // the minimum is taken. A price of 25 with the discounts 0 and 7 gives 25 * 7 / 10 = 17.5,
      // rounded up to 18.
      const price = Math.ceil((line.price.num * Math.min(...discounts.map((tenths) => tenths || 10))) / 10);
      return itemsOf(line).map((id) => ({
        name: `market ${shop_type}`,
        takes: [one(line.price.base_id, price)],
        gives: [one(id, line.num)],
      }));
    }),
  );
  // The merchant's goods count at half their price, rounded up: a price of 15 becomes 8.
  const tomb = (tombStock.value ?? []).map(({ gives, price }) => ({
    name: 'tomb merchant',
    takes: [one(price.base_id, Math.ceil(price.num / 2))],
    gives: [gives],
  }));
  const maze = mazeStock.rows().map(({ gives, price }) => ({ name: 'maze shop', takes: [price], gives: [gives] }));
  return [...counters, ...stalls, ...tomb, ...maze];
}

function smithy(): Conversion[] {
  // The key of a silk recipe is the item that comes out. What goes in is any item of the given
  // group and type, so a recipe leads to one conversion per matching item, with all the pieces of
  // one kind.
  const silk = Object.entries(silkRecipes.value ?? {}).flatMap(([id, { currency_loss, group, type }]) =>
    itemConfigs
      .rows()
      .filter((bag) => bag.group === group && bag.type === type)
      .map((bag) => ({
        name: 'silk smithy',
        takes: [one(bag.base_id, COMB_SILK_NEED_NUM), ...currency_loss],
        gives: [one(Number(id))],
      })),
  );
  // Entries without a value in the two cost lists are dropped by `cost ?? []`.
  const gear = combRecipes.rows().map(({ id, gain, loss, currency_loss }) => ({
    name: `smithy ${id}`,
    takes: [...loss, ...currency_loss].flatMap((cost) => cost ?? []),
    gives: [...gain],
  }));
  // Here the key is the jade that goes in and `comb_id` the one that comes out, the reverse of the
  // silk recipes.
  const jade = Object.entries(jadeRecipes.value ?? {}).map(([id, { comb_id, num, price }]) => ({
    name: 'jade smithy',
    takes: [one(Number(id), num), one(BASE_ID_ICON, price)],
    gives: [one(comb_id)],
  }));
  return [...silk, ...gear, ...jade];
}

/** What can be done with a single item: sell, open, combine it or break it up. */
function uses(): Conversion[] {
  return itemConfigs.rows().flatMap(({ base_id, name, can_sell, sell_prize, effect, select_items }) => {
    const found: Conversion[] = [];
    const add = (gives: readonly Amount[], count = 1) =>
      found.push({ name, takes: [one(base_id, count)], gives: [...gives] });
    if (can_sell) add(sell_prize);
    // Opening an item brings its fixed contents and its random draws together, so both go into a
    // single conversion.
    if (effect.gives || effect.draws)
      add([...(effect.gives ?? []), ...average(effect.draws ?? [], ({ reward }) => [reward])]);
    // The player gets just one of these, so each choice is a conversion of its own. Adding them up
    // would overstate the yield.
    for (const { item_id, num } of select_items) add([one(item_id, num)]);

    const compound = compoundOf(base_id);
    const kinds = compound?.pool ?? [base_id];
    const stars = kinds.flatMap((kind) => heroBases.row(kind)?.star ?? []);
    // When the pieces can turn into several heroes, the one with the most stars counts. A pool of
    // heroes with 4 and 5 stars is treated as if it gave 5 stars each time, which makes the test
    // stricter.
    if (compound && stars.length > 0) add([one(heroOf(Math.max(...stars)))], compound.num);
    const whole = artifactOfFragment(base_id) ?? compound?.horse_id;
    if (compound && whole) add([one(whole)], compound.num);

    // From here on the piece is broken up as it comes, without any upgrades. Upgraded ones are
    // compared in `resets`.
    if (treasureInfos.row(base_id)) add(resolveReturns([{ base_id, exattr: [] }]));
    if (horsePieces.row(base_id)) add(gHrsChipRb(base_id, 1));
    if (horseKinds.row(base_id))
      for (const kind of [EReborn.op0, EReborn.op1]) add(gHrsOpAwrds(horseOf({ base_id, exattr: [] }), kind));
    if (artifactKinds.row(base_id))
      for (const given of [resolveReward([artifactOf({ base_id })]), rebirthReward(artifactOf({ base_id }))])
        add(given);
    return found;
  });
}

/** What can be done with heroes: sacrifices, star-ups and star-up cards. */
function heroes(): Conversion[] {
  // A star-up card replaces a hero of its star number as material, so it gets the same id as such
  // a hero.
  const cards = itemConfigs
    .rows()
    .filter(({ group }) => group === ItemGroup.starUp)
    .map(({ base_id, star, name }) => ({ name, takes: [one(base_id)], gives: [one(materialOf(star))] }));
  // Reads the heroes that a star-up uses up. For a hero that starts with 3 stars, `{self,2}` means
  // two fresh copies of it, id -3003. Any other word is followed by stars and then a count, so
  // `{x,4,1}` is one piece of 4-star material, id -4.
  const material = (text: string, ownStar: number) =>
    [...text.matchAll(/\{(\w+),(\d+)(?:,(\d+))?\}/g)].map(([, kind, a, b]) =>
      kind === 'self' ? one(heroOf(ownStar), Number(a)) : one(materialOf(Number(a)), Number(b)),
    );
  // The first hero found with each number of starting stars stands for all of them. A number that
  // no hero starts with is left out.
  const kinds = [1, 2, 3, 4, 5].flatMap((star) => heroBases.rows().find((kind) => kind.star === star) ?? []);
  const stars = kinds.flatMap(({ base_id, career, star: ownStar, max_star }) =>
    numbers(ownStar, max_star).flatMap((star) => {
      const hero = one(heroOf(ownStar, star));
      const { item_loss = [], loss = '' } = heroStars.row(star) ?? {};
      // The hero is at its first level and stage, so the sacrifice returns nothing for training.
      // That refund is compared with its cost in `resets`.
      const returns = sacrificeReturns({ base_id, career, star, stage: 1, lev: 1, wakeLev: 0 });
      const found: Conversion[] = [
        { name: `sacrifice ${star} of ${ownStar}`, takes: [hero], gives: [...returns] },
        { name: 'hero as material', takes: [hero], gives: [one(materialOf(star))] },
      ];
      // A hero with `max_star` stars has no next step, but can still be sacrificed or used as
      // material.
      if (star < max_star) {
        const takes = [hero, ...item_loss, ...material(loss, ownStar)];
        found.push({ name: `star-up ${star} of ${ownStar}`, takes, gives: [one(heroOf(ownStar, star + 1))] });
      }
      return found;
    }),
  );
  return [...cards, ...stars];
}

function draws(): Conversion[] {
  const recruits = recruitPools.rows().flatMap(({ type, odds, guarantee }) => {
    // `sure` is the chance of a hero from the first line of `odds`, including the draws in which such a hero is
    // guaranteed.
    const [first] = odds;
    // The weights in `odds` are parts of 10,000.
    const share = (first?.weight ?? 0) / 10_000;
    // The guarantee shortens the average wait for such a hero, and dividing by the shortened wait
    // raises the chance. With a share of 0.5 and a guarantee at 2 draws, the wait is 1.5 draws, so
    // the chance is 0.5 / (1 - 0.25) = 2/3. A guarantee of 0 means that there is none.
    const sure = guarantee > 0 ? share / (1 - (1 - share) ** guarantee) : share;
    // The other lines split what is left in proportion to their weights. In the example above, a
    // line of weight 2500 gets 1/3 * 0.25 / 0.5 = 1/6.
    const gives = odds.map((line) =>
      one(heroOf(line.star), line === first ? sure : ((1 - sure) * line.weight) / 10_000 / (1 - share)),
    );
    // Recruits of other types have no ticket here and add no conversion.
    let ticket: number | undefined;
    if (type === ERecruitType.war) ticket = RECRUIT_ORDER;
    else if (type === ERecruitType.famous) ticket = FAMOUS_TOKEN;
    const byTicket = ticket ? [{ name: `recruit ${type}`, takes: [one(ticket)], gives }] : [];
    const bonus = one(BASE_ID_HERO_EXP, GOODS_PER_GOLD_DRAW);
    // A draw paid in gold brings the hero experience on top of the same odds, so it needs a
    // conversion apart from the ticket.
    const byGold = { name: 'famous recruit', takes: [one(BASE_ID_GOLD, 200)], gives: [...gives, bonus] };
    return type === ERecruitType.famous ? [...byTicket, byGold] : byTicket;
  });
  const hunts = TIERS.map((tier) => {
    const { key, batch, batchKeys, points } = tierOf(tier);
    const luck = luckRewardsOf(tier).flatMap(({ award }) => award);
    const prizes = average(prizesOf(tier, TOP_LEVEL), ({ item_id, number }) => [one(item_id, number)]);
    // All figures are for one hunt, so the keys of a batch are divided by its size. Each hunt adds
    // 10 luck, and a full round of luck brings all luck rewards once. If `FULL_LUCK` is 1000, a
    // reward of 50 pieces counts as 0.5 per hunt.
    return {
      name: `hunt ${tier}`,
      takes: [one(key, batchKeys / batch)],
      gives: [
        ...prizes,
        one(BASE_ID_EXPLORE, points),
        ...luck.map(({ base_id, num }) => one(base_id, (10 * num) / FULL_LUCK)),
      ],
    };
  });
  // These rows keep their weight in `tex`, while `average` reads `weight`. What comes with every
  // summon is added in full, outside the average.
  const summons = [1, 2, 3, 4].map((realm) => ({
    name: 'summon',
    takes: [one(GnrlConst.ZXLID_SGC)],
    gives: [
      ...average(
        summonPool(realm).map((row) => ({ ...row, weight: row.tex })),
        ({ item_id, number }) => [one(item_id, number)],
      ),
      ...WITH_EVERY_SUMMON,
    ],
  }));
  // Every band costs the same ticket, so each is entered as if the player could choose it.
  const searches = searchBands.rows().map(({ id }) => ({
    name: 'artifact search',
    takes: [one(SpecialItem.BASE_ID_GODANIMAL_LOTTO_ID)],
    gives: average(searchPool(id), ({ item_id, number }) => [one(item_id, number)]),
  }));
  return [...recruits, ...hunts, ...summons, ...searches];
}

/**
 * One conversion for each way to pay for a draw. The yield includes a share of the boxes that the player gets after a
 * number of draws. Prizes that are guaranteed after some draws count as more likely.
 */
function lottery(
  name: string,
  { pool, pity = [], stages = [], prices }: Lottery<DrawPrize>,
  { isOfHeroes = false, extra = [] as Amount[] } = {},
): Conversion[] {
  const whole = pool.reduce((sum, { weight }) => sum + weight, 0);
  // The same reasoning as for the recruits: with half of the weight fitting and a promise every 2
  // draws, the factor is 1 / (1 - 0.25) = 4/3. A promise that fits no prize gets an infinite
  // factor, but there is no prize to apply it to.
  const promises = pity.map(({ every, fits }) => {
    const share = pool.filter(fits).reduce((sum, { weight }) => sum + weight, 0) / whole;
    return { fits, factor: 1 / (1 - (1 - share) ** every) };
  });
  const prizes = pool.map((prize) => {
    // Of several promises that fit, the strongest counts, and they are not multiplied. The chances
    // of the other prizes are not lowered in return, so the sum may exceed 1. This errs towards
    // reporting a loop.
    const factor = Math.max(1, ...promises.flatMap((promise) => (promise.fits(prize) ? promise.factor : [])));
    // In a draw for heroes, a prize is one hero whatever its `number` says.
    const base_id = isOfHeroes ? heroOf(heroBases.row(prize.item_id)?.star ?? 0) : prize.item_id;
    return one(base_id, (factor * prize.weight * (isOfHeroes ? 1 : prize.number)) / whole);
  });
  // Spreads the contents of all boxes over the draws needed for the last one. If that is the 100th
  // draw, a box with 20 pieces adds 0.2 per draw. The stages must therefore be in ascending order.
  const boxes = stages.flatMap(({ items }) =>
    items.map(({ base_id, num }) => one(base_id, num / (stages.at(-1)?.stage ?? 1))),
  );
  const { single_item_loss, single_gold_loss, single_award = [] } = prices;
  const { multi_item_loss, multi_gold_loss, multi_award = [] } = prices;
  const tenth = (amounts: readonly Amount[]) => amounts.map(({ base_id, num }) => one(base_id, num / 10));
  // Only the first entry of each price list counts. The prices and bonuses of a multiple draw are
  // divided by 10, so that all offers describe a single draw.
  const offers = [
    ...[single_item_loss, single_gold_loss].map((loss) => ({ takes: loss.slice(0, 1), bonus: single_award })),
    ...[multi_item_loss, multi_gold_loss].map((loss) => ({
      takes: tenth(loss.slice(0, 1)),
      bonus: tenth(multi_award),
    })),
  ];
  // An offer without a price has to go. It would seem to cost nothing, and everything it gives
  // would then look free.
  return offers.flatMap(({ takes, bonus }) =>
    takes.length > 0 ? { name, takes, gives: [...prizes, ...boxes, ...bonus, ...extra] } : [],
  );
}

/** The draws, boards and shops of all activities, as if they were all open forever. */
function events(): Conversion[] {
  const drawn = (row: DrawRow, pool: DrawPrize[], isOfHeroes = false) =>
    lottery(row.name, lotteryOf(row, ECjType.xb, pool), { isOfHeroes });
  /** One entry for each prize that the player may choose to feature. */
  const chosen = (row: DrawRow, isOfHeroes?: boolean) =>
    row.ups.flatMap((up) => drawn(row, poolOf(row, [up]), isOfHeroes));
  const { limitedRecruit, newHeroRecruit, chosenRecruit, chosenArtifact } = drawRows;
  // The heroes that come from points are entered under their item ids, unlike those of the three
  // recruits above them. A kit draw also brings one point, which the points shop below takes.
  const draws = [
    ...[limitedRecruit, newHeroRecruit, chosenRecruit].flatMap((kind) =>
      kind.rows().flatMap((row) => chosen(row, true)),
    ),
    ...[chosenArtifact, artifactDraws, horseDraws].flatMap((kind) => kind.rows().flatMap((row) => chosen(row))),
    ...pointHeroDraws.rows().flatMap((row) => row.ups.flatMap((wish) => drawn(row, pointHeroPool(row, wish)))),
    ...jadeDraws.rows().flatMap((row) => drawn(row, jadePool(row, []))),
    ...kitPeriods.rows().flatMap((row) => lottery(row.activity_name, kitLottery(row), { extra: [one(KIT_POINT)] })),
  ];

  const arrow = one(SpecialItem.BASE_ID_ARROW);
  // The board is entered as cleared completely: the arrows of all steps together bring all its
  // prizes. `loss` must not be empty, because `reduce` has no initial value here.
  const boards = arrowRows.rows().flatMap(({ price, back_gold, prizes, loss }) => [
    { name: 'arrows', takes: [one(BASE_ID_GOLD, price)], gives: [arrow] },
    { name: 'arrows bought back', takes: [arrow], gives: [one(BASE_ID_GOLD, back_gold)] },
    {
      name: 'arrow board',
      takes: [
        one(
          arrow.base_id,
          loss.reduce((sum, num) => sum + num),
        ),
      ],
      gives: prizes,
    },
  ]);
  const spade = one(SpecialItem.BASE_ID_SDGC);
  // Spades are bought at the lowest price on the list and sold back at the fixed one, so even that
  // pair alone must not gain gold.
  const digs = treasureRows.rows().flatMap(({ prices, back_gold, finds, options }) => [
    { name: 'spades', takes: [one(BASE_ID_GOLD, Math.min(...prices))], gives: [spade] },
    { name: 'spades bought back', takes: [spade], gives: [one(BASE_ID_GOLD, back_gold)] },
    ...options.map((treasure) => {
      // The sum starts at 1 for the cell with the chosen treasure. Finds that fill 20 and 4 cells
      // make a floor of 25, which takes 25 spades and brings everything on it.
      const cells = finds.reduce((sum, { total }) => sum + total, 1);
      const floor = finds.map(({ base_id, num, total }) => one(base_id, num * total));
      return { name: 'floor treasure', takes: [one(spade.base_id, cells)], gives: [...floor, treasure] };
    }),
  ]);

  const devotions = beastActivities.rows().flatMap(({ scores }) =>
    DEVOTIONS.map(({ base_id, type }) => ({
      name: 'devotion',
      takes: [one(base_id)],
      gives: [one(BEAST_POINT, scores[type] ?? 0)],
    })),
  );
  // Each ware is priced in the points of its own event, so that kit points cannot pay for the
  // goods of the beast. The defaults turn an exchange id without a row into an offer that brings
  // nothing.
  const counters = [
    ...kitWares.rows().map((ware) => ({ ...ware, point: KIT_POINT })),
    ...beastWares.rows().map((ware) => ({ ...ware, point: BEAST_POINT })),
    ...exchanges
      .rows()
      .flatMap(({ item_id, list }) =>
        list.flatMap((id) => ({ award: [], price: 0, ...exchangeGoods.row(id), point: item_id })),
      ),
  ].map(({ award, price, point = 0 }) => ({ name: 'points shop', takes: [one(point, price)], gives: award }));
  const stalls = [...goldShops.rows().flatMap(({ wares }) => wares), ...helpWares.rows()].map(
    ({ costs = [], gives }) => ({ name: 'event shop', takes: [...costs], gives: [...gives] }),
  );
  return [...draws, ...boards, ...digs, ...devotions, ...counters, ...stalls];
}

/**
 * Upgrades something (a hero or an artifact, say) step by step. For each number of steps in `STOPS`, returns the
 * conversion of everything paid so far into the refund for undoing it.
 */
function undone<Piece>(
  name: string,
  first: { piece: Piece; paid: Amount[] },
  stepOf: (piece: Piece) => { next: Piece; costs: readonly Amount[] } | undefined,
  undo: (piece: Piece) => readonly Amount[],
): Conversion[] {
  const found: Conversion[] = [];
  let { piece, paid } = first;
  // Runs until `stepOf` has no further step, so every kind of upgrade needs a cap. `made` is the
  // number of steps taken once the body has run.
  for (let step = stepOf(piece), made = 1; step; step = stepOf(piece), made++) {
    piece = step.next;
    // The bill grows with each step and includes what the piece itself cost, since the refund may
    // return that too.
    paid = sumAmounts([...paid, ...step.costs]);
    // A piece that allows 7 steps is compared after 1, 2, 3 and 5 of them.
    if (STOPS.includes(made)) found.push({ name: `${name} after ${made}`, takes: paid, gives: [...undo(piece)] });
  }
  return found;
}

/** Everything that the player can upgrade and later undo for a refund. */
function resets(): Conversion[] {
  // Levels and stages are walked separately, both for career 1. `loss` is the price of the next
  // step, while `return` is the whole refund at the step reached. The hero is not on the bill
  // because resetting it does not use it up.
  const training = [heroLevels, careerStages].flatMap((table) => {
    const rowAt = (step: number) => table.row(careerKey(1, step));
    return undone(
      'hero training',
      { piece: 1, paid: [] },
      (step) => (rowAt(step)?.loss.length ? { next: step + 1, costs: rowAt(step)?.loss ?? [] } : undefined),
      (step) => rowAt(step)?.return ?? [],
    );
  });
  // The state is the level of each skill position. Positions count from 1 and the array from 0,
  // hence `pos - 1`. The refund depends only on the sum of the levels.
  const skills = undone(
    'guild skill',
    { piece: SKILL_POSITIONS.map(() => 0), paid: [] },
    (lines) => {
      const pos = nextPosition(lines);
      const costs = gGdSkillLoss(pos, (lines[pos - 1] ?? 0) + 1);
      return costs.length > 0 ? { next: lines.with(pos - 1, (lines[pos - 1] ?? 0) + 1), costs } : undefined;
    },
    (lines) => skillRefunds.row(totalOf(lines))?.return ?? [],
  );
  // Each track is raised alone while the others stay untouched. The treasure goes on the bill
  // because breaking it up consumes it.
  const treasures = itemConfigs.rows().flatMap(({ base_id, name }) =>
    treasureInfos.row(base_id)
      ? TRACKS.flatMap((track) =>
          undone(
            name,
            { piece: 0, paid: [one(base_id)] },
            (lev) =>
              lev < capOf(base_id, track) ? { next: lev + 1, costs: costOf(base_id, track, lev, lev + 1) } : undefined,
            (value) =>
              resolveReturns([{ base_id, exattr: [{ type: LEVEL_ATTRS[track], target: 0, value, desc: '' }] }]),
          ),
        )
      : [],
  );
  // The weapon and the gold from `resolvePrice(1)` are on the bill before the first step, so the
  // refund is weighed against them as well.
  const weapons = weaponOwners.rows().flatMap(({ weapon_id }) =>
    undone(
      `weapon ${weapon_id}`,
      { piece: 0, paid: [one(weapon_id), one(BASE_ID_GOLD, resolvePrice(1))] },
      (lev) => {
        const costs = getShenBingStrengCostList(weapon_id, lev);
        return costs.length > 0 ? { next: lev + 1, costs } : undefined;
      },
      (lev) => weaponLevels.row(lev)?.back ?? [],
    ),
  );
  const artifacts = Object.keys(artifactKinds.value ?? {}).flatMap((key) => {
    const fresh = artifactOf({ base_id: Number(key) });
    // Several runs share this start, so a step must return a new piece and leave the old one as it
    // was.
    const first = { piece: fresh, paid: [one(fresh.base_id)] };
    const raise = (piece: Artifact) =>
      piece.lev < levelCap(piece) ? { next: { ...piece, lev: piece.lev + 1 }, costs: getLvCost(piece) } : undefined;
    const star = (piece: Artifact) => {
      const { copies, materials } = getStUpCost(piece);
      // Copies have the id of the artifact itself, so `sumAmounts` adds them to the one already on
      // the bill: a star that takes 2 copies brings it to 3.
      const costs = [...materials, ...(copies > 0 ? [one(fresh.base_id, copies)] : [])];
      return piece.star < starCap(false) ? { next: { ...piece, star: piece.star + 1 }, costs } : undefined;
    };
    return [raise, star].flatMap((step) =>
      [(piece: Artifact) => resolveReward([piece]), rebirthReward].flatMap((undo) =>
        undone(`artifact ${key}`, first, step, undo),
      ),
    );
  });
  // Levels and stars are raised separately, and each result is undone in both ways that `EReborn`
  // offers.
  const horses = Object.keys(horseKinds.value ?? {}).flatMap((key) => {
    const first = { piece: horseOf({ base_id: Number(key), exattr: [] }), paid: [one(Number(key))] };
    return [levelStep, starStep].flatMap((step) =>
      Object.values(EReborn).flatMap((kind) =>
        undone(`horse ${key}`, first, step, (horse) => gHrsOpAwrds(horse, kind)),
      ),
    );
  });
  return [...training, ...skills, ...treasures, ...weapons, ...artifacts, ...horses];
}

/**
 * Looks for a way to turn one `good` into more than one. All values are amounts of that good: `cost` is the least that
 * each other good costs, and `worth` the most that it can be turned back into. If the output of a conversion is worth
 * more than its input costs, there is a loop.
 */
function loopThrough(good: Good, conversions: readonly Conversion[]): string | undefined {
  // A good that is not in `cost` cannot be obtained yet and counts as infinitely dear. One that is
  // not in `worth` cannot be turned back yet and counts as 0. So a conversion proves nothing until
  // all its inputs are reachable.
  const cost = new Map([[good, 1]]);
  const worth = new Map([[good, 1]]);
  const costOf = (amounts: readonly Amount[]) =>
    amounts.reduce((sum, { base_id, num }) => sum + num * (cost.get(base_id) ?? Number.POSITIVE_INFINITY), 0);
  const worthOf = (amounts: readonly Amount[]) =>
    amounts.reduce((sum, { base_id, num }) => sum + num * (worth.get(base_id) ?? 0), 0);
  // A new value can improve others that were computed earlier, so the passes go on until one of
  // them changes nothing.
  for (let changed = true; changed; ) {
    changed = false;
    for (const { name, takes, gives } of conversions) {
      const paid = costOf(takes);
      const earned = worthOf(gives);
      // The small margin keeps rounding errors in the fractions from passing for a gain. The
      // margins below also stop the passes from repeating over differences that small.
      if (earned > paid * 1.000001)
        return `${itemConfigs.row(good)?.name}: "${name}" takes ${paid} and brings ${earned}`;
      for (const { base_id, num } of gives) {
        // The whole price is charged to each good in turn, as if the rest of the yield were thrown
        // away. Paying 6 for 3 pieces makes them cost 2 each, whatever comes with them.
        if (paid / num < (cost.get(base_id) ?? Number.POSITIVE_INFINITY) * 0.999999) {
          cost.set(base_id, paid / num);
          changed = true;
        }
      }
      for (const [index, { base_id, num }] of takes.entries()) {
        // An input is worth what the output brings, less the cost of the other inputs. If the
        // output brings 5 and the others cost 2, 3 remain for this one. If one of the others
        // cannot be obtained, the result is negative infinity and changes nothing.
        const left = earned - costOf(takes.toSpliced(index, 1));
        if (left / num > (worth.get(base_id) ?? 0) * 1.000001) {
          worth.set(base_id, left / num);
          changed = true;
        }
      }
    }
  }
  return undefined;
}

test('a loop is found when there is one', () => {
  const [a, b, c] = [1, 2, 3].map((id) => one(id, 2)) as [Amount, Amount, Amount];
  const trade = (takes: Amount[], gives: Amount[]) => ({ name: 'trade', takes, gives });
  const fair = [trade([a], [b]), trade([b], [c]), trade([c], [a])];
  expect(loopThrough(1, fair)).toBeUndefined();
  // The fair trades give all three goods a cost of 1. Two of the second and two of the third then
  // cost 4, and the added trade pays 5 for them.
  expect(loopThrough(1, [...fair, trade([b, c], [one(1, 5)])])).toContain('takes 4 and brings 5');
});

test('no round of buying, selling, composing, drawing and resetting gains anything', () => {
  // Merging equal goods in a yield matters: the search divides the price by one entry at a time,
  // so two entries of 1 would make a good look twice as dear as one entry of 2.
  const conversions = [
    ...[...shops(), ...smithy(), ...uses(), ...heroes()],
    ...[...draws(), ...events(), ...resets()],
  ].map((each) => ({ ...each, gives: sumAmounts(each.gives) }));
  // A loop has to spend the good it starts from, so goods that no conversion takes need no search.
  const goods = new Set(conversions.flatMap(({ takes }) => takes.map(({ base_id }) => base_id)));
  const loops = [...goods].flatMap((good) => loopThrough(good, conversions) ?? []);
  // Without this, tables that failed to load would leave no conversions and the test would pass.
  expect(goods.size).toBeGreaterThan(300);
  expect(loops).toEqual([]);
});
