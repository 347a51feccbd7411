/*
 * Connects the siege to its places, fight, formation and team tables. Its open state comes from
 * the world state event and is read back by the shop through shopPort.
 */
import type { Feature } from '#app/Feature';
import { ERoundFightType as Type } from '#fight/FightConst';
import { returnTo } from '#fight/handBack';
import { embattleType, TeamTypes } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { pending, RoleCtrl, rowFor } from '#framework';
import { fillPort } from '#framework/ports';
import { shopPort } from '#shop/shopPort';

export default {
  places: {
    siege: () => pending.open('SiegeCtrl.opSiegeUi'),
    siegePass: () => pending.open('SiegeCtrl.opSiegeZlSysUi'),
    siegeMapFromPass: () => pending.open('SiegeCtrl.clickZlQw(1)'),
    siegeFromPass: () => pending.open('SiegeCtrl.clickZlQw(2)'),
    siegeChatFromPass: () => pending.open('SiegeCtrl.clickZlQw(3)'),
    siegeShop: () => pending.open('SiegeCtrl.clickBtn(3)'),
  },
  fights: {
    [Type.siege]: {
      // Ends the same way for a win, a loss or a replay, since no argument is read; fightBack gets
      // no outcome either.
      handBack: () => returnTo('city', () => pending.tell('SiegeCtrl.fightBack')),
      takesTab: 'onArrival',
    },
  },
  formations: { [embattleType.siegeJg]: { afterSend: () => EmbattleCtrl.gInst().closeEmbattleUi() } },
  teams: rowFor(TeamTypes.siege, {
    // Loading and leaving both make this request, so the teams are asked for again when the player
    // leaves.
    load: () => pending.tell('SiegeCtrl.sd31912'),
    save: () => pending.open('SiegeCtrl.saveEmb'),
    leave: () => pending.tell('SiegeCtrl.sd31912'),
  }),
  wire() {
    fillPort(shopPort, { isSiegeOpen: () => pending.value('SiegeCtrl.opStatus is 1', false) });
    // Stores the raw status; the comparison with 1 is made when isSiegeOpen is called.
    RoleCtrl.gInst().model.on('worldState', () => pending.tell('SiegeCtrl.opStatus = kf_siege_status'));
  },
} satisfies Feature;
