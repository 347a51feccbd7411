/** Says what a tap on each building, button and prompt of the city opens. */
import type { Place } from '#framework';
import { EActivityId, EActType, EFuncType, EPromptType } from './NCityConst';

/**
 * The full `Record` makes a building without a destination a compile error, so a new `EFuncType`
 * needs a line here too. The arena shares `arenaOrItsFight` with its prompt in `promptEntries`, so
 * both ways lead to the same place.
 */
export const buildingEntries: Record<EFuncType, Place> = {
  [EFuncType.generalOffice]: 'office',
  [EFuncType.arena]: 'arenaOrItsFight',
  [EFuncType.recruit]: 'recruit',
  [EFuncType.shop]: 'shop',
  [EFuncType.market]: 'market',
  [EFuncType.adventure]: 'adventure',
  [EFuncType.heroresolve]: 'sacrifice',
  [EFuncType.warlords]: 'warlords',
  [EFuncType.heroFuse]: 'fusion',
  [EFuncType.crossFight]: 'crossFight',
  [EFuncType.combEquip]: 'smithy',
  [EFuncType.key12]: 'developerPanel',
};

/**
 * Also a full `Record`: each `EActType` must have a place. The order of the lines has no effect,
 * since entries are looked up by key.
 */
export const sideEntries: Record<EActType, Place> = {
  [EActType.friend]: 'friends',
  [EActType.email]: 'mail',
  [EActType.rank]: 'ranks',
  [EActType.achieveact]: 'tasks',
  [EActType.recommondBattle]: 'lineUpAdvice',
  [EActType.godAnimal]: 'artifacts',
  [EActType.dgn]: 'dragonVein',
  [EActType.video]: 'replayHall',
  [EActType.tactics]: 'tactics',
};

/**
 * Keyed by plain number and partial, so a lookup can give undefined and the compiler doesn't
 * report an id left out. `LimitedTimeGift` and `wangzhe` have no entry. Several ids may share a
 * place: the three `zhanling` ids all open `battlePass`, and `sevenDays` and `eightDays` both open
 * `sevenLogin`.
 */
export const activityEntries: Partial<Record<number, Place>> = {
  [EActivityId.rechargeGroup]: 'recharge',
  [EActivityId.welfareGroup]: 'welfare',
  [EActivityId.LimitedTimeActivities]: 'limitedHub',
  [EActivityId.sevenDays]: 'sevenLogin',
  [EActivityId.sevenDayTarget]: 'sevenTargets',
  [EActivityId.premiumFund]: 'funds',
  [EActivityId.luckyRoulette]: 'treasureHunt',
  [EActivityId.dailyRecharge]: 'dailyRecharge',
  [EActivityId.firstCharge]: 'firstCharge',
  [EActivityId.guideWar]: 'guildWarFromCity',
  [EActivityId.noobActivities]: 'newcomerTasks',
  [EActivityId.warlords]: 'warlords',
  [EActivityId.autumnGift]: 'giftHub',
  [EActivityId.zhanling1]: 'battlePass',
  [EActivityId.zhanling2]: 'battlePass',
  [EActivityId.zhanling3]: 'battlePass',
  [EActivityId.zhongqiuActivity]: 'festival',
  [EActivityId.propitiousActivity]: 'luckBeast',
  [EActivityId.propitiousMoney]: 'luckyBag',
  [EActivityId.singDrinking]: 'giftHub',
  [EActivityId.crossWarlords]: 'crossWarlords',
  [EActivityId.jingShop]: 'limitedDiscount',
  [EActivityId.xrscAct]: 'newcomerCharge',
  [EActivityId.songliGif]: 'giftOffer',
  [EActivityId.sfGift]: 'channelGift',
  [EActivityId.actBs]: 'yearBeast',
  [EActivityId.eightDays]: 'sevenLogin',
  [EActivityId.oneGif]: 'oneYuanGift',
  [EActivityId.rfmGif]: 'pushedGift',
  [EActivityId.xsFsn]: 'limitedChallenge',
  [EActivityId.dbGift]: 'doubleGift',
  [EActivityId.qmbg]: 'eightGates',
  [EActivityId.backRwd]: 'returnRewards',
  [EActivityId.halfGift]: 'halfYearSignIn',
  [EActivityId.xsDw]: 'mirrorLeague',
  [EActivityId.citySc]: 'timedFirstCharge',
  [EActivityId.cityQd]: 'citySignIn',
  [EActivityId.siege]: 'siege',
};

/**
 * The key is the `type` of a prompt, a number that comes from the server. A type outside
 * `EPromptType` finds undefined here, so whoever looks one up must allow for that.
 */
export const promptEntries: Partial<Record<number, Place>> = {
  [EPromptType.privateChat]: 'privateChat',
  [EPromptType.jadeMine]: 'jadeMine',
  [EPromptType.ring]: 'ring',
  [EPromptType.arena]: 'arenaOrItsFight',
  [EPromptType.teamArena]: 'teamArena',
};
