/*
 * Draws the player's progress to the next reward box while the boss loses life. The boss part
 * sends the lost share with EVT18 and the sorted boxes with EVT17; both lead to one redraw, which
 * asks stageAt for the current stretch.
 */
import { ViewUiBase } from '#framework';
import { playEffect } from '#render/playEffect';
import { bar, defineSkin, group, image, label, picture } from '#ui';
import { GiftEffect } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import { stageAt } from '../bossRules';

const skin = defineSkin(
  'swingGift/HyBossProgressSk',
  group(
    'panel',
    { width: 420, height: 84, centerX: 0, top: 156, visible: false, touchable: false },
    picture('ui_panel_shade', { left: 0, right: 40, centerY: 0, height: 48 }),
    bar('progress', { left: 12, right: 76, centerY: 0, tone: 'red', bare: true }),
    label('percentLab', { style: 'outlinedSmall', centerX: -32, centerY: 0 }),
    image('box', '', { size: 84, right: 0 }),
    group('glow', { size: 0, right: 42, centerY: 0 }),
  ),
);

/** A bar above the replay. It shows how much life the boss must still lose for the next reward box. */
export class HyBossProgressUi extends ViewUiBase.of(skin) {
  private readonly boss = SwingGiftCtrl.gInst().boss;
  private percent = 0;
  private goal: number | undefined;

  constructor() {
    super();
    // The boxes can arrive after a percentage, so the last one is kept and drawn again.
    this.aDEvtLit(this.boss, 'EVT17', () => this.show(this.percent));
    this.aDEvtLit(this.boss, 'EVT18', this.show);
  }

  private show(percent: number): void {
    const { panel, progress, percentLab, box, glow } = this.parts;
    const at = stageAt(this.boss.scmd19319Data ?? [], percent);
    this.percent = percent;
    // Without boxes there is no stage, and the panel stays hidden.
    panel.visible = at !== undefined;
    if (!at) return;
    const { stage, from, to } = at;
    box.source = stage.box_icon;
    // Counts in tenths of a percent from the previous stage. With stages at 5% and 10%, a loss of
    // 7.5% gives 25 of 50.
    progress.setProgress(Math.round(10 * (percent - from)), Math.round(10 * (to - from)));
    percentLab.text = `${percent}%/${Math.floor(to)}%`;
    // On the first draw `goal` is undefined and falls back to `to`, so the effect plays only when
    // the target changes.
    if ((this.goal ?? to) !== to) playEffect(glow, GiftEffect.nextBox);
    this.goal = to;
  }
}
