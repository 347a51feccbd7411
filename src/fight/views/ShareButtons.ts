/*
 * Offers two buttons that share a duel with a wide audience or with the guild. The names come from
 * a controller event, and share hands them to fightPort together with the audience.
 */
import { ViewMgr, Widget } from '#framework';
import type { Audience } from '#heroes/roster/heroPort';
import { button, defineSkin } from '#ui';
import { FightCtrl } from '../FightCtrl';
import { fightPort } from '../fightPort';

const skin = defineSkin(
  'fight/ShareButtonsSkin',
  { layout: 'row', gap: 40 },
  button('wordBtn', '世界分享', { tone: 'primary' }),
  button('guideBtn', '军团分享', { tone: 'primary' }),
);

/** Posts a link to the duel that has just ended. */
export class ShareButtons extends Widget.of(skin) {
  /**
   * Empty until the end event arrives, then at most the first two names.
   */
  private names: string[] = [];

  constructor() {
    super();
    const { wordBtn, guideBtn } = this.parts;
    // Read once, so that the label and the audience of the first button agree.
    const isCrossServer = fightPort.isCrossChat();
    if (isCrossServer) wordBtn.label = '跨服分享';
    this.tap(wordBtn, () => this.share(isCrossServer ? 'allServers' : 'world'));
    this.tap(guideBtn, () => this.share('guild'));
    this.aDEvtLit(FightCtrl.gInst(), 'SET_FIGHT_EXCHANG_END_EVT', (roles) => {
      this.names = roles.slice(0, 2).map(({ name }) => name);
    });
  }

  private share(audience: Audience): void {
    // The success tip appears only if shareDuel reports success.
    if (fightPort.shareDuel(audience, this.names)) ViewMgr.gInst().showTips('分享成功');
  }
}
