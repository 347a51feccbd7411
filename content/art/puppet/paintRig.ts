/*
 * Draws a posed puppet slot by slot, in the order of the rig's slots. Each picture passes through
 * the placements of its bone chain and then its own, inside an isolated context, so that nothing
 * carries over to the next slot.
 */
import type { Pose } from '#engine/formats';
import { type Context, isolated } from '../canvas';
import type { Performance } from './performance';
import type { Rig } from './rig';

function place(context: Context, { x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1 }: Pose): void {
  context.translate(x, y);
  context.rotate((rotation * Math.PI) / 180);
  context.scale(scaleX, scaleY);
}

/** Paints one frame of a puppet, with its feet at the origin. Leaves out the ornament behind a woken hero. */
export function paintRig(context: Context, rig: Rig, frame: Performance['frames'][number]): void {
  const enter = (name: string | undefined): void => {
    const bone = rig.bones.find((candidate) => candidate.name === name);
    if (!bone) return;
    // The parent must be entered first, because transforms accumulate from the root outwards. The
    // frame's pose comes after the bone's rest placement, and a bone without a pose stays at rest.
    enter(bone.parent);
    place(context, bone);
    place(context, frame.bones[bone.name] ?? {});
  };
  for (const slot of rig.slots) {
    const picture = rig.pictures[slot.picture];
    const alpha = frame.alphas[slot.name] ?? slot.alpha ?? 1;
    if (!picture || alpha === 0 || slot.bone === 'beishi') continue;
    isolated(context, () => {
      enter(slot.bone);
      place(context, slot);
      context.globalAlpha = alpha;
      context.drawImage(picture, -slot.pivotX, -slot.pivotY);
    });
  }
}
