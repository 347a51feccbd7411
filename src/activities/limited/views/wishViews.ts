/*
 * Two windows in which the player marks wishes, both built on `WishItem`. A window turns the
 * server's list into `Candidate` objects whose `choose` closures change the window's own choice
 * and then rebuild the list, so the ticks follow that choice and not the check boxes. The choice
 * is sent only when okBtn is tapped. The hero window holds one choice at most, the jade window one
 * per library.
 */
import { ViewMgr, ViewUiBase, VRdBase } from '#framework';
import { heroBases } from '#heroes/roster/tables';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import type { RecvRecord } from '#net/protocol';
import { cancelOr, checkBox, defineSkin, dialog, heading, label, list, widget } from '#ui';
import { DrawsCtrl } from '../DrawsCtrl';

interface Candidate {
  base_id: number;
  num?: number;
  name?: string;
  note?: string;
  isChosen: boolean;
  isSpent?: boolean;
  /**
   * Has to rebuild the list in the end, as the tap has already changed the check box by itself.
   */
  choose(): void;
}

const cellSkin = defineSkin(
  'desenoActivity/WishItemSkin',
  { layout: 'column', width: 136, gap: 2, align: 'center' },
  widget('slot', ItemSlot),
  label('nameLab', { style: 'small' }),
  checkBox('tick', '', { style: 'note' }),
);

class WishItem extends VRdBase.of(cellSkin)<Candidate> {
  constructor() {
    super();
    // Reads `data` at the time of the change, so a cell that has been given another candidate
    // calls that one's `choose`.
    this.parts.tick.on('change', () => this.data.choose());
  }

  protected override dataChanged({ base_id, num, name = '', note = '', isChosen, isSpent }: Candidate): void {
    const { slot, nameLab, tick } = this.parts;
    slot.updateData({ base_id, num });
    slot.setGray(!isSpent);
    nameLab.text = name;
    tick.selected = isChosen;
    tick.label = note;
  }
}

const heroSkin = defineSkin(
  'desenoActivity/PjSetsWishSkin',
  dialog(
    { title: '心愿武将' },
    label('', '每名武将本期可获得的次数有限', { style: 'note' }),
    list('heroes', WishItem, { columns: 4, lineGap: 8 }),
    cancelOr('确定'),
  ),
);

/** The window in which the player wishes for a hero. */
export class PjSetsWishUi extends ViewUiBase.of(heroSkin) {
  private readonly ctrl = DrawsCtrl.gInst();
  /**
   * 0 stands for no wish. The record is read once, so a later `change` does not replace what the
   * player has ticked since.
   */
  private chosen = this.ctrl.records.pointHero?.wish_item_bid ?? 0;

  constructor() {
    super();
    const { window, closeBtn, cancelBtn, okBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn, isForm: true });
    this.tap(cancelBtn, this.onHide);
    // With nothing chosen, a tip appears instead of a request with id 0.
    this.tap(okBtn, () => (this.chosen ? this.ctrl.sd30608(this.chosen) : ViewMgr.gInst().showTips('请选择心愿武将')));
    this.aDEvtLit(this.ctrl, 'change', this.showCandidates);
    // The records may be there already, so the list does not wait for the first `change`.
    this.showCandidates();
  }

  private showCandidates(): void {
    const candidates = this.ctrl.records.pointHero?.wish_show_list ?? [];
    this.parts.heroes.items = candidates.map(({ base_id, num, had_times, limit_times }) => {
      // A limit of 0 means no limit. With a limit of 2, a hero is spent at 2/2 but not at 1/2.
      const isSpent = limit_times > 0 && had_times >= limit_times;
      return {
        base_id,
        num,
        isSpent,
        isChosen: base_id === this.chosen,
        name: heroBases.row(base_id)?.name,
        note: limit_times > 0 ? `${had_times}/${limit_times}` : '',
        choose: () => {
          if (isSpent) ViewMgr.gInst().showTips('此武将已领取完');
          else this.chosen = base_id === this.chosen ? 0 : base_id;
          // Needed after the refusal too: it clears the tick that the tap has put on a spent hero.
          this.showCandidates();
        },
      };
    });
  }
}

const librarySkin = defineSkin(
  'desenoActivity/tgys/TgysWishItemSkin',
  { layout: 'column', gap: 12, align: 'center' },
  heading('nameLab', ''),
  list('jades', WishItem, { columns: 4 }),
);

class TgysWishItem extends VRdBase.of(librarySkin)<{ name: string; candidates: Candidate[] }> {
  protected override dataChanged({ name, candidates }: { name: string; candidates: Candidate[] }): void {
    this.parts.nameLab.text = name;
    this.parts.jades.items = candidates;
  }
}

const jadeSkin = defineSkin(
  'desenoActivity/tgys/TgysActWishSkin',
  dialog(
    { title: '心愿玉石' },
    label('', '每类可选一枚，雕出该类红色玉石时多半是它', { style: 'note' }),
    list('libraries', TgysWishItem, { width: '100%', gap: 8 }),
    cancelOr('确定'),
  ),
);

/** The window in which the player wishes for one jade from each library. */
export class TgysActWishUi extends ViewUiBase.of(jadeSkin) {
  private readonly ctrl = DrawsCtrl.gInst();
  /** The chosen jades, by library. */
  private readonly chosen = new Map<number, number>();

  constructor() {
    super();
    const { window, closeBtn, cancelBtn, okBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn, modal: true });
    this.tap(cancelBtn, this.onHide);
    this.closingTap(okBtn, () => {
      // Sends one entry per library that has a choice. Libraries without one are left out, and an
      // empty map sends nothing.
      if (this.chosen.size > 0) this.ctrl.send19307([...this.chosen].map(([lib_id, base_id]) => ({ lib_id, base_id })));
    });
    this.aDEvtLit(this.ctrl, 'SD_19306', this.showLibraries);
  }

  private showLibraries(libraries: RecvRecord<19306>['wish_show_list']): void {
    for (const { lib_id, items } of libraries) {
      const wish = items.find(({ is_wish }) => is_wish);
      // The server's wish only fills a gap. `choose` comes back here with the same old list, so
      // without the `has` check the former wish would undo the tap at once.
      if (wish && !this.chosen.has(lib_id)) this.chosen.set(lib_id, wish.base_id);
    }
    this.parts.libraries.items = libraries.map(({ lib_id, lib_name, items }) => ({
      name: lib_name,
      candidates: items.map(({ base_id }) => ({
        base_id,
        name: itemConfigs.row(base_id)?.name,
        isChosen: this.chosen.get(lib_id) === base_id,
        choose: () => {
          // Replaces the jade of this library. A second tap on the same jade keeps it, since the
          // rebuild sets its tick again.
          this.chosen.set(lib_id, base_id);
          this.showLibraries(libraries);
        },
      })),
    }));
  }
}
