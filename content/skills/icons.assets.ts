/*
 * Makes one icon job for each skill, with the skill's id as the file name. The skill's type
 * decides where the glyph comes from and how strongly the member's tint is lightened or darkened.
 */
import { tints } from '#content/art/effect/skills/tints';
import { icon } from '#content/art/icon';
import { darken, lighten } from '#content/art/palette';
import type { Weapon } from '#content/art/puppet/recipe';
import { job } from '#content/build/assets';
import { skillList } from './skillList.data';

// biome-ignore format: a table
const WEAPON_GLYPHS: Record<Weapon, string> = {
  glaive: 'glaive', halberd: 'halberd', axe: 'battle-axe', club: 'spiked-mace', spear: 'spear-hook',
  serpentSpear: 'barbed-spear', sword: 'pointy-sword', sabre: 'saber-slash', sabreAndShield: 'saber-slash',
  twinSwords: 'dervish-swords', twinSabres: 'dervish-swords', twinAxes: 'axe-swing', twinHalberds: 'sharp-halberd',
  twinHammers: 'hammer-drop', bow: 'pocket-bow',
  featherFan: 'two-feathers', silkFan: 'handheld-fan', foldingFan: 'handheld-fan', staff: 'wizard-staff',
  gourdStaff: 'wizard-staff', lantern: 'asian-lantern', lotus: 'lotus', scroll: 'tied-scroll', flute: 'flute',
};

export default skillList.map(({ id, type, member, style: [tint, , emblem] }) => {
  // A normal skill shows the member's weapon, a rage skill the emblem of its style, and every
  // combination the same crossed swords.
  const glyph = { 1: WEAPON_GLYPHS[member.recipe.weapon], 2: emblem, 3: 'crossed-swords' }[type];
  return job(`skill icon ${id}`, { glyph, tint, type }, (out) => {
    const lowerColor = lighten(tints[tint], type === 2 ? 0.45 : 0.1);
    // Normal skills have one flat colour. The others have a pair that ends in the lightened tint,
    // which is 0.45 lighter for rage and 0.1 for combinations.
    const color = type === 1 ? '#e8e0cc' : (['#fff0b8', lowerColor] as const);
    const medallion = darken(tints[tint], type === 2 ? 0.35 : 0.62);
    out.image(`assets/icon/skill/${id}.png`, icon(glyph, { color, medallion, size: 128, density: 1 }), {
      indexed: true,
    });
  });
});
