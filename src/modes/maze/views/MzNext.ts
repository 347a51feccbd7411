import { Tween } from '#engine';
import { ViewUiBase } from '#framework';
import { button, defineSkin, dialog, label, picture, row, text } from '#ui';
import { mazeBanner } from '../MzConst';
import { MzCtrl } from '../MzCtrl';

const FADE_MS = 1000;

const nextSkin = defineSkin(
  'maze/MzNextSk',
  dialog(
    { title: '进入下一层' },
    picture(mazeBanner('next'), { width: 552, height: 200 }),
    label('hint', '困难模式的守卫更强，奖励也更丰厚'),
    row({ gap: 40 }, button('normalBtn', '普通模式'), button('hardBtn', '困难模式', { tone: 'danger' })),
  ),
);

/** Opens the next layer, in the normal or the hard mode. */
export class MzNext extends ViewUiBase.of(nextSkin) {
  constructor() {
    super();
    const { window, closeBtn, hint, normalBtn, hardBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    Tween.of(hint, { loop: true }).to({ alpha: 0.3 }, FADE_MS).to({ alpha: 1 }, FADE_MS);
    this.closingTap(normalBtn, () => MzCtrl.gInst().sd20204(0));
    this.closingTap(hardBtn, () => MzCtrl.gInst().sd20204(1));
  }
}

const finishSkin = defineSkin(
  'maze/MzFinishSk',
  dialog(
    { title: '大功告成', close: false },
    picture(mazeBanner('finish'), { width: 552, height: 200 }),
    text('主公已杀出重围，天下为之震动！'),
    button('okBtn', '确定', { tone: 'primary' }),
  ),
);

/** Tells the player that the last layer of the maze is done. Only its button closes the dialog. */
export class MzFinish extends ViewUiBase.of(finishSkin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.okBtn, modal: true });
  }
}
