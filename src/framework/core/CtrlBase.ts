import type { EventArgs } from '#engine';
import { NetMgr } from '#net/NetMgr';
import type { NetEvent, RecvId, RecvRecord, SendArgs, SendId } from '#net/protocol';
import type { LangId } from '../config/language';
import { errorTexts } from '../global/tables';
import type { FloatItemTip } from '../ports';
import type { ViewId } from '../view/ViewConst';
import { ViewMgr } from '../view/ViewMgr';
import type { ViewOf } from '../view/viewRegistry';
import { ModelBase, type NoEvents } from './ModelBase';
import { Singleton } from './Singleton';

/** The part of a reply that says whether a request was granted. If it wasn't, `msg` or the error code says why. */
type Verdict = { res: number } & ({ msg: string } | { code: number });
type VerdictId = { [Id in RecvId]: RecvRecord<Id> extends Verdict ? Id : never }[RecvId];

/**
 * The base of every feature's controller: a single instance that keeps the state, talks to the server and opens the
 * views. The hooks run on every controller that a feature's module names, in the order of `app/ctrlGroups.ts`.
 */
export class CtrlBase<Events = NoEvents> extends Singleton {
  /**
   * Raises the controller's events. If a feature's model does more than that, override this with a class of its own.
   */
  readonly model = new ModelBase<Events>();

  getCurlModel(): this['model'] {
    return this.model;
  }

  sendEvent<Name extends keyof Events>(name: Name, ...values: EventArgs<Events[Name]>): void {
    this.model.sendEvent(name, ...values);
  }

  /** Sets the handler of a server command until the game is closed. Only the first handler of a command counts. */
  protected aNetLit<Id extends RecvId>(id: Id, handler: (event: NetEvent<Id>) => void): void {
    NetMgr.gInst().addNetEventListener(id, handler, this);
  }

  /** Like `aNetLit`, but passes the record itself. Empty and broken replies are skipped. */
  protected onReply<Id extends RecvId>(id: Id, handler: (record: RecvRecord<Id>) => void): void {
    this.aNetLit(id, ({ netData }) => {
      if (netData) handler.call(this, netData);
    });
  }

  /**
   * Like `onReply`, but only for granted requests. If the server has refused, the reason is shown and the handler is
   * not called.
   */
  protected onAccepted<Id extends VerdictId>(id: Id, handler: (record: RecvRecord<Id>) => void): void {
    this.onReply(id, (reply) => {
      if (!this.refused(reply as Verdict)) handler.call(this, reply);
    });
  }

  /** Returns whether the server has refused, and shows the reason. */
  protected refused(reply: Verdict): boolean {
    if (reply.res !== 0) return false;
    const reason = 'msg' in reply ? reply.msg : errorTexts.row(reply.code);
    if (reason) this.showTips(reason);
    return true;
  }

  /** Shows the reason why something can't be done, and returns true. Without a reason, it returns false. */
  protected turnsAway(reason: string | undefined): boolean {
    if (reason) this.showTips(reason);
    return Boolean(reason);
  }

  /**
   * Sends a request, and returns whether it was sent. Nothing is sent while the connection is down, or while an equal
   * request is still under way.
   */
  protected snMsg<Id extends SendId>(id: Id, ...record: SendArgs<Id>): boolean {
    return NetMgr.gInst().sendMsg(id, ...record);
  }

  /**
   * Like `snMsg`, but also sends a request while an equal one is under way: for a held button, where each repeat
   * counts.
   */
  protected snAgain<Id extends SendId>(id: Id, ...record: SendArgs<Id>): boolean {
    return NetMgr.gInst().sendAgain(id, ...record);
  }

  /** Whether the server is still working on a request with one of these ids, whatever its fields. */
  isUnderWay(...ids: SendId[]): boolean {
    return ids.some((id) => NetMgr.gInst().isUnderWay(id));
  }

  /**
   * In a reply handler: whether the player is still on the screen, dialog or tab that sent the request. If not, update
   * the state, but don't open anything.
   */
  get isAwaited(): boolean {
    return NetMgr.gInst().since.isThere;
  }

  /**
   * In a reply handler: whether the player is still in the same place and hasn't pressed anything since the request. If
   * not, don't change what the player may have chosen meanwhile.
   */
  get isUntouched(): boolean {
    const { isThere, isIdle } = NetMgr.gInst().since;
    return isThere && isIdle;
  }

  /**
   * Opens a view once its files have loaded (`resList`, below "assets/ui/"). Returns undefined while they are loading.
   */
  showView<Id extends ViewId>(id: Id, resList?: readonly string[]): ViewOf<Id> | undefined {
    return ViewMgr.gInst().showView(id, resList);
  }

  /** Like `showView`, for a view that the game can't go on without. It opens even if its files fail to load. */
  showOwedView<Id extends ViewId>(id: Id, resList: readonly string[]): ViewOf<Id> | undefined {
    return ViewMgr.gInst().showOwedView(id, resList);
  }

  closeView(id: ViewId): void {
    ViewMgr.gInst().closeView(id);
  }

  /**
   * In a reply handler: closes the dialog that sent the request. If the player has opened that dialog anew meanwhile,
   * it stays open.
   */
  closeAsker(id: ViewId): void {
    const { asker } = NetMgr.gInst().since;
    if (!asker || asker === ViewMgr.gInst().getViewByName(id)) this.closeView(id);
  }

  /** Opens a view above all others. */
  showUpView<Id extends ViewId>(id: Id): ViewOf<Id> | undefined {
    return ViewMgr.gInst().showUpView(id);
  }

  closeUpView(id: ViewId): void {
    ViewMgr.gInst().closeUpView(id);
  }

  protected showTips(tip: string | FloatItemTip): void {
    ViewMgr.gInst().showTips(tip);
  }

  /** Shows a language text as a floating tip. */
  protected shLang(id: LangId): void {
    ViewMgr.gInst().showLangTips(id);
  }

  /** Hook: register the reply handlers. */
  regNetLit(): void {}

  /** Hook: request the feature's state. Runs when the player enters the game, after a reconnect and at midnight. */
  reqDataBeforeEnter(): void {}

  /** Hook: reset all state, since the player is leaving the game. */
  clearCtrlState(): void {}

  /** Hook: the connection was lost, and the client begins to reconnect. */
  startAutoConnect(): void {}

  /** Hook: the client has reconnected. The first requests have been answered, and the open views are up to date. */
  finishAutoConnect(): void {}

  /** Hook: the player tapped a tab of the feature's tabbed window. */
  pageSelect(_index: number): void {}
}
