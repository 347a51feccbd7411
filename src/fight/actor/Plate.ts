import { Bitmap, BitmapText, Container, loader, Tween } from '#engine';
import { assign } from '#engine/assign';
import { GameConfig } from '#framework';
import { Label } from '#ui';
import type { FightAttributes } from './FightAttributes';

const BAR_WIDTH = 79;
const PIPS = 4;
const PIP_WIDTH = 19;
const DRAIN_FRAMES = 14;
const REALM_ICON_SCALE = 0.6;
/** How long the name stays hidden: about as long as a floating number is visible at speed 1. */
const NAME_AWAY_MS = 1400;

const barWidth = (value: number, max: number) => (max > 0 ? Math.floor(BAR_WIDTH * Math.min(value / max, 1)) : 0);

/** The name, level, bars and rage pips over a hero. The origin is at the top of the hero's body. */
export class Plate extends Container {
  private readonly trail: Bitmap;
  private readonly hpBar: Bitmap;
  private readonly shieldBar: Bitmap;
  private readonly pips: Bitmap[];
  private readonly separators: Bitmap[];
  private readonly overflow: Bitmap;
  private readonly overflowCount = new BitmapText('', loader.getFont('fightnum5_fnt'));
  private readonly nameGroup = this.addChild(new Container());
  /**
   * While this is true, the life bar still shows the hit points that the current blows have taken, in another colour.
   */
  private trailIsHeld = false;

  constructor({ name, level, campId }: FightAttributes) {
    super();
    const bar = (picture: string) => this.addPicture(picture, { x: -24, y: -15, width: 0, height: 8 });
    const pipX = (index: number) => -23 + PIP_WIDTH * index;
    this.addPicture('zz_name_bg', { x: -58, y: -21 });
    this.trail = bar('zz_name_xue2');
    this.hpBar = bar('zz_name_xue1');
    this.shieldBar = bar('zz_yujia');
    this.pips = Array.from({ length: PIPS }, (_, index) => this.addPicture('zz_name_nl', { x: pipX(index), y: -5 }));
    this.separators = [1, 2, 3].map((index) => this.addPicture('zz_name_nlg', { x: pipX(index) - 1, y: -5 }));
    this.overflow = this.addPicture('huihe', { x: 58, y: -21 });
    this.addChild(assign(this.overflowCount, { x: 76, y: -19 }));
    this.addLevel(level);
    this.addName(name, campId);
  }

  show({ curHp, maxHp, yujia, anger }: FightAttributes): void {
    // While a hero lives, its bar is never empty.
    this.hpBar.width = Math.max(barWidth(curHp, maxHp), Math.sign(curHp));
    if (!this.trailIsHeld) this.trail.width = this.hpBar.width;
    this.shieldBar.width = barWidth(yujia, maxHp);
    for (const [index, pip] of this.pips.entries()) pip.visible = index < anger;
    for (const [index, separator] of this.separators.entries()) separator.visible = index + 1 < anger;
    this.overflow.visible = anger > PIPS;
    this.overflowCount.text = anger > PIPS ? String(anger) : '';
  }

  /** Hides the name for a moment, since floating words and numbers appear in the same place and would cover it. */
  makeRoomForFloat(): void {
    Tween.remove(this.nameGroup);
    this.nameGroup.alpha = 0;
    Tween.of(this.nameGroup)
      .wait(NAME_AWAY_MS / GameConfig.globalSpeed)
      .to({ alpha: 1 }, 120);
  }

  holdTrail(): void {
    Tween.remove(this.trail);
    this.trailIsHeld = true;
  }

  drainTrail(): void {
    if (!this.trailIsHeld) return;
    Tween.remove(this.trail);
    Tween.of(this.trail)
      .to({ width: this.hpBar.width }, DRAIN_FRAMES * GameConfig.frameTime)
      .call(() => {
        this.trailIsHeld = false;
        this.trail.width = this.hpBar.width;
      });
  }

  private addPicture(name: string, props: Partial<Bitmap>): Bitmap {
    return this.addChild(Object.assign(new Bitmap(loader.getTexture(name)), props));
  }

  private addLevel(level: number): void {
    const label = this.addChild(new Label(String(level), 'newfontStyle178'));
    label.x = -42 - label.width / 2;
    label.y = -9 - label.height / 2;
  }

  private addName(name: string, realm: number): void {
    const middle = -34;
    const icon = this.nameGroup.addChild(this.addPicture(`sys_icon_zy${realm}`, { scale: REALM_ICON_SCALE }));
    const label = this.nameGroup.addChild(new Label(name, 'newfontStyle179'));
    const iconWidth = icon.width * REALM_ICON_SCALE + 4;
    icon.x = -(iconWidth + label.width) / 2;
    icon.y = middle - (icon.height * REALM_ICON_SCALE) / 2;
    label.x = icon.x + iconWidth;
    label.y = middle - label.height / 2;
  }
}
