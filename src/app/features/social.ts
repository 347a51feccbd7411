/*
 * Joins chat, friends, mail, red packets and replays to the rest of the game. Duels between
 * players are handled here as well: `duel` shows the result of the fight, and `duelRead` tidies up
 * when that result is closed. Other features name an audience instead of a chat channel, and
 * `CHANNELS` translates it. The ports and listeners in `wire` let heroes, fights and the city use
 * the chat without importing it.
 */
import { EFinghtExchangType, ERoundFightType as Type } from '#fight/FightConst';
import { fightPort } from '#fight/fightPort';
import type { HandBack } from '#fight/handBack';
import { RoleCtrl, rowFor } from '#framework';
import { fillPort } from '#framework/ports';
import { rolePort } from '#framework/role/rolePort';
import { type Audience, heroPort } from '#heroes/roster/heroPort';
import { CityCtrl } from '#hub/city/CityCtrl';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { ChatChannel } from '#social/chat/MsgEumn';
import { ChatMainUi } from '#social/chat/views/ChatMainUi';
import { FriendCtrl } from '#social/friends/FriendCtrl';
import { FrSystemUi } from '#social/friends/views/FrSystemUi';
import { RoleInfoUi } from '#social/friends/views/RoleInfoUi';
import { EmailCtrl } from '#social/mail/EmailCtrl';
import { EmlInfoUi } from '#social/mail/views/EmlInfoUi';
import { EmlUi } from '#social/mail/views/EmlUi';
import { ChatHBCtrl } from '#social/packets/ChatHBCtrl';
import { ChatHBInfoUi } from '#social/packets/views/ChatHBInfoUi';
import { ChatHBMainUi } from '#social/packets/views/ChatHBMainUi';
import { EMchType } from '#social/replays/VdoConst';
import { VdoCtrl } from '#social/replays/VdoCtrl';
import { VdoClctUi, VdoRcrdUi } from '#social/replays/views/personalLists';
import { VdoChat } from '#social/replays/views/VdoChat';
import { VdoMainUi } from '#social/replays/views/VdoMainUi';
import { VdoRslt } from '#social/replays/views/VdoRslt';
import type { Feature } from '../Feature';

const views = {
  chatMainUi: ChatMainUi,
  friendSystemUi: FrSystemUi,
  roleInfoUi: RoleInfoUi,
  emailUi: EmlUi,
  emailInfoUi: EmlInfoUi,
  chatHBMain: ChatHBMainUi,
  chatHBInfo: ChatHBInfoUi,
  vdoMainUi: VdoMainUi,
  vdoRcrdUi: VdoRcrdUi,
  vdoClctUi: VdoClctUi,
  vdoChat: VdoChat,
  vdoRslt: VdoRslt,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * A watched fight leaves the remembered opponent alone, since it was not a duel the player has
 * just fought. In a real duel the opponent is forgotten before the result is shown.
 */
const duel: HandBack = ({ ctrl, won, isWatched }) => {
  if (!isWatched) FriendCtrl.gInst().forgetOpponent();
  if (won) {
    ctrl.results.showExchangSuccessUi();
    ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', EFinghtExchangType.qiecuo);
  } else {
    // A loss needs both calls: the general failure view for this fight type, then the data of the
    // duel.
    ctrl.results.showFightFailUi(Type.chanllage);
    ctrl.results.showExchangeEndUiData();
  }
};

/**
 * Dismissing the result hands over to `qieCuoEndHandler`. Closing it in another way just drops the
 * opponent.
 */
const duelRead = (isDismissed: boolean) => {
  if (isDismissed) FriendCtrl.gInst().qieCuoEndHandler();
  else FriendCtrl.gInst().forgetOpponent();
};

/**
 * The `Record` type demands a channel for each audience, so a new audience without one fails to
 * compile. For example, 'allServers' becomes `ChatChannel.MixWorld`.
 */
const CHANNELS: Record<Audience, number> = {
  world: ChatChannel.World,
  guild: ChatChannel.Guild,
  allServers: ChatChannel.MixWorld,
};

/**
 * Shared by duels, videos and shared replays, which all end on the replay result. The last two
 * have no `handBack` here.
 */
const watched = () => VdoCtrl.gInst().opRslt();

export default {
  controllers: { ChatCtrl, ChatHBCtrl, EmailCtrl, FriendCtrl, VdoCtrl },
  views,
  hooks: {
    emailUi: () => EmailCtrl.gInst().exeElUi(),
    emailInfoUi: () => EmailCtrl.gInst().exeElInfoUi(),
    chatHBMain: () => ChatHBCtrl.gInst().exeMainUi(),
    chatHBInfo: () => ChatHBCtrl.gInst().exeInfoUi(),
    vdoMainUi: () => VdoCtrl.gInst().exeVideoUi(),
    // The player's own replays and the collection use the same request method and differ only in
    // this type.
    vdoRcrdUi: () => VdoCtrl.gInst().askFirstList(EMchType.own),
    vdoClctUi: () => VdoCtrl.gInst().askFirstList(EMchType.collection),
    vdoRslt: () => VdoCtrl.gInst().exeRslt(),
  },
  places: {
    friends: () => FriendCtrl.gInst().openFriendFunc(),
    mail: () => EmailCtrl.gInst().openElUi(),
    chat: () => ChatCtrl.gInst().openChatMainUi(),
    privateChat: () => ChatCtrl.gInst().openChatMainUi(ChatChannel.Private),
    replayHall: () => VdoCtrl.gInst().showVideoUi(),
  },
  fights: {
    [Type.chanllage]: { handBack: duel, watched, resultClosed: duelRead },
    ...rowFor([Type.video, Type.share], { watched }),
  },
  wire() {
    const chat = ChatCtrl.gInst();
    const friends = FriendCtrl.gInst();
    // The hero side passes an audience such as 'guild', and the chat gets `ChatChannel.Guild`.
    // Channel numbers stay out of the hero code.
    fillPort(heroPort, { share: (heroId, audience) => chat.send10411(heroId, CHANNELS[audience]) });
    fillPort(fightPort, {
      // Compared on each call, so the answer follows the channel the player has open at that
      // moment.
      isCrossChat: () => chat.model.curChannel === ChatChannel.MixWorld,
      shareDuel: (audience, names) => friends.shareSpar(CHANNELS[audience], names),
    });
    // Recruiting can hide the chat and bring it back: its event carries the visibility, which is
    // passed on unchanged.
    RecruitCtrl.gInst().model.on('IS_RECRUIT_RET_EVT', (visible) => chat.displayChatView(visible));
    fillPort(rolePort, {
      // `void` drops what `showView` returns, so callers of the port get nothing to wait for.
      openRoleCard: () => void friends.showView('roleInfoUi'),
      getFriendType: (id) => friends.getFriendType(id),
    });
    CityCtrl.gInst().model.on('shown', () => ChatHBCtrl.gInst().isShowEnter());
    RoleCtrl.gInst().model.on('worldState', ({ kf_siege_status }) => {
      // Status 0 means closed, and another number, say 2, means open. The chat keeps the last
      // answer until the next `worldState` arrives.
      chat.siegeIsOpen = kf_siege_status !== 0;
    });
  },
} satisfies Feature;
