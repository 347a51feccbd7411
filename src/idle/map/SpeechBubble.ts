import { Component, defineSkin, label, picture } from '#ui';

/** The tip of the bubble's tail: `x` from the bubble's left edge, `height` above the speaker's feet. */
const TIP = { x: 20, height: 88 };

const skin = defineSkin(
  'hangup/SpeechBubbleSkin',
  { layout: 'row', minWidth: 64, padding: [10, 12, 22], touchable: false },
  picture('zz_bg_qipao', { fill: true }),
  label('words', { style: 'newfontStyle64', maxWidth: 150 }),
);

export class SpeechBubble extends Component<typeof skin> {
  constructor() {
    super(skin);
  }

  show(words: string): void {
    this.visible = words !== '';
    this.parts.words.text = words;
    this.x = -TIP.x;
    this.y = -TIP.height - this.height;
  }
}
