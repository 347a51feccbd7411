/*
 * Sells skins as cards in two columns, with a realm filter above them. Opening the page requests
 * the list, and the EVT13 event delivers it. The entries pass through `SteadyRows`, which hands
 * back the placed list. That full list stays in `entries`, so a change of realm only filters it
 * again and needs no new request.
 */
import { ViewMgr, ViewUiBase, VRdBase } from '#framework';
import { HeroConst } from '#heroes/roster/HeroConst';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { RealmTabs } from '#heroes/widgets/RealmTabs';
import { RewardRow } from '#items/widgets/RewardRow';
import { pageBanner } from '#kit/hub/pageBanner';
import { SteadyRows } from '#kit/pack/SteadyRows';
import {
  button,
  defineSkin,
  group,
  image,
  label,
  picture,
  roundButton,
  row,
  scrollList,
  spacer,
  strip,
  widget,
} from '#ui';
import { artOf, LimitedText } from '../LimitedConst';
import { type SkinEntry, StallsCtrl } from '../StallsCtrl';

const rowSkin = defineSkin(
  'desenoActivity/DsoSkinRdSk',
  { layout: 'column', width: 332, padding: [12, 12, 16], gap: 8, align: 'center' },
  picture('ui_card_plain', { fill: true }),
  group(
    image('skinImg', '', { width: 308, height: 288 }),
    image('realmImg', '', { size: 52, left: 8, top: 8 }),
    roundButton('lookBtn', 'search', { right: 4, top: 4 }),
    strip({ centerX: 0, bottom: 6 }, label('nameLab', { style: 'lightStrong' })),
  ),
  row(
    { width: '100%' },
    widget('goods', RewardRow, { slotScale: 0.66, gap: 4 }),
    spacer(),
    button('buyBtn', '', { tone: 'primary', size: 'small' }),
  ),
  group(
    'cover',
    { fill: true, solid: true },
    picture('ui_panel_shade', { fill: true }),
    picture('sys_icon_yzyygm2', { center: true }),
  ),
);

/** A skin on sale. */
class DsoSkinRd extends VRdBase.of(rowSkin)<SkinEntry> {
  /**
   * Fills the card from its entry. The tap handlers are set here because they close over the
   * entry, which changes when the card gets other data.
   */
  protected override dataChanged(entry: SkinEntry): void {
    const { skinImg, realmImg, lookBtn, nameLab, goods, buyBtn, cover } = this.parts;
    // The second item is the skin itself, which the look button previews. An entry with fewer
    // items leaves that button without effect.
    const [, skinItem] = entry.items;
    skinImg.source = artOf(entry.resource);
    realmImg.source = HeroConst.HBARTICLS_SGC[entry.realm] ?? '';
    nameLab.text = entry.gift_name;
    goods.show(entry.items.slice(0, 2));
    buyBtn.label = `${entry.price}元`;
    // An `is_buy` of 0 marks a skin that the player has already bought. The cover then lies over
    // the whole card, and a tap on it shows a tip instead of starting a purchase.
    cover.visible = entry.is_buy === 0;
    this.tap(lookBtn, () => {
      if (skinItem) HeroCtrl.gInst().skin.openSkinShowUi(skinItem);
    });
    this.tap(buyBtn, () => StallsCtrl.gInst().buySkin(entry));
    this.addVTapLit(cover, () => ViewMgr.gInst().showLangTips(LimitedText.skinBought));
  }
}

const skin = defineSkin(
  'desenoActivity/DsoSkinSk',
  { layout: 'column', gap: 4, align: 'center' },
  pageBanner(),
  widget('realms', RealmTabs),
  scrollList('skins', DsoSkinRd, { width: '100%', height: '100%', columns: 2, gap: 8 }),
);

/** The page where skins are sold for money. The player can filter them by realm. */
export class DsoSkin extends ViewUiBase.of(skin) {
  private readonly ctrl = StallsCtrl.gInst();
  private readonly rows = new SteadyRows<SkinEntry>(this, ({ id }) => id);
  /**
   * The full list in its placed order, before the realm filter. It is empty until the first EVT13.
   */
  private entries: readonly SkinEntry[] = [];

  constructor() {
    super();
    const { banner, realms, skins } = this.parts;
    banner.source = artOf('dhcd');
    // The filter runs first, so that the scroll to the top applies to the new list.
    realms.onSelect = () => {
      this.filter();
      skins.scrollToIndex(0);
    };
    this.aDEvtLit(this.ctrl, 'EVT13', (entries) =>
      this.rows.show(entries, (placed) => {
        // Filtering again after each update keeps the realm that the player has chosen.
        this.entries = placed;
        this.filter();
      }),
    );
  }

  override onShow(): void {
    const { realms } = this.parts;
    // Show all realms again when the page opens. Only do so if needed: it scrolls to the top, and `onShow` also runs
    // after a reconnect.
    if (realms.realm !== 0) realms.select(0);
    this.ctrl.sd19336();
  }

  override onHide(): void {
    this.rows.arrange();
  }

  private filter(): void {
    const { realms, skins } = this.parts;
    // Realm 0 stands for all realms. With realm 3 selected, only the entries whose `realm` is 3
    // remain.
    skins.items = this.entries.filter(({ realm }) => realms.realm === 0 || realm === realms.realm);
  }
}
