import { clock, type Timer } from '#engine';
import { FileSet } from '#framework/anim/FileSet';
import { callCtrlGroup } from '#framework/core/ctrlGroups';
import { fillAfresh } from '#framework/fillAfresh';
import { EResHttpItemType, EResHttpType } from '#framework/res/NResMgrConst';
import { Prefetch } from '#framework/res/Prefetch';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { NetMgr } from '#net/NetMgr';
import { BUSY_RING, BUSY_RUNNER } from './animationFiles';

/** For this long each failed attempt starts the next. */
const BUDGET_MS = 7000;
/** Ends an attempt that neither succeeds nor fails. */
const FALLBACK_MS = 10_000;

/** Brings a lost connection back behind a busy overlay, and asks the player when that does not work. */
export class Reconnection {
  /** An attempt is under way, so the coming login reply resumes the game in place of starting it. */
  isReconnecting = false;
  /** From the first unexpected close until the game goes on or is given up. */
  private isOutage = false;
  private budgetEnd: number | undefined;
  private fallback: Timer | undefined;
  private overlayFiles: FileSet | undefined;

  /** Has the overlay's animations fetched before all else that can wait: by the time they are needed, the network is gone. */
  prepare(): void {
    Prefetch.gInst().addFirst(() => this.fetchOverlay());
  }

  /** The socket closed and nobody asked for it. */
  connectionLost(): void {
    if (!this.isOutage && StateMgr.gInst().isCurState(EStateGroup.main)) callCtrlGroup('startAutoConnect');
    this.isOutage = true;
    if (ViewMgr.gInst().isUpViewVisible('disconnectUi')) return;
    this.budgetEnd ??= clock.now() + BUDGET_MS;
    if (clock.now() < this.budgetEnd) this.reconnectServer();
    else this.showDisconnect();
  }

  /** One attempt, in place of any that still hangs. */
  reconnectServer(): void {
    const net = NetMgr.gInst();
    ViewMgr.gInst().closeUpView('disconnectUi');
    ViewMgr.gInst().showUpView('reconnectUi');
    if (!this.fallback?.isRunning) this.fallback = clock.after(FALLBACK_MS, () => this.showDisconnect());
    if (net.isConnecting()) {
      // Its close starts the attempt.
      net.closeSocket();
      return;
    }
    this.isReconnecting = true;
    net.connectServer();
  }

  /** Ends the attempt but not the outage, whose fallback still runs. */
  finishReconnect(): void {
    this.isReconnecting = false;
    this.budgetEnd = undefined;
    ViewMgr.gInst().closeUpView('reconnectUi');
  }

  showDisconnect(): void {
    this.fallback?.cancel();
    this.budgetEnd = undefined;
    ViewMgr.gInst().closeUpView('reconnectUi');
    ViewMgr.gInst().showUpView('disconnectUi');
  }

  /**
   * The game is resumed. Replies and pushes may have been lost. The overlay stays until all is current: nobody is to act
   * on an old price.
   */
  catchUp(): void {
    const views = ViewMgr.gInst();
    this.endOutage();
    // The overlay's own files may have been lost with the connection.
    this.prepare();
    fillAfresh(views.systemViews, () => {
      callCtrlGroup('finishAutoConnect');
      NetMgr.gInst().whenAnswered(() => views.closeUpView('reconnectUi'));
    });
  }

  /** Ends the outage, whichever way it went. */
  end(): void {
    this.endOutage();
    ViewMgr.gInst().closeUpView('reconnectUi');
  }

  /** The files stay for good. */
  private fetchOverlay(): void {
    if (this.overlayFiles) return;
    this.overlayFiles = new FileSet([...BUSY_RING, ...BUSY_RUNNER]);
    this.overlayFiles.load(EResHttpType.effect, EResHttpItemType.uiEft, (resources) => {
      if (!resources) this.overlayFiles = undefined;
    });
  }

  private endOutage(): void {
    this.isReconnecting = this.isOutage = false;
    this.budgetEnd = undefined;
    this.fallback?.cancel();
    ViewMgr.gInst().closeUpView('disconnectUi');
  }
}
