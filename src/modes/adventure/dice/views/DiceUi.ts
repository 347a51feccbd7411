/*
 * Shows the dice travel and turns the controller's events into pictures. E1 brings a state, which
 * is built at once or, for a new round, behind closing clouds; E4 redraws labels and buttons; E5
 * plays the die and then the walk. The controller owns the state of the round and `isMoving`, and
 * the screen reports back with `endWalk` on arrival or `stopWalk` when it is destroyed. Dice taps
 * count only once a board has been built.
 */
import { Ease, Tween } from '#engine';
import { discardChildren, gLang, SoundMgr, ViewUiBase } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { ItemCost } from '#items/widgets/ItemCost';
import { playEffect } from '#render/playEffect';
import {
  button,
  CORNER_WIDTH,
  defineSkin,
  group,
  iconButton,
  image,
  label,
  markRed,
  picture,
  pressable,
  repeat,
  roundButton,
  screenFrame,
  strip,
  text,
  widget,
} from '#ui';
import { DICE_CLOUD, DIE_MS, Effect, MAP_SIZE, sourceOf } from '../../paintings';
import { DiceCtrl, type DiceInfo, type Step } from '../DiceCtrl';
import { rollCost } from '../diceRules';
import { diceMaps } from '../tables';
import { DiceBoard } from './DiceBoard';

/**
 * While closed, the halves reach from 240 to 880 and from -160 to 480, so they overlap by 240 and
 * leave no gap in the middle.
 */
const CLOUD_WIDTH = 640;
/** The x positions of the two halves of the clouds: at the start, while they cover the map, and at the end. */
const CLOUD_WAYS = [
  [MAP_SIZE.width, 240, -CLOUD_WIDTH],
  [-CLOUD_WIDTH, -160, MAP_SIZE.width],
] as const;

/**
 * `resetBtn`, `hintGroup`, `faceImg` and `clouds` start hidden; `draw`, `roll` and `changeRound`
 * show them when needed.
 */
const skin = defineSkin(
  'dice/DiceUiSk',
  screenFrame(
    {
      name: 'guideGp',
      title: '云游天下',
      ground: 'dark',
      footer: group(
        { width: 512, height: 80 },
        label('freeLab', { style: 'lightAccent', left: 8, centerY: 0 }),
        widget('cost', ItemCost, { left: 8, centerY: 0, visible: false }),
        button('resetBtn', '重置地图', { tone: 'primary', size: 'small', right: -96, centerY: 0, visible: false }),
        pressable(
          'cp21',
          { size: 144, centerX: 0, bottom: 0 },
          picture('ui_medallion', { fill: true }),
          picture('yt_icon_s5', { size: 104, centerX: 0, top: 12 }),
          text('掷骰', { style: 'outlinedGold', centerX: 0, bottom: 4 }),
        ),
      ),
    },
    group(
      { left: -24, right: -24, top: -96, bottom: -108 },
      widget('board', DiceBoard, { center: true }),
      group('dieGroup', { center: true, size: 0 }),
      image('faceImg', { size: 120, center: true, anchorCenter: true, visible: false }),
      group(
        'clouds',
        { ...MAP_SIZE, center: true, touchable: false, visible: false },
        repeat('cloud', 2, (name) => image(name, sourceOf(DICE_CLOUD), { ...MAP_SIZE, width: CLOUD_WIDTH })),
      ),
    ),
    strip(
      { padding: [4, 40], gap: 16 },
      label('mapLab', { style: 'lightAccent' }),
      label('progressLab', { style: 'light' }),
    ),
    strip('hintGroup', { padding: [4, 32], visible: false }, label('hintLab', { style: 'lightSmall' })),
    roundButton('helpBtn', 'help', { left: CORNER_WIDTH - 24, top: -64 }),
    iconButton('awardBtn', 'yt_icon_award', '奖励', { right: -8, top: -80 }),
  ),
);

/** The dice travel's screen. */
export class DiceUi extends ViewUiBase.of(skin) {
  private readonly ctrl = DiceCtrl.gInst();
  /** Whether the board shows the current round, with the figure on it. */
  private isInitOver = false;

  constructor() {
    super();
    const { parts, ctrl } = this;
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.cp21, () => {
      // While the clouds close, the old board is still there although the controller already holds
      // the new round. A roll now would walk on the wrong map.
      if (this.isInitOver) ctrl.clickDice();
    });
    this.tap(parts.resetBtn, () => ctrl.onResetBtn());
    this.tap(parts.helpBtn, () => ctrl.onClickWh());
    this.tap(parts.awardBtn, () => ctrl.showView('diceRwardUi'));
    parts.hintLab.markup = gLang(8207);
    // The controller stores the state before it sends E1, so `changeRound` needs no argument and
    // reads it later.
    this.aDEvtLit(ctrl, 'E1', (info, isNewRound) => (isNewRound ? this.changeRound() : this.build(info)));
    this.aDEvtLit(ctrl, 'E4', this.draw);
    this.aDEvtLit(ctrl, 'E5', this.roll);
  }

  protected override onDestroy(): void {
    // The figure can't arrive once the screen is gone. Without this call, the held rewards would
    // not be shown and `isMoving` would stay true, which blocks the next roll.
    this.ctrl.stopWalk();
  }

  private build(info: DiceInfo): void {
    const { board, mapLab, faceImg, dieGroup } = this.parts;
    // A state can arrive while the die is still shown. The tween must go, or it would start the
    // old walk on the fresh board.
    Tween.remove(faceImg);
    discardChildren(dieGroup);
    faceImg.visible = false;
    mapLab.text = diceMaps.row(info.maze_id)?.name ?? '';
    board.show(info);
    this.isInitOver = true;
  }

  /** Changes to the map of a new round, while clouds cover the screen. */
  private changeRound(): void {
    // The clouds close until 500 ms, the board is replaced behind them, and they open until 1300
    // ms. The labels don't wait for this, because the controller sends E4 right after E1.
    const { clouds, cloud } = this.parts;
    const closeMs = 500;
    const openMs = 800;
    this.isInitOver = false;
    clouds.visible = true;
    for (const [index, half] of cloud.entries()) {
      const [x, closed, gone] = CLOUD_WAYS[index] ?? CLOUD_WAYS[0];
      Tween.remove(half);
      Tween.of(half).set({ x }).to({ x: closed }, closeMs, Ease.quintOut).to({ x: gone }, openMs, Ease.quintIn);
    }
    Tween.of(clouds)
      .wait(closeMs)
      .call(() => {
        // The state is read only now, so the newest one is built; it may also have been cleared in
        // the meantime.
        if (this.ctrl.infoDt) this.build(this.ctrl.infoDt);
      })
      .wait(openMs)
      .set({ visible: false });
  }

  private roll(point: number, path: readonly Step[]): void {
    const { board, dieGroup, faceImg } = this.parts;
    // The face stays visible during the walk. `endWalk` then clears `isMoving` and has the buttons
    // redrawn.
    const arrived = () => {
      faceImg.visible = false;
      this.ctrl.endWalk();
    };
    playEffect(dieGroup, Effect.die);
    SoundMgr.gInst().playSound('ui/recruitfly');
    // After the die's animation, the rolled face grows for 250 ms and rests for 250 ms. Then the
    // walk starts, and the face shrinks while the figure is already moving.
    Tween.of(faceImg)
      .wait(DIE_MS)
      .call(() => discardChildren(dieGroup))
      .set({ source: `yt_icon_s${point}`, visible: true, scale: 1 })
      .to({ scale: 1.4 }, 250, Ease.backOut)
      .wait(250)
      .call(() => board.walk(path, arrived))
      .to({ scale: 0.8 }, 200);
  }

  private draw(): void {
    const { infoDt: info, hasNextRound, hasCharged, isMoving } = this.ctrl;
    const { progressLab, freeLab, cost, cp21, resetBtn, hintGroup } = this.parts;
    if (!info) return;
    const price = rollCost(info);
    progressLab.text = `今日轮次：${info.round}/${info.max_round} 完成进度：${info.percent}%`;
    freeLab.text = info.left_free_times > 0 ? `免费次数：${info.left_free_times}` : '';
    cost.show(price);
    // The controller counts a roll before the figure walks, so `price` already belongs to the next
    // roll. It is noted only on the redraw after the walk; a free roll counts as 0.
    if (!isMoving) notePrice(cp21, price?.num ?? 0);
    // The map's percentage also runs ahead of the figure: it can be 100 while the last walk is
    // still playing, so the button waits for the arrival.
    resetBtn.visible = hasNextRound && !isMoving;
    hintGroup.visible = resetBtn.visible && !hasCharged;
    markRed(resetBtn, hasCharged);
  }
}
