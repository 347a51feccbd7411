/*
 * Fills the tables for the activity buttons and the moving life of the city, and declares through
 * `needs` the files and animations that their rows rely on.
 */
import { fill, keyed } from '#content/build/tables';
import { aniData } from '#framework/anim/tables';
import { EBlendType } from '#framework/GlobalConst';
import { EActivityId } from '#hub/city/NCityConst';
import { activityIconPath, activityIcons, channelGifts, cityEffects } from '#hub/city/tables';
import { activityButtons } from './activityIcons.data';
import { LifeEffect, lifePlaces } from './life.data';

/**
 * The swirl effect in the main frame's art is registered under this number, so the two must stay
 * equal.
 */
const BUTTON_GLINT = 1005001;
const ids: Record<string, number> = EActivityId;

/**
 * `sort` is the position in the whole list, not within a group, so moving an entry there moves its
 * button.
 */
const iconRows = Object.entries(activityButtons).map(([icon_name, [name, , , icon_type, lev, flags]], sort) => {
  const row = {
    icon_name,
    name,
    icon_type,
    sort,
    lev,
    effect: flags === 'glows' ? BUTTON_GLINT : 0,
    is_always: Number(flags === 'always'),
  };
  return [ids[icon_name] ?? icon_name, row] as const;
});

/**
 * A place without a scale is shown at full size, and one scale serves both axes.
 */
const lifeRows = lifePlaces.map(([name, offsetX, offsetY, scale = 1]) => ({
  ani_id: LifeEffect[name],
  offsetX,
  offsetY,
  scaleX: scale,
  scaleY: scale,
  blend_type: EBlendType.normal,
}));

export default [
  fill(activityIcons, keyed(iconRows), ({ icon_name, effect }, needs) => {
    needs.file(activityIconPath(icon_name));
    needs.row(aniData, effect);
  }),
  fill(cityEffects, Object.fromEntries(lifeRows.entries()), ({ ani_id }, needs) => needs.row(aniData, ani_id)),
  // For a channel that offers a gift, add a row here with its rewards and the address of its page.
  fill(channelGifts, {}),
];
