/*
 * Lists a hero's talents in two panels, one above the other, so that they can be compared. Both
 * lists arrive ready-made with EVT21; the popup works nothing out itself.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, list, panel, text } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { HeroTfRen } from './HeroTfRen';

/**
 * The type parameter keeps the exact name, so that parts.before and parts.after are still typed
 * after passing through this helper.
 */
const lines = <Name extends string>(name: Name, title: string) =>
  panel(
    { tone: 'dark', width: '100%', padding: [12, 24, 16], gap: 2 },
    text(title, { style: 'lightHeading' }),
    list(name, HeroTfRen, { width: 400 }),
  );

const skin = defineSkin(
  'hero/HeroComTfSkin',
  dialog({ title: '天赋对比', gap: 8 }, lines('before', '觉醒前'), lines('after', '觉醒后')),
);

/** A hero's talents before and after waking. */
export class HeroComTfUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT21', (before, after) => {
      this.parts.before.items = before;
      this.parts.after.items = after;
    });
  }
}
