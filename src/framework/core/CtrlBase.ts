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

/** What a reply says of its request: whether it was granted, and why not, in words or as the code of a text. */
type Verdict = { res: number } & ({ msg: string } | { code: number });
type VerdictId = { [Id in RecvId]: RecvRecord<Id> extends Verdict ? Id : never }[RecvId];

/**
 * A feature's single instance: it keeps the state, talks to the server and opens the views.
 * The hooks are called on every controller that a feature's module names, in the order of `app/ctrlGroups.ts`.
 */
export class CtrlBase<Events = NoEvents> extends Singleton {
  /** A feature whose model is more than its events puts its own here. */
  readonly model = new ModelBase<Events>();

  getCurlModel(): this['model'] {
    return this.model;
  }

  sendEvent<Name extends keyof Events>(name: Name, ...values: EventArgs<Events[Name]>): void {
    this.model.sendEvent(name, ...values);
  }

  /** Handles a server command for the rest of the run. The first handler of a command keeps it. */
  protected aNetLit<Id extends RecvId>(id: Id, handler: (event: NetEvent<Id>) => void): void {
    NetMgr.gInst().addNetEventListener(id, handler, this);
  }

  /** `aNetLit` for a handler that wants the record and has nothing to do when a reply is empty or broken. */
  protected onReply<Id extends RecvId>(id: Id, handler: (record: RecvRecord<Id>) => void): void {
    this.aNetLit(id, ({ netData }) => {
      if (netData) handler.call(this, netData);
    });
  }

  /** `onReply` for what the server has granted. A refusal shows its reason, and the handler never hears of it. */
  protected onAccepted<Id extends VerdictId>(id: Id, handler: (record: RecvRecord<Id>) => void): void {
    this.onReply(id, (reply) => {
      if (!this.refused(reply as Verdict)) handler.call(this, reply);
    });
  }

  /** Shows the reason of a refusal, and tells whether the reply was one. */
  protected refused(reply: Verdict): boolean {
    if (reply.res !== 0) return false;
    const reason = 'msg' in reply ? reply.msg : errorTexts.row(reply.code);
    if (reason) this.showTips(reason);
    return true;
  }

  /** Says why something can't be done, if there is a reason, and tells whether there was one. */
  protected turnsAway(reason: string | undefined): boolean {
    if (reason) this.showTips(reason);
    return Boolean(reason);
  }

  /** Sends a request and tells whether it left: it does not without a connection, or while the same is under way. */
  protected snMsg<Id extends SendId>(id: Id, ...record: SendArgs<Id>): boolean {
    return NetMgr.gInst().sendMsg(id, ...record);
  }

  /** The same for what is meant as often as it is asked for, as by a held button: it leaves also while it is under way. */
  protected snAgain<Id extends SendId>(id: Id, ...record: SendArgs<Id>): boolean {
    return NetMgr.gInst().sendAgain(id, ...record);
  }

  /** Whether the server has yet to deal with a request of one of these commands, whatever its fields. */
  isUnderWay(...ids: SendId[]): boolean {
    return ids.some((id) => NetMgr.gInst().isUnderWay(id));
  }

  /**
   * In a reply handler: whether the player still is where this was asked for. If not, the reply changes the state, but opens
   * nothing.
   */
  get isAwaited(): boolean {
    return NetMgr.gInst().since.isThere;
  }

  /** The same, and nothing has been pressed since. If not, the reply takes back no choice that the player may have made. */
  get isUntouched(): boolean {
    const { isThere, isIdle } = NetMgr.gInst().since;
    return isThere && isIdle;
  }

  /** Opens a view after loading `resList` (files below "assets/ui/"). Gives nothing while those still load. */
  showView<Id extends ViewId>(id: Id, resList?: readonly string[]): ViewOf<Id> | undefined {
    return ViewMgr.gInst().showView(id, resList);
  }

  /** `showView` for a view without which the game would not go on. It opens even when its files can't be had. */
  showOwedView<Id extends ViewId>(id: Id, resList: readonly string[]): ViewOf<Id> | undefined {
    return ViewMgr.gInst().showOwedView(id, resList);
  }

  closeView(id: ViewId): void {
    ViewMgr.gInst().closeView(id);
  }

  /** In a reply handler: closes a dialog that has asked for this, but not one that has been opened since. */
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

  /** Hook: register the reply handlers, on a fresh connection. */
  regNetLit(): void {}

  /** Hook: ask for the feature's state, on entering the game and again after a reconnect. */
  reqDataBeforeEnter(): void {}

  /** Hook: forget the account's state, on leaving the game. */
  clearCtrlState(): void {}

  /** Hook: the connection dropped and a reconnect begins. */
  startAutoConnect(): void {}

  /** Hook: the reconnect succeeded, the first requests are answered again and the open views are up to date. */
  finishAutoConnect(): void {}

  /** Hook: the player tapped a tab of the feature's tabbed window. */
  pageSelect(_index: number): void {}
}
