import { type DisplayObject, Tween } from '#engine';
import { assign } from '#engine/assign';
import { discardChildren, type GuideStep, SoundMgr, ViewUiBase } from '#framework';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { type AwardTipsType, type Goods, getAwardTipsType, type TreasureHunt } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { BagGAwItem } from '#kit/rewards/BagGAwItem';
import { GnrlCtrl } from '#office/GnrlCtrl';
import {
  button,
  column,
  defineSkin,
  group,
  image,
  picture,
  resultBanner,
  row,
  scroller,
  text,
  tiles,
  wayOut,
} from '#ui';

const COLUMNS = 4;
const ROW_HEIGHT = 168;
/** How many rows are visible at once: enough for 15 treasure hunts. */
const MOST_ROWS = 4;
const FIRST_CELL_MS = 400;
const NEXT_CELL_MS = 200;

const skin = defineSkin(
  'backpack/BagGAwTipsSkin',
  group(
    'uiGroup',
    { fill: true },
    column(
      'group',
      { width: 720, center: true, anchorCenter: true, solid: true, padding: [96, 0, 48], gap: 16, align: 'center' },
      image('lightImage', 'ui_radiance', {
        size: 560,
        anchorCenter: true,
        centerX: 0,
        top: -290,
        touchable: false,
        visible: false,
      }),
      picture('item_reward_band', { fill: true }),
      scroller('itemScroll', { maxHeight: ROW_HEIGHT * MOST_ROWS + 20 }, tiles('goodsGroup', { gap: 8, lineGap: 12 })),
      row(
        'btnGroup',
        { gap: 48, visible: false },
        button('leftBtn', '确定'),
        button('rightBtn', '', { tone: 'primary' }),
      ),
      group({ centerX: 0, top: -56 }, resultBanner('', '恭喜获得')),
      group('tipsImg', { centerX: 0, bottom: -52 }, wayOut(text('点击空白处关闭', { style: 'light' }))),
    ),
    // An invisible part that the tutorial points to. It is placed so that the tutorial's finger points just below the
    // rewards. The group inside it takes taps on the whole screen.
    group(
      'guideClose',
      { width: 688, height: 440, centerX: 0, centerY: 110, visible: false },
      group({ fill: -2000, solid: true }),
    ),
  ),
);

/** The reward popup. The rewards appear one after another. */
export class BagGAwTips extends ViewUiBase.of(skin) {
  private readonly ctrl = BackpackCtrl.gInst();
  private waiting: BagGAwItem[] = [];
  private revealed = 0;
  private type: AwardTipsType = getAwardTipsType.normal;
  private hunt: TreasureHunt = { type: 1, num: 1 };
  private cancelStep = () => {};
  private hasGuideStep = false;

  constructor() {
    super();
    const { group, leftBtn, rightBtn, lightImage } = this.parts;
    const dismiss = () => this.isHeld || this.onHide();
    this.popup({ black: true, close: leftBtn });
    this.setMaskClickFunc(dismiss);
    // A tap on a reward or a button must not close the popup as well.
    this.addVTapLit(group, ({ target }) => {
      if (!this.isControl(target)) dismiss();
    });
    this.tap(rightBtn, this.repeat);
    this.every(0, () => {
      lightImage.rotation += 0.5;
    });
    this.aDEvtLit(this.ctrl, 'BAGAWGS_EVT', ({ goodsList, type, is_again }) =>
      this.showList(goodsList, type, is_again),
    );
    this.aDEvtLit(this.ctrl, 'EVT6', (hunt) => {
      this.hunt = { type: hunt.type || 1, num: hunt.num || 1 };
      const batch = this.hunt.type === 1 ? 15 : 10;
      rightBtn.label = `再寻宝${this.hunt.num === 2 ? batch : 1}次`;
    });
    group.scaleY = 0;
    Tween.of(group).to({ scaleY: 1 }, 200).call(this.opened, this);
  }

  /**
   * The popup stays open after a reconnect. It may have appeared while the connection was lost, so the player may not
   * have read it yet.
   */
  override onReconnect(): void {}

  override guideProgress(step: GuideStep): void {
    this.parts.guideClose.visible = true;
    this.hasGuideStep = true;
    super.guideProgress(step);
  }

  override dropGuideStep(): void {
    // Hide the tutorial's target, or it would still take every tap.
    this.parts.guideClose.visible = false;
    super.dropGuideStep();
  }

  protected override onNextStep(step: GuideStep): void {
    this.onHide();
    super.onNextStep(step);
  }

  protected override onDestroy(): void {
    this.ctrl.rewards.closeGetAwardUi();
  }

  /**
   * Whether the tutorial is about to point at this popup. Until the tutorial points at it, taps don't close the popup.
   */
  private get isHeld(): boolean {
    return !this.hasGuideStep && GuideCtrl.gInst().isGetRewardGuide;
  }

  private isControl(target: DisplayObject): boolean {
    const { goodsGroup, btnGroup } = this.parts;
    return (
      btnGroup.contains(target) ||
      goodsGroup.children.some((cell) => cell instanceof BagGAwItem && cell.parts.item.contains(target))
    );
  }

  private opened(): void {
    this.parts.lightImage.visible = true;
    SoundMgr.gInst().playSound('ui/gainsound1');
    this.revealAfter(FIRST_CELL_MS);
    if (this.isHeld) GuideCtrl.gInst().guideGetAwardUiHandler();
  }

  private showList(list: readonly Goods[], type: AwardTipsType, isAgain: boolean): void {
    const { goodsGroup, itemScroll, tipsImg, btnGroup, rightBtn } = this.parts;
    discardChildren(goodsGroup);
    goodsGroup.columns = Math.max(1, Math.min(list.length, COLUMNS));
    this.waiting = list.map((goods, index) =>
      goodsGroup.addChild(assign(new BagGAwItem(goods), { name: `item${index + 1}`, visible: false, keepSpace: true })),
    );
    this.revealed = 0;
    this.type = type;
    Tween.remove(itemScroll);
    itemScroll.scrollY = 0;
    tipsImg.visible = type === getAwardTipsType.normal;
    btnGroup.visible = false;
    btnGroup.keepSpace = !tipsImg.visible;
    rightBtn.label = '再来一次';
    if (isAgain) this.revealAfter(FIRST_CELL_MS);
  }

  private revealAfter(ms: number): void {
    this.cancelStep();
    this.cancelStep = this.after(ms, this.reveal);
  }

  private reveal(): void {
    const { btnGroup, itemScroll, goodsGroup } = this.parts;
    const cell = this.waiting.shift();
    if (this.revealed > 0) SoundMgr.gInst().playSound('ui/gainsound2');
    if (!cell) {
      btnGroup.visible = this.revealed > 0 && this.type !== getAwardTipsType.normal;
      return;
    }
    if (this.revealed > 0 && this.revealed % COLUMNS === 0) {
      const scrollY = Math.min((this.revealed / COLUMNS) * ROW_HEIGHT - 30, goodsGroup.height - itemScroll.height);
      Tween.of(itemScroll).wait(50).to({ scrollY }, 100);
    }
    this.revealed++;
    cell.startTween();
    this.revealAfter(NEXT_CELL_MS);
  }

  private repeat(): void {
    if (this.type === getAwardTipsType.general) GnrlCtrl.gInst().clickAgain();
    else this.ctrl.sendEvent('huntAgain', this.hunt);
  }
}
