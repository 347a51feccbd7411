/*
 * Shows a cell's guard opposite the selected hero and starts the duel. The guard's side is filled
 * by show alone, while the party's side is redrawn by draw, both on opening and at each MAIN_EVT.
 * The dialog keeps no choice of its own: PartyBar handles the taps on heroes, and the fighter is
 * whoever select_hero_id names in the state.
 */
import { ViewUiBase } from '#framework';
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { button, checkBox, column, defineSkin, dialog, group, heading, label, picture, row, spacer, widget } from '#ui';
import { type AdvMainData, type AdvPartyHero, tombBanner } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';
import { AdvHeroSlot, PartyBar } from './AdvHeroSlot';

const skin = defineSkin(
  'tomb/AdvFightUiSk',
  dialog(
    { title: '挑战守卫', gap: 12 },
    group(
      { width: 552, height: 200 },
      picture(tombBanner('duel'), { fill: true }),
      widget('ownFigure', HeroFigure, { x: 130, y: 190, scale: 0.9 }),
      group('foeGroup', { x: 422, y: 190, scaleX: -1 }, widget('foeFigure', HeroFigure, { scale: 0.9 })),
    ),
    row(
      { width: '100%', padding: [0, 48] },
      column(
        { width: 170, align: 'center' },
        widget('leftItem', AdvHeroSlot),
        label('powerLabel', { style: 'accent' }),
      ),
      spacer(),
      column(
        { width: 170, align: 'center' },
        widget('rightItem', AdvHeroSlot),
        label('bossNameLabel', { style: 'strong' }),
      ),
    ),
    heading('', '选择出战武将'),
    widget('party', PartyBar),
    row({ gap: 48 }, checkBox('skipBox', '显示跳过按钮'), button('fightBtn', '挑战', { tone: 'primary' })),
  ),
);

/** The dialog before a duel, in which the player chooses who fights the guard. */
export class AdvFightUi extends ViewUiBase.of(skin) {
  private readonly ctrl = AdvCtrl.gInst();

  constructor() {
    super();
    const { window, closeBtn, skipBox } = this.parts;
    this.popup({ tween: window, close: closeBtn, modal: true });
    skipBox.on('change', () => this.ctrl.send11089(Number(skipBox.selected)));
    this.aDEvtLit(this.ctrl, 'MAIN_EVT', this.draw);
  }

  /** Closes the dialog, since the guard may have been fought meanwhile. */
  override onReconnect(): void {
    this.onHide();
  }

  show(cell: number, foe: AdvPartyHero | undefined, state: AdvMainData): void {
    const { rightItem, foeFigure, bossNameLabel, fightBtn } = this.parts;
    rightItem.updateData(foe);
    bossNameLabel.text = foe?.name ?? '';
    // Without a foe the slot hides itself and the name is empty, but the figure is left untouched.
    if (foe) foeFigure.show({ base_id: foe.base_id });
    // The button is bound here and not in the constructor, because the cell to fight for is known
    // only now.
    this.tap(fightBtn, () => this.ctrl.send11066(cell));
    this.draw(state);
  }

  private draw({ hero_list, select_hero_id, is_skip }: AdvMainData): void {
    const { leftItem, ownFigure, powerLabel, party, skipBox } = this.parts;
    // If no hero has the selected id, the slot hides, the power reads 0 and the figure keeps what
    // it showed before.
    const fighter = hero_list.find(({ id }) => id === select_hero_id);
    leftItem.updateData(fighter);
    // The figure takes wakeLev where the party data has wake_lev, so the value is added under that
    // name.
    if (fighter) ownFigure.show({ ...fighter, wakeLev: fighter.wake_lev });
    powerLabel.text = `战力：${fighter?.fc ?? 0}`;
    party.show(hero_list, select_hero_id);
    skipBox.selected = is_skip === 1;
  }
}
