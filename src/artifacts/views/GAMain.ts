/*
 * Shows one artifact with its tabs, its buttons and the selected page, driven by the controller's
 * events. `MAIN_EVT` brings an artifact and a page to `show`, which redraws the window from the
 * current holdings and binds the buttons to that artifact. A tap on a tab or arrow doesn't switch
 * anything here; it asks `growth.select` for the change. `EVT18` brings levels for the quick
 * buttons, which vanish after three seconds or at the next press.
 */
import type { DisplayObject } from '#engine';
import { assign } from '#engine/assign';
import { ViewMgr, ViewUiBase } from '#framework';
import { markRed } from '#ui';
import { GAConst, type GAPage, GAText, TRANSFORM_STARS } from '../GAConst';
import { GACtrl } from '../GACtrl';
import type { Artifact } from '../growth';
import { assistedBy, type Holdings, hasBetter, pagesOf, placeOf } from '../holdings';
import { skin } from './GAMain.skin';
import { writeArtifactName } from './pieces';

/**
 * The keys of the tabs, and with `Page` appended the names of the page widgets in the skin.
 */
const PAGES: readonly GAPage[] = ['levUp', 'starUp', 'huanxing', 'xiezhen'];
const QUICK_MS = 3000;

/** The main window of an artifact: all pages if the player owns it, and otherwise only the level page. */
export class GAMain extends ViewUiBase.of(skin) {
  private readonly ctrl = GACtrl.gInst();
  private artifact: Artifact | undefined;
  /**
   * Does nothing until the first timer is set, so `offerLevels` can call it without a check.
   */
  private stopQuickTimer = () => {};

  constructor() {
    super();
    this.tap(this.parts.backBtn, () => this.ctrl.growth.closeMainUi());
    this.aDEvtLit(this.ctrl, 'MAIN_EVT', this.show);
    this.aDEvtLit(this.ctrl, 'EVT18', this.offerLevels);
  }

  private show(artifact: Artifact, page: GAPage): void {
    const { parts } = this;
    const held = this.ctrl.holdings;
    this.artifact = artifact;
    writeArtifactName(parts.nameLabel, artifact);
    parts.levLabel.text = `${artifact.lev}级`;
    parts.stars.visible = artifact.id > 0;
    parts.stars.show(artifact.star);
    // The page for `huanxing` compares two looks and needs the pair; the other pages use the
    // single figure. The figures of the hidden arrangement are given `undefined` below.
    parts.pair.visible = page === 'huanxing';
    parts.alone.visible = !parts.pair.visible;
    parts.figure.show(parts.alone.visible ? artifact : undefined);
    parts.before.show(parts.pair.visible ? artifact : undefined);
    // A copy with `isHx` set, so the preview doesn't alter the artifact itself.
    parts.after.show(parts.pair.visible ? { ...artifact, isHx: true } : undefined);
    this.showButtons(artifact, held);

    // This record has two uses: a key that is present makes the tab visible, and its value decides
    // the red mark.
    const reds = pagesOf(held, artifact);
    for (const key of PAGES) {
      assign(parts[key], { visible: key in reds, selected: key === page });
      markRed(parts[key], reds[key] ?? false);
      this.onPress(parts[key], () => this.selectTab(artifact, key));
      parts[`${key}Page`].visible = key === page;
    }
    // Only the selected page is filled. The others were hidden in the loop and get their data when
    // they are selected.
    parts[`${page}Page`].show(artifact, held, reds[page] ?? false);
  }

  private showButtons({ id }: Artifact, held: Holdings): void {
    const { ctrl, parts } = this;
    const place = placeOf(held, id);
    // True for an artifact that holds a position or assists one. Both can be taken off, and
    // neither can be reborn; changing is offered only for a position.
    const serves = Boolean(place ?? assistedBy(held, id));
    parts.posLabel.visible = place !== undefined;
    parts.posLabel.text = `${place?.pos ?? ''}位`;
    parts.mark.visible = parts.takeOffBtn.visible = serves;
    parts.markLabel.text = place ? '已上阵' : '协阵中';
    parts.changeBtn.visible = place !== undefined;
    markRed(parts.changeBtn, place !== undefined && hasBetter(held, place.pos));
    parts.rebirthBtn.visible = id > 0;
    this.onPress(parts.changeBtn, () => {
      if (place) ctrl.openLsUi(place.pos);
    });
    this.onPress(parts.takeOffBtn, () => ctrl.growth.takeOff(id));
    this.onPress(parts.rebirthBtn, () => {
      if (serves) ViewMgr.gInst().showTips('已上阵的神器无法进行重生');
      else if (this.artifact) ctrl.showView('gARslt')?.show(this.artifact);
    });
    for (const [button, step] of [
      [parts.leftBtn, -1],
      [parts.rightBtn, 1],
    ] as const) {
      // Steps through the deployed artifacts without wrapping round: at index 0 the left step
      // reads index -1, which is `undefined`, and the button hides. An artifact without a position
      // has no neighbours, so both arrows hide.
      const neighbour = place && held.deployed[held.deployed.indexOf(place) + step];
      button.visible = neighbour !== undefined;
      this.onPress(button, () => {
        if (neighbour) ctrl.growth.select(neighbour.artifact.id);
      });
    }
  }

  /**
   * Tests the conditions of a page before asking for it: `xiezhen` needs enough deployed
   * artifacts, `huanxing` enough stars, and a failed test shows a tip and leaves the page as it
   * is. An artifact with an id of 0 or less isn't owned, so nothing is requested.
   */
  private selectTab({ id, star }: Artifact, page: GAPage): void {
    const tips = ViewMgr.gInst();
    if (page === 'xiezhen' && this.ctrl.holdings.deployed.length < GAConst.MPOS_SGC)
      tips.showLangTips(GAText.needsSixDeployed);
    else if (page === 'huanxing' && star < TRANSFORM_STARS) tips.showLangTips(GAText.needsThreeStars);
    else if (id > 0) this.ctrl.growth.select(id, page);
  }

  /** Like `tap`, but also hides the quick-level buttons. */
  private onPress(button: DisplayObject, action: () => unknown): void {
    // Hides the buttons before the action, so that levels offered as a result of the action aren't
    // hidden again.
    this.tap(button, () => {
      this.offerLevels([]);
      action();
    });
  }

  private offerLevels(levels: number[]): void {
    const { quickGroup, quickBtn } = this.parts;
    // Stops the earlier timer first, or it would hide the new offer before its three seconds are
    // over.
    this.stopQuickTimer();
    quickGroup.visible = levels.length > 0;
    if (!quickGroup.visible) return;
    this.stopQuickTimer = this.after(QUICK_MS, () => this.offerLevels([]));
    for (const [index, button] of quickBtn.entries()) {
      // Buttons without a level are hidden: for `[20]` the first reads `升至20级` and the second
      // disappears.
      const level = levels[index] ?? 0;
      button.visible = level > 0;
      button.label = `升至${level}级`;
      this.onPress(button, () => {
        if (this.artifact) this.ctrl.showView('gAKsQhUi')?.show(this.artifact, level);
      });
    }
  }
}
