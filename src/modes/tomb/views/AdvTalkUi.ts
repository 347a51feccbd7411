/*
 * Shows an encounter in the tomb and sends the player's reply. The constructor ties each button to
 * a reply number, and `show` later fills in the picture, the words and the captions, so one window
 * serves both talks and finds.
 */
import { ViewUiBase } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { button, defineSkin, dialog, image, label, repeat } from '#ui';
import { CellType, tombBanner } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';

const skin = defineSkin(
  'tomb/AdvTalkUiSk',
  dialog(
    { gap: 12 },
    image('banner', { width: 552, height: 200 }),
    label('wordsLab', { style: 'body', width: '100%' }),
    repeat('choice', 3, (name) => button(name, '', { width: 520 })),
  ),
);

/** A talk with three possible replies, or a find that can be handled in two ways. */
export class AdvTalkUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    for (const [at, choice] of this.parts.choice.entries())
      this.closingTap(choice, () => AdvCtrl.gInst().events.send11073(at + 1));
  }

  show(lines: RecvRecord<11072>['list'], icon: number): void {
    const { titleLabel, banner, wordsLab, choice } = this.parts;
    const isTalk = icon === CellType.talk;
    titleLabel.text = isTalk ? '陵中故人' : '皇陵奇遇';
    banner.source = tombBanner(isTalk ? 'talk' : `find${icon}`);
    wordsLab.text = lines[0]?.desc ?? '';
    for (const [at, each] of choice.entries()) {
      each.label = lines[at]?.talk ?? '';
      // With two lines, indexes 0 and 1 are visible and the third button is hidden. Setting this
      // for each button also brings back one that an earlier call hid.
      each.visible = at < lines.length;
    }
  }
}
