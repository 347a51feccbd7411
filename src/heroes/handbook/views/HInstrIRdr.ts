/*
 * Draws a section of a hero's strategy notes from a `StrategyRow`: a title, an optional role, up
 * to six heroes and a text in markup.
 */
import { VRdBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, heading, label, nested, picture, repeat, row, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { StrategyRow } from '../entries';

/**
 * The six places are created once, and `dataChanged` fills or hides them. A seventh hero in a row
 * would have no place and wouldn't appear.
 */
const skin = defineSkin(
  'hero/HInstrIRdrSk',
  { layout: 'column', padding: [12, 16, 16], gap: 8 },
  picture('ui_panel_well', { fill: true }),
  heading('title'),
  label('role', { style: 'accent' }),
  row(
    'heroes',
    { gap: 6 },
    repeat('heroItem', 6, (name) =>
      nested(
        name,
        { layout: 'column' },
        widget('slot', ItemSlot, { scale: 0.8 }),
        label('caption', { style: 'small' }),
      ),
    ),
  ),
  label('desc', { width: '100%' }),
);

/** One section of the strategy notes. Heroes that the player doesn't have are grey. */
export class HInstrIRdr extends VRdBase.of(skin)<StrategyRow> {
  protected override dataChanged({ title, hero_loc = '', desc, heroList }: StrategyRow): void {
    const { parts } = this;
    parts.title.text = title;
    parts.role.text = hero_loc;
    // Sections after the first have no `hero_loc`, so the default empty text hides the label.
    parts.role.visible = hero_loc !== '';
    parts.desc.markup = desc;
    parts.heroes.visible = heroList.length > 0;
    for (const [index, place] of parts.heroItem.entries()) {
      // Past the end of the list this is undefined. With two heroes, places 0 and 1 are filled and
      // places 2 to 5 are hidden.
      const hero = heroList[index];
      place.visible = hero !== undefined;
      if (!hero) continue;
      const { slot, caption } = place.parts;
      caption.text = hero.name;
      slot.updateData({ base_id: hero.base_id });
      slot.setIsHero(true);
      slot.setGray(HeroCtrl.gInst().getHeroDataByBaseId(hero.base_id) !== undefined);
    }
  }
}
