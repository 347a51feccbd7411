/*
 * Opens a dialog in which a figure plays a greeting while a text is typed out letter by letter,
 * and which lets the player claim once that greeting has ended. Both controller events run show,
 * which stores the newest packet but starts the greeting only once. take reads the stored packet
 * after a delay, so a state that arrives meanwhile counts.
 */
import { type BonesAni, setComponentGray, ViewMgr, ViewUiBase } from '#framework';
import { button, defineSkin, group, label, picture, roundButton } from '#ui';
import { stagehand } from '../../stagehand';
import { CityCtrl } from '../CityCtrl';
import type { RedPacket } from '../NCityConst';

const LETTER_MS = 150;
const TAKE_DELAY_MS = 500;

const skin = defineSkin(
  'city/HBUiSk',
  group(
    { center: true, width: 560, height: 860, solid: true },
    picture('assets/ui/city/hb_packet.webp', { fill: true }),
    group('cp1', { x: 270, y: 510, scaleX: 1.6, scaleY: 1.6 }),
    label('cp4', { style: 'lightHeading', fontSize: 36, left: 76, right: 76, top: 586, align: 'center' }),
    button('cp2', '领取红包', { tone: 'primary', size: 'large', centerX: 0, bottom: 56 }),
    roundButton('cp3', 'close', { right: -12, top: -12 }),
  ),
);

/** The daily red packet. The player can take it once the figure that brings it has bowed. */
export class HBUi extends ViewUiBase.of(skin) {
  private readonly ctrl = CityCtrl.gInst();
  private packet: RedPacket | undefined;
  private greeter: BonesAni | undefined;
  private hasGreeted = false;

  constructor() {
    super();
    this.popup({ black: true, close: this.parts.cp3 });
    setComponentGray(this.parts.cp2, false);
    this.tap(this.parts.cp2, this.take);
    this.aDEvtLit(this.ctrl, 'HB_INIT_EVT', this.show);
    this.aDEvtLit(this.ctrl, 'SCMD_19229', this.show);
  }

  private show(packet: RedPacket | undefined): void {
    this.packet = packet;
    // Close the dialog if the packet has been taken. The reply that usually closes it may have been lost.
    if (packet?.is_reward === 1) this.onHide();
    // A later event must only update the packet, not add a second figure or type the text again.
    // The view may also be destroyed by the onHide just before.
    if (!packet || this.greeter || this.isDestroyed) return;
    this.type([...packet.greetings]);
    this.greeter = this.parts.cp1.addChild(stagehand(String(packet.module_id)));
    this.greeter.bonesCompleteCb = () => {
      this.hasGreeted = true;
      setComponentGray(this.parts.cp2, true);
    };
    this.greeter.playAni('bainian', 1);
  }

  /**
   * Each letter starts the timer for the next, so ten letters take 1.5 seconds.
   */
  private type([letter, ...rest]: string[]): void {
    if (letter === undefined) return;
    this.after(LETTER_MS, () => {
      this.parts.cp4.text += letter;
      this.type(rest);
    });
  }

  private take(): void {
    if (!this.hasGreeted) ViewMgr.gInst().showTips('主公莫要心急，奖励马上就到');
    if (!this.hasGreeted) return;
    this.after(TAKE_DELAY_MS, () => {
      // Checked after the delay and not at the tap, so a packet marked as taken meanwhile sends no
      // request.
      if (this.packet?.is_show === 1 && this.packet.is_reward === 0) this.ctrl.send19230();
    });
  }
}
