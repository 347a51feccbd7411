import { type Child, column, fragment, label, picture, scene } from '#ui';

/** The background of a page that is one large painting, with labels for the title and the remaining time. */
export const placeHead = (source = '') =>
  fragment(
    scene('scene', source, { fill: true, solid: true }),
    label('titleLab', { style: 'banner', centerX: 0, top: 8 }),
    label('timeLab', { style: 'outlined', centerX: 0, top: 84 }),
  );

/** The dark panel at the bottom of a page that is one large painting. */
export const counter = <Children extends Child[]>(...children: Children) =>
  column(
    { left: 0, right: 0, bottom: 0, padding: [16, 24, 20], gap: 8 },
    picture('ui_panel_dark', { fill: true }),
    ...children,
  );
