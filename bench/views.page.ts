import { CombCtrl } from '#bag/compose/CombCtrl';
import { stage } from '#engine';
import { inFlight } from '#engine/inFlight';
import { embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { TacticsCtrl } from '#formation/tactics/TacticsCtrl';
import { ViewMgr } from '#framework';
import { ResMgr } from '#framework/res/ResMgr';
import { HAtticCtrl } from '#heroes/attic/HAtticCtrl';
import { getTipsNetDt } from '#heroes/details/tipsRecord';
import { HeroFuseCtrl } from '#heroes/fusion/HeroFuseCtrl';
import { GnrlCtrl } from '#heroes/office/GnrlCtrl';
import { heroSysTabType } from '#heroes/roster/HeroConst';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { DgnCtrl } from '#heroes/vein/DgnCtrl';
import { CityCtrl } from '#hub/city/CityCtrl';
import { HangupCtrl } from '#idle/HangupCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { ShopCtrl } from '#shop/ShopCtrl';
import { wire } from '#test/support/page/wire';
import { nextFrame, playFrame, timed } from './stopwatch';

/** Enough for a text that has left the screen to be forgotten, so that every opening draws its texts anew. */
const FORGETTING_FRAMES = 80;

/** The open tween is played in one step. */
const OPENING_MS = 520;

const heroes = () => HeroCtrl.gInst();

function bestHero() {
  const [hero] = heroes()
    .getHeroDataByRealm()
    .toSorted((a, b) => b.fc - a.fc);
  if (!hero) throw new Error('The roster is empty');
  return hero;
}

/** Every full window, and the dialogs that hold a list. */
const openers: Record<string, () => unknown> = {
  city: () => CityCtrl.gInst().showCityView(),
  'idle map': () => HangupCtrl.gInst().openHangupUi(),
  chapters: () => HangupCtrl.gInst().openChapterView(),
  'stage awards': () => HangupCtrl.gInst().awards.openBossAwardView(),
  roster: () => heroes().opHSysUi(),
  handbook: () => heroes().opHSysUi(heroSysTabType.book),
  hero: () => heroes().opHMainFun(bestHero()),
  'hero details': () => GnrlCtrl.gInst().openHeroTips(getTipsNetDt(bestHero())),
  sacrifice: () => heroes().sacrifice.openHeroResolveUi(),
  'silk handbook': () => heroes().silk.openHeroSilkBookSystemUi(),
  'horse handbook': () => heroes().horseBook.opHrsBooKUi(),
  'horse rebirth': () => heroes().horseResolve.opHrsRsv(),
  attic: () => HAtticCtrl.gInst().opHaMain(),
  fusion: () => HeroFuseCtrl.gInst().openHFuUi(),
  office: () => GnrlCtrl.gInst().openMainUi(),
  'office shop': () => GnrlCtrl.gInst().openShopUi(),
  'dragon vein': () => DgnCtrl.gInst().opMain(),
  bag: () => BackpackCtrl.gInst().openBagSys(),
  'jade handbook': () => BackpackCtrl.gInst().opYsBkUi(),
  forge: () => CombCtrl.gInst().openCombUi(),
  formation: () => EmbattleCtrl.gInst().openEmbattle(embattleType.base),
  'line-up advice': () => EmbattleCtrl.gInst().openRecommondBattle(),
  halos: () => EmbattleCtrl.gInst().showMatrixUi(1),
  tactics: () => TacticsCtrl.gInst().opMain(),
  'tactics handbook': () => TacticsCtrl.gInst().opBook(),
  recruiting: () => RecruitCtrl.gInst().showRecruitView(),
  shop: () => ShopCtrl.gInst().openShopUi(),
  market: () => ShopCtrl.gInst().openMarketUi(),
};

export const names = () => Object.keys(openers);

/** Times the call, the frames until the view has its replies and pictures, and the frame in which it is fully there. */
export async function open(name: string): Promise<void> {
  const views = ViewMgr.gInst();
  views.closeExceptMainView();
  for (let frame = 0; frame < FORGETTING_FRAMES; frame++) stage.draw();
  const before = views.openViews.length;
  await nextFrame();
  timed(name, () => openers[name]?.());
  for (const elapsed of [undefined, OPENING_MS]) {
    let next = elapsed;
    do {
      if (wire.isHolding) await wire.exchange();
      wire.unread = Math.max(0, wire.unread - 1);
      await nextFrame();
      timed(name, () => playFrame(next), 'resume');
      next = undefined;
    } while (wire.isHolding || wire.unread > 0 || inFlight() > 0 || ResMgr.gInst().usage().waiting > 0);
  }
  if (views.openViews.length === before) throw new Error(`"${name}" opened no view`);
}
