import type { ChildProcess } from 'node:child_process';
import { join } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import { useBuiltTables } from '#content/build/builtTables';
import { SeededRandom } from '#framework/util/SeededRandom';
import { storageTypeGroup } from '#items/bag/BackpackConst';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { GameServer } from '#server/core/GameServer';
import { features } from '#server/features';
import { lifetime } from '#server/tasks/deeds';
import { parseGoods, type ShopGoods, totalCost } from '#shop/goodsRules';
import { shopType } from '#shop/ShopConst';
import { goodsRows } from '#shop/tables';
import type { SocketPlayer } from '#test/support/SocketPlayer';
import { makeTempFolder, removeTempFolder } from '#test/support/tempFolder';
import { Log, none, type Run } from './run';
import { kill, withServer } from './serverProcess';

const KILLS = 20;
/** The number of purchases that are always under way, so that the server is busy when it is killed. */
const IN_FLIGHT = 8;

/** The player's gold, the number of purchases that tasks have counted, and the items in the bag. */
type Books = Record<string, number>;

/** Goods that can be bought for gold without a limit, and that stack in the bag. */
const endlessGoods = () =>
  goodsRows
    .rows()
    .filter(
      (row) => row.shop_type === shopType.Normal && !(row.limit || row.week_limit || row.total_limit || row.lv_limit),
    )
    .filter(({ base_id }) => (itemConfigs.row(base_id)?.overlap ?? 0) >= 99)
    .map(parseGoods)
    .filter((goods) => totalCost(goods, 1).every(({ base_id }) => base_id === BASE_ID_GOLD));

/** Reads the number of purchases from the save, since no message tells it. */
function purchasesOf(roleId: number, dataDir: string): number {
  const save = new GameServer({ file: join(dataDir, 'game.sqlite'), features, now: Date.now });
  try {
    return save.asPlayer(roleId, (player) => lifetime.of(player, 'shopBuy'));
  } finally {
    save.close();
  }
}

async function readBooks(player: SocketPlayer, dataDir: string, wares: ShopGoods[]): Promise<Books> {
  const { rid, gold } = await player.enter('veteran');
  const { items } = await player.request(17000, { storagetype: storageTypeGroup.backpack });
  const books: Books = { gold, purchases: purchasesOf(rid.dataNum, dataDir) };
  for (const { base_id } of wares) {
    books[`item ${base_id}`] = items.reduce((sum, item) => sum + (item.base_id === base_id ? item.quantity : 0), 0);
  }
  return books;
}

function afterPurchase(books: Books, goods: ShopGoods, count: number): Books {
  const plus = (key: string, amount: number) => ({ [key]: (books[key] ?? 0) + amount });
  return {
    ...books,
    ...plus('gold', -(totalCost(goods, count)[0]?.num ?? 0)),
    ...plus(`item ${goods.base_id}`, goods.num * count),
    ...plus('purchases', count),
  };
}

/**
 * Kills the server's process while the player is buying goods. After each restart, the save must hold every purchase
 * that the server had confirmed. It may also hold some of the later ones, in their order, but each must be complete.
 */
export const kills: Run = async (seed) => {
  useBuiltTables();
  const random = new SeededRandom(seed);
  const log = new Log('kills');
  const wares = endlessGoods();
  const dataDir = makeTempFolder();
  const tally = { acknowledged: 0, unanswered: 0, keptUnanswered: 0, wrong: 0 };
  let allowed: Books[] = [];

  async function audit(player: SocketPlayer): Promise<Books> {
    const books = await readBooks(player, dataDir, wares);
    const kept = allowed.findIndex((each) => isDeepStrictEqual(each, books));
    if (kept >= 0) tally.keptUnanswered += kept;
    else if (allowed.length > 0) {
      tally.wrong++;
      log.fail(`The save holds ${JSON.stringify(books)}\nbut acknowledged was ${JSON.stringify(allowed[0])}`);
    }
    return books;
  }

  async function spend(player: SocketPlayer, server: ChildProcess, books: Books): Promise<void> {
    const allowance = 200_000;
    await player.request(10110, { cmd: `获得非绑元宝 ${allowance}` });
    let latest: Books = { ...books, gold: (books.gold ?? 0) + allowance };
    allowed = [latest];
    const acknowledge = () => {
      allowed.shift();
      tally.acknowledged++;
    };
    for (let left = random.int(20, 120); left > 0; left--) {
      const goods = random.pick(wares);
      const num = random.int(1, 5);
      log.note(`buy ${num} of ${goods.id}`);
      player.send(12101, { type: goods.shop_type, id: goods.id, num, use_type: 0 });
      latest = afterPurchase(latest, goods, num);
      if (allowed.push(latest) > IN_FLIGHT) await player.next(12101).then(acknowledge);
    }
    log.note('kill');
    await kill(server);
    // Replies that arrive only after the server was killed also confirm purchases.
    while (await player.next(12101).catch(() => undefined)) acknowledge();
    tally.unanswered += allowed.length - 1;
  }

  try {
    for (let life = 0; life <= KILLS; life++) {
      await withServer({ dataDir }, async (player, server) => {
        const books = await audit(player);
        if (life < KILLS) await spend(player, server, books);
      });
    }
  } finally {
    removeTempFolder(dataDir);
  }
  const { acknowledged, unanswered, keptUnanswered, wrong } = tally;
  return {
    done: [
      `${KILLS} kills, ${acknowledged} purchases acknowledged; of ${unanswered} left unanswered, ${keptUnanswered} had been saved`,
    ],
    figures: [none('restarts with spending lost or doubled', wrong)],
  };
};
