import { CtrlBase, RoleCtrl, ViewMgr } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import type { Amount } from '#items/tables';
import { GA_SHEET, type GAPage, QUICK_LEVEL_FROM, TERRACE, TRANSFORM_STARS } from './GAConst';
import type { GACtrl } from './GACtrl';
import { type Artifact, artifactOf, getLvCost } from './growth';
import { assistedBy, pagesOf, placeOf, quickLevels } from './holdings';
import { artifactKinds } from './tables';

interface Selection {
  /** An artifact of the player's, or else a kind. */
  id?: number;
  baseId?: number;
  page: GAPage;
  /** False lets the window follow its position, when another artifact is deployed there. */
  keep: boolean;
  pos?: number;
}

/** The single levels of an artifact that the server has yet to grant. */
interface Climb {
  id: number;
  /** The level to which they lead. */
  lev: number;
  /** What they leave of each item that they cost. */
  left: ReadonlyMap<number, number>;
}

/** The artifact of the main window, and the requests that change one. */
export class GAGrowth extends CtrlBase {
  private selection: Selection | undefined;
  /** The artifact that was last to leave its position. */
  private takenOff = 0;
  private climb: Climb | undefined;

  constructor(private readonly ctrl: GACtrl) {
    super();
  }

  /** An answer changes the window only while that shows the artifact: the player may have gone on to another. */
  override regNetLit(): void {
    const { ctrl } = this;
    this.onReply(31303, (reply) => {
      if (this.refused(reply)) {
        this.climb = undefined;
        return;
      }
      const { id, lev } = reply;
      const artifact = this.refresh(id);
      if (lev > 0) this.closeAsker('gAKsQhUi');
      else if (artifact && RoleCtrl.gInst().level >= QUICK_LEVEL_FROM)
        ctrl.sendEvent('EVT18', quickLevels(ctrl.holdings, artifact));
    });
    this.onAccepted(31304, ({ id }) => {
      const artifact = this.refresh(id);
      if (artifact) ctrl.showGAStRslt({ artifact });
    });
    // The window closes when its artifact has left the storage.
    this.onReply(31306, this.refused);
    this.onAccepted(31307, () => {
      this.closeAsker('gALsUi');
      if (this.selection) this.selection.keep = false;
    });
    this.onAccepted(31309, () => {
      if (this.selection?.id === this.takenOff) this.closeMainUi();
    });
    this.onAccepted(31310, ({ id }) => {
      const artifact = this.refresh(id);
      ctrl.send31301();
      if (artifact) this.showView('gAHxCgUi')?.show(artifact);
    });
    for (const command of [31311, 31312] as const) {
      this.onAccepted(command, ({ id }) => {
        this.closeAsker('gAXzLsUi');
        // One that has been taken off makes way for the artifact that it assisted.
        const assist = placeOf(ctrl.holdings, id)?.assist;
        if (this.selection?.id === id || (assist && this.selection?.id === assist.id)) this.select(id, 'xiezhen');
      });
    }
  }

  override reqDataBeforeEnter(): void {
    this.climb = undefined;
  }

  override clearCtrlState(): void {
    this.selection = this.climb = undefined;
    this.takenOff = 0;
  }

  open(selection: Selection): void {
    if (selection.baseId !== undefined && !artifactKinds.row(selection.baseId)) return;
    this.closeView('gALsSysUi');
    this.selection = selection;
    // An icon may be tapped in any dialog, and the window must come in front of that.
    ViewMgr.gInst().followLink(() => this.showView('gAMain', [GA_SHEET, TERRACE]));
    this.exeMainUi();
  }

  closeMainUi(): void {
    this.closeView('gAMain');
    this.selection = undefined;
  }

  /** Has the main window draw the selected artifact as it is now. */
  exeMainUi(): void {
    const { selection } = this;
    if (!selection || !ViewMgr.gInst().getViewByName('gAMain')) return;
    const held = this.ctrl.holdings;
    if (selection.id && !selection.keep && !placeOf(held, selection.id))
      selection.id = held.deployed.find(({ pos }) => pos === selection.pos)?.artifact.id ?? selection.id;
    const { id, baseId } = selection;
    const artifact = baseId ? artifactOf({ base_id: baseId }) : held.stored.find((each) => each.id === id);
    if (!artifact) {
      this.closeMainUi();
      return;
    }
    selection.pos = placeOf(held, artifact.id)?.pos;
    const isBarred = selection.page === 'huanxing' && artifact.star < TRANSFORM_STARS;
    if (isBarred || !(selection.page in pagesOf(held, artifact))) selection.page = 'levUp';
    this.ctrl.sendEvent('MAIN_EVT', artifact, selection.page);
  }

  /** Puts an artifact and a page into the window, if that is open. Gives the artifact. */
  select(id: number, page = this.selection?.page ?? 'levUp'): Artifact | undefined {
    if (this.selection) this.selection = { ...this.selection, id, baseId: undefined, page };
    this.exeMainUi();
    return this.ctrl.holdings.stored.find((artifact) => artifact.id === id);
  }

  /** Draws an artifact anew as long as the window shows it, and then gives it. */
  private refresh(id: number): Artifact | undefined {
    const isShown = this.selection?.id === id && ViewMgr.gInst().getViewByName('gAMain');
    return isShown ? this.select(id) : undefined;
  }

  /** Raises it to that level. */
  send31303(id: number, to_lev: number): void {
    this.snMsg(31303, { id, to_lev });
  }

  /** Raises it one level. The next one need not wait for the answer. */
  levelUp(artifact: Artifact): void {
    const { id } = artifact;
    const lev = this.foreseenLevel(artifact) + 1;
    const left = new Map(
      this.nextCost(artifact).map(({ base_id, num }) => [base_id, this.heldFor(artifact, base_id) - num]),
    );
    if (this.snAgain(31303, { id, to_lev: 0 })) this.climb = { id, lev, left };
  }

  /** What is short for the next level, once all that was asked for is paid. */
  lackingFor(artifact: Artifact): Amount | undefined {
    return this.nextCost(artifact).find(({ base_id, num }) => this.heldFor(artifact, base_id) < num);
  }

  private nextCost(artifact: Artifact): Amount[] {
    return getLvCost({ ...artifact, lev: this.foreseenLevel(artifact) });
  }

  /** The purse itself may have paid for levels that the artifact has yet to show. */
  private heldFor(artifact: Artifact, baseId: number): number {
    const left = this.foreseenLevel(artifact) > artifact.lev ? this.climb?.left.get(baseId) : undefined;
    return left ?? PropsCtrl.gInst().getOwned(baseId);
  }

  /** The level that it will have once all that was asked for is granted. */
  foreseenLevel({ id, lev }: Artifact): number {
    return this.climb?.id === id ? Math.max(lev, this.climb.lev) : lev;
  }

  /** Gives it a star. */
  send31304(id: number): void {
    this.snMsg(31304, { id });
  }

  /** Has it reborn. */
  send31306(id: number): void {
    this.snMsg(31306, { id });
  }

  /** Deploys it. */
  send31307(id: number, pos: number): void {
    if (this.snMsg(31307, { id, pos })) this.askPositions();
  }

  /** Takes it from its position, or from the one that it assists. */
  takeOff(id: number): void {
    const assisted = assistedBy(this.ctrl.holdings, id);
    if (assisted) this.sd31312(assisted.pos, 2);
    else if (this.snMsg(31309, { id })) {
      this.takenOff = id;
      this.askPositions();
    }
  }

  /** Transforms it. */
  sd31310(id: number): void {
    this.snMsg(31310, { id });
  }

  /** Makes it a position's assist. */
  sd31311(pos: number, id: number): void {
    if (this.snMsg(31311, { pos, id })) this.askPositions();
  }

  /** Removes a position's assist. `type` is 1 from the assist list and 2 from the main window. */
  sd31312(pos: number, type: 1 | 2): void {
    if (this.snMsg(31312, { pos, type })) this.askPositions();
  }

  /** Right after what changes them: asked for with its answer, they would come while the player chooses for the next one. */
  private askPositions(): void {
    this.snAgain(31301);
  }
}
