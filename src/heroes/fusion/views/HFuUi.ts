/*
 * Lays out one screen with two modes, fusion and conversion, and keeps its list, bench, cost and
 * action button in step with the current mode. Taps go to the fusion controller, which answers
 * with events: a pick flies a card to the bench and fills it on landing, and a material change
 * redraws it. Switching the mode clears the controller's data first, then the screen, then selects
 * the first realm tab.
 */
import { openPlace, setComponentGray, ViewMgr, ViewUiBase } from '#framework';
import { ItemCost } from '#items/widgets/ItemCost';
import {
  button,
  defineSkin,
  emptyNote,
  group,
  picture,
  redDot,
  roundButton,
  row,
  screenFrame,
  spacer,
  tabStrip,
  widget,
} from '#ui';
import type { MaterialNode } from '../../growth/materials';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { sourceOf } from '../../roster/sheets';
import { FLIGHT_MS, flyCard } from '../../widgets/fly';
import { heroGrid } from '../../widgets/heroGrid';
import { RealmTabs } from '../../widgets/RealmTabs';
import { conversionRow } from '../fuseRules';
import {
  CONVERSION,
  FUSION_STAGE,
  type FuseEntry,
  type FuseMode,
  FuseTip,
  hFViewDtType,
  isOwned,
} from '../HeroFuseConst';
import { HeroFuseCtrl } from '../HeroFuseCtrl';
import { ConversionBench } from './ConversionBench';
import { FusionBench } from './FusionBench';
import { HFuIRdr } from './HFuIRdr';

/**
 * Both benches fill the same group, so exactly one of them must be visible at a time. The flying
 * card gets a layer of its own outside the frame, which takes no touches.
 */
const skin = defineSkin(
  'herofuse/HFuUiSk',
  screenFrame(
    {
      title: '铜雀台',
      close: 'closeBtn',
      gap: 4,
      footer: row(
        { width: '100%', align: 'start' },
        tabStrip('tabGroup', ['武将融合', '武将转化'], { kind: 'strip' }),
        spacer(),
        row(
          { height: 76 },
          row(
            'pillGroup',
            widget('pills', ItemCost, { mode: 'owned' }),
            roundButton('goAddBtn', 'add', { scale: 0.8 }),
          ),
          roundButton('helpBtn', 'help'),
        ),
      ),
    },
    group(
      { width: 672, height: 440 },
      picture(sourceOf(FUSION_STAGE), { fill: true }),
      widget('fusion', FusionBench, { fill: true }),
      widget('conversion', ConversionBench, { fill: true }),
    ),
    row(
      { width: 656, height: 80 },
      widget('realms', RealmTabs, { scale: 0.84 }),
      spacer(),
      widget('cost', ItemCost, { mode: 'need' }),
      group('actionGroup', button('actionBtn', '', { tone: 'primary' }), redDot('readyImg')),
    ),
    heroGrid('list', HFuIRdr),
    emptyNote('empty', `没有${CONVERSION.lowestStar}星及以上的武将`, { bottom: 64 }),
  ),
  group('flyGroup', { fill: true, touchable: false }),
);

/** The Bronze Sparrow Terrace, where heroes are fused and converted. */
export class HFuUi extends ViewUiBase.of(skin) {
  private readonly ctrl = HeroFuseCtrl.gInst();
  private viewType: FuseMode = hFViewDtType.fuse;
  /**
   * Stops the pending landing of a flying card. It stays set after the landing, so it may also be
   * called when the timer has already run.
   */
  private cancelLanding: (() => void) | undefined;

  constructor() {
    super();
    const { ctrl } = this;
    const { closeBtn, helpBtn, goAddBtn, actionBtn, tabGroup, realms, list, pills } = this.parts;
    this.tap(closeBtn, this.onHide);
    this.tap(helpBtn, () => ctrl.showHelp(this.viewType));
    this.tap(goAddBtn, () => openPlace('weekGifts'));
    // The mode is read at the time of the tap, because one button serves both modes.
    this.tap(actionBtn, () => (this.isFusion ? ctrl.send20006() : ctrl.cliTranBtn()));
    pills.show({ base_id: CONVERSION.pill, num: 0 });

    const [, conversionTab] = tabGroup.tabs;
    if (conversionTab) setComponentGray(conversionTab, ctrl.isConversionOpen);
    // Tab 0 can be selected at any time; the other is refused with a tip while conversion is
    // closed.
    tabGroup.canSelect = (index) => {
      const isOpen = index === 0 || ctrl.isConversionOpen;
      if (!isOpen) ViewMgr.gInst().showTips(FuseTip.closed);
      return isOpen;
    };
    tabGroup.on('change', (index) => this.switchMode(index === 0 ? hFViewDtType.fuse : hFViewDtType.tran), this);
    tabGroup.selectedIndex = 0;
    realms.onSelect = () => {
      this.listEntries();
      list.scrollToIndex(0);
    };

    this.aDEvtLit(ctrl, 'EVT3', this.showPick);
    this.aDEvtLit(ctrl, 'EVT6', this.showMaterial);
    this.aDEvtLit(ctrl, 'EVT12', this.reset);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT26', () => {
      this.listEntries();
      this.showMaterial();
    });
    this.switchMode(hFViewDtType.fuse);
  }

  protected override onDestroy(): void {
    this.ctrl.cloHFuUi();
  }

  private get isFusion(): boolean {
    return this.viewType === hFViewDtType.fuse;
  }

  private get bench() {
    return this.isFusion ? this.parts.fusion : this.parts.conversion;
  }

  /**
   * The mode must be stored first, since the visibility, the label and the reset below all read
   * it. The realm selection comes last: the list for the new mode is filled through `onSelect`.
   */
  private switchMode(mode: FuseMode): void {
    const { fusion, conversion, pillGroup, actionBtn, realms } = this.parts;
    this.viewType = mode;
    this.ctrl.clearData();
    fusion.visible = this.isFusion;
    conversion.visible = pillGroup.visible = !this.isFusion;
    actionBtn.label = this.isFusion ? '融 合' : '转 化';
    this.reset();
    realms.select(0);
  }

  private reset(): void {
    const { fusion, conversion, cost, actionGroup } = this.parts;
    // Without this, a card still in flight would put its hero on the bench after the bench has
    // been emptied.
    this.cancelLanding?.();
    fusion.reset();
    conversion.reset();
    cost.show(undefined);
    // In fusion the button shows even before a pick; in conversion it appears only once a hero is
    // picked.
    actionGroup.visible = this.isFusion;
    this.showMaterial();
  }

  private listEntries(): void {
    const { list, realms, empty } = this.parts;
    list.items = this.ctrl.gHFuseData(this.viewType, realms.realm);
    empty.visible = list.items.length === 0;
  }

  private showPick(entry: FuseEntry, nodes: MaterialNode[]): void {
    const { list, flyGroup, cost, actionGroup } = this.parts;
    // Clear the old material first. Otherwise the player could tap it while the card of the newly selected hero is
    // still flying.
    this.reset();
    // If the list has no row for the entry, the flight starts from the list itself.
    flyCard(entry, flyGroup, list.rowAt(list.items.indexOf(entry)) ?? list, this.bench.podium);
    cost.show(isOwned(entry) ? conversionRow(entry)?.loss[0] : undefined);
    actionGroup.visible = true;
    // The bench stays empty until the card lands. Its material is drawn again then, because the
    // earlier refresh ran on the empty bench.
    this.cancelLanding = this.after(FLIGHT_MS, () => {
      this.bench.show(entry, nodes);
      this.showMaterial();
    });
  }

  private showMaterial(): void {
    const { choice } = this.ctrl;
    this.bench.refresh();
    // Each slot must hold its full number: with 2 needed and 1 saved, the mark stays hidden.
    // Without a choice it is hidden too.
    const isFilled = choice?.nodes.every((node) => choice.savedFor(node).length >= node.num) ?? false;
    this.parts.readyImg.visible = this.isFusion && isFilled;
  }
}
