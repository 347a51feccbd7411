import { escapeMarkup } from '#engine';
import { CtrlBase, GameWorld, ViewMgr, type ViewUiBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { PlatformMgr } from '#platform/PlatformMgr';
import { isWiping, localCommand } from './gmRules';
import type { GmUi } from './views/GmUi';

/**
 * The panel for developer commands is not one of the views that `ViewMgr` creates, so the app provides a function for
 * it.
 */
export const gmPort = {
  createPanel: (): GmUi | undefined => undefined,
};

/** The developer commands, for in-house platforms only. The panel and its history survive a logout. */
export class GmCtrl extends CtrlBase {
  private panel: GmUi | undefined;
  /** The views that were already open when the developer panel was opened. */
  private seen: readonly ViewUiBase[] = [];

  override regNetLit(): void {
    this.onReply(10110, ({ msg }) => this.panel?.showAnswer(msg));
  }

  override clearCtrlState(): void {
    this.panel?.removeFromParent();
    this.seen = [];
  }

  get isInside(): boolean {
    return !PlatformMgr.gInst().isOutside();
  }

  showUi(): void {
    if (!this.isInside) return;
    this.panel ??= gmPort.createPanel();
    if (!this.panel) return;
    this.panel.width = GameWorld.winWidth;
    this.panel.height = GameWorld.winHeight;
    this.seen = ViewMgr.gInst().openViews;
    ViewMgr.gInst().addChildToTop(this.panel);
  }

  /** Closes the developer panel, and with it the dialogs that commands have opened beneath it. */
  closeUi(): void {
    this.panel?.removeFromParent();
    const fresh = ViewMgr.gInst().openViews.filter((view) => !this.seen.includes(view));
    this.seen = [];
    for (const view of fresh.reverse()) if (!view.isMainDown) view.tapMask();
  }

  /**
   * Runs a command from a button or the history. If it wipes or resets something, a dialog above the panel asks first.
   */
  pick(command: string): void {
    const run = () => this.send10110Msg(command);
    if (isWiping(command)) {
      const str = `确定执行“${escapeMarkup(command)}”吗？\n执行后无法撤销。`;
      this.showUpView('aletNormalUi')?.setData({ str, backFun: run });
    } else run();
  }

  /** Runs a developer command. */
  send10110Msg(text: string): void {
    if (!this.isInside) return;
    const local = localCommand(text);
    if (!local) {
      this.snMsg(10110, { cmd: text });
      this.panel?.genHistory(text);
      return;
    }
    const number = Number.parseInt(local.param, 10);
    if (local.name === 'mt') this.showView('hgModelTest')?.setData(local.param);
    else if (Number.isNaN(number)) this.showTips('参数须为数字');
    else if (local.name === 'yx') HeroCtrl.gInst().previews.sPrevLs([number]);
    else GuideCtrl.gInst().starGuide(number);
  }
}
