import { group, image, label, roundButton, strip } from '#ui';

/** The banner of a hub's page: a picture of 672 x 220, with a countdown and a help button that are hidden at first. */
export const pageBanner = () =>
  group(
    { width: 672, height: 220 },
    image('banner', '', { fill: true }),
    strip('timeGroup', { right: 4, bottom: 8, visible: false }, label('timeLab', { style: 'light' })),
    roundButton('tipsBtn', 'help', { left: 8, bottom: 8, visible: false }),
  );
