import { Item } from '#content/items/items.data';
import { ViewMgr, Widget } from '#framework';
import { fillPort } from '#framework/ports';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { LineUpHeads, LineUpPreview } from '#kit/player/LineUpPreview';
import { PlayerPodium } from '#kit/player/PlayerPodium';
import { rankRewards } from '#kit/rank/bands';
import { BOARD_VIEWS, RankType } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import { rankPort } from '#ranks/rankPort';
import { defineSkin, panel, widget } from '#ui';

const cached = (type: number) => RankCtrl.gInst().model.getRankDataByType(type);

export const startGuide = (id: number) => GuideCtrl.gInst().starGuide(id);

/** Opens a board directly, as a mode's screen does, without the check for an empty board. */
export function openById(type: number): void {
  const viewId = BOARD_VIEWS[type];
  if (viewId) ViewMgr.gInst().showView(viewId);
}

export const hiddenRows = (type: number) => cached(type)?.list.filter(({ desc }) => desc === 'hidden').length;

export function emptyBoard(type: number): void {
  const board = cached(type);
  if (board) board.list = [];
}

export const showRankView = (type: number) => RankCtrl.gInst().showRankView(type);
export const visitRoad = (realm: number) => fillPort(rankPort, { roadType: () => realm });

/** Makes a board of this type arrive. Its rows are those of the campaign's board, in reverse order. */
export function answerAs(type: number): void {
  const board = cached(RankType.campagin);
  if (!board) throw new Error('The campaign board has not been opened');
  const list = board.list.map((row) => ({ ...row, val2: 9, val3: 18, val4: 30, desc: `${row.name}军` })).reverse();
  RankCtrl.gInst().model.rankDataDic.set(type, { ...board, type, list });
  RankCtrl.gInst().sendEvent('RANK_EVT1', { ...board, type, list });
}

export function showBands(rank: number, rTt?: string): void {
  const rwLs = [1, 2, 3, [4, 10], [11, 50], [51, 100], [101, 1000]].map((ranks, index) => {
    const [rank1 = 0, rank2 = rank1] = [ranks].flat();
    const rwDtLs = [
      Item.gold,
      Item.coin,
      Item.heroOrder,
      Item.recruitOrder,
      Item.growthPill,
      Item.fiveStarFragment,
    ].map((base_id) => ({
      base_id,
      num: 700 - 100 * index,
    }));
    return { rank1, rank2, rwDtLs: rwDtLs.slice(0, Math.max(1, 6 - index)) };
  });
  RankRwCtrl.gInst().opRankRw(rankRewards({ descTxt: '排行奖励每周一0点通过邮件发放', rank, rwLs, rTt }));
}

const skin = defineSkin(
  'test/PlayerPieces',
  panel(
    { width: 700, x: 10, y: 110, gap: 16, align: 'center' },
    widget('podium', PlayerPodium, { server: 'prefix' }),
    widget('cards', LineUpPreview, { perRow: 6, scale: 0.68 }),
    widget('heads', LineUpHeads),
  ),
);

let sampler: Widget<typeof skin> | undefined;

/** Shows the widgets with which the modes present players. */
export function showPlayerPieces(): void {
  sampler = new Widget(skin);
  ViewMgr.gInst().addChildToTop(sampler);
  const { podium, cards, heads } = sampler.parts;
  const [first, second] = cached(RankType.campagin)?.list ?? [];
  const tell = (text: string) => ViewMgr.gInst().showTips(text);
  const action = { caption: '膜拜', run: () => tell('拜过了') };
  podium.show([
    { player: first, detail: '被膜拜12次', action },
    { player: second && { ...second, name: '<b>十二个字那么长的名字</b>' }, action: { ...action, enabled: false } },
    undefined,
  ]);
  const heroes = [205010, 0, 205020, 405020].map((base_id) => (base_id ? { base_id, star: 5, lev: 60 } : undefined));
  cards.show(heroes, (_, pos) => tell(`第${pos}位`));
  heads.show(heroes);
}

export const removePlayerPieces = () => sampler?.destroy();
