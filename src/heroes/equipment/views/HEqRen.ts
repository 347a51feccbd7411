/*
 * Shows one piece as a card, with its attributes and a button to take it off or put it on. The
 * presence of `hero_id` tells a worn piece from one in the bag, both when the card is filled and
 * when a button is tapped. The move itself is left to HeroEquipment.
 */
import { VRdBase } from '#framework';
import type { BagItem } from '#items/bag/BackpackConst';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { button, card, column, defineSkin, group, label, redDot, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { WornItem } from '../../roster/HeroData';
import { gearAttrs, showName } from '../describe';
import { equipPower } from '../HeroEquipment';
import { attrText } from '../pieces';
import { GearSlot } from '../widgets/GearSlot';

const skin = defineSkin(
  'hero/HEqRenSk',
  { width: '100%' },
  card(
    widget('item', () => new GearSlot(true)),
    column({ width: '100%', gap: 4, align: 'start' }, label('nameLabel'), label('attrLabel', { style: 'small' })),
    button('putDownBtn', '卸下', { tone: 'danger', size: 'small' }),
    group('wearGroup', button('btn', '穿戴', { tone: 'primary', size: 'small' }), redDot('red')),
  ),
);

/** A piece in the change view: the one that is worn, or one from the bag. */
export class HEqRen extends VRdBase.of(skin)<{ item: BagItem | WornItem; showRed?: boolean }> {
  constructor() {
    super();
    // Both buttons share one handler, set once. It reads this.data when tapped, so it acts on the
    // piece that the card shows at that moment.
    for (const button of [this.parts.btn, this.parts.putDownBtn]) this.tap(button, this.change);
  }

  protected override dataChanged({ item, showRed = false }: this['data']): void {
    const { parts } = this;
    const group = itemConfigs.row(item.base_id)?.group;
    const lines = gearAttrs(item).map((attr) => attrText(attr));
    parts.item.updateData(item);
    // Only equipment gets a line for its power. Divine weapons and treasures list just their
    // attributes.
    if (group === ItemGroup.equipment) lines.push(`战力：${equipPower(item)}`);
    showName(parts.nameLabel, item);
    parts.attrLabel.text = lines.join('\n');
    // This tests for the key, not its value, so a bag item must not carry `hero_id` at all.
    parts.putDownBtn.visible = 'hero_id' in item;
    parts.wearGroup.visible = !parts.putDownBtn.visible;
    // The dot sits inside wearGroup, so it can only appear on a piece from the bag.
    parts.red.visible = showRed;
  }

  private change(): void {
    const { equipment } = HeroCtrl.gInst();
    const { item } = this.data;
    equipment.closeHeroChoiceEquipUiFunc();
    if ('hero_id' in item) equipment.takeOff(item);
    else equipment.putOn(item);
  }
}
