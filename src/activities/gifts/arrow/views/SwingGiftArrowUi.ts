/*
 * Shows the arrow board and acts out each shot before its result appears. `onShow` asks for the
 * board, and the reply's event fills in prizes and price through `updateInfo`. A tap only asks
 * `ArrowBoard` to shoot; the animation starts when the shot's reply comes back as `SCMD_19086`.
 * While it plays, `isShooting` blocks further taps and redraws, and its end reveals the reward and
 * redraws the page.
 */
import { Ease, Tween } from '#engine';
import { FightCtrl } from '#fight/FightCtrl';
import { setComponentGray, timeLeftText, ViewMgr, ViewUiBase } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { Notice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { SpecialItem } from '#items/PropsConst';
import { ItemCost } from '#items/widgets/ItemCost';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { playEffect } from '#render/playEffect';
import { button, column, defineSkin, group, iconButton, image, picture, repeat, roundButton, strip, widget } from '#ui';
import { GiftActivity, GiftEffect, giftArt, sceneOf } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import { arrowRows } from '../../tables';
import { placeHead } from '../../views/scenePieces';
import { nextCost } from '../ArrowBoard';

const PRIZES = 9;
/**
 * The distance between neighbouring prizes in a grid of three by three. Index 5 lies at x 128, y
 * 0, and index 0 at -128, -128.
 */
const STEP = 128;
/** The position of a prize, relative to the middle of the target. */
const placeOf = (index: number) => ({ x: ((index % 3) - 1) * STEP, y: (Math.floor(index / 3) - 1) * STEP });
/**
 * Like the other positions here, this is relative to the middle of `field`, a group without size.
 */
const BOW = { x: -150, y: 290 };
const SKY = { x: 520, y: -200 };
/** Where the falling arrow starts, relative to the prize that it hits. */
const FALL = { x: 421, y: -1152 };
/**
 * The arrow lands after 3200 + 800 = 4000 ms, so it stays in the target for another half second.
 * If the steps of `playShot` get longer, this has to grow too.
 */
const SHOT_MS = 4500;

/**
 * The anchor lies near the right end, so that this point of the arrow travels along the path and
 * meets the prize. The rotations follow the paths: from `BOW` to `SKY` is 670 across and 490 up,
 * about -36 degrees, and the fall of 421 to the left and 1152 down is about 110. A changed path
 * needs a new angle.
 */
const flight = (name: 'arrowUp' | 'arrowDown', rotation: number) =>
  image(name, giftArt('arrow'), { width: 160, height: 28, anchorX: 156, anchorY: 14, rotation, visible: false });

const skin = defineSkin(
  'swingGift/SwingGiftArrowSkin',
  placeHead(sceneOf(GiftActivity.arrow[0])),
  group(
    'field',
    { size: 0, centerX: 0, centerY: -40 },
    picture(giftArt('target'), { size: 520, center: true }),
    repeat('prize', PRIZES, (name, index) => {
      const { x, y } = placeOf(index);
      return widget(name, ItemSlot, { centerX: x, centerY: y });
    }),
    image('archer', giftArt('archer'), { x: -340, y: 160, width: 260, height: 300, touchable: false }),
    image('sight', giftArt('sight'), { size: 120, anchorCenter: true, visible: false }),
    flight('arrowUp', -36),
    flight('arrowDown', 110),
  ),
  column(
    { right: 32, bottom: 20, gap: 4 },
    strip(widget('arrows', ItemCost, { mode: 'owned' })),
    button('shootBtn', '', { tone: 'primary', size: 'large', minWidth: 280, visible: false }),
  ),
  roundButton('tipsBtn', 'help', { left: 12, top: 12 }),
  iconButton('recordBtn', giftArt('record'), '战斗演示', { right: 8, top: 8 }),
);

/** The page of the arrow board, where nine shots win nine prizes. */
export class SwingGiftArrowUi extends ViewUiBase.of(skin) {
  private readonly arrow = SwingGiftCtrl.gInst().arrow;
  /**
   * True from the reply to a shot until its animation has ended.
   */
  private isShooting = false;

  constructor(private readonly activityId: number) {
    super();
    const { arrow } = this;
    const { titleLab, arrows, shootBtn, tipsBtn, recordBtn } = this.parts;
    titleLab.text = '箭无虚发';
    arrows.show({ base_id: SpecialItem.BASE_ID_ARROW, num: 0 });
    this.tap(shootBtn, () => (this.isShooting ? ViewMgr.gInst().showTips('射箭进行中！') : arrow.shoot()));
    this.tap(recordBtn, () => {
      if (arrow.board) FightCtrl.gInst().lookRecord(arrow.board.record_id);
    });
    this.tap(tipsBtn, () => {
      const str = arrowRows.row(arrow.board?.unique_id ?? 0)?.desc;
      if (str) TipsCtrl.gInst().showStringTips({ str });
    });
    this.aDEvtLit(arrow, 'SCMD_19085', () => {
      // `ArrowBoard` marks the prize as won as soon as the reply arrives. A redraw during the
      // flight would tick it before the arrow lands; `playShot` catches up at its end.
      if (!this.isShooting) this.updateInfo();
    });
    this.aDEvtLit(arrow, 'SCMD_19086', ({ index }) => this.playShot(index));
  }

  override onShow(): void {
    this.arrow.send19085(this.activityId);
  }

  /**
   * The reward of a shot is held back until the arrow has landed. If the page goes away before
   * that, it is released from here instead.
   */
  protected override onDestroy(): void {
    const { rewards } = BackpackCtrl.gInst();
    rewards.revealAtClosing(() => rewards.showHeld(Notice.arrow));
  }

  private updateInfo(): void {
    const { board } = this.arrow;
    if (!board) return;
    const { prize, shootBtn, timeLab } = this.parts;
    for (const { index, base_id, num, status } of board.turntable_items) {
      // An index without a cell is ignored.
      prize[index]?.updateData({ base_id, num });
      prize[index]?.setSelectStatus(status === 1);
    }
    const isOver = board.total >= board.max;
    const cost = nextCost(board);
    shootBtn.visible = true;
    // The end is tested before the price, so a finished board never reads as a free shot.
    if (isOver) shootBtn.label = '本期完结';
    else shootBtn.label = cost ? `${cost}射一发` : '免费射一发';
    // The second argument is true for normal colours, so the button turns grey when the board is
    // over.
    setComponentGray(shootBtn, !isOver);
    notePrice(shootBtn, cost);
    this.countdown(timeLab, board.end_time, { format: timeLeftText });
  }

  /**
   * Plays the shot on one timeline, counted from the reply: the bow is drawn at 0 ms, the arrow
   * rises from 800 to 1100, the arrow rain starts at 1100, the sight moves from the centre to the
   * prize from 2900 to 3200, and the arrow falls from 3200 to 4000. The steps run as separate
   * tweens, so a change to one delay does not shift the others.
   */
  private playShot(index: number): void {
    const { field, archer, sight, arrowUp, arrowDown } = this.parts;
    const hit = placeOf(index);
    this.isShooting = true;
    playEffect(field, GiftEffect.bowDrawn, BOW);
    Tween.of(archer).to({ rotation: -4 }, 800).to({ rotation: 0 }, 640);
    Tween.of(arrowUp)
      .wait(800)
      .set({ ...BOW, visible: true })
      .to(SKY, 300)
      .set({ visible: false });
    this.after(1100, () => playEffect(field, GiftEffect.arrowRain, { scale: 2 }));
    Tween.of(sight).wait(2900).set({ x: 0, y: 0, visible: true }).to(hit, 300);
    // For the prize at 128, 0 the fall starts at 549, -1152. The offset is the same for each
    // prize, which lets one fixed rotation suit them all.
    const start = { x: hit.x + FALL.x, y: hit.y + FALL.y };
    Tween.of(arrowDown)
      .wait(3200)
      .set({ ...start, visible: true })
      .to(hit, 800, Ease.sineIn);
    this.after(SHOT_MS, () => {
      // The flag is cleared along with the pictures, so the button shoots again from here on.
      sight.visible = arrowDown.visible = this.isShooting = false;
      BackpackCtrl.gInst().rewards.showHeld(Notice.arrow);
      this.updateInfo();
    });
  }
}
