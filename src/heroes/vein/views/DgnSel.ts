/*
 * Lets the player choose one hero from the candidates of a realm. EVT2 brings a Picking, which
 * supplies the title, the candidates and the confirm callback, so the view needs no knowledge of
 * what the hero is for. A realm tab calls offer without a pick, and a tap on a card calls it again
 * with that hero. When a realm has no candidates, buttons lead to the buildings instead.
 */
import { gLang, ViewMgr, ViewUiBase } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EFuncType } from '#hub/city/NCityConst';
import { button, column, defineSkin, dialog, group, picture, roundButton, row, scrollList, text, widget } from '#ui';
import type { HeroData } from '../../roster/HeroData';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { RealmTabs } from '../../widgets/RealmTabs';
import { DgnCtrl, type Picking } from '../DgnCtrl';
import { DgnSelRd } from './DgnSelRd';

const skin = defineSkin(
  'dragon/DgnSelSk',
  dialog(
    { width: 700, height: 980, padding: [72, 32, 40], gap: 8 },
    group(
      { width: '100%' },
      widget('realms', RealmTabs, { centerX: 0 }),
      roundButton('helpBtn', 'help', { left: 8, centerY: 0 }),
    ),
    group(
      { width: '100%', height: '100%' },
      scrollList('heroList', DgnSelRd, { fill: true, columns: 4, gap: 6, padding: [4, 9] }),
      column(
        'emptyGroup',
        { center: true, gap: 16 },
        picture('ui_empty'),
        text('没有可选择的武将', { style: 'large' }),
        row(
          { gap: 24 },
          button('recruitBtn', '前往招募', { size: 'small' }),
          button('officeBtn', '前往将军府', { size: 'small' }),
        ),
      ),
    ),
    button('okBtn', '确定', { tone: 'primary' }),
  ),
);

/** Picks a hero for a slot of the dragon vein, or for a hero card of a formation. */
export class DgnSel extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, helpBtn, recruitBtn, officeBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.tap(helpBtn, () => TipsCtrl.gInst().showStringTips({ str: gLang(8546) }));
    this.tap(recruitBtn, () => leaveFor(EFuncType.recruit));
    this.tap(officeBtn, () => leaveFor(EFuncType.generalOffice));
    this.aDEvtLit(DgnCtrl.gInst(), 'EVT2', this.start);
  }

  private start(picking: Picking): void {
    const { titleLabel, helpBtn, realms, heroList } = this.parts;
    titleLabel.text = gLang(picking.title);
    helpBtn.visible = picking.isEnvoy;
    // This must be set before select(0) below, because start doesn't call offer itself and the
    // first list comes from this handler. Changing the realm passes no hero, so an earlier pick is
    // dropped and okBtn can't confirm a hero who is no longer listed.
    realms.onSelect = () => {
      this.offer(picking);
      heroList.scrollToIndex(0);
    };
    realms.select(0);
  }

  /**
   * The pick lives in this argument and not in a field. Each tap on a card therefore rebuilds the
   * rows, with isPicked true where the id matches.
   */
  private offer(picking: Picking, picked?: HeroData): void {
    const { realms, heroList, emptyGroup, okBtn } = this.parts;
    heroList.items = picking
      .candidates(realms.realm)
      .map((hero) => ({ hero, isPicked: hero.id === picked?.id, pick: () => this.offer(picking, hero) }));
    emptyGroup.visible = heroList.items.length === 0;
    // Bound again on each call so that the handler sees the current pick. Without a pick, confirm
    // isn't called.
    this.closingTap(okBtn, () => {
      if (picked) picking.confirm(picked);
    });
  }
}

/** Closes the picker and then opens a building, since the picker would lie above any screen. */
function leaveFor(building: EFuncType): void {
  ViewMgr.gInst().closeView('dgnSel');
  CityCtrl.gInst().selectFunc(building);
}
