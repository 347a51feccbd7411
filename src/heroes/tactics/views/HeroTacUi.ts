/*
 * Shows a hero's tactic slots, with buttons to the handbook and the draw screen. The page keeps no
 * hero of its own: showHero passes the hero on to HeroCtrl, and the slots are filled when EVT100
 * brings their data. EVT102 and EVT103 then change only the dots, of the slots and of the
 * handbook.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, group, iconButton, picture, redDot, repeat, widget } from '#ui';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroData } from '../../roster/HeroData';
import type { HeroPage } from '../../roster/views/HeroPage';
import { TacticsCtrl } from '../TacticsCtrl';
import { TacSlot } from './TacSlot';

/** The places of the three slots: at the top, at the lower left and at the lower right. */
const PLACES = [
  { centerX: 0, top: 12 },
  { centerX: -160, top: 232 },
  { centerX: 160, top: 232 },
];

/**
 * The slot count comes from HeroConst, but PLACES has three entries, so a fourth slot would get no
 * position.
 */
const skin = defineSkin(
  'hero/HeroTacSk',
  picture('zf_pic_luopan', { size: 360, centerX: 0, top: 44, alpha: 0.5 }),
  group({ left: 8, top: 12 }, iconButton('bookBtn', 'zf_icon_tujian', '图鉴'), redDot('bookRed')),
  iconButton('mainBtn', 'zf_icon_zhanfa', '战法', { right: 8, top: 12 }),
  repeat('slot', HeroConst.TACMAX_SGC, (name, index) => widget(name, TacSlot, PLACES[index])),
);

/** The tactics page of the hero's main window. */
export class HeroTacUi extends ViewUiBase.of(skin) implements HeroPage {
  /**
   * The listeners are added here so that they are in place before showHero asks for the data.
   */
  constructor() {
    super();
    const heroes = HeroCtrl.gInst();
    const { bookBtn, mainBtn, bookRed, slot: slots } = this.parts;
    this.tap(bookBtn, () => TacticsCtrl.gInst().opBook());
    this.tap(mainBtn, () => TacticsCtrl.gInst().opMain());
    this.aDEvtLit(heroes, 'EVT100', (list, red) => {
      for (const [index, data] of list.entries()) slots[index]?.show(data);
      bookRed.visible = red;
    });
    this.aDEvtLit(heroes, 'EVT102', (red) => {
      for (const slot of slots) slot.setRed(red);
    });
    this.aDEvtLit(heroes, 'EVT103', (red) => {
      bookRed.visible = red;
    });
  }

  showHero(hero: HeroData): void {
    HeroCtrl.gInst().tactics.opHeroTac(hero);
  }
}
