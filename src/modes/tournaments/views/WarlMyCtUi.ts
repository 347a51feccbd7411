/*
 * Shows the player's own match and lets the player rearrange the own heroes by dragging while the
 * battle status is `before`. A drag runs from `pickUp` through `carry` to `drop`, or to `letGo` if
 * the touch is cancelled. They share `held`, which is set only during a drag. A drop swaps two
 * heroes on the screen at once and sends the new line-up through `ctrl.reorder`.
 */
import { stage, type Touch } from '#engine';
import { Widget } from '#framework';
import { button, defineSkin, label, widget } from '#ui';
import type { OwnMatch } from '../records';
import type { TournamentCtrl } from '../TournamentCtrl';
import { BattleStatus } from '../WarlordsConst';
import { MatchField } from './MatchField';
import { isOwn } from './texts';
import type { WarlMItem } from './WarlMItem';

const skinOf = (ctrl: TournamentCtrl) =>
  defineSkin(
    'warlords/WarlMyCtSk',
    { width: '100%', height: '100%' },
    widget('field', () => new MatchField(ctrl)),
    label('hintLab', '拖动己方武将可调整站位', { style: 'outlinedSmall', left: 8, bottom: 20, visible: false }),
    button('replayBtn', '观看回放', { centerX: 0, bottom: 4, size: 'small', visible: false }),
  );

/** The player's own match. Between the games the player can drag the heroes to other positions. */
export class WarlMyCtUi extends Widget<ReturnType<typeof skinOf>> {
  /**
   * Side 0 is the player's own, because `show` puts the own entry first. Only its items can be
   * dragged or dropped on.
   */
  private readonly side = this.parts.field.sides[0];
  private readonly items = this.side.parts.item;
  private held: WarlMItem | undefined;

  constructor(private readonly ctrl: TournamentCtrl) {
    super(skinOf(ctrl));
    this.aDEvtLit(ctrl, 'ownMatch', this.show);
    this.aDEvtLit(ctrl, 'state', this.showHint);
    this.aDEvtLit(ctrl, 'ownGame', (recordId) => {
      // Play the new game only while this page is visible. The page is hidden while the previous game is still playing.
      if (this.isShown) ctrl.playNewGame(recordId);
    });
    for (const item of this.items)
      this.addObjEvtLit(item, 'touchBegin', () => {
        if (item.hero && this.mayReorder) this.pickUp(item);
      });
    // The stage is listened to, not the items, because the finger leaves the item during a drag.
    // These handlers also run for touches that have nothing to do with a drag, so each has to do
    // nothing while `held` is unset.
    stage.on('touchMove', this.carry, this);
    stage.on('touchEnd', this.drop, this);
    stage.on('releaseOutside', this.drop, this);
    stage.on('touchCancel', this.letGo, this);
  }

  ask(): void {
    this.ctrl.ask('ownMatch');
  }

  private get mayReorder(): boolean {
    return this.ctrl.model.state?.battle_status === BattleStatus.before;
  }

  private show({ list, is_join, record_id }: OwnMatch): void {
    const { field, replayBtn } = this.parts;
    // Puts the own entry first, whatever the order of `list`: [opponent, own] becomes [own,
    // opponent]. A side without an entry becomes undefined and keeps its index.
    const sides = [true, false].map((own) => list.find(({ role_id }) => isOwn(role_id) === own));
    field.show(list.length > 0 ? sides : [], is_join === 1 ? '已被淘汰' : this.ctrl.kind.notQualified);
    this.showHint();
    replayBtn.visible = list.length > 0 && record_id.dataNum !== 0;
    this.tap(replayBtn, () => this.ctrl.replay(record_id));
  }

  private showHint(): void {
    const { ownMatch } = this.ctrl.model;
    this.parts.hintLab.visible = this.mayReorder && ownMatch !== undefined && ownMatch.list.length > 0;
  }

  /**
   * Converts the touch into the coordinates of each item, so the place and scale of the field
   * don't matter. The right and bottom edges don't count as inside.
   */
  private itemAt({ stageX, stageY }: Touch): WarlMItem | undefined {
    return this.items.find((item) => {
      const { x, y } = item.globalToLocal(stageX, stageY);
      return x >= 0 && y >= 0 && x < item.width && y < item.height;
    });
  }

  private pickUp(item: WarlMItem): void {
    this.held = item;
    // Draw the hero in front of all others, on both sides.
    for (const place of [item, this.side]) place.parent?.addChild(place);
  }

  private carry(touch: Touch): void {
    if (!this.held) return;
    const target = this.itemAt(touch);
    this.held.holdAt({ x: touch.stageX, y: touch.stageY });
    for (const item of this.items) item.setLigthImgStatus(item === target);
  }

  /**
   * The held item and the target are read first, because `letGo` clears `held`. The status is
   * checked again, since it may have changed during the drag. In that case the hero just returns
   * to its place.
   */
  private drop(touch: Touch): void {
    const { held } = this;
    const target = this.itemAt(touch);
    this.letGo();
    if (!held || !target || !this.mayReorder) return;
    const { hero } = held;
    held.updateData(target.hero);
    target.updateData(hero);
    // Sends the whole line-up, with positions counted from 1 and empty ones left out. Heroes on
    // the items 0 and 2 alone give the positions 1 and 3.
    this.ctrl.reorder(this.items.flatMap((item, index) => (item.hero ? { pos: index + 1, id: item.hero.id } : [])));
  }

  /**
   * Undoes what `pickUp` did to the drawing order: adding the items again in index order restores
   * their order, and the side goes back behind its siblings.
   */
  private letGo(): void {
    if (!this.held) return;
    this.held.holdAt();
    this.held = undefined;
    for (const item of this.items) {
      item.setLigthImgStatus(false);
      item.parent?.addChild(item);
    }
    this.side.parent?.addChildAt(this.side, 0);
  }
}
