import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { BASE_ID_GOLD, type PosData, ViewUiBase } from '#framework';
import type { Amount } from '#items/tables';
import { Image } from '#ui';
import { GainId } from '../HangupConst';
import { HangupCtrl } from '../HangupCtrl';

const LIFE_MS = 2500;
const MOST_ICONS = 15;
const ICON_SIZE = 48;

/**
 * How the icons of each gain fly, by base id. One icon flies for every `each` units of the gain. From `allFrom` units
 * on, `MOST_ICONS` icons fly. A negative x in `end` counts from the right.
 */
const FLIGHTS: Partial<Record<number, { each: number; allFrom: number; startX: number; end: PosData }>> = {
  [GainId.roleExp]: { each: 500, allFrom: 7500, startX: 250, end: { x: 25, y: 25 } },
  [BASE_ID_GOLD]: { each: 1, allFrom: 15, startX: 350, end: { x: 511, y: 25 } },
  [GainId.coinCount]: { each: 3000, allFrom: 30_000, startX: 400, end: { x: 305, y: 25 } },
  [GainId.intelligence]: { each: 60, allFrom: 900, startX: 450, end: { x: -70, y: 210 } },
};

/** An icon on its way to the bar that counts the gain. */
class FlyingIcon extends Image {
  /** The part of the way that the icon has flown, from 0 to 1. */
  share = 0;
}

/** Lets collected gains fly in curves to the places where they are counted. */
export class HgGainEftUi extends ViewUiBase {
  override isMainDown = false;
  override touchChildren = false;
  private readonly ctrl = HangupCtrl.gInst();

  constructor() {
    super();
    this.after(LIFE_MS, this.onHide);
    this.aDEvtLit(this.ctrl, 'EVT1', (items) => items.forEach(this.scatter, this));
  }

  private scatter({ base_id: itemId, num: count }: Amount): void {
    const flight = FLIGHTS[itemId];
    if (!flight) return;
    const { each, allFrom, startX, end } = flight;
    const from = { x: startX, y: this.height / 2 + 100 };
    const to = { x: end.x < 0 ? this.width + end.x : end.x, y: end.y };
    for (let left = count < allFrom ? Math.ceil(count / each) : MOST_ICONS; left > 0; left--)
      this.fly(itemId, from, to);
  }

  private fly(itemId: number, from: PosData, to: PosData): void {
    const swing = Math.random() * 400;
    const bend = { x: from.x + (swing < 200 ? -swing - 100 : swing), y: this.height / 4 };
    const icon = assign(new FlyingIcon(`tubiao_${itemId}`), { ...from, width: ICON_SIZE, height: ICON_SIZE });
    const onChange = () => {
      const { share } = icon;
      for (const axis of ['x', 'y'] as const) {
        icon[axis] = (1 - share) ** 2 * from[axis] + 2 * share * (1 - share) * bend[axis] + share ** 2 * to[axis];
      }
    };
    Tween.of(this.addChild(icon), { onChange })
      .wait(50)
      .to({ share: 1 }, 800 + Math.round(Math.random() * 700))
      .call(() => {
        icon.removeFromParent();
        this.ctrl.gains.opTvlEnd(itemId);
      });
  }
}
