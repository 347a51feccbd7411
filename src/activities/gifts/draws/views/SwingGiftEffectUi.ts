import { getHeroInfoDataByParam } from '#heroes/roster/rosterRules';
import { pointsOf } from '#items/points';
import { checkOpen, costOf, requestDraw } from '#kit/draw/requestDraw';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { DrawShowUi } from '#shop/recruit/views/DrawShowUi';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import type { DrawKind } from '../../tables';

/** The show that reveals the heroes from an event draw. */
export class SwingGiftEffectUi extends DrawShowUi {
  /** The kind of daily limit (an `ECjType`) that applies to the shown draw. */
  private capKind = 0;

  constructor() {
    super();
    this.tap(this.parts.confirmBtn, this.onHide);
    this.aDEvtLit(RecruitCtrl.gInst(), 'drawCap', this.drawCap);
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
    this.capKind = draw?.cap ?? 0;
    this.prepare({ count, isPoint: !draw, iconPath: icon, haveCount: owned, needCount: cost?.num ?? 0 });
    this.drawCap();
    this.tap(this.parts.againBtn, () => {
      const again = draws.drawOf(kind);
      if (again && draw && checkOpen(draw)) requestDraw(again, count);
    });
    this.play(heroes.map((baseId) => getHeroInfoDataByParam(baseId)));
  }

  private drawCap(): void {
    const cap = RecruitCtrl.gInst().capOf(this.capKind);
    if (cap) this.showCap(cap);
  }
}
