/*
 * Draws one map of the dice travel with its cells and the player's figure, and moves the figure
 * along a rolled path. `show` rebuilds everything from the state of the round, while `walk` starts
 * from where the figure stands and queues one stretch per cell on a single tween. Cells and figure
 * share the map's pixel coordinates, so a cell's centre is also the figure's target. Each cell
 * reached loses its reward, which floats up from the figure, and the callback runs after the last
 * one.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { BonesAni, discard, discardChildren, GameConfig, RoleCtrl, Widget } from '#framework';
import { itemIconPath } from '#items/catalogue';
import { type Amount, itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { figureModel } from '#looks/catalogues';
import { defineSkin, group, Image, image, label, widget } from '#ui';
import { diceMap, MAP_SIZE, sourceOf } from '../../paintings';
import type { DiceInfo, Step } from '../DiceCtrl';
import { cellsOf } from '../diceRules';
import { CellKind, type CellRow, diceMaps } from '../tables';

const FIGURE_SCALE = 0.66;
/** The figure's speed in stage units per millisecond, at fight speed 1. */
const PACE = 0.09;
/**
 * Icons rise from 150 to 220 units above the figure's origin. One takes 500 ms and the next starts
 * after 200 ms, so several can be in the air at once.
 */
const RISE = { size: 50, from: -150, to: -220, ms: 500, gapMs: 200 };

function iconOf(amount: Amount | undefined): string | undefined {
  const config = amount && itemConfigs.row(amount.base_id);
  return config && itemIconPath(config);
}

const cellSkin = defineSkin(
  'dice/DLumpItSk',
  image('slab', { x: -48, y: -27 }),
  image('icon', { size: 44, x: -22, y: -32 }),
  widget('box', ItemSlot, { scale: 0.68, x: -34, y: -70 }),
  label('nameLab', { style: 'outlinedSmall', x: -48, y: 14, width: 96, align: 'center' }),
);

/** A cell of the board, with the reward that lies on it. Its centre is the origin. */
class DLumpIt extends Widget.of(cellSkin) {
  constructor(readonly cell: CellRow) {
    super();
    const { slab, icon, box, nameLab } = this.parts;
    // Only the first reward is drawn, even if the cell lists more.
    const [award] = cell.award;
    this.x = cell.x;
    this.y = cell.y;
    this.name = `cell${cell.ground}`;
    slab.source = `yt_pic_ge${cell.type}`;
    if (cell.type === CellKind.goal) nameLab.text = '终点';
    else nameLab.text = cell.ground === 1 ? '起点' : '';
    // A plain cell shows a bare icon; treasures and the goal get an item slot instead.
    box.updateData(cell.type === CellKind.plain ? undefined : award);
    if (cell.type === CellKind.plain) this.loadVIcon(iconOf(award), icon);
  }

  /**
   * The slab and the label stay, so the start and the goal can still be recognised.
   */
  empty(): void {
    this.parts.icon.visible = this.parts.box.visible = false;
  }
}

const skin = defineSkin(
  'dice/DiceBoardSk',
  MAP_SIZE,
  image('map', { fill: true }),
  group('cells', { fill: true }),
  group('walker', { size: 0, touchable: false }),
);

/** A map with its cells, and the player's figure on it. */
export class DiceBoard extends Widget.of(skin) {
  private readonly figure = this.parts.walker.addChild(assign(new BonesAni(), { scale: FIGURE_SCALE }));
  private cells: DLumpIt[] = [];

  constructor() {
    super();
    const model = figureModel(RoleCtrl.gInst().getRoleInfo()?.looks);
    if (model) this.figure.loadBones(model.bonesDataUrl, model.texDataUrl, model.texUrl, model.bonesName);
  }

  /** Draws the board afresh. A walk that is under way ends. */
  show({ maze_id, index }: DiceInfo): void {
    const { map, cells, walker } = this.parts;
    const bg = diceMaps.row(maze_id)?.bg;
    const track = cellsOf(maze_id);
    map.source = bg ? sourceOf(diceMap(bg)) : '';
    discardChildren(cells);
    this.cells = track.map((cell) => cells.addChild(new DLumpIt(cell)));
    this.emptyUpTo(index);
    // A walk's tween left running would drag the figure off its new place and later report an
    // arrival.
    Tween.remove(walker);
    const [before, here, next] = [index - 1, index, index + 1].map((at) => track.find(({ ground }) => ground === at));
    // If no cell has the number `index`, the figure is hidden.
    walker.visible = here !== undefined;
    if (!here) return;
    walker.x = here.x;
    walker.y = here.y;
    // The figure looks towards the next cell. On the last cell there is none, so it keeps the
    // direction in which it came: from x 400 to x 300 gives -100, which is left.
    this.face(next ? next.x - here.x : here.x - (before?.x ?? 0));
    this.figure.playAni('stand');
  }

  walk(path: readonly Step[], arrived: () => void): void {
    const { walker } = this.parts;
    const tween = Tween.of(walker);
    // The whole path is queued before the figure moves, so each stretch must be measured from the
    // previous cell, not from the walker. Only the first starts at the walker's own position.
    let from: { x: number; y: number } = walker;
    for (const step of path) {
      const { x, y } = step.cell;
      const across = x - from.x;
      const down = y - from.y;
      tween
        .call(() => this.face(across))
        .to({ x, y }, Math.hypot(across, down) / PACE / GameConfig.globalSpeed)
        .call(() => this.reach(step));
      from = step.cell;
    }
    this.figure.playAni('move');
    // This is queued even for an empty path, so `arrived` still runs and the roll can end.
    tween.call(() => {
      this.figure.playAni('stand');
      arrived();
    });
  }

  private face(across: number): void {
    // The scale is set outright rather than negated, so repeated calls for the same direction
    // don't flip the figure. A vertical step faces right.
    this.figure.scaleX = across < 0 ? -FIGURE_SCALE : FIGURE_SCALE;
  }

  private emptyUpTo(ground: number): void {
    for (const each of this.cells) if (each.cell.ground <= ground) each.empty();
  }

  /** The rewards of the cell float up as icons. Their names follow in the popup at the end of the walk. */
  private reach({ cell, rewards }: Step): void {
    // Clearing by number also catches earlier cells that still show a reward.
    this.emptyUpTo(cell.ground);
    for (const [index, reward] of rewards.entries()) this.after(index * RISE.gapMs, () => this.rise(reward));
  }

  private rise(reward: Amount): void {
    const { size, from, to, ms } = RISE;
    const icon = assign(new Image(), { width: size, height: size, x: -size / 2, y: from });
    // The icon hangs on the walker, so it travels along if the figure moves on.
    this.loadVIcon(iconOf(reward), this.parts.walker.addChild(icon));
    Tween.of(icon)
      .to({ y: to, alpha: 0 }, ms)
      .call(() => {
        this.unbind(icon);
        discard(icon);
      });
  }
}
