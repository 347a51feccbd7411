/*
 * Lists the clips to draw: those that the staging module put into `usedClips` while loading, the
 * apparitions of rage skills and the state clips.
 */
import { apparition, sharedClip } from '#content/art/effect/skills/clips';
import { stateClips } from '#content/art/effect/skills/states';
import { skillList } from './skillList.data';
import { apparitionId, usedClips } from './staging.data';

export default [
  ...[...usedClips.values()].map(([name, tint]) => sharedClip(name, tint)),
  ...skillList.flatMap(({ type, member, style: [tint, , emblem] }) => {
    const id = type === 2 && apparitionId(member);
    return id ? [apparition(id, emblem, tint)] : [];
  }),
  ...stateClips,
];
