import { HeroFuseCtrl } from '#heroes/fusion/HeroFuseCtrl';
import { GnrlCtrl } from '#heroes/office/GnrlCtrl';
/** What each tap in the city opens. The openers check their own conditions. */

import { CombCtrl } from '#bag/compose/CombCtrl';
import { FightCtrl } from '#fight/FightCtrl';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { TacticsCtrl } from '#formation/tactics/TacticsCtrl';
import { pending, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { DgnCtrl } from '#heroes/vein/DgnCtrl';
import { PlatformMgr } from '#platform/PlatformMgr';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { ShopCtrl } from '#shop/ShopCtrl';
import { funcGroup } from '../main/MainConst';
import { MainCtrl } from '../main/MainCtrl';
import { EActivityId, EActType, EFuncType, EPromptType } from './NCityConst';

export const CHANNEL_GIFT_TITLE = 'city/xh_artf_xchl.png';

function openArena(): void {
  if (FightCtrl.gInst().isArenaFight()) MainCtrl.gInst().selectMainFunc(funcGroup.fight);
  else pending.open('ArenaCtrl.opAnUi');
}

export const buildingEntries: Record<EFuncType, () => unknown> = {
  [EFuncType.generalOffice]: () => GnrlCtrl.gInst().openMainUi(),
  [EFuncType.arena]: openArena,
  [EFuncType.recruit]: () => RecruitCtrl.gInst().showRecruitView(),
  [EFuncType.shop]: () => ShopCtrl.gInst().openShopUi(),
  [EFuncType.market]: () => ShopCtrl.gInst().openMarketUi(),
  [EFuncType.adventure]: () => pending.open('RelicsAdvCtrl.openRelAdvUi'),
  [EFuncType.heroresolve]: () => HeroCtrl.gInst().sacrifice.openHeroResolveUi(),
  [EFuncType.warlords]: () => pending.open('WarlordsCtrl.openWarMainUi'),
  [EFuncType.heroFuse]: () => HeroFuseCtrl.gInst().openHFuUi(),
  [EFuncType.crossFight]: () => pending.open('CFightCtrl.openCFight'),
  [EFuncType.combEquip]: () => CombCtrl.gInst().openCombUi(),
  [EFuncType.key12]: () => PlatformMgr.gInst().isOutside() || pending.open('GmCtrl.showUi'),
};

export const sideEntries: Record<EActType, () => unknown> = {
  [EActType.friend]: () => pending.open('FriendCtrl.openFriendFunc'),
  [EActType.email]: () => pending.open('EmailCtrl.openElUi'),
  [EActType.rank]: () => pending.open('RankCtrl.showRankMainView'),
  [EActType.achieveact]: () => pending.open('AcvCtrl.openAcvAct'),
  [EActType.recommondBattle]: () => EmbattleCtrl.gInst().openRecommondBattle(),
  [EActType.godAnimal]: () => pending.open('GACtrl.showUpUi'),
  [EActType.dgn]: () => DgnCtrl.gInst().opMain(),
  [EActType.video]: () => pending.open('VdoCtrl.showVideoUi'),
  [EActType.tactics]: () => TacticsCtrl.gInst().opMain(),
};

const openSevenLogin = () => pending.open('SevenLoginCtrl.openSevenLoginUi');
const openBattlePass = () => pending.open('AcvCtrl.openAcvAct(1)');
const openGiftHub = () => pending.open('SwingGiftCtrl.showSwingGiftMainUi');

export const activityEntries: Partial<Record<number, () => unknown>> = {
  [EActivityId.rechargeGroup]: () => pending.open('RechargeCtrl.sRecharge'),
  [EActivityId.welfareGroup]: () => pending.open('WelfareCtrl.openWelfareUi'),
  [EActivityId.LimitedTimeActivities]: () => pending.open('DesenoActivityCtrl.openDesenoActivityUi'),
  [EActivityId.sevenDays]: openSevenLogin,
  [EActivityId.sevenDayTarget]: () => pending.open('SeTgtCtrl.openSevenTargetUi'),
  [EActivityId.premiumFund]: () => pending.open('FundsCtrl.openFundsMainView'),
  [EActivityId.luckyRoulette]: () => pending.open('XunBCtrl.showTreasureView'),
  [EActivityId.dailyRecharge]: () => pending.open('RechargeCtrl.showDailyRechargeView'),
  [EActivityId.firstCharge]: () => pending.open('RechargeCtrl.showRechargeSuperView'),
  [EActivityId.guideWar]: () => pending.open('GldWrCtrl.setIsCity(true), showMainUi'),
  [EActivityId.noobActivities]: () => pending.open('MxActCtrl.openMxActUi'),
  [EActivityId.warlords]: () => pending.open('WarlordsCtrl.openWarMainUi'),
  [EActivityId.autumnGift]: openGiftHub,
  [EActivityId.zhanling1]: openBattlePass,
  [EActivityId.zhanling2]: openBattlePass,
  [EActivityId.zhanling3]: openBattlePass,
  [EActivityId.zhongqiuActivity]: () => pending.open('MidAutumnActivityCtrl.openMidAutumnActivityUi'),
  [EActivityId.propitiousActivity]: () => pending.open('PropitiousActivityCtrl.openPropitiousActivityUi'),
  [EActivityId.propitiousMoney]: () => pending.open('PropitiousActivityCtrl.openPropitiousActivityLuckyBagUi'),
  [EActivityId.singDrinking]: openGiftHub,
  [EActivityId.crossWarlords]: () => pending.open('WarlordsKfCtrl.openWarMainUi'),
  [EActivityId.jingShop]: () => pending.open('SwingGiftCtrl.openLimitDtUi'),
  [EActivityId.xrscAct]: () => pending.open('SwingGiftCtrl.openXrscActUi'),
  [EActivityId.songliGif]: () => pending.open('SongliGifCtrl.openSongliGifUi'),
  [EActivityId.sfGift]: () => ViewMgr.gInst().showView('sfGift', [CHANNEL_GIFT_TITLE]),
  [EActivityId.actBs]: () => pending.open('ActBsCtrl.opActBsUi'),
  [EActivityId.eightDays]: openSevenLogin,
  [EActivityId.oneGif]: () => pending.open('SongliGifCtrl.opOneGifUi'),
  [EActivityId.rfmGif]: () => pending.open('SongliGifCtrl.opRfmGifUi'),
  [EActivityId.xsFsn]: () => pending.open('DesenoActivityCtrl.opXsFsn'),
  [EActivityId.dbGift]: () => pending.open('RechargeCtrl.showDbgUi'),
  [EActivityId.qmbg]: () => pending.open('ElrCtrl.opMain'),
  [EActivityId.backRwd]: () => pending.open('BackRwdCtrl.opBackRwdUi'),
  [EActivityId.halfGift]: () => pending.open('BnqdCtrl.showBnqdUi'),
  [EActivityId.xsDw]: () => pending.open('KfLolCtrl.openKfLolUi(2)'),
  [EActivityId.citySc]: () => pending.open('RechargeCtrl.showXsScUi'),
  [EActivityId.cityQd]: () => pending.open('SevenLoginCtrl.openQtLgnUi'),
  [EActivityId.siege]: () => pending.open('SiegeCtrl.opSiegeUi'),
};

export const promptEntries: Partial<Record<number, () => unknown>> = {
  [EPromptType.privateChat]: () => pending.open('ChatCtrl.openChatMainUi(Private)'),
  [EPromptType.jadeMine]: () => pending.open('YsEctCtrl.opYsEct'),
  [EPromptType.ring]: () => pending.open('SwdCtrl.opMain'),
  [EPromptType.arena]: openArena,
  [EPromptType.teamArena]: () => pending.open('DzrCtrl.opDzrUi'),
};
