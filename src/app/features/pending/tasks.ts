/*
 * Maps tasks, welfare, sign-in and returning-player rewards to places, with no events or fights of
 * their own. Several places share one target and differ only in the argument that picks the
 * section.
 */
import type { Feature } from '#app/Feature';
import { pending } from '#framework';

export default {
  places: {
    tasks: () => pending.open('AcvCtrl.openAcvAct'),
    // Same target as `tasks`, with 1 as the argument.
    battlePass: () => pending.open('AcvCtrl.openAcvAct(1)'),
    welfare: () => pending.open('WelfareCtrl.openWelfareUi'),
    signIn: () => pending.open('WelfareCtrl.openWelfareUi(signIn)'),
    monthCard: () => pending.open('WelfareCtrl.openWelfareUi(monthCard)'),
    growthFund: () => pending.open('WelfareCtrl.openWelfareUi(the growth fund)'),
    weekGifts: () => pending.open('WelfareCtrl.openWelfareUi(giftWeek)'),
    sevenLogin: () => pending.open('SevenLoginCtrl.openSevenLoginUi'),
    citySignIn: () => pending.open('SevenLoginCtrl.openQtLgnUi'),
    sevenTargets: () => pending.open('SeTgtCtrl.openSevenTargetUi'),
    returnRewards: () => pending.open('BackRwdCtrl.opBackRwdUi'),
  },
} satisfies Feature;
