/*
 * Draws party members as portraits with health bars, singly or in a row of PARTY_SIZE. PartyBar
 * gives each slot its member and hands taps to onPick, which its owner can replace.
 */
import { Widget } from '#framework';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import { bar, defineSkin, repeat, widget } from '#ui';
import { type AdvPartyHero, PARTY_SIZE } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';

const slotSkin = defineSkin(
  'tomb/AdvHeroItemSk',
  { layout: 'column', gap: 2, solid: true, touchChildren: false, visible: false },
  widget('head', ComHeroHeadSlot),
  bar('lifeBar', { tone: 'green', bare: true, width: 100 }),
);

/** The portrait of a hero, above its health bar. */
export class AdvHeroSlot extends Widget.of(slotSkin) {
  updateData(member: AdvPartyHero | undefined, isTicked = false): void {
    const { head, lifeBar } = this.parts;
    this.visible = member !== undefined;
    if (!member) return;
    head.updateData({ ...member, wakeLev: member.wake_lev });
    // A hero with 0 health gets status type 1 and, by the next line, no tick even when selected.
    head.setStatusType(Number(member.hp === 0));
    head.setSelect(isTicked && member.hp > 0);
    lifeBar.maximum = member.hp_max;
    lifeBar.value = member.hp;
  }
}

const barSkin = defineSkin(
  'tomb/PartyBarSk',
  { layout: 'row', gap: 10 },
  repeat('item', PARTY_SIZE, (name) => widget(name, AdvHeroSlot), 0),
);

export class PartyBar extends Widget.of(barSkin) {
  /** Called with the hero that the player taps. By default that hero becomes the next fighter. */
  onPick = (member: AdvPartyHero): unknown => AdvCtrl.gInst().clkFightItem(member);

  show(members: readonly AdvPartyHero[], tickedId: number): void {
    // Members go to slots by index. Slots beyond the last member hide, and members beyond
    // PARTY_SIZE are not drawn.
    for (const [index, slot] of this.parts.item.entries()) {
      const member = members[index];
      slot.updateData(member, member?.id === tickedId);
      this.tap(slot, () => {
        // onPick is read at the tap, so replacing it after show still takes effect.
        if (member) this.onPick(member);
      });
    }
  }
}
