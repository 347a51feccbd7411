/*
 * Runs the screen where tactics are drawn by colour. Selecting a tab goes to the controller, and
 * EVT0 brings a page from which show() rewrites the grid, the red dots and the cost panel. For a
 * draw, draw() sends request 12702, EVT5 brings the drawn ids, playDraw() schedules a flash on
 * each of their slots, and showResult() hands back to the controller. `stopDraw` ties these steps
 * together: while it is set, the tabs and the draw button do nothing and the back button skips
 * ahead.
 */
import type { DisplayObject } from '#engine';
import { ViewMgr, ViewUiBase } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { playEffect } from '#render/playEffect';
import {
  button,
  column,
  defineSkin,
  group,
  iconButton,
  label,
  list,
  panel,
  picture,
  redDot,
  roundButton,
  row,
  screenFrame,
  strip,
  tabStrip,
  widget,
} from '#ui';
import { sourceOf } from '../../roster/sheets';
import { DRAW_ITEM, TACTIC_COLORS, TACTICS_GROUND, TacticEffect, type TacticsPage } from '../TacticsConst';
import { TacticsCtrl } from '../TacticsCtrl';
import { TacIRdr } from './TacIRdr';

const FLASH_MS = 300;
/** The time for the last flash, and for a short pause after it. */
const FINALE_MS = 900;

const skin = defineSkin(
  'tactics/TacMainSk',
  screenFrame(
    {
      title: '战法',
      ground: sourceOf(TACTICS_GROUND),
      justify: 'center',
      footer: tabStrip('tabs', ['橙色战法', '红色战法', '金色战法'], { kind: 'strip', tabWidth: 180 }),
    },
    group(
      { width: '100%', height: 96 },
      roundButton('helpBtn', 'help', { left: 8, centerY: 0 }),
      strip({ center: true, tone: 'red' }, label('countLabel', { style: 'outlinedGold' })),
      group({ right: 8 }, iconButton('bookBtn', 'zf_icon_tujian', '图鉴'), redDot('bookRed')),
    ),
    panel(
      { tone: 'shade', width: '100%', height: 590, padding: [16, 28] },
      list('grid', TacIRdr, { columns: 4, gap: 8, lineGap: 4 }),
    ),
    panel(
      { tone: 'dark', width: '100%', height: 140, justify: 'center' },
      row(
        'drawGroup',
        { width: '100%', padding: [0, 16], gap: 16 },
        widget('drawItem', ItemSlot, { scale: 0.9 }),
        column(
          { width: '100%', gap: 8, align: 'start' },
          label('costLabel', { style: 'lightStrong' }),
          row({ padding: [4, 12] }, picture('ui_panel_light', { fill: true }), label('needLabel', { style: 'body' })),
        ),
        group(button('drawBtn', '激活战法', { tone: 'primary' }), redDot('drawRed')),
      ),
      label('doneLabel', '已全部激活', { style: 'lightHeading', fontSize: 44, visible: false }),
    ),
    group('effectGroup', { left: 0, top: 0, touchable: false }),
  ),
);

/** The tactics screen, where tactics are drawn, colour by colour. */
export class TacMainUi extends ViewUiBase.of(skin) {
  private readonly ctrl = TacticsCtrl.gInst();
  /**
   * The page shown last, undefined until the first EVT0. It tells draw() and onReconnect() which
   * colour is on screen.
   */
  private page: TacticsPage | undefined;
  /** Stops the draw animation. Undefined while none is running. */
  private stopDraw: (() => void) | undefined;

  constructor() {
    super();
    const { ctrl, parts } = this;
    parts.drawItem.showKind(DRAW_ITEM);
    // Another page would replace the rows in which flash() looks up its slots, so the tabs are
    // locked during a draw.
    parts.tabs.canSelect = () => !this.isDrawing;
    // Tab indexes start at 0 and colours at TACTIC_COLORS[0], so the colours must be consecutive
    // and in tab order. show() subtracts the same value to find a colour's tab.
    parts.tabs.on('change', (index) => ctrl.selectTab(TACTIC_COLORS[0] + index), this);
    // The first tap during the animation skips to the result. That clears `stopDraw`, so the next
    // tap leaves the screen.
    this.tap(parts.backBtn, () => (this.stopDraw ? this.showResult() : this.onHide()));
    this.tap(parts.helpBtn, () => ctrl.opHelp());
    this.tap(parts.bookBtn, () => ctrl.opBook());
    this.tap(parts.drawBtn, this.draw);
    this.aDEvtLit(ctrl, 'EVT0', this.show);
    this.aDEvtLit(ctrl, 'EVT5', this.playDraw);
    this.aDEvtLit(ctrl, 'EVT7', (red) => {
      parts.bookRed.visible = red;
    });
  }

  override onReconnect(): void {
    // Asks for the colour on screen again. Before the first page there is no colour to ask for, so
    // the base class takes over.
    if (this.page) this.ctrl.selectTab(this.page.color);
    else super.onReconnect();
  }

  /** A player who leaves during the draw animation still sees the result. */
  protected override onDestroy(): void {
    // showResult() clears `stopDraw`, so a result that has been shown already isn't asked for a
    // second time here.
    if (this.stopDraw) this.ctrl.opAct();
  }

  /** Every tutorial step on this screen points to the draw button. */
  protected override guideTarget(): DisplayObject {
    return this.parts.drawBtn;
  }

  /** Whether a draw is under way, from its request until its result is shown. */
  private get isDrawing(): boolean {
    // The request covers the wait for the server, and `stopDraw` covers the animation after it.
    return this.stopDraw !== undefined || this.ctrl.isUnderWay(12702);
  }

  private get progress() {
    return this.page?.tList.find(({ color }) => color === this.page?.color);
  }

  private show(page: TacticsPage): void {
    const { parts } = this;
    this.page = page;
    parts.grid.items = page.list;
    parts.bookRed.visible = page.bookRed;
    for (const { color, red } of page.tList) parts.tabs.setRedDot(color - TACTIC_COLORS[0], red);
    // Without an entry for the page's colour, the grid and the dots are new but the cost panel
    // keeps its old contents.
    if (!this.progress) return;
    const { num_has, num_all, desc, progress, target, cost, red } = this.progress;
    parts.countLabel.text = `已激活：${num_has}/${num_all}`;
    // The progress is red below the target and green from the target on: 3/10 has a red 3, 10/10 a
    // green 10.
    parts.needLabel.markup = `${desc}<font color='${progress < target ? '#ce4848' : '#448822'}'>${progress}</font>/${target}`;
    parts.costLabel.text = cost > 0 ? `${page.num_item}/${cost}` : '本次免费';
    notePrice(parts.drawBtn, cost);
    parts.drawRed.visible = red;
    // Exactly one of the two is visible: the draw row at 11 of 12, the note at 12 of 12.
    parts.drawGroup.visible = num_has < num_all;
    parts.doneLabel.visible = num_has >= num_all;
  }

  private draw(): void {
    const { page, progress } = this;
    if (!page || !progress || this.isDrawing) return;
    // A free draw gets past this even with no items, as 0 < 0 is false.
    if (page.num_item < progress.cost) {
      GetWayCtrl.gInst().showGetWayUi(DRAW_ITEM);
      ViewMgr.gInst().showTips('材料不足');
      return;
    }
    this.ctrl.sd12702(page.color);
  }

  /**
   * Plays the draw animation. The result follows after a fixed time, so that a flash that fails to load can't hold it
   * back.
   */
  private playDraw(ids: readonly number[]): void {
    const last = ids.length - 1;
    const waits = ids.map((id, index) =>
      this.after(FLASH_MS * index + 1, () => this.flash(id, index === last ? TacticEffect.drawn : TacticEffect.flash)),
    );
    // For three ids, `last` is 2: the flashes start at 1, 301 and 601 ms, and the result follows
    // at 1500 ms. With no ids, `last` is -1 and the result comes after 600 ms.
    waits.push(this.after(FLASH_MS * last + FINALE_MS, this.showResult));
    // The pending result is among the timers it stops, so a player who skips ahead doesn't get the
    // result twice.
    this.stopDraw = () => {
      for (const stop of waits) stop();
    };
  }

  private showResult(): void {
    this.stopDraw?.();
    // If this stayed set, `isDrawing` would remain true and the screen would accept no further
    // draw.
    this.stopDraw = undefined;
    this.ctrl.opAct();
  }

  private flash(baseId: number, effectId: number): void {
    const { grid, effectGroup } = this.parts;
    const slot = grid.rowAt(grid.items.findIndex(({ base_id }) => base_id === baseId))?.parts.slot;
    // An id without a slot in the grid loses its flash, but the timers for the others and for the
    // result go on.
    if (!slot) return;
    // The slot and the effect group have different parents, so the slot's centre is converted by
    // way of global coordinates.
    const { x, y } = slot.localToGlobal(slot.width / 2, slot.height / 2);
    playEffect(effectGroup, effectId, effectGroup.globalToLocal(x, y));
  }
}
