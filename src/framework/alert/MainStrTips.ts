import { Component, defineSkin, label, strip } from '#ui';

const skin = defineSkin(
  'main/MainStrTipsSkin',
  { centerX: 0, layout: 'column', padding: [0, 0, 4] },
  strip(
    'tweenGroup',
    { minWidth: 440, minHeight: 52, padding: [8, 72] },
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
