import type { DisplayObject } from '#engine';
import {
  AlertCtrl,
  EBtnSoundType,
  GlobalCtrl,
  type GuideStep,
  getTimeFormat,
  RoleCtrl,
  setComponentGray,
  ViewMgr,
  ViewUiBase,
} from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { lightGreen } from '#framework/util/StringUtil';
import * as Props from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { MoneyBar } from '#items/widgets/MoneyBar';
import { NetMgr } from '#net/NetMgr';
import {
  column,
  defineSkin,
  group,
  label,
  picture,
  repeat,
  row,
  scene,
  screenFrame,
  scrollList,
  tabButton,
  text,
  widget,
} from '#ui';
import type { RefreshGoods, RefreshShopList } from '../goodsRules';
import { KIT_MARKET_LEVEL, marketTab, refreshShopType } from '../ShopConst';
import { ShopCtrl } from '../ShopCtrl';
import { MarketItemUi } from './MarketItemUi';
import { refreshButton } from './shopPieces';

/** The tabs of the market, in the order of `marketTab`. */
const TABS = [
  { name: '杂货', type: refreshShopType.Spirit, money: Props.BASE_ID_GOLD },
  { name: '神兵', type: refreshShopType.Weapon, money: Props.BASE_ID_ARTIFACT_SOUL },
  { name: '锦囊', type: refreshShopType.Kit, money: Props.BASE_ID_STRATEGY },
];
/** The index of the good that the tutorial buys, the first one in the second row. */
const GUIDED_GOODS = 3;

/** The height of the nine goods on a tab. Any height beyond that goes to the picture of the street. */
const GOODS_HEIGHT = 640;

const skin = defineSkin(
  'market/MarketUiSkin',
  screenFrame(
    {
      name: 'group',
      title: '集市',
      gap: 6,
      footer: repeat('tabBtn', TABS.length, (name, index) => tabButton(name, TABS[index]?.name, { minWidth: 160 })),
    },
    group(
      { width: 672, height: '100%' },
      scene('', 'js_street'),
      picture('ui_frame', { fill: -2, touchable: false }),
      widget('money', MoneyBar, { right: 8, bottom: 4 }),
    ),
    scrollList('itemGroup', MarketItemUi, {
      width: '100%',
      height: GOODS_HEIGHT,
      columns: 3,
      gap: 12,
      bounces: false,
      lineGap: 2,
    }),
    row(
      { width: '100%', padding: [0, 12, 0, 24] },
      picture('ui_panel_dark', { fill: true }),
      column(
        { width: '100%', align: 'start', padding: [8, 0] },
        row(
          { gap: 0 },
          text('免费刷新：', { style: 'lightSmall' }),
          label('freeTimeLab', { style: 'lightGood', fontSize: 20 }),
        ),
        label('refreshCountLab', { style: 'lightSmall' }),
      ),
      refreshButton(),
    ),
  ),
);

function isUnsoldRedSilkBag({ base_id, is_buy }: RefreshGoods): boolean {
  const config = itemConfigs.row(base_id);
  return is_buy === 0 && config?.group === Props.ItemGroup.silkBag && config.color === Props.Quality.red;
}

/** The market. Each of its three tabs has goods that the server draws, first for free and then for money. */
export class MarketUi extends ViewUiBase.of(skin) {
  private readonly ctrl = ShopCtrl.gInst();
  private type = 0;
  /** Whether the selected tab is still waiting for its first goods. These appear without the effect for new goods. */
  private isFirstList = true;

  constructor() {
    super();
    const { tabBtn, backBtn, refreshGroup } = this.parts;
    const level = RoleCtrl.gInst().level;
    for (const [index, button] of tabBtn.entries()) {
      const isOpen = index !== marketTab.Kit || level >= KIT_MARKET_LEVEL;
      const choose = () => (isOpen ? this.select(index) : ViewMgr.gInst().showTips(`${KIT_MARKET_LEVEL}级解锁`));
      setComponentGray(button, isOpen);
      this.tap(button, choose, 1, EBtnSoundType.voice2);
    }
    this.tap(backBtn, this.onHide);
    refreshGroup.keepSpace = true;
    this.tap(refreshGroup, this.refresh);
    this.aDEvtLit(this.ctrl, 'REFRESH_SHOP_SINGLE', () => this.showGoods(false));
    this.aDEvtLit(this.ctrl, 'REFRESH_SHOP_UPDATE', (type) => {
      if (type === this.type) this.showList();
    });
  }

  override onShow(): void {
    this.select(this.ctrl.model.marketTab);
  }

  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    if (step.targetPath !== 'itemGroup_item1') return super.guideTarget(step);
    return this.parts.itemGroup.rowAt(GUIDED_GOODS)?.parts.buyGroup;
  }

  private get shop(): RefreshShopList | undefined {
    return this.ctrl.model.getRefreshShopDataByType(this.type);
  }

  private select(index: number): void {
    const tab = TABS[index];
    if (!tab || tab.type === this.type) return;
    this.type = tab.type;
    this.isFirstList = true;
    this.ctrl.model.marketTab = index;
    for (const [each, button] of this.parts.tabBtn.entries()) button.selected = each === index;
    this.parts.money.show(tab.money);
    // The refresh button stays hidden until the server has sent the goods, and with them the price of a refresh.
    this.parts.refreshGroup.visible = false;
    this.ctrl.send12110(tab.type);
  }

  private showList(): void {
    const { shop } = this;
    if (!shop) return;
    const { refreshGroup, refreshCountLab, refreshImg, refreshLab } = this.parts;
    const { total_refresh, refresh_count_left, free__count_left, total_free_refresh } = shop;
    const cost = this.ctrl.model.getRefreshConsumeConfig(this.type);
    this.showGoods(!this.isFirstList);
    this.isFirstList = false;
    refreshCountLab.markup = `刷新次数：${lightGreen(`${total_refresh - refresh_count_left}/${total_refresh}`)}`;
    refreshGroup.visible = true;
    notePrice(refreshGroup, free__count_left > 0 ? 0 : (cost?.num ?? 0));
    refreshImg.visible = free__count_left <= 0;
    refreshImg.source = GlobalCtrl.gInst().getAssetsImgByLabel(cost?.label ?? '');
    refreshLab.text = refreshImg.visible
      ? `${cost?.num ?? 0} 刷新`
      : `免费刷新(${free__count_left}/${total_free_refresh})`;
    this.showFreeTime(free__count_left < total_free_refresh ? shop.free_refresh_time : undefined);
  }

  private showGoods(isNew: boolean): void {
    this.parts.itemGroup.items = this.shop?.list.map((goods) => ({ ...goods, isNew })) ?? [];
  }

  /**
   * Counts down to the next free refresh, and then requests the goods again. With `undefined`, the player has all free
   * refreshes.
   */
  private showFreeTime(seconds: number | undefined): void {
    const { freeTimeLab } = this.parts;
    const isDue = seconds !== undefined;
    this.countdown(freeTimeLab, isDue ? NetMgr.gInst().getTime() + seconds : 0, {
      format: getTimeFormat,
      over: isDue ? undefined : '次数已满',
      onEnd: () => this.ctrl.send12110(this.type),
    });
  }

  private refresh(): void {
    const { shop } = this;
    if (!shop || this.ctrl.isRefreshing) return;
    const backFun = () => this.ctrl.send12112(shop.type);
    if (!shop.list.some(isUnsoldRedSilkBag)) backFun();
    else {
      const str = '当前有<font color=#ce4848>红色锦囊</font>未购买，主公确定要刷新吗？';
      AlertCtrl.gInst().showAlert({ str, backFun });
    }
  }
}
