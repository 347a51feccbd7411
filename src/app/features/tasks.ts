/*
 * Registers tasks, welfare, login rewards, targets, return rewards and funds. Two helpers make the
 * places that differ only by tab, and activities are keyed by their id constants. `wire` keeps the
 * red marks of the city and the idle screen in step with the achievement controller, and hands
 * welfare functions to the ports for resuming and publishing.
 */
import { fillPort, resumePort } from '#framework/ports';
import { CityCtrl } from '#hub/city/CityCtrl';
import { HangupCtrl } from '#idle/HangupCtrl';
import { ZLAdvUi } from '#kit/pass/ZLAdvUi';
import { ZLBuyLvUi } from '#kit/pass/ZLBuyLvUi';
import { publisherPort } from '#platform/ports';
import { TaskTab } from '#tasks/AcvConst';
import { AcvCtrl } from '#tasks/AcvCtrl';
import { FundsCtrl } from '#tasks/funds/FundsCtrl';
import { FundsAwardUi } from '#tasks/funds/views/FundsAwardUi';
import { FundsMianUi } from '#tasks/funds/views/FundsMianUi';
import { SevenLoginCtrl } from '#tasks/login/SevenLoginCtrl';
import { CITY_SIGN_IN_ACTIVITY } from '#tasks/login/tables';
import { QtLoginUi, SevLoginNewUi } from '#tasks/login/views/LoginCalendar';
import { SevenLoginUi } from '#tasks/login/views/SevenLoginUi';
import { BackRwdCtrl } from '#tasks/returning/BackRwdCtrl';
import { RETURN_ACTIVITY } from '#tasks/returning/tables';
import { BackDayRwdUi } from '#tasks/returning/views/BackDayRwdUi';
import { BackRwdUi } from '#tasks/returning/views/BackRwdUi';
import { SeTgtCtrl } from '#tasks/targets/SeTgtCtrl';
import { SeTgtUi } from '#tasks/targets/views/SeTgtUi';
import { AcvActUi } from '#tasks/views/AcvActUi';
import { AcvTips } from '#tasks/views/AcvTips';
import { AdInfoUi } from '#tasks/welfare/views/AdInfoUi';
import { WelfareUi } from '#tasks/welfare/views/WelfareUi';
import { tabType } from '#tasks/welfare/WelfareConst';
import { WelfareCtrl } from '#tasks/welfare/WelfareCtrl';
import type { Feature } from '../Feature';

/**
 * The two `zhanLing` views live in the kit but are registered here, next to the tasks that have
 * the pass tab.
 */
const views = {
  achieveActUi: AcvActUi,
  achieveActTipsUi: AcvTips,
  zhanLingAdvanceUi: ZLAdvUi,
  zhanLingBuyLevUi: ZLBuyLvUi,
  welfareUi: WelfareUi,
  adInfo: AdInfoUi,
  sevenLoginUi: SevenLoginUi,
  sevenLoginNewUi: SevLoginNewUi,
  qtLoginUi: QtLoginUi,
  seTgtUi: SeTgtUi,
  backRwd: BackRwdUi,
  backDayRwd: BackDayRwdUi,
  fundsUi: FundsMianUi,
  fundsAwardUi: FundsAwardUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * Makes a place for one tab of the task screen. All tabs share one `refusal`, so the daily tasks
 * and the battle pass are open or closed together.
 */
const tasksAt = (tab: number) => ({
  open: () => AcvCtrl.gInst().openAcvAct(tab),
  // `refusal` is a property, not a method. The arrow function reads it on each call; reading it
  // directly would freeze the value from when this module was loaded.
  refusal: () => AcvCtrl.gInst().refusal,
});
/**
 * Unlike `tasksAt`, this gives a bare function, so the welfare places have no refusal. `welfare`
 * and `signIn` both lead to the sign-in tab.
 */
const welfareAt = (tab: number) => () => WelfareCtrl.gInst().openWelfareUi(tab);

export default {
  controllers: { AcvCtrl, WelfareCtrl, SevenLoginCtrl, SeTgtCtrl, BackRwdCtrl, FundsCtrl },
  views,
  hooks: {
    achieveActUi: () => AcvCtrl.gInst().exeAcvAct(),
    // The old and the new seven-day view send the same request, so both work from the same reply.
    sevenLoginUi: () => SevenLoginCtrl.gInst().send30801(),
    sevenLoginNewUi: () => SevenLoginCtrl.gInst().send30801(),
    // The same request as the `activities` row for this constant, made here when the view's hook
    // runs.
    qtLoginUi: () => SevenLoginCtrl.gInst().re19180(CITY_SIGN_IN_ACTIVITY),
    backRwd: () => BackRwdCtrl.gInst().exeBackRwd(),
    fundsUi: () => FundsCtrl.gInst().exeFdsView(),
  },
  places: {
    tasks: tasksAt(TaskTab.daily),
    battlePass: tasksAt(TaskTab.pass),
    welfare: welfareAt(tabType.signIn),
    signIn: welfareAt(tabType.signIn),
    monthCard: welfareAt(tabType.monthCard),
    weekGifts: welfareAt(tabType.giftWeek),
    growthFund: welfareAt(tabType.growUpFund),
    sevenLogin: () => SevenLoginCtrl.gInst().openSevenLoginUi(),
    citySignIn: { open: () => SevenLoginCtrl.gInst().openQtLgnUi(), refusal: () => SevenLoginCtrl.gInst().refusal },
    funds: () => FundsCtrl.gInst().openFundsMainView(),
    sevenTargets: () => SeTgtCtrl.gInst().openSevenTargetUi(),
    returnRewards: { open: () => BackRwdCtrl.gInst().opBackRwdUi(), refusal: () => BackRwdCtrl.gInst().refusal },
  },
  activityPages: { [RETURN_ACTIVITY]: () => BackRwdCtrl.gInst().opBackRwdUi() },
  activities: {
    // `activities` rows receive the id and request data, while the `activityPages` row above opens
    // the page.
    [CITY_SIGN_IN_ACTIVITY]: (id) => SevenLoginCtrl.gInst().re19180(id),
    [RETURN_ACTIVITY]: (id) => BackRwdCtrl.gInst().sd19350(id),
  },
  wire() {
    const tasks = AcvCtrl.gInst();
    // `gHvGainAct` is called inside the listener, so the mark reflects the rewards at each showing
    // and not those at the time of wiring.
    CityCtrl.gInst().model.on('shown', () => CityCtrl.gInst().setAchieveActRed(tasks.gHvGainAct()));
    // The idle screen has its own mark for the same state. Change both listeners together, or the
    // two screens could disagree.
    HangupCtrl.gInst().model.on('shown', () => HangupCtrl.gInst().setAchieveActRed(tasks.gHvGainAct()));
    const welfare = WelfareCtrl.gInst();
    // The pass has a model of its own, so the task controller must be told about its changes.
    tasks.pass.model.on('change', () => tasks.onPassChanged());
    fillPort(resumePort, { seeAdGain: () => welfare.seeAdGain() });
    // The settings feature fills `backScsmData` of this same port; the two features supply
    // different functions.
    fillPort(publisherPort, { updShareUrl: (url, qrUrl) => welfare.updShareUrl(url, qrUrl) });
  },
} satisfies Feature;
