/*
 * Registers the ring, a mode whose windows, opening and fight results go through SwdCtrl. The
 * shared state is the flag _opSwd: the world state sets it, and the shop reads it through
 * shopPort. The entry is checked again whenever the world state or the local arena changes.
 */
import { ERoundFightType as Type } from '#fight/FightConst';
import { RoleCtrl } from '#framework';
import { fillPort } from '#framework/ports';
import { ArenaCtrl } from '#modes/arenas/local/ArenaCtrl';
import { SwdCtrl } from '#modes/arenas/ring/SwdCtrl';
import { SwdFight } from '#modes/arenas/ring/views/SwdFight';
import { SwdInfo } from '#modes/arenas/ring/views/SwdInfo';
import { SwdMain } from '#modes/arenas/ring/views/SwdMain';
import { SwdRank } from '#modes/arenas/ring/views/SwdRank';
import { SwdVdo } from '#modes/arenas/ring/views/SwdVdo';
import { kfTabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { shopPort } from '#shop/shopPort';
import type { Feature } from '../../Feature';

const views = { swdMain: SwdMain, swdFight: SwdFight, swdInfo: SwdInfo, swdRank: SwdRank, swdVdo: SwdVdo };

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

const ring = () => SwdCtrl.gInst();

export default {
  controllers: { SwdCtrl },
  views,
  hooks: {
    swdMain: () => ring().exeMain(),
    swdFight: () => ring().exeFight(),
    swdInfo: () => ring().exeInfo(),
    swdRank: () => ring().send14215(),
  },
  places: {
    ring: { open: () => ring().opMain(), refusal: () => ring().refusal },
    ringShop: {
      open: () => ring().opShop(),
      // The controller opens the shop, but whether it may be opened is answered by ShopCtrl.
      refusal: () => ShopCtrl.gInst().crossShopRefusal(kfTabType.swd),
    },
  },
  fights: { [Type.swd]: { handBack: ({ ctrl, won }) => ctrl.results.opSwdRsl(won) } },
  wire() {
    // Read on each call, so the shop sees the latest flag.
    fillPort(shopPort, { isRingOpen: () => ring()._opSwd });
    RoleCtrl.gInst().model.on('worldState', ({ kfarena_status }) => {
      // Only the status 1 counts as open; a 0 or a 2 gives false. The flag is set before
      // checkEntry runs, so that the check works with the new value.
      ring()._opSwd = kfarena_status === 1;
      ring().checkEntry();
    });
    ArenaCtrl.gInst().model.on('change', () => ring().checkEntry());
  },
} satisfies Feature;
