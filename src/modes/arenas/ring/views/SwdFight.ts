/*
 * Shows a chosen opponent and lets the player challenge them or buy another try. The window keeps
 * no data of its own: `SwdCtrl` remembers the opponent, and two of its events fill the window. The
 * counts come with `change`, the opponent's details only with `EVT5`, once the reply to 14220 has
 * arrived.
 */
import { ViewUiBase } from '#framework';
import { OpponentDetail } from '#kit/opponent/OpponentDetail';
import { lineUpIn } from '#kit/player/LineUpPreview';
import { TriesPlate } from '#kit/tries/TriesPlate';
import { button, defineSkin, dialog, row, widget } from '#ui';
import { rankText } from '../../LadderConst';
import { SwdCtrl } from '../SwdCtrl';

const skin = defineSkin(
  'sword/SwdFightSk',
  dialog(
    { title: '挑战' },
    widget('detail', OpponentDetail),
    row({ gap: 12 }, widget('tries', TriesPlate), button('chanllageBtn', '挑战', { tone: 'primary', size: 'small' })),
  ),
);

/** The details of an opponent in the ring, where the player can start the challenge. */
export class SwdFight extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, detail, tries, chanllageBtn } = this.parts;
    const ctrl = SwdCtrl.gInst();
    this.popup({ tween: window, close: closeBtn });
    this.tap(chanllageBtn, () => ctrl.send14212());
    tries.onBuy(() => ctrl.addNums());
    // `exeFight` sends this event right after the window is created, so the counts appear without
    // waiting for the server.
    this.aDEvtLit(ctrl, 'change', () => {
      const { remain_count = 0, remain_buy_count = 0 } = ctrl.bsDt ?? {};
      tries.show(`剩余挑战次数：${remain_count}`, `（剩余购买次数：${remain_buy_count}）`);
    });
    this.aDEvtLit(ctrl, 'EVT5', (enemy) =>
      detail.show({
        player: enemy,
        server: 'bracket',
        lines: [`排名：${rankText(enemy.rank)}`, `战力：${enemy.fc}`, `军团：${enemy.guild_name || '暂无'}`],
        heroes: lineUpIn(enemy),
        artifacts: enemy.ga_list,
      }),
    );
  }
}
