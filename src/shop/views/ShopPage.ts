/*
 * Builds the content of one shop tab in one of two forms, chosen once in the constructor by
 * whether the page has a refreshWord. Currency shops list configured goods and follow the
 * SHOP_DATA events; drawn shops request their goods from the server and fill the list when
 * REFRESH_SHOP_UPDATE arrives. ShopWindow creates a new page for each tab the player selects, so a
 * page keeps its type for life.
 */
import { GlobalCtrl, Widget } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { MoneyBar } from '#items/widgets/MoneyBar';
import { defineSkin, emptyNote, group, label, picture, row, scrollList, spacer, widget } from '#ui';
import { ShopCtrl } from '../ShopCtrl';
import { ShopListItem } from './ShopListItem';
import { ShopListItem2 } from './ShopListItem2';
import type { ShopPageInfo } from './shopPages';
import { refreshButton } from './shopPieces';

const shelves = { fill: true, columns: 3, gap: 12, lineGap: 8 } as const;

const skin = defineSkin(
  'shop/ShopSkin',
  { layout: 'column', width: '100%', height: '100%', gap: 8 },
  group(
    { width: 672, height: 216 },
    picture('sd_counter'),
    row({ x: 210, y: 28, padding: [16, 24] }, picture('ui_bubble', { fill: true }), label('patter')),
    row({ left: 200, right: 12, bottom: 2 }, widget('money', MoneyBar), spacer(), refreshButton()),
  ),
  group(
    { width: '100%', height: '100%' },
    group('listed', { fill: true }, scrollList('shopList', ShopListItem, shelves)),
    group('drawn', { fill: true }, scrollList('refreshList', ShopListItem2, shelves)),
    emptyNote('empty', '暂无商品'),
  ),
);

/** The content of a tab in a shop window: the goods of a currency shop, or goods that the server has drawn. */
export class ShopPage extends Widget.of(skin) {
  private readonly ctrl = ShopCtrl.gInst();

  constructor(private readonly page: ShopPageInfo) {
    super();
    const { patter, money, listed, drawn, refreshGroup } = this.parts;
    patter.text = page.patter;
    money.show(page.money);
    listed.visible = !page.refreshWord;
    // The refresh button belongs to drawn goods only, so it shares their visibility.
    drawn.visible = refreshGroup.visible = !listed.visible;
    if (listed.visible) this.listGoods();
    else this.listDrawnGoods();
  }

  private listGoods(): void {
    const { ctrl } = this;
    const { shopList, empty } = this.parts;
    const updateList = () => {
      // Goods whose page is not 1 are left out here, and the empty note depends on what remains
      // after this filter.
      const goods = ctrl.getCfgShopList(this.page.type).filter(({ page }) => page === 1);
      shopList.items = goods;
      empty.visible = goods.length === 0;
    };
    // The first call fills the list from what the controller has already; the event then repeats
    // it in full.
    updateList();
    this.aDEvtLit(ctrl, 'SHOP_DATA_UPDATE', updateList);
    this.aDEvtLit(ctrl, 'SHOP_DATA_SINGLE', ({ type }) => {
      // A change to a single good only redraws the cells, without filtering again or replacing the
      // list.
      if (type === this.page.type) shopList.collection.refresh();
    });
  }

  private listDrawnGoods(): void {
    const { ctrl } = this;
    const { type, refreshWord } = this.page;
    const { refreshList, refreshGroup, refreshImg, refreshLab } = this.parts;
    const cost = ctrl.model.getRefreshConsumeConfig(type);
    refreshImg.source = GlobalCtrl.gInst().getAssetsImgByLabel(cost?.label ?? '');
    refreshLab.text = `${cost?.num ?? ''}${refreshWord}`;
    notePrice(refreshGroup, cost?.num ?? 0);
    this.tap(refreshGroup, () => ctrl.send12112(type));
    // The shop type in the event is not checked, since the handler reads the goods of its own
    // type; an update for another shop just sets the same goods again.
    this.aDEvtLit(ctrl, 'REFRESH_SHOP_UPDATE', () => {
      refreshList.items = ctrl.model.getRefreshShopDataByType(type)?.list ?? [];
    });
    this.aDEvtLit(ctrl, 'REFRESH_SHOP_SINGLE', () => refreshList.collection.refresh());
    // The request goes out after the listeners are in place, because the list is filled only by
    // the answer's event.
    ctrl.send12110(type);
  }
}
