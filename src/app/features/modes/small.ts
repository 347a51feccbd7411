/*
 * Registers four small activities that work alone, each with its own controller and one window
 * whose hook sends one request. The half-year activity is also reachable by its activity id, for
 * both its page and its data. The online gifts differ in that they have no place here; wire() puts
 * their entry into the campaign screen instead.
 */
import { BnqdCtrl } from '#activities/small/halfYear/BnqdCtrl';
import { BnqdUi } from '#activities/small/halfYear/BnqdUi';
import { HALF_YEAR_ACTIVITY } from '#activities/small/halfYear/tables';
import { TaxLyCtrl } from '#activities/small/levy/TaxLyCtrl';
import { TaxLyUi } from '#activities/small/levy/TaxLyUi';
import { MxActCtrl } from '#activities/small/newbie/MxActCtrl';
import { MxActUi } from '#activities/small/newbie/MxActUi';
import { CGCtrl } from '#activities/small/online/CGCtrl';
import { CGUi } from '#activities/small/online/CGUi';
import { OnlineGiftEntry } from '#activities/small/online/OnlineGiftEntry';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import type { Container } from '#engine';
import { ViewMgr } from '#framework';
import { fillPort } from '#framework/ports';
import { hubPort } from '#hub/hubPort';
import { HangupCtrl } from '#idle/HangupCtrl';
import type { Feature } from '../../Feature';

const views = { taxesLevyUi: TaxLyUi, createGiftUi: CGUi, bnqdUi: BnqdUi, newbieActivityUi: MxActUi };

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { TaxLyCtrl, CGCtrl, BnqdCtrl, MxActCtrl },
  views,
  hooks: {
    taxesLevyUi: () => TaxLyCtrl.gInst().send30701(),
    createGiftUi: () => CGCtrl.gInst().send30110(),
    bnqdUi: () => BnqdCtrl.gInst().send19360(),
    newbieActivityUi: () => MxActCtrl.gInst().send31101(),
  },
  places: {
    taxes: () => TaxLyCtrl.gInst().openTaxLyUi(),
    newcomerTasks: () => MxActCtrl.gInst().openMxActUi(),
    // The activity page below makes the same call, so both ways lead to the same window.
    halfYearSignIn: () => BnqdCtrl.gInst().showBnqdUi(),
  },
  activityPages: { [HALF_YEAR_ACTIVITY]: () => BnqdCtrl.gInst().showBnqdUi() },
  activities: { [HALF_YEAR_ACTIVITY]: () => BnqdCtrl.gInst().send19360() },
  wire() {
    fillPort(hubPort, { isTaxRed: () => TaxLyCtrl.gInst().Red });
    // Each call builds a new entry, since every campaign view needs its own. The entry becomes a
    // child of top and is given goal.
    const addGift = (top: Container, goal: Container) => top.addChild(new OnlineGiftEntry(goal));
    // Serves the campaign views created from now on. The lookup below covers one that already
    // exists, and as both steps run without a pause, no view gets two entries.
    HangupCtrl.gInst().model.on('viewCreated', addGift);
    // If the player opened the campaign before the modes were loaded, its button for the online gifts is still missing.
    // Add it now.
    const campaign = ViewMgr.gInst().getViewByName('hangupUi');
    // entryPlace is spread into the two parameters, so it must hold top first and goal second.
    if (campaign) addGift(...campaign.entryPlace);
    CalendarCtrl.gInst().model.on('change', () => BnqdCtrl.gInst().updateButton());
  },
} satisfies Feature;
