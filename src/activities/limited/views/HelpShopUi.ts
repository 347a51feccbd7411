import { gLang, ViewUiBase } from '#framework';
import { BASE_ID_HELP } from '#items/PropsConst';
import { TipsCtrl } from '#items/tips/TipsCtrl';
import { ExchangeShop } from '#kit/exchange/ExchangeShop';
import { isSoldOut } from '#kit/exchange/offers';
import { pageBanner } from '#kit/hub/pageBanner';
import { defineSkin, widget } from '#ui';
import { artOf, LimitedText } from '../LimitedConst';
import { canExchange, StallsCtrl } from '../StallsCtrl';

const skin = defineSkin(
  'desenoActivity/HelpShopSkin',
  { layout: 'column', gap: 4 },
  pageBanner(),
  widget('shop', ExchangeShop, { width: '100%', height: '100%' }),
);

/** The help-point shop. */
export class HelpShopUi extends ViewUiBase.of(skin) {
  private readonly ctrl = StallsCtrl.gInst();

  constructor() {
    super();
    const { banner, tipsBtn, shop } = this.parts;
    banner.source = artOf('backHelp');
    tipsBtn.visible = true;
    this.tap(tipsBtn, () => TipsCtrl.gInst().showStringTips({ str: gLang(LimitedText.helpRules) }));
    this.aDEvtLit(this.ctrl, 'helpShop', (record) => {
      const goods = record.list.map((ware) => ({
        ...{ title: ware.title, costs: ware.consume_list, gives: ware.exchange_list, isRed: canExchange(record, ware) },
        limits: (['daily', 'personal', 'server'] as const).map((kind) => {
          return { kind, max: ware[`${kind}_limit`], used: ware[`${kind}_limit`] - ware[`${kind}_left`] };
        }),
        buy: (num: number) => this.ctrl.sd19097(ware.id, num),
      }));
      goods.sort((a, b) => Number(isSoldOut(a)) - Number(isSoldOut(b)));
      shop.show({ goods, end_time: record.end_time, isWide: true, money: BASE_ID_HELP });
    });
  }

  override onShow(): void {
    this.ctrl.sd19096();
    this.ctrl.sd19098();
  }
}
