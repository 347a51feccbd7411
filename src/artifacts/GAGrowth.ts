import { CtrlBase, RoleCtrl, ViewMgr } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import type { Amount } from '#items/tables';
import { GA_SHEET, type GAPage, QUICK_LEVEL_FROM, TERRACE, TRANSFORM_STARS } from './GAConst';
import type { GACtrl } from './GACtrl';
import { type Artifact, artifactOf, getLvCost } from './growth';
import { assistedBy, pagesOf, placeOf, quickLevels } from './holdings';
import { artifactKinds } from './tables';

interface Selection {
  /** The id of an artifact that the player owns. For any other artifact, `baseId` is set instead. */
  id?: number;
  baseId?: number;
  page: GAPage;
  /** If false, the window switches to whichever artifact takes over this artifact's position. */
  keep: boolean;
  pos?: number;
}

/** Single-level upgrades that have been requested, but not all granted yet. */
interface Climb {
  id: number;
  /** The artifact's level once all requested upgrades are granted. */
  lev: number;
  /** How many of each cost item are left once all requested upgrades are paid. */
  left: ReadonlyMap<number, number>;
}

/** The main window of an artifact, and the requests that change artifacts. */
export class GAGrowth extends CtrlBase {
  private selection: Selection | undefined;
  /** The id of the artifact that the player last took off its position. */
  private takenOff = 0;
  private climb: Climb | undefined;

  constructor(private readonly ctrl: GACtrl) {
    super();
  }

  /**
   * Handles the replies to upgrades and moves. A reply only changes the window if the window still shows the artifact
   * concerned: the player may have moved on to another one.
   */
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
    // After a rebirth, there is nothing to close here: the artifact's window closes by itself, once the artifact has
    // left the storage.
    this.onReply(31306, this.refused);
    this.onAccepted(31307, () => {
      this.closeAsker('gALsUi');
      // From now on, the window switches to whichever artifact stands on the position.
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
        // Show the assist page of the artifact `id` again, even if the window shows the assist that has just been taken
        // off.
        const assist = placeOf(ctrl.holdings, id)?.assist;
        if (this.selection?.id === id || (assist && this.selection?.id === assist.id)) this.select(id, 'xiezhen');
      });
    }
  }

  override reqDataBeforeEnter(): void {
    // Forget the pending upgrades: after a reconnect, they get no reply any more.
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
    // Open the window in front of the dialog in which the player has tapped the artifact's icon.
    ViewMgr.gInst().followLink(() => this.showView('gAMain', [GA_SHEET, TERRACE]));
    this.exeMainUi();
  }

  closeMainUi(): void {
    this.closeView('gAMain');
    this.selection = undefined;
  }

  /** Redraws the artifact's main window with the current state of the selected artifact. */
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

  /** Shows an artifact and one of its pages in the main window, if that window is open. Returns the artifact. */
  select(id: number, page = this.selection?.page ?? 'levUp'): Artifact | undefined {
    if (this.selection) this.selection = { ...this.selection, id, baseId: undefined, page };
    this.exeMainUi();
    return this.ctrl.holdings.stored.find((artifact) => artifact.id === id);
  }

  /** Redraws the main window if it still shows this artifact. Returns the artifact only in that case. */
  private refresh(id: number): Artifact | undefined {
    const isShown = this.selection?.id === id && ViewMgr.gInst().getViewByName('gAMain');
    return isShown ? this.select(id) : undefined;
  }

  /** Raises an artifact to the level `to_lev`. */
  send31303(id: number, to_lev: number): void {
    this.snMsg(31303, { id, to_lev });
  }

  /** Raises an artifact by one level. The player can ask for the next level before the reply arrives. */
  levelUp(artifact: Artifact): void {
    const { id } = artifact;
    const lev = this.foreseenLevel(artifact) + 1;
    const left = new Map(
      this.nextCost(artifact).map(({ base_id, num }) => [base_id, this.heldFor(artifact, base_id) - num]),
    );
    if (this.snAgain(31303, { id, to_lev: 0 })) this.climb = { id, lev, left };
  }

  /** The item that is lacking for the next level, once all requested levels are paid. */
  lackingFor(artifact: Artifact): Amount | undefined {
    return this.nextCost(artifact).find(({ base_id, num }) => this.heldFor(artifact, base_id) < num);
  }

  private nextCost(artifact: Artifact): Amount[] {
    return getLvCost({ ...artifact, lev: this.foreseenLevel(artifact) });
  }

  /**
   * How many of an item the player can still spend on this artifact. While level requests are pending, don't use the
   * owned count: the server may already have deducted some of the costs.
   */
  private heldFor(artifact: Artifact, baseId: number): number {
    const left = this.foreseenLevel(artifact) > artifact.lev ? this.climb?.left.get(baseId) : undefined;
    return left ?? PropsCtrl.gInst().getOwned(baseId);
  }

  /** The artifact's level once all requested levels are granted. */
  foreseenLevel({ id, lev }: Artifact): number {
    return this.climb?.id === id ? Math.max(lev, this.climb.lev) : lev;
  }

  /** Adds a star to an artifact. */
  send31304(id: number): void {
    this.snMsg(31304, { id });
  }

  /** Turns an artifact back into a new one (a rebirth). The player gets back what its upgrades have cost. */
  send31306(id: number): void {
    this.snMsg(31306, { id });
  }

  /** Deploys an artifact at a position. */
  send31307(id: number, pos: number): void {
    if (this.snMsg(31307, { id, pos })) this.askPositions();
  }

  /** Takes an artifact off its position, or off the artifact that it assists. */
  takeOff(id: number): void {
    const assisted = assistedBy(this.ctrl.holdings, id);
    if (assisted) this.sd31312(assisted.pos, 2);
    else if (this.snMsg(31309, { id })) {
      this.takenOff = id;
      this.askPositions();
    }
  }

  /** Transforms an artifact. */
  sd31310(id: number): void {
    this.snMsg(31310, { id });
  }

  /** Makes an artifact the assist of a position. */
  sd31311(pos: number, id: number): void {
    if (this.snMsg(31311, { pos, id })) this.askPositions();
  }

  /**
   * Removes a position's assist. `type` says where the player has tapped: 1 in the assist list, 2 in the main window.
   */
  sd31312(pos: number, type: 1 | 2): void {
    if (this.snMsg(31312, { pos, type })) this.askPositions();
  }

  /**
   * Asks for the positions right after a request that changes them, without waiting for its reply. Otherwise the
   * positions on the screen would change late, while the player is already choosing an artifact for the next one.
   */
  private askPositions(): void {
    this.snAgain(31301);
  }
}
