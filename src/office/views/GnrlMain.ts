/*
 * Builds the office window, with a row of balances on top, the summon and swap pages stacked in
 * one area, and the tabs below. A tap on a tab and `SPIDX_EVT` from `GnrlCtrl` both end in
 * `clickTab`, which shows one page and hides the other. The controller keeps the number of the
 * page, so the window can be told from outside which one to open.
 */
import type { DisplayObject } from '#engine';
import { type GuideStep, ViewUiBase } from '#framework';
import { sourceOf } from '#heroes/roster/sheets';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { BASE_ID_JADE } from '#items/PropsConst';
import { ItemCost } from '#items/widgets/ItemCost';
import {
  defineSkin,
  findByPath,
  group,
  iconButton,
  repeat,
  roundButton,
  row,
  screenFrame,
  spacer,
  tabStrip,
  widget,
} from '#ui';
import { GnrlConst, OFFICE_SCENE, OfficePage } from '../GnrlConst';
import { GnrlCtrl } from '../GnrlCtrl';
import { GnrlMth } from './GnrlMth';
import { GnrlSmn } from './GnrlSmn';

/**
 * The order decides which balance each `purse` part shows, and the length decides how many parts
 * the skin creates.
 */
const CURRENCIES = [GnrlConst.ZXLID_SGC, GnrlConst.ZHYID_SGC, BASE_ID_JADE];

/**
 * Both pages are created with the window, and the swap page starts hidden. The captions of the
 * tabs must stay in the order of `OfficePage`, because the index of a tab is used as the page
 * number.
 */
const skin = defineSkin(
  'generaloffice/GnrlMainSk',
  screenFrame(
    {
      title: '将军府',
      close: 'closeBtn',
      ground: sourceOf(OFFICE_SCENE),
      gap: 4,
      footer: row(
        { width: '100%', align: 'start' },
        tabStrip('tabGroup', ['招贤纳士', '武将置换'], { kind: 'strip' }),
        spacer(),
        iconButton('shopBtn', 'jjf_icon_shangdian', '商店', { scale: 0.82 }),
      ),
    },
    row(
      { width: '100%', height: 64, gap: 12 },
      repeat('purse', CURRENCIES.length, (name) => widget(name, ItemCost, { mode: 'owned' })),
      spacer(),
      roundButton('wenhaoBtn', 'help'),
    ),
    group(
      { width: '100%', height: '100%' },
      widget('summonPage', GnrlSmn, { fill: true }),
      widget('swapPage', GnrlMth, { fill: true, visible: false }),
    ),
  ),
);

/** The window of the general's office. */
export class GnrlMain extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = GnrlCtrl.gInst();
    const { closeBtn, shopBtn, wenhaoBtn, tabGroup, purse } = this.parts;
    this.tap(closeBtn, this.onHide);
    this.tap(shopBtn, () => ctrl.openShopUi());
    this.tap(wenhaoBtn, () => ctrl.clkHelp());
    for (const [index, base_id] of CURRENCIES.entries()) {
      const balance = purse[index];
      // The widget is in "owned" mode, so `num` is no price here and stays 0.
      balance?.show({ base_id, num: 0 });
      if (balance) this.tap(balance, () => BackpackCtrl.gInst().showItemTips(base_id));
    }
    tabGroup.on('change', this.clickTab, this);
    // Registered in the constructor, so that it is in place when `exeMainUi` sends the page for a
    // newly created window.
    this.aDEvtLit(ctrl, 'SPIDX_EVT', this.clickTab);
  }

  /** Finds the part that a tutorial step points to. The first name in the step's path stands for the summon page. */
  protected override guideTarget({ targetPath }: GuideStep): DisplayObject | undefined {
    // A path "a_b_c" is searched as "b", then "c", starting from the summon page. Parts of the
    // swap page can't be reached this way.
    return findByPath(this.parts.summonPage, targetPath.split('_').slice(1));
  }

  private clickTab(page: number): void {
    const { tabGroup, summonPage, swapPage } = this.parts;
    // Tells the controller about a tap as well, so that a later `exeMainUi` selects the page that
    // the player sees.
    GnrlCtrl.gInst().pageSelect(page);
    tabGroup.selectedIndex = page;
    summonPage.visible = page === OfficePage.summon;
    swapPage.visible = page === OfficePage.swap;
    // Runs each time the swap page is selected, not just the first time, and after the page has
    // become visible.
    if (swapPage.visible) swapPage.onShow();
  }
}
