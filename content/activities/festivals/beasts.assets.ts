/*
 * Builds the skeletons of the festival beasts and the icons of the year beast's buffs and boxes.
 * Each entry of `beastLooks` becomes one job, which joins the pictures and bones of `beastRig` to
 * the movements of `beastActions`. If the beast has a fighter in the cast, that fighter's
 * animations supply the timing of its attacks.
 */
import { yearBeastIcon } from '#activities/festivals/yearBeast/ActBsConst';
import { draw } from '#content/art/canvas';
import { icon } from '#content/art/icon';
import { lookOf } from '#content/art/puppet/look';
import { animationsOf } from '#content/art/puppet/skeleton';
import { job } from '#content/build/assets';
import { cast } from '#content/heroes/cast/cast.data';
import { casket } from '#content/items/objects';
import { beastActions, beastAttack } from './beastActions';
import { BEAST_DENSITY, beastRig } from './beastPuppet';
import { BOX_KINDS, BUFF_KINDS, beastLooks } from './beasts.data';

const puppets = Object.entries(beastLooks).map(([name, look]) => ({
  name,
  look,
  member: cast.find(({ id }) => id === look.fighter),
}));

export default [
  ...puppets.map((puppet) =>
    job(`beast ${puppet.name}`, puppet, (out, { name, look, member }) => {
      const { pictures, bones, slots } = beastRig(look);
      const animations = beastActions();
      const beats = member ? animationsOf(lookOf(member.recipe), member.id, false) : {};
      // The beast's own movements win; any other action of the fighter becomes a lunge with that
      // action's timing. Without a fighter, as for `luckBeast`, nothing is added. `beastActions`
      // builds a new record per call, so these additions stay with one beast.
      for (const [action, beat] of Object.entries(beats)) animations[action] ??= beastAttack(beat);
      out.skeleton(
        `assets/model/hero/${name}`,
        pictures,
        { armatures: [{ name, bones, slots, animations }] },
        { density: BEAST_DENSITY, indexed: true },
      );
    }),
  ),
  job('year beast icons', [BUFF_KINDS, BOX_KINDS] as const, (out, [buffs, boxes]) => {
    const path = (name: string) => `assets/icon/${yearBeastIcon(name)}`;
    for (const [index, [, glyph, medallion]] of buffs.entries())
      out.image(path(`buff${index + 1}`), icon(glyph, { medallion, size: 64 }));
    for (const [index, [, color]] of boxes.entries())
      out.image(path(`box${index + 1}`), draw(100, 100, casket(color), 1.28));
  }),
];
