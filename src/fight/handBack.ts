/** Where the player lands after a fight. A feature with fights has a row in `HAND_BACKS`. */

import { pending } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { HangupCtrl } from '#idle/HangupCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { EFinghtExchangType, ERoundFightType as Type } from './FightConst';
import type { FightCtrl } from './FightCtrl';
import { backToIdleView, isOnTab, restoreIdleView, selectTab } from './mainFrame';

export interface Ending {
  ctrl: FightCtrl;
  won: boolean;
  skipped: boolean;
  /** It was a stored fight, or the last one played again. */
  isRecord: boolean;
}

/** "stop" keeps the fight type until the next replay, and leaves the idle campaign alone. */
type HandBack = (ending: Ending) => unknown;

/** A player who watched the fight is taken to the tab and to the feature's screen; one who went elsewhere is left there. */
function returnTo(tab: Parameters<typeof selectTab>[0], reopen: () => void): void {
  if (!isOnTab('fight')) return;
  selectTab(tab);
  reopen();
}

const campaign: HandBack = ({ ctrl, won }) => {
  if (won) {
    ctrl.results.showFightSuccess();
    HangupCtrl.gInst().updateChanllageView(3);
  } else {
    ctrl.results.showFightFailUi();
    ctrl.sendEvent('FIGHT_FAIL_START_TIME_EVT');
  }
};

const duel: HandBack = ({ ctrl, won, isRecord }) => {
  backToIdleView();
  if (isRecord) {
    pending.tell('VdoCtrl.opRslt');
    return 'stop';
  }
  pending.tell('FriendCtrl.qieCuoEndHandler');
  if (won) {
    ctrl.results.showExchangSuccessUi();
    ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', EFinghtExchangType.qiecuo);
  } else {
    ctrl.results.showFightFailUi(Type.chanllage);
    ctrl.results.showExchangeEndUiData();
  }
  return undefined;
};

/** The daily dungeons, the tower and the four-kingdom road. */
const trial: HandBack = ({ ctrl, won }) => {
  if (pending.value('DailyDungeonCtrl.dunFightSta (read and clear)', false)) {
    returnTo('lilian', () => pending.tell('DailyDungeonCtrl.openDDgn'));
    if (!won) ctrl.results.showFightFailUi(Type.dungeon);
  } else if (pending.value('DailyDungeonCtrl.rMFightSta (read and clear)', false)) {
    returnTo('city', () => pending.tell('DailyDungeonCtrl.openRunManUi'));
    const isRoad = ctrl.getFightType() !== Type.dungeon;
    const { destiny } = HeroCtrl.gInst();
    if (isRoad && destiny.passjhNum) {
      destiny.opMgJhUi(destiny.passjhNum, () => ctrl.results.scFightBack());
      return 'stop';
    }
    ctrl.results.scFightBack();
  } else {
    selectTab('city');
    pending.tell('SongliGifCtrl.delayRfmView');
    restoreIdleView();
  }
  BackpackCtrl.gInst().rewards.showFightEndReward();
  return undefined;
};

const guildDungeon: HandBack = ({ ctrl }) => {
  if (isOnTab('fight')) selectTab('guild');
  if (isOnTab('guild')) pending.tell('GuildCtrl.openGuildDungeonUiWithOut');
  ctrl.results.showDungeonFightSuccess();
};

const guildBoss: HandBack = ({ ctrl, won }) => {
  const isSnatch = ctrl.getFightType() === Type.guildBossSnatch;
  const values = pending.value<{ value1: number; value2?: number } | undefined>(
    isSnatch ? 'GldBsCtrl.get31206Data (read and clear)' : 'GldBsCtrl.get31204Data (read and clear)',
    undefined,
  );
  selectTab('lilian');
  pending.tell('GldBsCtrl.openGldBsUi');
  if (isSnatch && !won) return ctrl.results.showFightFailUi();
  ctrl.results.showExchangSuccessUi();
  if (values) ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', EFinghtExchangType[isSnatch ? 'guildQd' : 'guildJg'], values);
};

const endlessTrial: HandBack = ({ ctrl, skipped }) => {
  if (skipped || !ctrl.isStillEndlessFight()) ctrl.isShowEndless = false;
  pending.tell(skipped ? 'ETCtrl.finishEtFight' : 'ETCtrl.exeStageShow');
};

/** A fight of several records: the idle view comes back only after the last. */
const series =
  (isOver: () => boolean, goOn: () => void): HandBack =>
  () => {
    if (isOver()) backToIdleView();
    goOn();
  };

const arena: HandBack = ({ won, isRecord }) => {
  if (!isRecord) pending.tell(won ? 'ArenaCtrl.showChnlgeSuc' : 'ArenaCtrl.showChnlgeFail');
  else if (pending.value('ArenaCtrl.isShowRcrd', false)) {
    pending.tell('ArenaCtrl.backToArena');
    pending.tell('ArenaCtrl.showRecordUi');
    pending.tell('VdoCtrl.opRslt');
  } else backToIdleView();
  pending.tell('SongliGifCtrl.delayRfmView2');
};

const ring: HandBack = ({ ctrl, won, isRecord }) => {
  if (isRecord && !pending.value('SwdCtrl._isVdo', false)) return backToIdleView();
  if (!isRecord && !isOnTab('fight')) return ctrl.results.opSwdRsl(won);
  selectTab('city');
  pending.tell(isRecord ? 'SwdCtrl.opMain(false, false, true)' : 'SwdCtrl.opMain(true, won)');
};

const secretRealm: HandBack = ({ ctrl, won }) => {
  returnTo('city', () => {
    pending.tell('DailyDungeonCtrl.openFaMainUi');
    pending.tell('DailyDungeonCtrl.openFightBack');
  });
  ctrl.results.showOutcome(won);
};

const watched =
  (reopen: () => void): HandBack =>
  () => {
    returnTo('city', reopen);
    pending.tell('VdoCtrl.opRslt');
  };

const HAND_BACKS: Partial<Record<number, HandBack>> = {
  [Type.hangup]: campaign,
  [Type.chanllage]: duel,
  [Type.dungeon]: trial,
  [Type.singCamp_wei]: trial,
  [Type.singCamp_shu]: trial,
  [Type.singCamp_wu]: trial,
  [Type.singCamp_qun]: trial,
  [Type.fairyland_wei]: secretRealm,
  [Type.fairyland_shu]: secretRealm,
  [Type.fairyland_wu]: secretRealm,
  [Type.fairyland_qun]: secretRealm,
  [Type.endlessTrial]: endlessTrial,
  [Type.guild]: guildDungeon,
  [Type.guildWar]: backToIdleView,
  [Type.guildBoss]: guildBoss,
  [Type.guildBossSnatch]: guildBoss,
  [Type.gldWr]: ({ ctrl }) => ctrl.results.showGldWrScsUi(),
  [Type.arena]: arena,
  [Type.swd]: ring,
  [Type.kflol]: series(
    () => pending.value('KfLolCtrl.isStageEmpty(1)', true),
    () => pending.tell('KfLolCtrl.remainStage(1)'),
  ),
  [Type.xsDw]: series(
    () => pending.value('KfLolCtrl.isStageEmpty(2)', true),
    () => pending.tell('KfLolCtrl.remainStage(2)'),
  ),
  [Type.dzrVd]: series(
    () => pending.value('DzrCtrl.isStageEmpty', true),
    () => pending.tell('DzrCtrl.remainStage'),
  ),
  [Type.kflolVd]: () => pending.tell('KfLolCtrl.lookVdEnd'),
  [Type.xslolVd]: () => pending.tell('KfLolCtrl.lookVdEnd2'),
  [Type.dzrfVd]: () => pending.tell('DzrCtrl.lookVdEnd'),
  [Type.warlords]: () => returnTo('city', () => pending.tell('WarlordsCtrl.openWarMainUi')),
  [Type.warlordsKf]: () => returnTo('city', () => pending.tell('WarlordsKfCtrl.openWarMainUi')),
  [Type.siege]: () => returnTo('city', () => pending.tell('SiegeCtrl.fightBack')),
  [Type.video]: watched(() => pending.tell('VdoCtrl.showVideoUi')),
  [Type.share]: watched(() => pending.tell('ChatCtrl.openChatMainUi')),
  [Type.adventure]({ won }) {
    returnTo('city', () => pending.tell('AdvCtrl.clkAdv'));
    if (!won) pending.tell('AdvCtrl.openFailUi');
  },
  [Type.maze]({ ctrl, won, isRecord }) {
    returnTo('lilian', () => pending.tell('MzCtrl.opMzUi(true, won, isRecord)'));
    ctrl.results.opMzRsl(won, isRecord);
  },
  [Type.qmbg]({ ctrl, won }) {
    returnTo('city', () => pending.tell('ElrCtrl.opMain(true, won, isRecord)'));
    ctrl.results.showOutcome(won);
  },
  [Type.actBs]({ ctrl, won }) {
    returnTo('city', () => pending.tell('ActBsCtrl.opActBsUi'));
    if (won) ctrl.results.opActBsSucc();
    else ctrl.results.showFightFailUi();
  },
  [Type.hyBs]({ ctrl }) {
    returnTo('city', () => pending.tell('SwingGiftCtrl.openHyBsUi'));
    ctrl.results.showHyBsFightSuccess();
  },
  [Type.xsFsn]() {
    selectTab('city');
    pending.tell('DesenoActivityCtrl.opXsFsn');
  },
  [Type.cstCd]({ isRecord }) {
    backToIdleView();
    return isRecord ? 'stop' : undefined;
  },
};

/** A type without a row only gets the idle view back. */
export const handBack = (fightType: number, ending: Ending): unknown =>
  (HAND_BACKS[fightType] ?? backToIdleView)(ending);
