/*
 * Holds the windows that open over the grid: the guard before a fight, the bonuses, the end of the
 * highest layer, the ranking and the shop. Except for the one at the end of the highest layer,
 * they subscribe to a controller event in their constructor and fill themselves when it arrives.
 * They request no data of their own. The shop also reads shopDt from the controller while it
 * draws, because the event brings the state of the grid and not the goods.
 */
import { RoleCtrl, ViewUiBase } from '#framework';
import { green } from '#framework/util/StringUtil';
import { BASE_ID_ELRS } from '#items/PropsConst';
import { pointsOf } from '#items/points';
import { ExchangeShop } from '#kit/exchange/ExchangeShop';
import { ownPlayer } from '#kit/rank/RankEntry';
import { RankBoardView } from '#kit/rank/RankList';
import { button, defineSkin, dialog, heading, label, widget } from '#ui';
import { FoeLineUp } from '../../views/FoeLineUp';
import { MzFinish } from '../../views/MzNext';
import { type ElrBaseInfo, ERtype } from '../ElrConst';
import { ElrCtrl } from '../ElrCtrl';

const fightSkin = defineSkin(
  'explore/ElrFightSk',
  dialog({ title: '怪物信息' }, widget('lineUp', FoeLineUp), button('fightBtn', '战 斗', { tone: 'primary' })),
);

/** A guard of the grid, before the fight. */
export class ElrFight extends ViewUiBase.of(fightSkin) {
  constructor() {
    super();
    const { window, closeBtn, lineUp, fightBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    // The call names no guard, so which one is fought depends on what the controller holds at the
    // time of the tap.
    this.closingTap(fightBtn, () => ElrCtrl.gInst().opBtle());
    this.aDEvtLit(ElrCtrl.gInst(), 'EVT4', ({ enemy_hero_list, award_list }) =>
      lineUp.show(enemy_hero_list, award_list),
    );
  }
}

const attrSkin = defineSkin(
  'explore/ElrAttrSk',
  dialog(
    { title: '八卦加成' },
    label('countLab', { style: 'body' }),
    heading('', '基础加成'),
    label('baseLab', { style: 'body' }),
    heading('', '额外加成'),
    label('tiersLab', { style: 'body', minHeight: 120 }),
  ),
);

/**
 * The attribute bonuses for the plates that the player has found. The highest tier that the player has reached is
 * highlighted.
 */
export class ElrAttr extends ViewUiBase.of(attrSkin) {
  constructor() {
    super();
    const { window, closeBtn, countLab, baseLab, tiersLab } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(ElrCtrl.gInst(), 'EVT8', ({ base_attr, ext_attr, trigrams_num }) => {
      // Takes the last tier whose key is within reach, which is the highest one as long as the
      // tiers are sorted by rising key. With keys 3, 6 and 9 and 7 plates it is the tier of 6.
      // With 2 plates there is none, and no line is highlighted.
      const current = ext_attr.findLast(({ key }) => key <= trigrams_num);
      countLab.markup = `当前拥有八卦盘${green(trigrams_num)}个`;
      // Without any base bonus the joined text is empty, and the fallback takes its place.
      baseLab.text = base_attr.map(({ desc }) => desc).join('　　') || '暂无加成';
      // The tier is compared as an object, so the very entry found above turns green. String
      // leaves the other lines as they are.
      tiersLab.markup = ext_attr
        .map((tier) => (tier === current ? green : String)(`拥有${tier.key}个　${tier.desc}`))
        .join('\n');
    });
  }
}

/** Opens when the highest layer has been passed. Its button resets that layer. */
export class ElrFns extends MzFinish {
  constructor() {
    super();
    this.parts.okBtn.label = '重置最高层';
    // The button gives no layer, just the reason ERtype.finished.
    this.closingTap(this.parts.okBtn, () => ElrCtrl.gInst().sd20609(ERtype.finished));
  }
}

/** The ranking of the grid. */
export class ElrRank extends RankBoardView {
  constructor() {
    super('奇门八卦排行榜');
    // The player's own line is built from my_rank and my_layer and not looked up in rank_list, so
    // it also shows when the player is not among the listed ranks.
    this.aDEvtLit(ElrCtrl.gInst(), 'EVT5', ({ my_rank, my_layer, rank_list }) =>
      this.board.show({
        lines: rank_list.map((row) => ({
          rank: row.rank,
          player: row,
          server: 'prefix',
          caption: '已通关层数',
          value: String(row.layer),
        })),
        own: { rank: my_rank, player: ownPlayer(), caption: '已通关', value: `${my_layer}层` },
      }),
    );
  }
}

const shopSkin = defineSkin(
  'explore/ElrShopSk',
  dialog(
    { title: '八卦商店', width: 712, padding: [76, 28, 44] },
    widget('shop', ExchangeShop, { width: 656, height: 800, scale: 0.94 }),
  ),
);

/** The grid's shop. */
export class ElrShop extends ViewUiBase.of(shopSkin) {
  private readonly ctrl = ElrCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'EVT0', this.draw);
  }

  private draw({ trigrams_money, layer }: ElrBaseInfo): void {
    // The goods may not have arrived when the state does. The defaults then give an empty shop
    // with an end time of 0, and the next EVT0 draws it again.
    const { buy_list = [], end_time = 0 } = this.ctrl.shopDt ?? {};
    // The amount owned of the grid's own currency comes from the state of the grid. Goods that
    // cost something else carry just their id and price.
    const jade = { icon: pointsOf({ base_id: BASE_ID_ELRS }).icon, owned: trigrams_money };
    // Goods above the level of the player are left out, while goods above the layer are listed but
    // locked. On layer 4, a buy_layer of 5 shows 到达第5层可购, and a buy_layer of 4 can be bought.
    const goods = buy_list
      .filter(({ min_lev }) => min_lev <= RoleCtrl.gInst().level)
      .map(({ shop_id, cost_bid, cost_num: num, gain_bid, gain_num, buy_layer, limit_num, had_num }) => ({
        gives: [{ base_id: gain_bid, num: gain_num }],
        costs: [cost_bid === BASE_ID_ELRS ? { ...jade, num } : { base_id: cost_bid, num }],
        limits: [{ kind: 'personal' as const, max: limit_num, used: had_num }],
        locked: buy_layer > layer ? `到达第${buy_layer}层可购` : undefined,
        buy: (count: number) => this.ctrl.sd20613(shop_id, count),
      }));
    this.parts.shop.show({ goods, money: jade, end_time });
  }
}
