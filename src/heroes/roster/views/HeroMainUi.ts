/*
 * Shows one hero on the stage beside the page of the selected tab. EVT23 brings the hero to show,
 * EVT26 makes the window look up its current hero again, and EVT64 renews the red dots and the
 * selected page's goods. Both hero events lead to `show`, which redraws the stage, works out the
 * tabs and hands over to `selectTab`. Button handlers and redraws rely on the hero that `show`
 * stored last.
 */
import { type DisplayObject, Tween } from '#engine';
import { assign } from '#engine/assign';
import { discard, discardChildren, type GuideStep, RoleCtrl, ViewMgr, ViewUiBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { playEffect } from '#render/playEffect';
import { findByPath, Label } from '#ui';
import { attrChanges } from '../../growth/attributes';
import { getSkinList } from '../../skin/tables';
import { HeroEffect } from '../../widgets/HeroEffect';
import { HeroCtrl } from '../HeroCtrl';
import type { Attr, HeroData } from '../HeroData';
import type { HeroTabKey } from '../HeroPart';
import { heroPort } from '../heroPort';
import { heroStrategies } from '../tables';
import { skin } from './HeroMainUi.skin';
import type { HeroPage } from './HeroPage';
import { type HeroTab, heroTabs } from './heroTabs';
import { fitToStage, showOnStage } from './showOnStage';

/**
 * The height at which attribute changes float, from the bottom of the stage. There the power popup never covers them.
 */
const FLOAT = { from: 70, to: 120, ms: 1500 };
/**
 * The time for one fade, so a full blink out and back takes 2000 ms.
 */
const BLINK_MS = 1000;

/** The hero's main window: the hero on a stage, and a tab for each way in which it can grow. */
export class HeroMainUi extends ViewUiBase.of(skin) {
  private readonly ctrl = HeroCtrl.gInst();
  /**
   * Pages are created when first selected, then hidden rather than discarded while their tab
   * exists. The two `starupui` tabs have one key and therefore share a page.
   */
  private readonly pages = new Map<HeroTabKey, HeroPage>();
  private tabs: HeroTab[] = [];
  private selected: HeroTabKey = 'infoui';
  private hero: HeroData | undefined;
  /**
   * The hero as it was before the attribute changes that are floating up now. Several replies, as for a whole set of
   * gear, are shown as one change.
   */
  private toldFrom: HeroData | undefined;

  constructor() {
    super();
    const { ctrl, parts } = this;
    this.tap(parts.closeBtn, this.onHide);
    this.tap(parts.leftBtn, () => this.walk(-1));
    this.tap(parts.rightBtn, () => this.walk(1));
    this.tapWithHero(parts.attrBtn, (hero) => ctrl.openHeroAttrbuteShowUi(hero));
    this.tapWithHero(parts.strategyBtn, ({ base_id }) => ctrl.handbook.openHInstUi(base_id));
    // Sends the opposite state: 0 for a locked hero, whose status is 1, and 1 for any other.
    this.tapWithHero(parts.lockBtn, ({ id, lock_status }) => ctrl.send20014(id, lock_status === 1 ? 0 : 1));
    this.tapWithHero(parts.resetBtn, (hero) => ctrl.sacrifice.opRsetUi(hero));
    this.tapWithHero(parts.skinBtn, ({ base_id }) => ctrl.skin.openSkinUi(base_id));
    this.tapWithHero(parts.soulBtn, (hero) => ctrl.soul.opAS(hero));
    this.setUpSharing();
    this.setUpTabArrows();
    this.aDEvtLit(ctrl, 'EVT23', this.show);
    this.aDEvtLit(ctrl, 'EVT26', this.refresh);
    this.aDEvtLit(ctrl, 'EVT64', () => {
      // Hidden pages are skipped, since they get the hero again through `showHero` when selected.
      this.pages.get(this.selected)?.updateGoods?.();
      parts.soulRed.visible = ctrl.soul.sASRed;
      this.drawTabs();
    });
  }

  protected override onDestroy(): void {
    this.ctrl.closeHeroUi();
  }

  /** Finds the part that a tutorial step points to. The first name in the step's path stands for a page. */
  protected override guideTarget({ targetPath }: GuideStep): DisplayObject | undefined {
    if (targetPath === 'closeBtn') return this.parts.closeBtn;
    // Must be caught before the split below, which would look for a `tabBtn` inside the equipment
    // page.
    if (targetPath === 'HeroEquip_tabBtn') {
      return this.parts.tabList.rowAt(this.tabs.findIndex(({ key }) => key === 'equipui'))?.parts.tabBtn;
    }
    const [first, ...names] = targetPath.split('_');
    const page = this.pages.get(first === 'HeroEquip' ? 'equipui' : 'infoui');
    const target = page?.visible ? findByPath(page, names) : undefined;
    // If the level-up button is hidden, point to the stage-up button, which takes its place at the level cap.
    return page && target?.visible === false ? findByPath(page, ['group', 'stageUpBtn']) : target;
  }

  /**
   * Reads the hero at the time of the tap, so handlers wired once act on whichever hero is shown
   * by then.
   */
  private tapWithHero(button: DisplayObject, act: (hero: HeroData) => unknown): void {
    this.tap(button, () => {
      if (this.hero) act(this.hero);
    });
  }

  /**
   * Leaves `hero` unchanged. The window switches only when `show` receives the other hero.
   */
  private walk(step: -1 | 1): void {
    const id = this.ctrl.neighbourId(step);
    if (id !== undefined) this.ctrl.send20001(id);
  }

  private setUpSharing(): void {
    const { shareBtn, shareGroup, worldBtn, guildBtn, crossBtn } = this.parts;
    this.tap(shareBtn, () => {
      shareGroup.visible = !shareGroup.visible;
    });
    for (const [button, audience] of [
      [worldBtn, 'world'],
      [guildBtn, 'guild'],
      [crossBtn, 'allServers'],
    ] as const) {
      this.tap(button, () => {
        shareGroup.visible = false;
        if (this.hero) heroPort.share(this.hero.id, audience);
      });
    }
  }

  private setUpTabArrows(): void {
    const { tabList, upArrow, downArrow } = this.parts;
    tabList.scroller?.on('change', this.drawTabArrows, this);
    for (const arrow of [upArrow, downArrow]) {
      // Blinking changes only `alpha`, so it doesn't interfere with `drawTabArrows`, which sets
      // `visible`.
      Tween.of(arrow, { loop: true }).to({ alpha: 0 }, BLINK_MS).to({ alpha: 1 }, BLINK_MS);
    }
  }

  override resize(width: number, height: number): void {
    super.resize(width, height);
    // The figure's scale follows from the stage height, so it is set after the resize. A height of
    // 546 gives (546 - 206) / 170 = 2, and from 716 upwards it stays at 3.
    fitToStage(this.parts);
  }

  private drawTabArrows(): void {
    const { tabList, upArrow, downArrow } = this.parts;
    const { scrollY = 0, maxScrollY = 0 } = tabList.scroller ?? {};
    // With a `maxScrollY` of 200, position 0 shows only the down arrow, 200 only the up arrow, and
    // 90 neither. A list that fits shows none.
    upArrow.visible = maxScrollY > 0 && scrollY >= maxScrollY;
    downArrow.visible = maxScrollY > 0 && scrollY <= 0;
  }

  /**
   * Compares the stored hero with the controller's current one. This needs a changed hero to be a
   * new object: if the old one were altered in place, both would be equal and no change would be
   * noticed.
   */
  private refresh(): void {
    const before = this.hero;
    const hero = before && this.ctrl.getHeroDataByHeroId(before.id);
    // Close the window if the hero is gone. A link may have led the player to a screen on which the hero was used up.
    if (before && !hero && this.ctrl.getHeroData()) this.onHide();
    if (!before || !hero) return;
    this.show(hero);
    if (hero.lev > before.lev) {
      discardChildren(this.parts.effectGroup);
      playEffect(this.parts.effectGroup, HeroEffect.levelUp, { scale: 2 });
    }
    // Tests against `before`, not `toldFrom`, so a refresh that changes no attribute doesn't
    // restart a running animation.
    if (attrChanges(before.attr_list, hero.attr_list).length === 0) return;
    // If an attribute goes from 100 to 110 and then to 125 while the first change still floats,
    // the second shows +25, not +15.
    if (this.toldFrom?.id !== hero.id) this.toldFrom = before;
    this.floatChanges(attrChanges(this.toldFrom.attr_list, hero.attr_list));
  }

  private show(hero: HeroData): void {
    const { ctrl, parts } = this;
    const isLocked = hero.lock_status === 1;
    const roleLevel = RoleCtrl.gInst().level;
    this.hero = hero;
    showOnStage(parts, hero);
    parts.leftBtn.visible = ctrl.neighbourId(-1) !== undefined;
    parts.rightBtn.visible = ctrl.neighbourId(1) !== undefined;
    parts.lockBtn.icon = isLocked ? 'wj_icon_suoding' : 'wj_icon_jiesuo';
    parts.lockBtn.label = isLocked ? '已锁定' : '未锁定';
    parts.strategyBtn.visible = heroStrategies.row(hero.base_id) !== undefined;
    parts.skinBtn.visible = getSkinList(hero.base_id).length > 0;
    parts.soulRed.visible = ctrl.soul.sASRed;

    // Tabs with a `refusal` stay in the list, and tapping them shows the reason.
    this.tabs = heroTabs().filter(({ from = 0, has }) => roleLevel >= from && (!has || has(hero)));
    for (const [key, page] of this.pages) {
      if (this.tabs.some((tab) => tab.key === key)) continue;
      this.pages.delete(key);
      discard(page);
    }
    // The selected tab survives a change of hero if the new hero has it and isn't refused.
    // Otherwise the first tab is selected.
    const kept = this.tabs.find(({ key, refusal }) => key === this.selected && !refusal?.(hero));
    this.selectTab(kept ?? this.tabs[0], hero);
  }

  private selectTab(tab: HeroTab | undefined, hero: HeroData): void {
    if (!tab) return;
    const page = this.pages.get(tab.key) ?? assign(new tab.page(), { left: 0, right: 0, top: 0, bottom: 0 });
    if (!page.parent) this.parts.pageGroup.addChild(page);
    this.pages.set(tab.key, page);
    this.selected = tab.key;
    for (const each of this.pages.values()) each.visible = each === page;
    // The key differs whenever the tab, hero, star or `wakeLev` does, as in "infoui,7,5,0". It is
    // set before the page draws the hero.
    this.ctrl.materials.beginFor([tab.key, hero.id, hero.star, hero.wakeLev].join());
    page.showHero(hero);
    this.drawTabs();
  }

  private drawTabs(): void {
    const { hero } = this;
    if (!hero) return;
    // The callbacks hold on to this hero, so the rows are rebuilt each time `show` brings a new
    // one.
    this.parts.tabList.items = this.tabs.map((tab) => ({
      tabName: tab.art,
      extraData: tab.key,
      isVisible: true,
      isSelect: tab.key === this.selected,
      isRedVisible: this.ctrl.reds.getPageRed(tab.key, hero),
      clickCb: () => {
        const refusal = tab.refusal?.(hero);
        if (refusal) ViewMgr.gInst().showTips(refusal);
        else this.selectTab(tab, hero);
      },
    }));
    // The arrows depend on the scroll range, which must first reflect the new rows.
    this.layoutNow();
    this.drawTabArrows();
  }

  private floatChanges(changes: Attr[]): void {
    const { attrFloats } = this.parts;
    discardChildren(attrFloats);
    for (const { key, value } of changes) {
      // Only a gain needs a sign added: 12 becomes "+12", while -5 already has its minus.
      const line = new Label(`${AttrNameConst.GETATTRNAME(key)}：${value > 0 ? '+' : ''}${value}`);
      attrFloats.addChild(
        assign(line, { style: 'newfontStyle81', fontSize: 26, color: value > 0 ? 0x8bff70 : 0xce4848 }),
      );
    }
    // Without this, an earlier animation could finish midway through the new one, removing its
    // lines and clearing `toldFrom`.
    Tween.remove(attrFloats);
    // The squared easing starts slowly, which keeps the text readable: halfway through, only a
    // quarter of the way is done, at height 82.5 and alpha 0.75.
    Tween.of(attrFloats)
      .set({ bottom: FLOAT.from, alpha: 1 })
      .to({ bottom: FLOAT.to, alpha: 0 }, FLOAT.ms, (time) => time ** 2)
      .call(() => {
        discardChildren(attrFloats);
        this.toldFrom = undefined;
      });
  }
}
