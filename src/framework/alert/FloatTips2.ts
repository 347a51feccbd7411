import { Component, defineSkin, label, strip } from '#ui';

export interface TimedNotice {
  /** The notice's text, with markup. */
  txt: string;
  /** How long the notice shows, in ms. */
  time: number;
}

const skin = defineSkin(
  'compentex/FloatTipsSk2',
  { y: 160, width: 720, touchable: false, touchChildren: false },
  strip(
    { tone: 'red', width: '100%', minHeight: 60, padding: [12, 80] },
    label('cp1', { style: 'outlined', fontSize: 24, width: '100%', align: 'center' }),
  ),
);

/** A notice that shows for a given time. */
export class FloatTips2 extends Component<typeof skin> {
  constructor(notice: TimedNotice) {
    super(skin);
    this.name = 'notice';
    this.parts.cp1.markup = notice.txt;
  }
}
