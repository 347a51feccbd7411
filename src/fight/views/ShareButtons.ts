import { ViewMgr, Widget } from '#framework';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { ChatChannel } from '#social/chat/MsgEumn';
import { chatToken } from '#social/chat/tokens';
import { FriendCtrl } from '#social/friends/FriendCtrl';
import { button, defineSkin } from '#ui';
import { FightCtrl } from '../FightCtrl';

const skin = defineSkin(
  'fight/ShareButtonsSkin',
  { layout: 'row', gap: 40 },
  button('wordBtn', '世界分享', { tone: 'primary' }),
  button('guideBtn', '军团分享', { tone: 'primary' }),
);

/** Posts a link to the duel that has just ended. */
export class ShareButtons extends Widget.of(skin) {
  private names: string[] = [];

  constructor() {
    super();
    const { wordBtn, guideBtn } = this.parts;
    const isCrossServer = ChatCtrl.gInst().model.curChannel === ChatChannel.MixWorld;
    if (isCrossServer) wordBtn.label = '跨服分享';
    this.tap(wordBtn, () => this.share(isCrossServer ? ChatChannel.MixWorld : ChatChannel.World));
    this.tap(guideBtn, () => this.share(ChatChannel.Guild));
    this.aDEvtLit(FightCtrl.gInst(), 'SET_FIGHT_EXCHANG_END_EVT', (roles) => {
      this.names = roles.slice(0, 2).map(({ name }) => name);
    });
  }

  private share(channel: number): void {
    const recordId = FriendCtrl.gInst().qieCuoRecordId;
    const token = recordId && chatToken('qiecuo_share', recordId.dataStr, ...this.names);
    if (token && ChatCtrl.gInst().Send10400(channel, token)) ViewMgr.gInst().showTips('分享成功');
  }
}
