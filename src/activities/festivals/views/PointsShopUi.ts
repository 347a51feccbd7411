import { RoleCtrl, ViewUiBase } from '#framework';
import { ExchangeShop } from '#kit/exchange/ExchangeShop';
import type { ExchangeGoods } from '#kit/exchange/offers';
import { pageBanner } from '#kit/hub/pageBanner';
import { defineSkin, screenFrame, widget } from '#ui';
import { festivalArt } from '../MidAutumnActivityConst';
import type { PointsWare } from '../pointsShop';

const skin = defineSkin(
  'midAutumnActivity/PointsShopSkin',
  screenFrame({}, pageBanner(), widget('shop', ExchangeShop, { width: '100%', height: '100%' })),
);

interface ShopLook {
  title: string;
  /** The start of the names of two pictures: the banner (`...Shop`) and the icon of the points (`...Points`). */
  art: string;
  balance: 'attr_assets_secret' | 'attr_assets_devote_score';
}

interface Shelves {
  wares: readonly PointsWare[];
  end_time?: number;
  bought(shopId: number): number;
  buy(shopId: number, count: number): void;
}

/** The shop of an activity, which sells items for points. The points are one of the role's balances. */
export abstract class PointsShopUi extends ViewUiBase.of(skin) {
  constructor(private readonly look: ShopLook) {
    super();
    this.parts.titleLabel.text = look.title;
    this.parts.banner.source = festivalArt(`${look.art}Shop`);
    this.tap(this.parts.backBtn, this.onHide);
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', (field) => {
      if (field === look.balance) this.draw();
    });
  }

  /** What the shop sells, or undefined until the server's reply has arrived. */
  protected abstract shelves(): Shelves | undefined;

  protected draw(): void {
    const shelves = this.shelves();
    const role = RoleCtrl.gInst().getRoleInfo();
    if (!shelves || !role) return;
    const money = { icon: festivalArt(`${this.look.art}Points`), owned: role[this.look.balance] };
    const goods = shelves.wares.map(
      ({ shop_id, award, price, limit, level, value }): ExchangeGoods => ({
        gives: award,
        costs: [{ ...money, num: price }],
        limits: [{ kind: 'personal', max: limit, used: shelves.bought(shop_id) }],
        locked: level > role.lev ? `${level}级可购` : undefined,
        isBargain: value === 1,
        buy: (count) => shelves.buy(shop_id, count),
      }),
    );
    this.parts.shop.show({ goods, money, end_time: shelves.end_time });
  }
}
