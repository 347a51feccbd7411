/*
 * Checks the shared widgets in three ways, then the dialogs around buying and drawing. `shownBy`
 * fills a widget and returns its texts and pictures, `tap` collects its icons and the callbacks
 * that its taps reach, and `expectFresh` compares a reused widget with a new one. The tests share
 * one stage, so the helpers destroy their widget when done, and open views are closed before
 * anything is looked up.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import { stage } from '#engine';
import { assign } from '#engine/assign';
import { IEquipAttrType, ViewMgr, type VRdBase, type Widget } from '#framework';
import { ItemGroup } from '#items/PropsConst';
import { type Amount, itemConfigs } from '#items/tables';
import { GoodsRndr } from '#items/widgets/GoodsRndr';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { RewardRow } from '#items/widgets/RewardRow';
import { lookType, Title } from '#looks/lookIds';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { DAY } from '#server/core';
import { askQuantity } from '#shop/askQuantity';
import { EShowType } from '#shop/recruit/RecruitConst';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { requests } from '#test/support/asked';
import { looksOf } from '#test/support/looks';
import { find, findAll, textsIn } from '#test/support/page/find';
import { iconsIn } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen } from '#test/support/windows';
import { Image, type Label } from '#ui';
import { ClaimRow } from './claim/ClaimRow';
import { chestPicture } from './claim/chests';
import { DayCell } from './claim/DayCell';
import { MilestoneBar } from './claim/MilestoneBar';
import { DrawButton } from './draw/DrawButton';
import { sectionsOf, showOdds } from './draw/odds';
import { type Draw, requestDraw } from './draw/requestDraw';
import { ExchangeCell, ExchangeRow } from './exchange/ExchangeRows';
import { ExchangeShop } from './exchange/ExchangeShop';
import { type ExchangeGoods, offerExchange } from './exchange/offers';
import { DayLogRow } from './log/DayLogRow';
import { FightLogRow } from './log/FightLogRow';
import { ModeCard } from './menu/ModeCard';
import { OpponentCard } from './opponent/OpponentCard';
import { OpponentDetail } from './opponent/OpponentDetail';
import { OpponentRow } from './opponent/OpponentRow';
import { PaidPackRow } from './pack/PaidPackRow';
import { LineUpPreview } from './player/LineUpPreview';
import { PlayerPodium, PodiumPlace } from './player/PlayerPodium';
import { FirstPlace } from './rank/FirstPlace';
import { RankItem } from './rank/RankEntry';
import { RankList } from './rank/RankList';
import { RankMark } from './rank/RankMark';
import { ReplayRow } from './replay/ReplayRow';
import { verdictPicture } from './replay/Versus';
import { AdvRsltRndr } from './rewards/AdvRsltRndr';
import { offerTry } from './tries/offerTry';
import { TriesPlate } from './tries/TriesPlate';
import { FREE_TRY_TIP } from './tries/tryRules';

/**
 * Two different heroes: GENERAL stands in the line-ups and HEAD is worn as a portrait, so an
 * icon's path tells which of the two was drawn.
 */
const GENERAL = heroId('赵云');
const HEAD = heroId('关羽');

/** Fills a component that is alone on the stage. Returns its texts, and the pictures of `parts`. */
function shownBy<Piece extends Widget>(piece: Piece, fill: (piece: Piece) => unknown, ...parts: string[]): string[] {
  // The layout is settled after the fill and before anything is read.
  stage.addChildAt(piece, 0);
  fill(piece);
  stage.settle();
  // The search covers the whole stage, so any other component with a part of the same name would
  // add its pictures here.
  const pictures = parts.flatMap((path) => findAll({ scope: 'stage', path }));
  // Texts come first, then pictures in the order of `parts`. A part that is found but isn't an
  // `Image` adds nothing.
  const shown = [...textsIn(piece), ...pictures.flatMap((part) => (part instanceof Image ? part.source : []))];
  // This frees the stage for the next piece; the strings have been collected by then.
  piece.destroy();
  return shown;
}

test('the shared pieces show what they are given, and nothing of what they are not', async () => {
  new TestClient(new TestServer().enter());
  // Open views would mix their own parts into the stage-wide search of `shownBy`.
  ViewMgr.gInst().closeAllView();
  const run = () => {};
  // The zone only appears where a server mark is given as well: the opponents below read "[S3]甲",
  // but the podium reads "甲".
  const player = { name: '甲', zone_id: 3, looks: [] };
  const gold = { base_id: Item.gold, num: 5 };
  const exp = { base_id: Item.roleExp, num: 100 };

  // A factor of 0.8 is written as "8折", that is, 80% of the price.
  expect(shownBy(new DrawButton(), (button) => button.show('抽1次', gold, 0.8))).toEqual(['5', '8折', '抽1次']);
  // Going from a discounted price to a free draw has to remove both the price and the discount.
  const makeFree = (button: DrawButton) => {
    button.show('抽1次', gold, 0.8);
    button.show('抽1次', undefined);
  };
  expect(shownBy(new DrawButton(), makeFree)).toEqual(['本次免费', '抽1次']);

  const milestone = { rewards: [], claim: run };
  const fillBar = (bar: MilestoneBar) =>
    bar.show(30, [
      { ...milestone, need: 10, state: 'claimed' },
      { ...milestone, need: 20, caption: '二十', state: 'claimable' },
      { ...milestone, need: 40, state: 'doing' },
    ]);
  // With 30 points and steps at 10, 20 and 40, the three states occur once each. The caption "二十"
  // replaces the number 20, and only the claimable step has a red dot. Its chest has an empty
  // source, while the other two show a picture that depends on their index and on whether they
  // have been claimed.
  expect(shownBy(new MilestoneBar(), fillBar, 'redImg', 'chest')).toEqual([
    ...['10', '二十', '40', 'ui_red_dot', chestPicture(0, true), '', chestPicture(2, false)],
  ]);

  const mode = { picture: '', note: '每日重置', open: run };
  const conditions = [{ text: '通关', isMet: true }];
  // Without `isRed`, the red dot is hidden and the search for "red" finds nothing.
  expect(shownBy(new ModeCard(), (card) => card.showItem(mode, 0), 'red')).toEqual(['每日重置']);
  // The card has two lines for conditions. Only one is given, so the second is hidden and adds no
  // text.
  expect(shownBy(new ModeCard(), (card) => card.showItem({ ...mode, lock: '50级', conditions }, 0))).toEqual([
    ...['每日重置', '50级', '通关'],
  ]);

  // Without `as const`, `server` would widen to string and no longer be the literal "bracket".
  const opponent = {
    player,
    server: 'bracket',
    lines: ['积分：3'],
    action: { caption: '挑战', cost: gold, run },
  } as const;
  expect(shownBy(new OpponentCard(), (card) => card.show(opponent))).toEqual(['[S3]甲', '积分：3', '挑战', '5']);
  // Filling the card before emptying it proves that the name, the button and the cost go away.
  const leave = (card: OpponentCard) => {
    card.show(opponent);
    card.show(undefined);
  };
  expect(shownBy(new OpponentCard(), leave)).toEqual(['虚位以待']);
  // The action still has a cost, but the row has no part for it, so there is no "5" at the end.
  expect(shownBy(new OpponentRow(), (row) => row.showItem({ ...opponent, rank: 4, heroes: [] }, 0))).toEqual([
    ...['4', '[S3]甲', '积分：3', '挑战'],
  ]);

  const artifacts = [{ base_id: Item.xuanyuanSword, lev: 7, star: 1 }];
  const inspected = { player, server: 'bracket', lines: ['战力：9'], heroes: [], artifacts } as const;
  // The "7" is the artifact's level, written onto its slot. The empty line-up adds no text below
  // its heading.
  expect(shownBy(new OpponentDetail(), (detail) => detail.show(inspected))).toEqual([
    '[S3]甲',
    '战力：9',
    '防守阵容',
    '7',
  ]);

  const podium = [{ player, detail: '战力：9', action: { caption: '膜拜', run } }, undefined];
  // The second place is passed as undefined, which makes it vacant.
  expect(shownBy(new PlayerPodium(), (places) => places.show(podium))).toEqual(['甲', '战力：9', '膜拜', '虚位以待']);

  expect(shownBy(new AdvRsltRndr(), (row) => row.showItem({ base_id: Item.coin, num: 9 }, 0))).toEqual(['铜钱', '9']);
  expect(shownBy(new TriesPlate(), (plate) => plate.show('次数：1', '可购买：2'))).toEqual(['次数：1', '可购买：2']);

  // The ranks are out of order on purpose. The values are 10 minus the rank: 5, 9 and 8.
  const lines = [5, 1, 2].map((rank) => ({ rank, player: { ...player, name: `第${rank}` }, value: `${10 - rank}` }));
  const own = { rank: 0, value: '零' };
  // Rank 1 moves to the front although it was passed second, and shows no number. Rank 2 has a
  // picture instead of a number, and rank 5 has the number. The player's own rank of 0 reads
  // "未上榜".
  expect(shownBy(new RankList(), (list) => list.show({ lines, own }), 'list_rankImg')).toEqual([
    ...['第1', '9', '第2', '8', '5', '第5', '5', '未上榜', '零', 'sys_icon_pm02'],
  ]);
  // The second call has neither lines nor an own entry, so both the first place and the list have
  // to fall back to their notes for emptiness.
  const empty = (list: RankList) => {
    list.show({ lines, own });
    list.show({ lines: [] });
  };
  expect(shownBy(new RankList(), empty)).toEqual(['虚位以待', '暂无排名']);
  // Two arguments give a range, written as text even though rank 3 alone has a picture, as the
  // next check shows.
  expect(shownBy(new RankMark(), (mark) => mark.show(2, 3))).toEqual(['2-3']);
  expect(shownBy(new RankMark(), (mark) => mark.show(3), 'rankImg')).toEqual(['sys_icon_pm03']);

  const sides = [
    { name: '甲', won: false, heroes: [] },
    { name: '乙', note: '九', won: true, heroes: [] },
  ];
  const replay = { title: '第1回合', note: '昨日', sides };
  expect(shownBy(new ReplayRow(), (row) => row.showItem(replay, 0), 'resultImg')).toEqual([
    ...['第1回合', '昨日', '甲', '乙', '九', verdictPicture(false), verdictPicture(true)],
  ]);

  // The end is two days after the game's current time, which gives the "2天0小时" below.
  const stall = { goods: [], end_time: NetMgr.gInst().getTime() + 2 * DAY };
  expect(shownBy(new ExchangeShop(), (shop) => shop.show(stall))).toEqual(['剩余时间：2天0小时', '暂无可兑换的物品']);

  const log = { day: '1月5日', lines: ['一', '二'] };
  // Both lines end up in one label, joined by a line break.
  expect(shownBy(new DayLogRow(), (row) => row.showItem(log, 0))).toEqual(['1月5日', '一\n二']);

  const goods = { gives: [exp], costs: [gold], buy: run };
  // Two of five are used. The narrow cell writes that as "2/5", the wide row as the 3 that are
  // left.
  const personal = { kind: 'personal', max: 5, used: 2 } as const;
  // The server limit has 8 left, but the daily one is used up. The daily limit is the one expected
  // to show, although it comes second.
  const limits = [
    { kind: 'server', max: 9, used: 1 },
    { kind: 'daily', max: 5, used: 5 },
  ] as const;
  // Lists reuse their rows, so first fill the row with something else.
  const refill = (more: Partial<ExchangeGoods>) => (row: ExchangeCell | ExchangeRow) => {
    row.showItem({ ...goods, limits, title: '旧货', isBargain: true, isRed: true }, 0);
    // Whatever `more` leaves out has to disappear: the old title, the limits, the bargain flag and
    // the red dot.
    row.showItem({ ...goods, ...more }, 0);
  };
  const cell = (more: Partial<ExchangeGoods>) => shownBy(new ExchangeCell(), refill(more), 'red', 'yigoumai');
  expect(cell({ limits: [personal] })).toEqual(['经验', '100', '限购：2/5', '5']);
  // The last two entries are pictures, in the order of the paths passed in `cell`: the red dot,
  // then the stamp for sold-out goods.
  expect(cell({ limits, isBargain: true, isRed: true })).toEqual([
    ...['经验', '100', '今日剩余：0', '5', '超值', 'ui_red_dot', 'sys_icon_yzyygm2'],
  ]);
  // The reason for the lock stands where the limit stood in the checks above.
  expect(cell({ locked: '120级可购' })).toEqual(['经验', '100', '120级可购', '5']);
  const wide = (more: Partial<ExchangeGoods>) =>
    shownBy(new ExchangeRow(), refill({ title: '以物易物', ...more }), 'exchangeBtn_redDot');
  expect(wide({ limits: [personal] })).toEqual(['以物易物', '5', '100', '剩余：3', '兑换']);
  // The button's caption is the last text, so this tells that "兑换" has given way to "已售罄".
  expect(wide({ limits }).at(-1)).toBe('已售罄');
});

test('a shared piece brings its pictures, and a tap on it does what it was given', async () => {
  const client = new TestClient(new TestServer().enter());
  ViewMgr.gInst().closeAllView();
  // Collects what the callbacks report, in the order of the taps, so the order of the calls below
  // matters.
  const done: unknown[] = [];
  const seen: Record<string, string> = {};
  // This returns a callback, so nothing is recorded until the piece calls it.
  const doing = (what: string) => () => done.push(what);
  const act = (what: string) => ({ caption: '挑战', run: doing(what) });
  async function tap<Piece extends Widget>(piece: Piece, fill: (piece: Piece) => unknown, ...parts: string[]) {
    // The name is the first step of the paths tapped below, such as "piece_actionBtn".
    assign(stage.addChild(piece), { name: 'piece', x: 20, y: 300 });
    fill(piece);
    await client.wait(1000, 500);
    // The class name is the key. No class is used twice below, so no entry is overwritten.
    seen[piece.constructor.name] = iconsIn(piece).join(' ');
    for (const part of parts) await client.tap('stage', `piece_${part}`);
    piece.destroy();
  }
  const hero = { base_id: GENERAL, star: 5 };
  const worn = { [lookType.head]: HEAD, [lookType.title]: Title.rising, [lookType.vip]: 6 };
  // Object keys are strings, even when they were written as numbers, so they are turned back into
  // numbers.
  const looks = Object.entries(worn).map(([key, val]) => ({ key: Number(key), val }));
  const player = { id: int64.from(900), name: '甲', looks };
  const opponent = { player, lines: [], heroes: [hero] };
  const fight = { time: '', sides: [{ player, won: true, icon: `item/${Item.gold}.png` }], action: act('log') };
  const replay = { title: '', sides: [undefined, { name: '甲', won: true, heroes: [hero] }], play: doing('replay') };
  const pick = (each: typeof hero, place: number) => done.push([each.base_id, place]);

  // The card has two targets: the figure's group calls `look`, and the button runs the action.
  await tap(
    new OpponentCard(),
    (card) => card.show({ ...opponent, look: doing('look'), action: act('card') }),
    ...['roleGroup', 'actionBtn'],
  );
  await tap(new OpponentRow(), (row) => row.showItem({ ...opponent, action: act('row') }, 0), 'actionBtn');
  await tap(new FightLogRow(), (row) => row.showItem(fight, 0), 'actionBtn');
  await tap(new ReplayRow(), (row) => row.showItem(replay, 0), 'playBtn');
  await tap(
    new ModeCard(),
    (card) => card.showItem({ picture: `item/${Item.coin}.png`, note: '', open: doing('mode') }, 0),
    'itemGroup',
  );
  await tap(new TriesPlate(), (plate) => plate.onBuy(doing('try')), 'buyBtn');
  // The hero is at index 1 and is tapped as "heroSlot2"; the callback reports place 2, so places
  // count from 1.
  await tap(new LineUpPreview(), (lineUp) => lineUp.show([undefined, hero], pick), 'heroSlot2');
  // The figure gets no callback and adds nothing to `done`. The check of the last request, at the
  // end of the test, covers its tap.
  await tap(new PlayerPodium(), (podium) => podium.show([{ player, action: act('podium') }]), 'actionBtn', 'figure');
  // From here on, no part is tapped; only the icons are collected.
  await tap(new RankItem(), (row) => row.showItem({ rank: 5, player, value: '' }, 0));
  await tap(new AdvRsltRndr(), (row) => row.showItem({ base_id: Item.coin, num: 9 }, 0));
  await tap(new OpponentDetail(), (detail) => detail.show({ ...opponent, heroes: [] }));
  const head = `hero/${HEAD}`;
  const badge = 'office/6';
  const title = `designation/${Title.rising}`;
  // The icons follow from the looks: 6 for the vip look gives "office/6". `OpponentCard` turns off
  // both title and badge and so has no icons, while `OpponentRow` turns off only the title.
  expect(seen).toEqual({
    AdvRsltRndr: `item/${Item.coin}`,
    FightLogRow: `${head} item/${Item.gold}`,
    LineUpPreview: `herocard/${GENERAL}`,
    ModeCard: `item/${Item.coin}`,
    OpponentCard: '',
    OpponentDetail: `${head} ${badge} ${title}`,
    OpponentRow: `${badge} hero/${GENERAL}`,
    PlayerPodium: `rank/pedestal1.webp ${title} ${badge}`,
    RankItem: `${head} ${badge} ${title}`,
    ReplayRow: `hero/${GENERAL}`,
    TriesPlate: '',
  });
  expect(done).toEqual(['look', 'card', 'row', 'log', 'replay', 'mode', 'try', [GENERAL, 2], 'podium']);
  // The id 900 given to the player above has to come back in the request.
  expect(requests()).toHaveBeenLastCalledWith(12064, expect.objectContaining({ role_id: player.id }));
});

/** Checks that a reused component looks the same as a new one, whatever it has shown before. */
function expectFresh<Piece extends Widget>(Kind: new () => Piece, ...fills: ((piece: Piece) => unknown)[]): void {
  // Makes a new component, applies the fills one after another and returns the final look.
  const lookAfter = (...done: typeof fills) => {
    const piece = stage.addChildAt(new Kind(), 0);
    for (const fill of done) fill(piece);
    stage.settle();
    // The look has to be taken before the component is destroyed.
    const look = looksOf(piece);
    piece.destroy();
    return look;
  };
  // All ordered pairs are compared, including a fill with itself: three fills give nine
  // comparisons. The order matters, because a leftover may show in one direction only.
  for (const last of fills)
    for (const first of fills) expect(lookAfter(first, last), Kind.name).toEqual(lookAfter(last));
}

/** Checks that a reused list row looks the same as a new one, for these items. */
const expectFreshRow = <Item>(Row: new () => VRdBase<Item>, ...items: Item[]) =>
  expectFresh(Row, ...items.map((item) => (row: VRdBase<Item>) => row.showItem(item, 0)));

test('a shared piece that is used again shows nothing of before', () => {
  new TestClient(new TestServer().enter());
  const run = () => {};
  const gold = { base_id: Item.gold, num: 5 };
  // Its amount is called `quantity` rather than `num`, so the pieces below meet both forms.
  const shard = { base_id: GENERAL, quantity: 20 };
  const heroes = [{ base_id: GENERAL, star: 5 }];
  const action = { caption: '挑战', run };
  const back = NetMgr.gInst().getTime() + DAY;
  const famous = {
    name: '甲',
    zone_id: 3,
    level: 30,
    looks: [
      { key: lookType.title, val: Title.rising },
      { key: lookType.vip, val: 6 },
      { key: lookType.back, val: back },
    ],
  };
  // This player has no zone, level or looks, so anything left over from `famous` would stand out.
  const nobody = { name: '乙', looks: [] };

  // The three items have different states, and each has a note, flag, time or reward that another
  // one lacks.
  expectFreshRow(
    DayCell,
    { caption: '第1天', note: '注', flag: '豪礼', reward: gold, state: 'claimed' },
    { caption: '第2天', opensAt: back, reward: shard, state: 'claimable' },
    { caption: '第3天', reward: undefined, state: 'doing' },
  );
  const pack = { contents: [gold], price: '6元', buy: run };
  // These cover a full pack with a price in money, a price in gold, which brings the gold icon and
  // moves the caption, and a closed pack with a disabled button.
  expectFreshRow(
    PaidPackRow,
    { ...pack, name: '礼包', note: '注', flag: '超值', limit: '剩余：1', picture: 'ui_lock', isRed: true },
    { ...pack, contents: [shard, gold], price: { gold: 5 } },
    { ...pack, closed: '已售完' },
  );
  const mode = { picture: '', note: '每日重置', open: run };
  // One condition is met and one isn't, so both styles of text and both looks of the tick occur.
  const conditions = [true, false].map((isMet) => ({ text: `通关${isMet}`, isMet }));
  expectFreshRow(ModeCard, { ...mode, lock: '50级', conditions, isRed: true }, { ...mode, note: '每周重置' });
  expectFreshRow(
    ClaimRow,
    { title: '一', note: '注', progress: [1, 2], rewards: [gold, shard], state: 'doing', go: run, claim: run },
    { title: '二', rewards: [gold], state: 'claimable', claim: run },
    { title: '三', rewards: [], state: 'claimed', claim: run },
  );
  const won = { player: famous, won: true, note: '九', icon: 'item/2.png', change: 5 };
  const lost = { player: nobody, won: false };
  // The first two fights swap their sides, so each half of the row changes between a full and a
  // bare entry. The third has no outcome and only one side, which hides the label and the second
  // half.
  expectFreshRow(
    FightLogRow,
    { time: '昨日', outcome: { text: '进攻成功', isGood: true }, sides: [won, lost], action },
    { time: '今日', outcome: { text: '进攻失败', isGood: false }, sides: [lost, won], action },
    { time: '刚刚', sides: [lost, undefined], action },
  );
  expectFreshRow(
    OpponentRow,
    { player: famous, server: 'bracket', rank: 4, lines: ['积分：3'], heroes, action },
    { player: nobody, lines: [], heroes: [] },
  );
  // Here the empty side changes places, and the second replay has no verdict and can't be played.
  expectFreshRow(
    ReplayRow,
    { title: '一', note: '昨日', sides: [{ name: '甲', note: '九', won: true, heroes }, undefined], play: run },
    { title: '二', sides: [undefined, { name: '乙', won: undefined, heroes: [] }] },
  );
  const place = { rank: 2, player: famous, heading: '军团', note: '注', caption: '战力', value: '9', detail: '细' };
  // The entries go from a full one to one without a player, whose rank is 0.
  expectFreshRow(RankItem, place, { rank: 5, player: nobody, value: '8' }, { rank: 0, value: '7' });
  expectFreshRow(GoodsRndr, { ...gold, showName: true }, shard);
  expectFreshRow(AdvRsltRndr, gold, { base_id: Item.coin, num: 9 });
  expectFreshRow(DayLogRow, { day: '昨日', lines: ['一'] }, { day: '今日', lines: [] });

  const wares = [{ gives: [gold], costs: [gold], buy: run }];
  // The money is given as a number, left out, or given with an icon of its own, while the goods
  // change between narrow cells, wide rows and none.
  expectFresh(
    ExchangeShop,
    (shop) => shop.show({ goods: wares, money: 2 }),
    (shop) => shop.show({ goods: wares, isWide: true }),
    (shop) => shop.show({ goods: [], money: { icon: 'ui_lock', owned: 7 } }),
  );
  // `HeadSlot` is filled through `updateData`, not `showItem`, so it can't go through
  // `expectFreshRow`.
  expectFresh(
    HeadSlot,
    (head) => head.updateData(famous),
    (head) => head.updateData(nobody),
  );
  expectFresh(
    FirstPlace,
    (piece) => piece.show(place),
    (piece) => piece.show({ rank: 1, player: nobody, value: '8' }),
    (piece) => piece.show(undefined),
  );
  // The number of steps goes from one to two and back, so steps have to be both added and removed.
  expectFresh(
    MilestoneBar,
    (piece) => piece.show(9, [{ need: 5, caption: '五', rewards: [gold], state: 'claimable', claim: run }]),
    (piece) =>
      piece.show(
        9,
        [1, 2].map((need) => ({ need, rewards: [], state: 'claimed', claim: run })),
      ),
    (piece) => piece.show(0, [{ need: 5, rewards: [], state: 'doing', claim: run }]),
  );
  // The second fill has one item fewer and no marks, so a spare slot or an old mark would show.
  expectFresh(
    RewardRow,
    (piece) => piece.show([{ ...gold, is_show_double: true, is_special_goods: 1 }, shard]),
    (piece) => piece.show([gold]),
  );
  const grown = {
    base_id: Item.summonsJade,
    star: 3,
    exattr: [{ type: IEquipAttrType.sealStren, value: 4, target: 0, desc: '' }],
  };
  expectFresh(
    ItemSlot,
    (slot) => {
      // The copied table row differs only in its group, which lets one item be drawn as a treasure
      // without changing the table.
      slot.updateData(grown, { ...itemConfigs.row(Item.summonsJade)!, group: ItemGroup.treasure });
      // These three are set outside `updateData`, yet the fills below consist of `updateData`
      // alone. It therefore has to reset them.
      slot.setRed(true);
      slot.setSelect(true);
      slot.setSelectStatus(true);
    },
    (slot) => slot.updateData(shard),
    (slot) => slot.updateData(gold),
  );
});

test('购买, 概率, 提示: they tell the price, the chances, and why no try is sold', async () => {
  const [BUY, ODDS, ALERT] = ['shopBatchBuyUi', 'oddsUi', 'aletNormalUi'] as const;
  // The texts passed here clear the player's gold and coins, then grant 10 gold and 100 coins. The
  // totals and limits below depend on these amounts.
  const client = new TestClient(
    new TestServer().enter(),
    '一键全清元宝、铜钱',
    '获得非绑元宝 10',
    `获得物品 ${Item.coin} 100`,
  );
  const gold = { base_id: Item.gold, num: 5 };
  // The price grows with the count: 5 for one, 15 for three.
  const costsOf = (count: number) => [{ ...gold, num: 5 * count }];
  const buy = vi.fn();
  askQuantity({ gives: [{ base_id: Item.roleExp, num: 100 }], most: 3, left: 4, costsOf, buy });
  await client.wait(600);
  const told = () => ['limitLab', 'countLab', 'unitList', 'totalList'].flatMap((part) => client.texts(BUY, part));
  const colour = () => (find({ scope: BUY, path: 'totalList_numLab' }) as Label).style;
  // The dialog starts at a count of 1. The limit it names is `left`, 4, and not `most`, 3.
  expect(told()).toEqual(['限购4个', '购买数量：1', '5', '5']);
  await client.tap(BUY, 'btn3');
  const payable = colour();
  await client.tap(BUY, 'btn3');
  // Three cost 15, more than the 10 gold owned, so the total has to change its style from that of
  // the payable one.
  expect([told(), colour() === payable]).toEqual([['限购4个', '购买数量：3', '5', '15'], false]);
  await client.tap(BUY, 'okBtn');
  // The count is passed on although the gold doesn't suffice, so `buy` can't assume that the
  // player is able to pay.
  expect(buy).toHaveBeenCalledExactlyOnceWith(3);

  ViewMgr.gInst().closeAllView();
  offerExchange({ gives: [gold], costs: [gold, { base_id: Item.coin, num: 100 }], buy: () => {} });
  await client.wait(1500, 500);
  await client.tap(BUY, 'btn3');
  // The 10 gold would pay for two, but the 100 coins only for one, so the scarcer currency holds
  // the count at 1.
  expect(told(), 'the coins suffice for one').toEqual(['购买数量：1', '5', '100', '5', '100']);

  ViewMgr.gInst().closeAllView();
  // The weights add up to 4, so the chances are 1/4 = 25% and 3/4 = 75%.
  const prizes = [
    { item_id: Item.gold, number: 5, weight: 1 },
    { item_id: Item.roleExp, number: 100, weight: 3 },
  ];
  showOdds({
    title: '概率',
    note: '今日有效',
    sections: sectionsOf(prizes, ({ item_id }) => (item_id === Item.gold ? '珍品' : '常品')),
  });
  await client.wait(600);
  // None of the expected texts contains a space except where the list is split. The title comes
  // last.
  expect(client.texts(ODDS)).toEqual('今日有效 珍品（25%） 5 元宝 25% 常品（75%） 100 经验 75% 概率'.split(' '));

  ViewMgr.gInst().closeAllView();
  // The player is not asked about gold for free draws, nor for draws that aren't allowed.
  const [single_item_loss, multi_item_loss] = [1, 10].map((num) => [{ base_id: Item.artifactCompass, num }]) as [
    Amount[],
    Amount[],
  ];
  const prices = {
    single_item_loss,
    multi_item_loss,
    single_gold_loss: [gold],
    multi_gold_loss: [{ ...gold, num: 45 }],
  };
  const send = vi.fn();
  // One free draw is left and there is no waiting time, so a single draw costs nothing.
  const draw: Draw = { showType: EShowType.recruit, cap: 0, prices, left_free_times: 1, next_free_time: 0, send };
  requestDraw(draw, 1);
  // This is checked without waiting: a free draw is sent at once.
  expect(send).toHaveBeenCalledExactlyOnceWith(1);
  // With 295 of 300 used, there is room for 5 draws, fewer than the 10 requested. The mocked value
  // serves one call only, so the later requests meet the real limit.
  vi.spyOn(RecruitCtrl.gInst(), 'capOf').mockReturnValueOnce({ cur: 295, max: 300 } as never);
  requestDraw(draw, 10);
  // An end time of 1 is long past, so this draw is refused as well.
  requestDraw({ ...draw, end_time: 1 }, 10);
  await client.wait(600);
  expect(isOpen('recruitTipsUi')).toBe(false);
  requestDraw(draw, 10);
  await client.wait(600);
  // Ten draws aren't free, and the question names the gold price of 45 next to the 10 gold owned.
  expect(client.texts('recruitTipsUi')).toContain('45（拥有：10）');
  // The one call is still that of the free draw: ten draws aren't sent while the question is open.
  expect(send).toHaveBeenCalledOnce();
  ViewMgr.gInst().closeAllView();

  const offer = { buysLeft: 1, price: 50, soldOut: '今日已售完', buy: vi.fn() };
  // The calls run from left to right. A free try left and no purchases left both give false and a
  // message; only the third call gives true and asks the player.
  expect([offerTry({ ...offer, hasFree: true }), offerTry({ ...offer, buysLeft: 0 }), offerTry(offer)]).toEqual([
    ...[false, false, true],
  ]);
  await client.wait(600);
  expect(client.texts()).toEqual(expect.arrayContaining([FREE_TRY_TIP, '今日已售完']));
  expect(client.texts(ALERT).join('')).toContain('是否消耗50元宝购买一次挑战次数?');
  // An open question isn't a purchase: `buy` has to wait for the answer.
  expect(offer.buy).not.toHaveBeenCalled();
  // A try that costs nothing is bought without a question.
  offerTry({ ...offer, price: 0 });
  expect(offer.buy).toHaveBeenCalledOnce();
});

test('虚位以待: a place is vacant only once the server has answered, or has refused', () => {
  // The mock keeps the callback without running it, so the test decides when the answer arrives.
  const answered = vi.spyOn(NetMgr.gInst(), 'whenAnswered').mockReturnValue(undefined);
  for (const Place of [PodiumPlace, FirstPlace]) {
    // Before the answer, a new place stays blank instead of claiming to be vacant.
    expect(shownBy(new Place(), () => {})).toEqual([]);
    // The piece is made before its fill runs, so the last recorded call is its own. Running that
    // callback stands for the answer.
    expect(shownBy(new Place(), () => answered.mock.lastCall?.[0]())).toEqual(['虚位以待']);
  }
});
