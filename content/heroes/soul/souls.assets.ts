/*
 * Produces two items and one animated effect for each soul. Both are painted with the same beast
 * puppet: a still pose for the icon, a moving one for the effect.
 */
import type { Context } from '#content/art/canvas';
import { at, effect, embers, glow, type Layer } from '#content/art/effect/index';
import { glyph } from '#content/art/icon';
import { beasts } from '#content/art/puppet/beasts';
import { Carver, LAMP } from '#content/art/puppet/Carver';
import { ItemGroup, item } from '#content/items/item';
import { SOUL_DAYS, soulItemId } from '../mountIds';
import { souls } from './souls.data';

type Beast = keyof typeof beasts;

const portrait = (beast: Beast, isTimed: boolean) => (context: Context) => {
  const carver = new Carver(context);
  carver.blush(50, 50, 50, LAMP, 0.9);
  // The clip keeps the beast inside the icon's border. The sundial that marks a timed item is
  // painted outside it, over the beast.
  carver.within('M4 4H96V96H4Z', () => carver.at({ x: 45, y: 56, scale: 0.42 }, () => beasts[beast](carver, 0.1)));
  if (isTimed) glyph(context, 'sundial', 80, 78, 30);
};

const hovering = (beast: Beast): Layer => ({
  reach: [140, 124, 140, 104],
  paint(context, time) {
    // One full sine wave as time runs from 0 to 1, five units either way, so the last frame leads
    // back into the first.
    context.translate(0, Math.sin(time * Math.PI * 2) * 5);
    beasts[beast](new Carver(context), time);
  },
});

export default souls.flatMap((soul) => {
  const { id, name, beast, color, attr, story } = soul;
  // Zero days counts as false below, which selects the permanent wording and leaves the name
  // without a suffix.
  const items = SOUL_DAYS.map((days) => {
    const desc = `${story}使用后${days ? `激活兽魂${days}天` : '永久激活兽魂'}，佩戴的武将获得属性加成。`;
    const options = { attr, extra: id, use_type: 1, isredpoint: 1, desc_output: '道具商城购买获得' };
    const job = item(
      soulItemId(soul, days),
      `${name}之魂${days ? `(${days}天)` : ''}`,
      portrait(beast, days > 0),
      color,
      ItemGroup.animalSoul,
      desc,
      options,
    );
    return { ...job, input: [job.input, beast] };
  });
  return [
    ...items,
    effect(id, [glow(soul.glow, 120), hovering(beast), at(0, 96, embers(soul.glow, 200, 120, 8))], {
      frames: 12,
      rate: 8,
      input: [beast, soul.glow],
    }),
  ];
});
