import { clock } from '#engine';
import { EMBATTLE_MAX_COUNT } from '#formation/EmbattleConst';
import { ViewUiBase, VRdBase } from '#framework';
import { HIBarSlot } from '#heroes/widgets/HIBarSlot';
import { NetMgr } from '#net/NetMgr';
import { buffs } from '#skills/tables';
import { button, card, column, defineSkin, dialog, image, label, list, repeat, tiles, widget } from '#ui';
import { ANY_BUFF, type BuffChoice, CHOICE_SECONDS, EState } from '../ETConst';
import { ETCtrl } from '../ETCtrl';

const rowSkin = defineSkin(
  'endlesstrial/ETBfRndrSk',
  card(
    image('iconImg', { size: 76 }),
    column(
      { width: '100%', align: 'start' },
      label('nameLab', { style: 'strong' }),
      label('descLab', { style: 'small' }),
    ),
    button('chooseBtn', '选择', { tone: 'primary', size: 'small', isFinal: true }),
  ),
);

/** One buff of the endless trial. */
class ETBfRndr extends VRdBase.of(rowSkin)<{ id: number }> {
  protected override dataChanged({ id }: { id: number }): void {
    const { iconImg, nameLab, descLab, chooseBtn } = this.parts;
    this.loadVIcon(`buff/${id}.png`, iconImg);
    nameLab.markup = buffs.row(id)?.name ?? '';
    descLab.markup = buffs.row(id)?.desc ?? '';
    this.tap(chooseBtn, () => ETCtrl.gInst().run.choiceBuffId(id));
  }
}

const skin = defineSkin(
  'endlesstrial/ETBfUiSk',
  dialog(
    { title: '选择增益', gap: 10 },
    label('stageLab', { style: 'heading' }),
    list('buffList', ETBfRndr, { width: '100%', gap: 4 }),
    tiles(
      { columns: 3, gap: 24, lineGap: 8 },
      repeat('item', EMBATTLE_MAX_COUNT, (name) =>
        widget(name, HIBarSlot, { scale: 0.8, visible: false, touchable: false, touchChildren: false }),
      ),
    ),
    label('timeLab', { style: 'note' }),
  ),
);

/** Lets the player choose a buff before each batch, and shows the remaining health of the heroes. */
export class ETBfUi extends ViewUiBase.of(skin) {
  private readonly ctrl = ETCtrl.gInst();

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn, black: true });
    this.aDEvtLit(this.ctrl.run, 'EVT0', this.draw);
    // If midnight has ended the run, leave this view.
    this.aDEvtLit(this.ctrl, 'EVT5', ({ status }) => {
      if (status !== EState.fighting) this.onReconnect();
    });
  }

  /**
   * Closes this view and opens the trial where the run is now. Asking for buffs again would begin another run if this
   * one has ended.
   */
  override onReconnect(): void {
    this.onHide();
    this.ctrl.opLessUi();
  }

  private draw({ enter_id, buff_list, hero_list }: BuffChoice): void {
    const { stageLab, buffList, item, timeLab } = this.parts;
    stageLab.markup = `守卫荆州<font color='#448822'>${enter_id}</font>关`;
    buffList.items = buff_list;
    // A view that has opened by itself ignores taps for a moment. Count that moment from now, since the buffs may have
    // arrived later than the view.
    if (this.cameUnaskedAt > 0) this.cameUnaskedAt = clock.now();
    for (const [index, cell] of item.entries()) {
      const hero = hero_list[index];
      cell.updateData(hero && { ...hero, wakeLev: hero.wake_lev, hpValue: hero.hp, maxHpValue: hero.hp_max });
    }
    this.countdown(timeLab, NetMgr.gInst().getTime() + CHOICE_SECONDS, {
      format: (seconds) => `${seconds}秒后随机选择`,
      onEnd: () => this.ctrl.run.choiceBuffId(ANY_BUFF),
    });
  }
}
