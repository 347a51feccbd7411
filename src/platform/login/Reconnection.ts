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

/** A failed attempt to reconnect is followed by another one until this long after the connection was lost. */
const BUDGET_MS = 7000;
/**
 * The pause after a failed attempt to reconnect. After many failures, browsers open a new socket only after a delay, in
 * Firefox of up to a minute. And a server that is restarting should not hear from each player many times a second.
 */
const PAUSE_MS = 2000;
/** The pause is this much shorter or longer, at random. Otherwise all players would retry at the same moment. */
const PAUSE_SPREAD_MS = 500;
/** If the game hasn't resumed this long after the first attempt began, the player is asked what to do. */
const FALLBACK_MS = 10_000;

const pause = () => PAUSE_MS + (2 * Math.random() - 1) * PAUSE_SPREAD_MS;

/** Restores a lost connection while an overlay covers the game. If that fails, the player is asked what to do. */
export class Reconnection {
  /** True during an attempt to reconnect. The next login reply then resumes the game instead of starting it. */
  isReconnecting = false;
  /** True from the first unexpected close until the game resumes or is given up. */
  private isOutage = false;
  private budgetEnd: number | undefined;
  private fallback: Timer | undefined;
  private nextAttempt: Timer | undefined;
  private overlayFiles: FileSet | undefined;

  /**
   * Loads the overlay's animations in advance, before all other files that can wait. When the overlay is needed, there
   * is no network.
   */
  prepare(): void {
    Prefetch.gInst().addFirst(() => this.fetchOverlay());
  }

  /**
   * Reconnects: at once if the game was connected, or after a pause if an attempt has failed. When `BUDGET_MS` is over,
   * asks the player. Called when the connection has closed unexpectedly.
   */
  connectionLost(): void {
    const hasFailed = this.isOutage;
    if (!hasFailed && StateMgr.gInst().isCurState(EStateGroup.main)) callCtrlGroup('startAutoConnect');
    this.isOutage = true;
    if (ViewMgr.gInst().isUpViewVisible('disconnectUi')) return;
    this.budgetEnd ??= clock.now() + BUDGET_MS;
    if (clock.now() >= this.budgetEnd) this.showDisconnect();
    else if (hasFailed) this.nextAttempt = clock.after(pause(), () => this.reconnectServer());
    else this.reconnectServer();
  }

  /** Starts an attempt to reconnect. An earlier attempt that still hangs is ended. */
  reconnectServer(): void {
    ViewMgr.gInst().closeUpView('disconnectUi');
    ViewMgr.gInst().showUpView('reconnectUi');
    if (!this.fallback?.isRunning) this.fallback = clock.after(FALLBACK_MS, () => this.showDisconnect());
    this.isReconnecting = true;
    NetMgr.gInst().connectServer();
  }

  /** Ends the attempt to reconnect, but not the outage: the countdown of `FALLBACK_MS` goes on. */
  finishReconnect(): void {
    this.isReconnecting = false;
    this.budgetEnd = undefined;
    ViewMgr.gInst().closeUpView('reconnectUi');
  }

  showDisconnect(): void {
    this.fallback?.cancel();
    this.nextAttempt?.cancel();
    this.budgetEnd = undefined;
    ViewMgr.gInst().closeUpView('reconnectUi');
    ViewMgr.gInst().showUpView('disconnectUi');
  }

  /**
   * Requests everything again when the server has resumed the game, since replies and pushes may have been lost. The
   * overlay stays until everything has arrived. Otherwise players could act on an old price.
   */
  catchUp(): void {
    const views = ViewMgr.gInst();
    this.endOutage();
    // Load the overlay's own files if they are still missing. Their download may have broken off with the connection.
    this.prepare();
    fillAfresh(views.systemViews, () => {
      callCtrlGroup('finishAutoConnect');
      NetMgr.gInst().whenAnswered(() => views.closeUpView('reconnectUi'));
    });
  }

  /** Ends the outage, whether or not the connection is back. */
  end(): void {
    this.endOutage();
    ViewMgr.gInst().closeUpView('reconnectUi');
  }

  /** Loads the overlay's files, and keeps them for good. */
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
    this.nextAttempt?.cancel();
    ViewMgr.gInst().closeUpView('disconnectUi');
  }
}
