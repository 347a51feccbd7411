import { type Child, group, label, picture, strip } from '#ui';
import { HERO_CLOTH, sourceOf } from '../../roster/sheets';

/** A bright cloth that presents one piece of gear above its name. */
export const pedestal = <C extends Child[]>(...children: C) =>
  group(
    { width: '100%', height: 216 },
    picture(sourceOf(HERO_CLOTH), { fill: true }),
    picture('ui_radiance', { width: 280, height: 200, center: true, touchable: false }),
    strip({ centerX: 0, bottom: 12 }, label('nameLabel')),
    ...children,
  );

/** The layout of the item slot on a `pedestal`. */
export const onPedestal = { centerX: 0, top: 40, scale: 1.1 } as const;
