/*
 * Connects the idle campaign to fights, formations, the hub and the role code. A boss challenge
 * passes through three callbacks here: afterSend requests the stage once the formation is sent,
 * arrived clears the map for a real fight, and handBack shows the result and updates the campaign.
 * The wire function exposes the campaign through ports and listens for closed windows and for the
 * main line-up. It also hands the hidden map node to the game world.
 */
import { assign } from '#engine/assign';
import { ERoundFightType as Type } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import { fightPort } from '#fight/fightPort';
import type { HandBack } from '#fight/handBack';
import { embattleType, embattleSecType as Sign } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import type { FormationMode } from '#formation/modes';
import { GameWorld, ViewMgr } from '#framework';
import { fillPort } from '#framework/ports';
import { rolePort } from '#framework/role/rolePort';
import { hubPort } from '#hub/hubPort';
import { EntityMgr } from '#idle/EntityMgr';
import { HangupCtrl } from '#idle/HangupCtrl';
import { HangupUi } from '#idle/views/HangupUi';
import { HgBossAwardUi } from '#idle/views/HgBossAwardUi';
import { HgChapterUi } from '#idle/views/HgChapterUi';
import { HgGainEftUi } from '#idle/views/HgGainEftUi';
import { HgGainUi } from '#idle/views/HgGainUi';
import { HgQuickUi } from '#idle/views/HgQuickUi';
import { HgStageShowUi } from '#idle/views/HgStageShowUi';
import { OpGiftUi } from '#idle/views/OpGiftUi';
import { SceneMgr } from '#render/SceneMgr';
import type { Feature } from '../Feature';

const views = {
  hangupUi: HangupUi,
  hgChapterUi: HgChapterUi,
  hgQuickUi: HgQuickUi,
  hgGainUi: HgGainUi,
  hgGainEftUi: HgGainEftUi,
  hgBossUi: HgBossAwardUi,
  hgStageShowUi: HgStageShowUi,
  opGiftUi: OpGiftUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * A win opens the success result and then updates the campaign's challenge view. A loss opens the
 * failure result and then sends an event through the fight controller, leaving the challenge view
 * alone.
 */
const handBack: HandBack = ({ ctrl, won }) => {
  if (won) {
    ctrl.results.showFightSuccess();
    HangupCtrl.gInst().updateChanllageView(3);
  } else {
    ctrl.results.showFightFailUi();
    ctrl.sendEvent('FIGHT_FAIL_START_TIME_EVT');
  }
};

/** Takes the campaign's enemies off the map before a real fight. Before a replay they stay. */
function arrived(): void {
  if (!FightCtrl.gInst().getIsRecord()) EntityMgr.gInst().idle.prepareHangupFight();
}

/** Starts the boss challenge as soon as the request to save the formation has been sent. */
const afterSend: FormationMode['afterSend'] = (_assists, own, sign) => {
  // The callback is registered for the whole base formation type, so the sign picks out the
  // campaign's own saves. An empty line-up also stops here: with own.length 0 no request goes out
  // and the formation window stays open, while with 3 the challenge starts.
  if (sign !== Sign.hangup || own.length === 0) return;
  HangupCtrl.gInst().reqChanllgeStage();
  EmbattleCtrl.gInst().closeEmbattleUi();
};

/**
 * The afterSave row for the hangup sign does nothing, because the challenge has already been
 * requested in afterSend. Adding a request there would ask for the stage twice.
 */
export default {
  controllers: { HangupCtrl },
  views,
  hooks: {
    // Hook keys repeat the view names from the table above. Each hook calls the part of the
    // campaign that owns that window's data: gains, awards, gift or the controller itself.
    hgChapterUi: () => HangupCtrl.gInst().exeAfterChapterView(),
    hgQuickUi: () => HangupCtrl.gInst().gains.exeAfterQuickView(),
    hgBossUi: () => HangupCtrl.gInst().awards.exeAfterBossAwardView(),
    opGiftUi: () => HangupCtrl.gInst().gift.exeOpG(),
  },
  places: {
    quickIdle: () => HangupCtrl.gInst().gains.openQuickViewOutside(),
  },
  fights: { [Type.hangup]: { handBack, arrived } },
  formations: { [embattleType.base]: { afterSend } },
  afterSave: { [Sign.hangup]: () => {} },
  wire() {
    const campaign = HangupCtrl.gInst();
    fillPort(hubPort, {
      openCampaign: () => campaign.openHangupUi(),
      stage: () => campaign.getCurStage(),
      // The arrow reads the field at each call, so the hub gets the present state and not the one
      // at wiring time.
      isMarching: () => campaign.ischanllaging,
    });
    // These let the fight code drive the campaign, by offering the next challenge, marching on or
    // announcing the stage, without importing its controller.
    fillPort(fightPort, {
      offerChallenge: () => campaign.comfirmUpdateChanllageView(),
      marchOn: () => campaign.executeFinishFight(),
      announceStage: () => campaign.openStageShowUi(),
    });
    EmbattleCtrl.gInst().model.on('mainLine', (kinds) => EntityMgr.gInst().idle.showLineUp(kinds));
    // Hide the map for now. The main frame shows it together with the campaign's screen.
    GameWorld.instance.setOpenScene(assign(SceneMgr.gInst().node, { visible: false }));
    ViewMgr.gInst().events.on('closed', (id) => {
      // Only the level-up window of the guide confirms a collection. The stage show is told about
      // each closed window, whatever its id, so that call must stay outside the condition.
      if (id === 'guideRoleLevUi') campaign.gains.confirmCollection();
      campaign.uncoverStageShow(id);
    });
    fillPort(rolePort, {
      comfirmUpdateChanllageView: () => HangupCtrl.gInst().comfirmUpdateChanllageView(),
      updateQuickRedPoint: () => HangupCtrl.gInst().gains.updateQuickRedPoint(),
    });
  },
} satisfies Feature;
