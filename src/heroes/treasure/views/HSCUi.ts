/*
 * Shows one treasure and one way to raise it, with the levels, attributes and costs that go with
 * them. The view decides nothing about the game: taps go to the `treasure` controller, which
 * answers with events. `EVT86` brings a complete page to draw, `EVT84` brings the rows of the
 * treasure list, and `EVT64` makes the view ask for its page again. Tabs, red dots and texts are
 * all indexed by `Track`, so the order of the tracks must be the same everywhere.
 */
import { assign } from '#engine/assign';
import { RoleCtrl, setComponentGray, ViewUiBase } from '#framework';
import { inShownPlaces } from '#framework/util/inShownPlaces';
import { STYLE_COLOR_LIST3 } from '#items/PropsConst';
import { writeName } from '#items/widgets/writeName';
import { playEffect } from '#render/playEffect';
import { GearEffect } from '../../equipment/GearEffect';
import { attrSteps } from '../../equipment/pieces';
import { type AttrStepRow, HSCAIt, LEVEL_KEY } from '../../equipment/widgets/HSCAIt';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { activationFloors, attrsAt, capOf, colorOf, QUICK_STEPS, TRACK_NAMES, TRACKS, Track } from '../growth';
import { type CultivationPage, LENT_REFUSALS } from '../HeroTreasure';
import { skin } from './HSCUi.skin';

/** What the button of a page does, by `Track`. */
const VERBS = ['强化', '精炼', '升级'] as const;

function rowsOf({ sealData: { base_id }, type, lev, lev2 }: CultivationPage): AttrStepRow[] {
  // At the cap `lev2` equals `lev`. The rows then get no next value, and no attributes are looked
  // up for it.
  const next = lev2 > lev ? lev2 : undefined;
  // Without role info the player counts as having passed no floors.
  const floors = RoleCtrl.gInst().getRoleInfo()?.country_pass_sum ?? 0;
  const attrs = attrSteps(attrsAt(base_id, type, lev), next ? attrsAt(base_id, type, next) : []).map((step) => {
    const needed = type === Track.destiny ? activationFloors(step.key, colorOf(base_id)) : 0;
    // With 100 floors passed, an attribute that needs 150 is marked with 150; from 150 on the mark
    // is gone. Other tracks need 0 floors and so are never marked.
    return { ...step, activateLev: floors < needed ? needed : undefined };
  });
  return [
    { key: LEVEL_KEY, title: `${TRACK_NAMES[type]}等级`, curValue: lev, nextValue: next, cap: capOf(base_id, type) },
    ...attrs,
  ];
}

/** The cultivation view, which strengthens and refines worn treasures, and raises their destiny levels. */
export class HSCUi extends ViewUiBase.of(skin) {
  private readonly treasure = HeroCtrl.gInst().treasure;

  constructor() {
    super();
    const { treasure, parts } = this;
    this.popup({ tween: parts.window, close: parts.closeBtn });
    parts.tabBar.labels = treasure.tracks.map((track) => TRACK_NAMES[track]);
    // The tab index is used as an index into `TRACKS`, although the labels come from
    // `treasure.tracks`. This holds as long as the available tracks are the first ones of
    // `TRACKS`, in the same order.
    parts.tabBar.on('change', () => this.turnTo(TRACKS[parts.tabBar.selectedIndex]), this);
    parts.sealList.on('itemTap', (row) => treasure.cHSCitem(row), this);
    parts.quickBox.on('change', () => treasure.setQuickMode(parts.quickBox.selected), this);
    this.tap(parts.actionBtn, () => treasure.cultivate());
    this.tap(parts.helpBtn, () => treasure.clickSealCultivateWenHao());
    this.aDEvtLit(treasure, 'EVT86', this.showPage);
    this.aDEvtLit(treasure, 'EVT64', () => treasure.getSealCultivateUiByType());
    this.aDEvtLit(treasure, 'EVT84', (rows) => {
      const shown = parts.sealList.items;
      // Keep the rows in their places: the order of the heroes changes with their power.
      parts.sealList.items = inShownPlaces(shown, rows, ({ seal }) => seal.id);
      // Only the first fill scrolls to the selected row. `shown` was read before the items were
      // replaced, so later updates leave the player's scroll position alone.
      if (shown.length === 0) parts.sealList.scrollToIndex(rows.findIndex(({ select }) => select));
    });
  }

  protected override onDestroy(): void {
    this.treasure.closeHeroSealCultivate();
  }

  /**
   * The attribute list returns to its top because the new page has other rows.
   */
  private turnTo(track: Track | undefined): void {
    this.treasure.getSealCultivateUiByType(track);
    this.parts.attrList.scrollToIndex(0);
  }

  private showPage(page: CultivationPage, showEff: boolean): void {
    const { parts, treasure } = this;
    const { sealData, type } = page;
    parts.tabBar.selectedIndex = type;
    // Each tab gets its own dot, so the player sees that another track can be raised without
    // opening it.
    for (const track of treasure.tracks) parts.tabBar.setRedDot(track, treasure.canRaise(sealData, track));
    parts.sealItem.updateData(sealData);
    writeName(parts.nameLabel, sealData.base_id, STYLE_COLOR_LIST3);
    parts.attrList.items = rowsOf(page);
    this.showAction(page);
    // Redraws without a raise end here; the effects below belong to a successful one.
    if (!showEff) return;
    if (type === Track.destiny) playEffect(parts.effectGroup, GearEffect.destinyUp);
    else parts.sealItem.setTween();
    // The ripple runs over the rows set above, so it has to come after the new items.
    HSCAIt.ripple(parts.attrList);
  }

  private showAction({ sealData, type, lev, lev2, cost_list, isSKsQh, isGxKs }: CultivationPage): void {
    const { costGroup, costTitle, costs, maxMark, actionBtn, red, quickBox } = this.parts;
    const verb = VERBS[type];
    maxMark.visible = lev2 === lev;
    costGroup.visible = !maxMark.visible;
    costTitle.text = `${verb}消耗`;
    costs.show(cost_list);
    // At the cap the destiny page loses its button, while strengthening and refining keep theirs.
    actionBtn.visible = costGroup.visible || type !== Track.destiny;
    // In quick mode the label counts the offered levels: from 0 to 10 it reads 升级10次. At the cap
    // the difference is 0 and `QUICK_STEPS` stands in. Otherwise the verb is spaced out, as in 精
    // 炼.
    actionBtn.label = isGxKs ? `${verb}${lev2 - lev || QUICK_STEPS}次` : [...verb].join(' ');
    setComponentGray(actionBtn, !(sealData.isDng && LENT_REFUSALS[type]));
    red.visible = this.treasure.canRaise(sealData, type);
    // The box follows the button, so it also disappears on a destiny page at the cap.
    assign(quickBox, { visible: isSKsQh && actionBtn.visible, selected: isGxKs, label: `快速${verb}` });
  }
}
