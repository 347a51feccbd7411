/*
 * Opens the friends, mail, chat and replay views and ends three kinds of fight: duels, replays
 * from the hall and replays shared in chat. The replay kinds differ only in the view they reopen.
 */
import type { Feature } from '#app/Feature';
import { EFinghtExchangType, ERoundFightType as Type } from '#fight/FightConst';
import { type HandBack, returnTo } from '#fight/handBack';
import { backToIdleView } from '#fight/mainFrame';
import { pending } from '#framework';

/**
 * Goes to the idle view first in every case. A replay then shows its own result and returns
 * 'stop', skipping the duel's end handling; a live duel returns undefined after showing success or
 * failure.
 */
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

/**
 * Builds a hand-back around the view to reopen: the city tab and that view come first, then the
 * replay result.
 */
const watched =
  (reopen: () => void): HandBack =>
  () => {
    returnTo('city', reopen);
    pending.tell('VdoCtrl.opRslt');
  };

export default {
  places: {
    friends: () => pending.open('FriendCtrl.openFriendFunc'),
    mail: () => pending.open('EmailCtrl.openElUi'),
    chat: () => pending.open('ChatCtrl.openChatMainUi'),
    privateChat: () => pending.open('ChatCtrl.openChatMainUi(Private)'),
    replayHall: () => pending.open('VdoCtrl.showVideoUi'),
  },
  fights: {
    [Type.chanllage]: { handBack: duel },
    [Type.video]: { handBack: watched(() => pending.tell('VdoCtrl.showVideoUi')) },
    [Type.share]: { handBack: watched(() => pending.tell('ChatCtrl.openChatMainUi')) },
  },
} satisfies Feature;
