import { stage } from '#engine';
import { Component, defineSkin, label, picture } from '#ui';

/** The tip of the bubble's tail: `x` from the bubble's nearest edge, `height` above the speaker's feet. */
const TIP = { x: 20, height: 88 };

const skin = defineSkin(
  'hangup/SpeechBubbleSkin',
  { layout: 'row', minWidth: 64, padding: [10, 12, 22], touchable: false },
  picture('zz_bg_qipao', { fill: true, anchorCenter: true, when: { mirrored: { scaleX: -1 } } }),
  label('words', { style: 'newfontStyle64', maxWidth: 150 }),
);

export class SpeechBubble extends Component<typeof skin> {
  constructor() {
    super(skin);
  }

  /** Shows the words, or hides the bubble if there are none. */
  show(words: string): void {
    // On the right of the screen, the bubble opens to the left. Otherwise the buttons there would cover it.
    const isOnRight = this.parent !== undefined && this.parent.localToGlobal().x > stage.width / 2;
    this.visible = words !== '';
    this.parts.words.text = words;
    this.currentState = isOnRight ? 'mirrored' : '';
    this.x = isOnRight ? TIP.x - this.width : -TIP.x;
    this.y = -TIP.height - this.height;
  }
}
