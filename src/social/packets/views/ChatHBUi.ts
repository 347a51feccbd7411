import { Tween } from '#engine';
import { GameWorld, ViewMgr } from '#framework';
import { defineSkin, group, image } from '#ui';
import { FloatingButton } from '../../widgets/FloatingButton';
import type { ChatHBCtrl } from '../ChatHBCtrl';

/** The distance from the bottom of the screen, which keeps the button above the city's side buttons. */
const ABOVE_BOTTOM = 400;

const skin = defineSkin(
  'chatHB/ChatHBUiSk',
  group(
    'packetBtn',
    { width: 68, height: 88, solid: true, touchChildren: false },
    image('packetImg', 'assets/ui/social/packet.webp', { width: 68, height: 88, center: true, anchorCenter: true }),
  ),
);

/** The floating button that opens the red packets. It shakes while one can be grabbed. */
export class ChatHBUi extends FloatingButton<typeof skin> {
  constructor(ctrl: ChatHBCtrl) {
    super(skin);
    this.y = GameWorld.winHeight - ABOVE_BOTTOM;
    this.aDEvtLit(ctrl, 'EVT3', this.setShaking);
    this.float(this.parts.packetBtn, () => {
      this.setShaking(false);
      const front = ViewMgr.gInst().systemViews.findLast(({ visible }) => visible);
      if (front?.viewId === 'chatHBMain') ctrl.closeView('chatHBMain');
      else ctrl.showMain();
    });
  }

  private setShaking(isShaking: boolean): void {
    const { packetImg } = this.parts;
    Tween.remove(packetImg);
    packetImg.rotation = 0;
    if (!isShaking) return;
    const tween = Tween.of(packetImg, { loop: true });
    for (const rotation of [15, -15, 15]) tween.to({ rotation }, 200);
    tween.to({ rotation: 0 }, 100).wait(1000);
  }
}
