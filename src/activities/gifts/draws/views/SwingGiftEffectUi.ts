import { getHeroInfoDataByParam } from '#heroes/roster/rosterRules';
import { pointsOf } from '#items/points';
import { checkOpen, costOf, requestDraw } from '#kit/draw/requestDraw';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { DrawShowUi } from '#shop/recruit/views/DrawShowUi';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import type { DrawKind } from '../../tables';

/** The show that reveals the heroes from an event draw. */
export class SwingGiftEffectUi extends DrawShowUi {
  constructor() {
    super();
    this.tap(this.parts.confirmBtn, this.onHide);
    // Hide the chat's floating button, as it would cover one of the drawn heroes.
    ChatCtrl.gInst().displayChatView(false);
  }

  protected override onDestroy(): void {
    ChatCtrl.gInst().displayChatView(true);
  }

  /**
   * Reveals the drawn heroes. The "again" button repeats the same draw, as long as its event is open. It never draws in
   * a later event of the same kind.
   */
  show(kind: DrawKind, heroes: readonly number[]): void {
    const { draws } = SwingGiftCtrl.gInst();
    const draw = draws.drawOf(kind);
    const count = heroes.length;
    const cost = draw && costOf(draw, count);
    const { icon = '', owned = 0 } = cost ? pointsOf(cost) : {};
    const cap = draw && RechargeCtrl.gInst().getCjInfo(draw.cap);
    this.prepare({ count, isPoint: !draw, iconPath: icon, haveCount: owned, needCount: cost?.num ?? 0 });
    if (cap) this.showCap(cap);
    this.tap(this.parts.againBtn, () => {
      const again = draws.drawOf(kind);
      if (again && draw && checkOpen(draw)) requestDraw(again, count);
    });
    this.play(heroes.map((baseId) => getHeroInfoDataByParam(baseId)));
  }
}
