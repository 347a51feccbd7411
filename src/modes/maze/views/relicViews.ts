/*
 * Draws the maze's relics as cards, and shows those cards in two views: the choice among the
 * offered relics, and the bag of the collected ones. Both fill the same card widget from a relic's
 * id, so its look comes from the `relics` table in either place. A choice runs in a fixed order:
 * `show` fills the cards and binds their taps, a tap stores the pick, and `confirm` sends it and
 * flies a copy of the card away before the view hides.
 */
import { Tween } from '#engine';
import { discardChildren, ViewMgr, ViewUiBase, VRdBase, Widget } from '#framework';
import { HeroConst } from '#heroes/roster/HeroConst';
import { fly } from '#heroes/widgets/fly';
import { EmptyList } from '#kit/log/EmptyList';
import { playEffect } from '#render/playEffect';
import {
  button,
  column,
  defineSkin,
  dialog,
  group,
  image,
  label,
  picture,
  repeat,
  resultBanner,
  row,
  scrollList,
  type TextStyleName,
  text,
  widget,
} from '#ui';
import { MazeEffect, type MzEvent, mazePicture } from '../MzConst';
import { MzCtrl } from '../MzCtrl';
import { relics } from '../tables';

/**
 * Looked up by a relic's `color` minus 1, so color 3 gives '史诗'. For a color outside 1 to 3,
 * `upData` falls back to an empty word in the 'outlined' style.
 */
const RARITIES: [word: string, style: TextStyleName][] = [
  ['普通', 'newfontStyle27'],
  ['精英', 'newfontStyle26'],
  ['史诗', 'newfontStyle25'],
];
/**
 * The skin creates this many cards. The hint beneath them also says three, so change both
 * together.
 */
const OFFERED = 3;
const CARD = { width: 196, height: 330 };
const FLIGHT = { delay: 200, ms: 600, ending: { alpha: 0.5, rotation: -20, scaleX: 0.3, scaleY: 0.3 } };

const cardSkin = defineSkin(
  'maze/MzRmItemSk',
  { layout: 'column', ...CARD, padding: [20, 16], gap: 6, align: 'center', solid: true },
  picture('ui_panel_dark', { fill: true }),
  label('rarityLab'),
  image('iconImg', { size: 104 }),
  label('nameLab'),
  row(
    { gap: 4 },
    group({ size: 32 }, image('typeGround', { fill: true }), image('typeImg', { size: 24, center: true })),
    image('realmImg', { size: 28 }),
    label('typeLab', { style: 'lightAccent' }),
  ),
  label('detailLab', { style: 'lightSmall', width: '100%', align: 'center' }),
  image('frame', 'ui_selection', { fill: -6, visible: false }),
  group('light', { size: 0, center: true, touchable: false }),
);

/** The card of a relic, with its rarity, effect and description. */
class MzRmItem extends Widget.of(cardSkin) {
  /**
   * Hides the card if the id has no row, and then leaves the old contents in place. A missing id
   * is looked up as 0.
   */
  upData(id: number | undefined, count = 1): void {
    const { rarityLab, iconImg, nameLab, typeGround, typeImg, realmImg, typeLab, detailLab } = this.parts;
    const relic = relics.row(id ?? 0);
    this.visible = relic !== undefined;
    if (!relic) return;
    const [word, style] = RARITIES[relic.color - 1] ?? ['', 'outlined'];
    rarityLab.text = word;
    rarityLab.style = style;
    nameLab.text = count > 1 ? `${relic.name}x${count}` : relic.name;
    nameLab.style = style;
    iconImg.source = mazePicture(`relic${relic.id}`);
    typeGround.source = `sys_icon_djbg${relic.color + 2}`;
    typeImg.source = relic.type_icon;
    realmImg.visible = relic.type_realm > 0;
    // Realm 0 stands for no realm: the icon is hidden and its source emptied.
    realmImg.source = (relic.type_realm && HeroConst.HREICLS_SGC[relic.type_realm]) || '';
    typeLab.text = relic.type_desc;
    detailLab.markup = relic.detail;
  }

  /**
   * The old effects are discarded first, so that repeated calls don't pile them up. Only the
   * frame's effect loops.
   */
  setPicked(isPicked: boolean): void {
    const { frame, light } = this.parts;
    frame.visible = isPicked;
    discardChildren(light);
    if (!isPicked) return;
    playEffect(light, MazeEffect.relicFrame, { loop: true });
    playEffect(light, MazeEffect.relicPicked);
  }
}

const choiceSkin = defineSkin(
  'maze/MzRmSelSk',
  column(
    'choice',
    { center: true, gap: 32, align: 'center' },
    resultBanner('', '选择遗物'),
    row(
      { gap: 20 },
      repeat('card', OFFERED, (name) => widget(name, MzRmItem, { anchorCenter: true })),
    ),
    text('三选其一，本轮对全军生效', { style: 'outlined' }),
    button('okBtn', '确定', { tone: 'primary' }),
  ),
);

/** Lets the player pick a relic after a victory. */
export class MzRmSel extends ViewUiBase.of(choiceSkin) {
  /**
   * Undefined until the first tap. The card is where the flight starts, and the offer supplies
   * what is sent and drawn.
   */
  private picked: { card: MzRmItem; offer: MzEvent['relic_list'][number] } | undefined;

  constructor() {
    super();
    // The victory view is still open. This dialog waits beneath it.
    this.popup({ black: true, isMainDown: true });
    this.tap(this.parts.okBtn, this.confirm);
  }

  override onReconnect(): void {
    this.onHide();
  }

  show(offers: MzEvent['relic_list']): void {
    const cards = this.parts.card;
    for (const [at, card] of cards.entries()) {
      const offer = offers[at];
      card.upData(offer?.id);
      this.addVTapLit(card, () => {
        // A card without an offer can't be picked, and a second tap on the picked card doesn't
        // restart its effects.
        if (!offer || this.picked?.card === card) return;
        this.picked = { card, offer };
        for (const each of cards) {
          const scale = each === card ? 1 : 0.9;
          each.setPicked(each === card);
          Tween.of(each).to({ scaleX: scale, scaleY: scale }, 100);
        }
      });
    }
  }

  private confirm(): void {
    const ctrl = MzCtrl.gInst();
    if (!this.picked) {
      ViewMgr.gInst().showTips('请先选择一件遗物');
      return;
    }
    const { card, offer } = this.picked;
    // If the maze's view isn't open, this is undefined, and the copy flies to the card's own
    // place.
    const bag = ViewMgr.gInst().getViewByName('mzUi')?.parts.relicBtn;
    const onEnd = () => {
      // Raised only when the flight has ended, just before the view hides.
      ctrl.sendEvent('EVT15');
      this.onHide();
    };
    // Sends the offer's `index`, not the relic's id. The id only serves to draw the copy.
    ctrl.sd20212(offer.index);
    // The view stays open during the flight, so this keeps a second tap from confirming again.
    this.touchChildren = false;
    const taken = new MzRmItem();
    taken.upData(offer.id);
    fly(taken, this, card, bag ?? card, { ...FLIGHT, onEnd });
    // Only the choice and the mask disappear now. The view itself has to outlast the flight, which
    // takes place in it.
    this.parts.choice.visible = false;
    this.setMaskVisible(false);
  }
}

const rowSkin = defineSkin('maze/MzRmRdSk', { layout: 'row' }, widget('card', MzRmItem, { scale: 0.92 }));

/** A relic in the list of the collected relics. */
class MzRmRd extends VRdBase.of(rowSkin)<{ id: number; num: number }> {
  protected override dataChanged({ id, num }: { id: number; num: number }): void {
    this.parts.card.upData(id, num);
  }
}

const bagSkin = defineSkin(
  'maze/MzRmBagSk',
  dialog(
    { title: '遗物' },
    group(
      { width: 552, height: 700 },
      scrollList('list', MzRmRd, { fill: true, columns: 3, gap: 4 }),
      widget('empty', () => new EmptyList('击败守卫可获得遗物')),
    ),
    text('遗物在本轮结束时消失', { style: 'note' }),
  ),
);

/** The relics that the player has collected in the maze. */
export class MzRmBag extends ViewUiBase.of(bagSkin) {
  constructor() {
    super();
    const { window, closeBtn, list, empty } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    // Read once, when the bag opens. Without maze data the list is empty.
    list.items = MzCtrl.gInst().baseDt?.relic_list ?? [];
    empty.showFor(list.items);
  }
}
