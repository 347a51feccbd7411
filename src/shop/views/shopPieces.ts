import { fragment, image, label, picture, row } from '#ui';

/** The button that draws new goods. It shows a price, or only a caption. */
export const refreshButton = () =>
  row(
    'refreshGroup',
    { minWidth: 208, height: 64, padding: [0, 24, 4], gap: 4, justify: 'center', solid: true, isFinal: true },
    picture('ui_button_secondary', { fill: true }),
    fragment(image('refreshImg', { size: 36 }), label('refreshLab', { style: 'buttonLight', fontSize: 22 })),
  );
