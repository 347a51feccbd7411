/*
 * Shows an opponent's details and offers the challenge. The controller opens the view once the
 * 12090 reply has come and passes in the reply together with the opponent's place in the current
 * list. `show` fills the view from both, and the button hands the challenge back to the
 * controller, which checks whether a fight is possible.
 */
import { ViewUiBase } from '#framework';
import { OpponentDetail } from '#kit/opponent/OpponentDetail';
import { lineUpIn } from '#kit/player/LineUpPreview';
import type { RecvRecord } from '#net/protocol';
import { FriendCtrl } from '#social/friends/FriendCtrl';
import { button, defineSkin, dialog, row, widget } from '#ui';
import { TOKEN } from '../../LadderConst';
import { buyTokens } from '../../ladder';
import { tokenPlate } from '../../views/pieces';
import { ArenaCtrl } from '../ArenaCtrl';
import { challengeButton } from '../challengeButton';

const skin = defineSkin(
  'arena/AnInfoUiSk',
  dialog(
    { title: '对手信息' },
    widget('detail', OpponentDetail),
    row({ gap: 32 }, tokenPlate(), button('chanllageBtn', '', { tone: 'primary' })),
  ),
);

/** The details of an opponent, where the player can start the challenge. */
export class AnInfoUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, tokens, addBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    tokens.show({ base_id: TOKEN, num: 0 });
    this.tap(addBtn, buyTokens);
  }

  show(enemy: RecvRecord<12090>, order: number): void {
    const { detail, chanllageBtn } = this.parts;
    const ctrl = ArenaCtrl.gInst();
    // The same helper serves the cards on the main screen, so both places agree on caption and
    // price. Without free challenges the label reads "1令 挑战", otherwise 免费挑战.
    const { caption, cost } = challengeButton(ctrl.state?.free_count);
    detail.show({
      player: enemy,
      lines: [`积分：${enemy.point}`, `战力：${enemy.fc}`, `军团：${enemy.guild_name || '暂无'}`],
      heroes: lineUpIn(enemy),
      lookAt: (hero) => FriendCtrl.gInst().clickHeroItem(hero),
    });
    chanllageBtn.label = cost ? `${cost.num}令 ${caption}` : caption;
    // The request needs both the place in the list and the id of the role.
    this.tap(chanllageBtn, () => ctrl.reqChnlgeEmy(order, enemy.rid));
  }
}
