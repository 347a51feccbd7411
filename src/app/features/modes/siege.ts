/*
 * Registers the siege mode around SiegeCtrl, whose parts share the work: reports serves the
 * windows about cities and records, teams loads and saves the line-ups, and rewards handles the
 * pass and the activity. The controller's opStatus is the shared state, written from the world
 * state and read by the shop through a port. Sending a siegeJg formation closes the formation
 * window.
 */
import { embattleType, TeamTypes } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { RoleCtrl, rowFor } from '#framework';
import { fillPort } from '#framework/ports';
import { SIEGE_ACTIVITY } from '#modes/siege/SiegeConst';
import { SiegeCtrl } from '#modes/siege/SiegeCtrl';
import { SiegeCtIFUi } from '#modes/siege/views/city/SiegeCtIFUi';
import { STVsIFUi } from '#modes/siege/views/city/STVsIFUi';
import { SVdItUi } from '#modes/siege/views/city/SVdItUi';
import { SiegeCcRUi } from '#modes/siege/views/map/SiegeCcRUi';
import { SiegeUi } from '#modes/siege/views/map/SiegeUi';
import { SgActRwdUi } from '#modes/siege/views/SgActRwdUi';
import { SiegeRUi } from '#modes/siege/views/SiegeRUi';
import { SiegeZlSysUi } from '#modes/siege/views/SiegeZlSysUi';
import { SNoticeUi } from '#modes/siege/views/SNoticeUi';
import { SQxUi } from '#modes/siege/views/SQxUi';
import { SCTeamUi } from '#modes/siege/views/teams/SCTeamUi';
import { SEmbUi } from '#modes/siege/views/teams/SEmbUi';
import { SFightUi } from '#modes/siege/views/teams/SFightUi';
import { SGhTUi } from '#modes/siege/views/teams/SGhTUi';
import { shopPort } from '#shop/shopPort';
import type { Feature } from '../../Feature';

const views = {
  siegeUi: SiegeUi,
  siegeCcRUi: SiegeCcRUi,
  siegeCtIFUi: SiegeCtIFUi,
  siegeRUi: SiegeRUi,
  sTVsIFUi: STVsIFUi,
  sVdItUi: SVdItUi,
  sEmbUi: SEmbUi,
  sGhTUi: SGhTUi,
  sCTeamUi: SCTeamUi,
  sFightUi: SFightUi,
  sNoticeUi: SNoticeUi,
  sQxUi: SQxUi,
  siegeZlSysUi: SiegeZlSysUi,
  sgActRwdUi: SgActRwdUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

const siege = () => SiegeCtrl.gInst();

/**
 * Every place built here shares one refusal, read anew on each call, so they open and close
 * together. The three links from the pass differ only in the number 1, 2 or 3 given to clickZlQw.
 */
const inSiege = (open: () => void) => ({ open, refusal: () => siege().refusal });

export default {
  controllers: { SiegeCtrl },
  views,
  hooks: {
    siegeUi: () => siege().exeSiegeUi(),
    siegeCcRUi: () => siege().exeCcRui(),
    siegeCtIFUi: () => siege().reports.exeCtIFUi(),
    sTVsIFUi: () => siege().reports.exeSTVsIFUi(),
    sVdItUi: () => siege().reports.exeSVdItUi(),
    sGhTUi: () => siege().teams.exeSGhTUi(),
    sCTeamUi: () => siege().teams.exeSCTeamUi(),
    siegeZlSysUi: () => siege().rewards.exeSiegeSys(),
    // The same request also serves the siege activity further down, so a change to it affects
    // both.
    sgActRwdUi: () => siege().rewards.sd19410(),
  },
  places: {
    siege: inSiege(() => siege().opSiegeUi()),
    siegePass: inSiege(() => siege().opSiegeZlSysUi()),
    siegeMapFromPass: inSiege(() => siege().clickZlQw(1)),
    siegeFromPass: inSiege(() => siege().clickZlQw(2)),
    siegeChatFromPass: inSiege(() => siege().clickZlQw(3)),
    // Left outside inSiege, so the siege's refusal is not asked for the shop.
    siegeShop: () => siege().openShop(),
  },
  activities: { [SIEGE_ACTIVITY]: () => siege().rewards.sd19410() },
  formations: { [embattleType.siegeJg]: { afterSend: () => EmbattleCtrl.gInst().closeEmbattleUi() } },
  teams: rowFor(TeamTypes.siege, {
    load: () => siege().teams.sd31912(),
    // Saving goes through the teams part rather than straight to the network, as the league does
    // it.
    save: (list) => siege().teams.saveEmb(list),
    // Leaving repeats the request used for loading, so the teams are asked for afresh.
    leave: () => siege().teams.sd31912(),
  }),
  wire() {
    // Any status other than 0 counts as open: 0 gives false, while 1 and 2 both give true. The
    // ring is stricter and accepts only 1.
    fillPort(shopPort, { isSiegeOpen: () => siege().opStatus !== 0 });
    // The pass is one of the sources of the siege's red marks, so a change in it updates them all.
    siege().rewards.pass.model.on('change', () => siege().udAllRed());
    RoleCtrl.gInst().model.on('worldState', ({ kf_siege_status }) => {
      // The raw number is kept, not a boolean, because the port above compares it with 0.
      siege().opStatus = kf_siege_status;
    });
  },
} satisfies Feature;
