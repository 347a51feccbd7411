/*
 * Draws the current layer as a path of stones and follows the controller's state. The stones are
 * made once; each `EVT0` runs `draw`, which refreshes them, moves the mist and the scroll
 * position, and lastly calls `stepTo` for the two riders. `standing` ties these steps together: 0
 * marks the first drawing, and a changed place starts the ride. On `EVT1`, `destroyCells` blocks
 * the stones while its effects play and then returns control to the controller.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { AlertCtrl, getTimeFormat, numberToChinese, ViewMgr, ViewUiBase } from '#framework';
import { sourceOf } from '#framework/res/paths';
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { playEffect } from '#render/playEffect';
import { tabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import {
  button,
  column,
  defineSkin,
  group,
  iconButton,
  image,
  label,
  redDot,
  roundButton,
  row,
  screenFrame,
  scroller,
  spacer,
  strip,
  widget,
} from '#ui';
import { MazeEffect, type MzBaseInfo, mazePicture, mazeScene } from '../MzConst';
import { MzCtrl } from '../MzCtrl';
import { EXIT, PATH, placeOf, ROWS, rowOf, standingOf } from '../path';
import { FEET, MzNode, NODE } from './MzNode';
import { nodeLook } from './nodeLook';

const MAP = { width: 720, height: 2200 };
/**
 * The distance between the tops of two rows. It exceeds the height of a stone, 130, by 20, so rows
 * don't overlap.
 */
const ROW_HEIGHT = 150;
const DESTROY_MS = 833;
const STEP_MS = 400;
const MIST_MS = 600;
/**
 * In the order in which the constructor pairs them with the figures: the follower first, then the
 * rider.
 */
const RIDERS = [205130, 205010];
const RULES = [
  '1.单骑救主共三层，每2天重置。每一步只能从前方的格子中择一而行，其余随即崩塌',
  '2.武将的生命在战后保留，药草、医者与神秘药水可以救治',
  '3.击败守卫可从三件遗物中挑选一件，本轮对全军生效',
  '4.酒馆的武将本轮可随军出战',
  '5.击败首领后可领取宝箱；通关一次之后，可选择奖励更多的困难模式',
].join('\n');

/**
 * Gives the top left corner of a stone on the map. Each row is centred, and rows go upwards, so
 * `y` falls as the place rises. Place 4 is the middle of three cells in row 1: `across` is 1 - 1.5
 * = -0.5, so `x` is 360 - 100 = 260 and `y` is 2200 - 60 - 150 - 130 = 1860.
 */
function pointOf(place: number): { x: number; y: number } {
  const cells = ROWS[rowOf(place)] ?? [];
  const across = cells.indexOf(PATH[place - 1] ?? 0) - cells.length / 2;
  return { x: MAP.width / 2 + across * NODE.width, y: MAP.height - 60 - rowOf(place) * ROW_HEIGHT - NODE.height };
}

const feetOf = (place: number) => ({ x: pointOf(place).x + FEET.x, y: pointOf(place).y + FEET.y });

const skin = defineSkin(
  'maze/MzUiSk',
  screenFrame(
    {
      title: '单骑救主',
      ground: scroller(
        'scMap',
        { fill: true, bounces: false },
        group(
          MAP,
          image('imgBg', MAP),
          group('gpMap', MAP),
          group(
            'gpMod',
            { touchable: false, visible: false },
            widget('follower', HeroFigure, { x: -34, y: 4, scale: 0.58 }),
            widget('rider', HeroFigure, { x: 24, y: 12, scale: 0.64 }),
          ),
          image('mist', mazePicture('mist'), { ...MAP, touchable: false }),
          group('gpTop', { touchable: false }),
        ),
      ),
      footer: row({ width: '100%', justify: 'end' }, roundButton('ruleBtn', 'help')),
    },
    group(
      { width: '100%', height: '100%' },
      strip(
        { centerX: 0, top: 4 },
        label('layerLab', { style: 'outlinedGold' }),
        label('timeLab', { style: 'outlinedSmall' }),
      ),
      row(
        { left: 8, right: 8, bottom: 8, gap: 6, align: 'end' },
        column(
          'passGroup',
          { gap: 4, align: 'start' },
          group(iconButton('passBtn', mazePicture('pass'), '战令'), redDot('passRed')),
          button('advanceBtn', '进阶', { tone: 'primary', size: 'small' }),
        ),
        spacer(),
        iconButton('shopBtn', mazePicture('shop'), '商店'),
        iconButton('potionBtn', mazePicture('potion'), '神秘药水'),
        iconButton('heroBtn', mazePicture('heroes'), '武将'),
        iconButton('relicBtn', mazePicture('relics'), '遗物'),
      ),
    ),
  ),
);

/** The map of the maze, with the path through the current layer. */
export class MzUi extends ViewUiBase.of(skin) {
  private readonly ctrl = MzCtrl.gInst();
  /** The stones of the path. Lower rows are drawn in front of higher ones. */
  private readonly nodes = PATH.map((_, at) =>
    this.parts.gpMap.addChildAt(assign(new MzNode(), { ...pointOf(at + 1), name: `node${at + 1}`, visible: false }), 0),
  );
  /** The player's place on the path, counted from 1. It is 0 until the first state has arrived. */
  private standing = 0;

  constructor() {
    super();
    const { parts, ctrl } = this;
    const { pass } = ctrl.zl;
    const views = ViewMgr.gInst();
    for (const [at, figure] of [parts.follower, parts.rider].entries()) figure.show({ base_id: RIDERS[at] ?? 0 });
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.ruleBtn, () => AlertCtrl.gInst().opETdescUi([{ title: '玩法说明', desc: RULES }]));
    this.tap(parts.shopBtn, () => views.followLink(() => ShopCtrl.gInst().openShopUi(tabType.Expedition)));
    this.tap(parts.potionBtn, () => views.showView('mzCstl'));
    this.tap(parts.heroBtn, () => views.showView('mzHBag'));
    this.tap(parts.relicBtn, () => views.showView('mzRmBag'));
    this.tap(parts.passBtn, () => views.showView('mazeZlUi'));
    this.tap(parts.advanceBtn, () => pass.openOffer());
    this.aDEvtLit(ctrl, 'EVT0', this.draw);
    this.aDEvtLit(ctrl, 'EVT1', this.destroyCells);
    this.aDEvtLit(ctrl, 'EVT15', () =>
      Tween.of(parts.relicBtn).to({ scaleX: 1.5, scaleY: 1.5 }, 100).to({ scaleX: 1, scaleY: 1 }, 100),
    );
    // The direct call after this sets the pass buttons at the start, without waiting for a change.
    this.aDEvtLit(pass, 'change', this.drawPass);
    this.drawPass();
  }

  private drawPass(): void {
    const { pass } = this.ctrl.zl;
    this.parts.passGroup.visible = pass.isOpen;
    this.parts.passRed.visible = pass.hasStepToClaim;
    this.parts.advanceBtn.visible = !pass.isAdvanced;
  }

  /**
   * With `scrolls` the map jumps to the player's place. Otherwise it glides there if the place has
   * changed, and stays where the player scrolled it if not.
   */
  private draw(state: MzBaseInfo, scrolls: boolean): void {
    const { imgBg, layerLab, timeLab, scMap, mist } = this.parts;
    const isFirst = this.standing === 0;
    const standing = standingOf(state.event_list);
    imgBg.source = sourceOf(mazeScene(state.is_diff === 1));
    layerLab.text = `单骑救主 第${numberToChinese(state.layer)}层  `;
    this.countdown(timeLab, state.reset_time, {
      format: (left) => `剩余时间：${getTimeFormat(left)}`,
      over: '即将重置',
    });
    for (const [at, node] of this.nodes.entries()) {
      const look = nodeLook(state, at + 1);
      node.show(look);
      // The exit has its own handler; for the other stones the controller expects the cell number
      // from `PATH`, not the place.
      const open = () => (at + 1 === EXIT ? this.ctrl.dealExit() : this.ctrl.oprEvt(PATH[at] ?? 0));
      // A stone without a figure or a picture doesn't react to taps.
      this.addVTapLit(node, () => {
        if (look.model || look.picture) open();
      });
    }
    const { y } = pointOf(standing);
    // Ends a movement of the mist that is still running, so that two tweens don't compete for its
    // `y`.
    Tween.remove(mist);
    // The lower edge of the mist ends 240 above the top of the player's stone. At place 4 that is
    // 1860 - 240 = 1620, so the next row, at 1710, is clear, and the one after it, from 1560 to
    // 1690, is partly covered.
    Tween.of(mist).to({ y: y - 1.6 * ROW_HEIGHT - MAP.height }, isFirst ? 1 : MIST_MS);
    // Has to come before `scMap.height` is read, since the scroll position depends on the laid-out
    // height.
    this.layoutNow();
    // Puts the stone 62% down the visible part, within the limits of the map. With a height of
    // 1000, place 4 would give 1860 - 620 = 1240, which is cut to 1200.
    const scrollY = Math.max(0, Math.min(MAP.height - scMap.height, y - scMap.height * 0.62));
    if (scrolls) scMap.scrollY = scrollY;
    else if (standing !== this.standing) Tween.of(scMap).to({ scrollY }, MIST_MS);
    // Must come last, because it overwrites `standing`, which the comparison above still needs
    // with its old value.
    this.stepTo(standing);
  }

  /**
   * Moves the riders to a place. The first time they simply appear; later they vanish with an
   * effect at the old place and reappear with another at the new one after `STEP_MS`. `standing`
   * changes at once, so another `draw` during the ride doesn't start it again.
   */
  private stepTo(place: number): void {
    const { gpMod, gpTop } = this.parts;
    const from = this.standing;
    const isFirst = from === 0;
    if (place === from) return;
    this.standing = place;
    assign(gpMod, { ...feetOf(place), visible: isFirst });
    if (isFirst) return;
    playEffect(gpTop, MazeEffect.step, feetOf(from));
    this.after(STEP_MS, () => {
      playEffect(gpTop, MazeEffect.step, feetOf(place));
      gpMod.visible = true;
    });
  }

  /**
   * Plays the collapse of the given cells. Taps on the stones are blocked until it ends, and then
   * `delayMvIdx` is called, even if the list was empty. The other buttons of the screen keep
   * working meanwhile.
   */
  private destroyCells(cells: number[]): void {
    const { gpMap, gpTop } = this.parts;
    for (const cell of cells) playEffect(gpTop, MazeEffect.destroyed, feetOf(placeOf(cell)));
    gpMap.touchChildren = false;
    this.after(DESTROY_MS, () => {
      gpMap.touchChildren = true;
      this.ctrl.delayMvIdx();
    });
  }
}
