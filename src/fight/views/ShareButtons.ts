import { pending, ViewMgr, Widget } from '#framework';
import type { int64 } from '#net/protocol';
import { button, defineSkin } from '#ui';
import { FightCtrl } from '../FightCtrl';
import { duelShareToken } from '../shareToken';

const Channel = { world: 1, guild: 4, mixWorld: 8 } as const;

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
    const isCrossServer = pending.value<number>('ChatCtrl.curChannel', Channel.world) === Channel.mixWorld;
    if (isCrossServer) wordBtn.label = '跨服分享';
    this.tap(wordBtn, () => this.share(isCrossServer ? Channel.mixWorld : Channel.world));
    this.tap(guideBtn, () => this.share(Channel.guild));
    this.aDEvtLit(FightCtrl.gInst(), 'SET_FIGHT_EXCHANG_END_EVT', (roles) => {
      this.names = roles.slice(0, 2).map(({ name }) => name);
    });
  }

  private share(channel: number): void {
    const recordId = pending.value<int64 | undefined>('FriendCtrl.qieCuoRecordId', undefined);
    if (!recordId) return;
    /** Tells whether the post could be made. */
    const post = pending.value('ChatCtrl.Send10400', (_channel: number, _text: string) => false);
    if (post(channel, duelShareToken(recordId.dataStr, this.names))) ViewMgr.gInst().showTips('分享成功');
  }
}
