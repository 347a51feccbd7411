/*
 * Draws one kind of offering with the number that the player owns, and turns taps and holds into
 * offerings through the controller. The count follows the backpack's change event, not the
 * server's reply to the offering.
 */
import { Widget } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, group, label, roundButton, widget } from '#ui';
import type { Devotion } from '../PropitiousActivityConst';
import { PropitiousActivityCtrl } from '../PropitiousActivityCtrl';

const skin = defineSkin(
  'propitiousActivity/DevotionItemSkin',
  { width: 168, height: 132 },
  group(
    'icon',
    { size: 100, centerX: 0, solid: true, touchChildren: false },
    widget('slot', () => new ItemSlot(true)),
  ),
  label('numLab', { style: 'light', centerX: 0, bottom: 0 }),
  roundButton('addBtn', 'add', { right: -8, top: -12, scale: 0.8 }),
);

/** The button for one kind of offering. A tap devotes one, and holding the button devotes one after another. */
export class DevotionItem extends Widget.of(skin) {
  private readonly ctrl = PropitiousActivityCtrl.gInst();
  /**
   * Keeps the function that ends a running hold. Both a refused call and a reply with result 0 use
   * it.
   */
  private readonly stopRepeat = this.tapOrHold(this.parts.icon, this.devote, { isPlain: true });

  constructor(private readonly devotion: Devotion) {
    super();
    this.parts.slot.showKind(devotion.base_id);
    // Each button hears the replies for all kinds, so a result of 0 ends a hold whichever kind was
    // offered.
    this.aDEvtLit(this.ctrl, 'SCMD_19062', ({ res }) => {
      if (res === 0) this.stopRepeat();
    });
    this.aDEvtLit(BackpackCtrl.gInst(), 'change', this.showCount);
    this.showCount();
  }

  private showCount(): void {
    const count = PropsCtrl.gInst().getOwned(this.devotion.base_id);
    this.parts.numLab.text = `拥有 ${count}`;
    this.parts.addBtn.visible = count === 0;
  }

  private devote(): void {
    // A false result ends the hold at once, without waiting for a reply.
    if (!this.ctrl.devote(this.devotion)) this.stopRepeat();
  }
}
