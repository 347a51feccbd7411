import { Component, defineSkin, label, picture, strip } from '#ui';

const skin = defineSkin(
  'main/MainStrTipsSkin',
  { centerX: 0, layout: 'column', padding: [0, 0, 4] },
  strip(
    'tweenGroup',
    { minWidth: 440, minHeight: 52, padding: [8, 72] },
    // A second dark background, so that the pictures of the bottom bar don't show through.
    picture('ui_strip_dark', { fill: true }),
    label('lblTips', { style: 'outlined', fontSize: 26, maxWidth: 560, align: 'center' }),
  ),
);

/** One floating text tip. */
export class MainStrTips extends Component<typeof skin> {
  constructor(readonly markup: string) {
    super(skin);
    this.parts.lblTips.markup = markup;
  }
}
