/*
 * Gathers three small features that need little more than a place each, and forwards one hub
 * reading and one idle view event.
 */
import type { Feature } from '#app/Feature';
import { pending } from '#framework';
import { fillPort } from '#framework/ports';
import { hubPort } from '#hub/hubPort';
import { HangupCtrl } from '#idle/HangupCtrl';

export default {
  places: {
    taxes: () => pending.open('TaxLyCtrl.openTaxLyUi'),
    newcomerTasks: () => pending.open('MxActCtrl.openMxActUi'),
    halfYearSignIn: () => pending.open('BnqdCtrl.showBnqdUi'),
  },
  wire() {
    // Read on each call, with false as the fallback, so no red mark shows by default.
    fillPort(hubPort, { isTaxRed: () => pending.value('TaxLyCtrl.Red', false) });
    // The online gift has its entry there, above the goal's.
    HangupCtrl.gInst().model.on('viewCreated', () => pending.tell('CGCtrl.SCMD_30110'));
  },
} satisfies Feature;
