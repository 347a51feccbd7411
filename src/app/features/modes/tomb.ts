/*
 * Registers the tomb adventure, whose controller AdvCtrl passes questions to its events part and
 * the shop to its shops part. A finished fight returns through handBack, which ends in either the
 * rewards or the failure window. Rankings take a detour: the rank window asks RankCtrl for the
 * board, and boards come back through an event that wire() passes to the controller. Changes of
 * the tomb's red mark are passed on to the adventure hub.
 */
import { ERoundFightType } from '#fight/FightConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { RelicsAdvCtrl } from '#modes/adventure/hub/RelicsAdvCtrl';
import { AdvCtrl } from '#modes/tomb/AdvCtrl';
import { AdvAnsrUi, AdvEnterUi } from '#modes/tomb/views/AdvAnsrUi';
import { AdvAwardUi } from '#modes/tomb/views/AdvAwardUi';
import { AdvBchBuyUi } from '#modes/tomb/views/AdvBchBuyUi';
import { AdvBoxUi } from '#modes/tomb/views/AdvBoxUi';
import { AdvBuffUi } from '#modes/tomb/views/AdvBuffUi';
import { AdvFailUi } from '#modes/tomb/views/AdvFailUi';
import { AdvFightUi } from '#modes/tomb/views/AdvFightUi';
import { AdvHeroMainUi } from '#modes/tomb/views/AdvHeroMainUi';
import { AdvLtryUi } from '#modes/tomb/views/AdvLtryUi';
import { AdvMainUi } from '#modes/tomb/views/AdvMainUi';
import { AdvMorraUi } from '#modes/tomb/views/AdvMorraUi';
import { AdvRankUi } from '#modes/tomb/views/AdvRankUi';
import { AdvRsltUi } from '#modes/tomb/views/AdvRsltUi';
import { AdvMyShopUi, AdvShopBuyUi, AdvShopUi } from '#modes/tomb/views/AdvShopUi';
import { AdvTalkUi } from '#modes/tomb/views/AdvTalkUi';
import { AdvUseSpUi } from '#modes/tomb/views/AdvUseSpUi';
import { RankType } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import type { Feature } from '../../Feature';

/**
 * The names adventureTalkUi and adventureEventUi stand for the same class, so a change to
 * AdvTalkUi shows in both windows.
 */
const views = {
  adventureMainUi: AdvMainUi,
  adventureHeroMainUi: AdvHeroMainUi,
  adventureFightUi: AdvFightUi,
  adventureFailUi: AdvFailUi,
  adventureResultUi: AdvRsltUi,
  adventureTarAwardUi: AdvAwardUi,
  adventureRankUi: AdvRankUi,
  adventureEnterUi: AdvEnterUi,
  adventureAnswerUi: AdvAnsrUi,
  adventureTalkUi: AdvTalkUi,
  adventureEventUi: AdvTalkUi,
  adventureBoxUi: AdvBoxUi,
  adventureBuffUi: AdvBuffUi,
  adventureUseSpecialUi: AdvUseSpUi,
  adventureBatchBuyUi: AdvBchBuyUi,
  adventureMorraUi: AdvMorraUi,
  adventureLotteryUi: AdvLtryUi,
  adventureShopUi: AdvShopUi,
  adventureMyShopUi: AdvMyShopUi,
  adventureShopBuyUi: AdvShopBuyUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

const tomb = () => AdvCtrl.gInst();

export default {
  controllers: { AdvCtrl },
  views,
  hooks: {
    adventureMainUi() {
      tomb().exeMainUi();
      // Belongs to the main window alone. The award window below refreshes with the same exeMainUi
      // but skips this step.
      tomb().leaveResetTomb();
    },
    adventureTarAwardUi: () => tomb().exeMainUi(),
    adventureAnswerUi: () => tomb().events.send11069(),
    adventureShopUi: () => tomb().shops.exeShopUi(),
    // Only the request is made here; the answer reaches the tomb through RANK_EVT1 in wire().
    adventureRankUi: () => RankCtrl.gInst().send15001(RankType.adventure),
  },
  places: { tomb: { open: () => tomb().clkAdv(), refusal: () => tomb().refusal } },
  fights: {
    [ERoundFightType.adventure]: {
      handBack({ won, isWatched }) {
        // The two conditions are independent, and the else belongs to the second. A watched loss
        // returns to the tomb and then opens the failure window; an unwatched win only shows the
        // rewards. Returning comes first, so the reward or failure window opens after it.
        if (isWatched) tomb().clkAdv();
        if (won) BackpackCtrl.gInst().rewards.showFightEndReward();
        else tomb().openFailUi();
      },
    },
  },
  wire() {
    tomb().model.on('MRED_EVT', () => RelicsAdvCtrl.gInst().checkRed());
    // Boards of other rankings arrive here as well, since nothing is filtered before getAdvDt.
    RankCtrl.gInst().model.on('RANK_EVT1', (board) => tomb().getAdvDt(board));
  },
} satisfies Feature;
