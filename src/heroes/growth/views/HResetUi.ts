/*
 * Previews a hero reset and waits for the player to confirm it: the hero as it is now, the same
 * hero at level 1 and stage 1, and below them the goods that come back. Nothing is filled in until
 * EVT44 delivers a hero. That one handler draws all the parts and ties the confirm button to that
 * hero's id.
 */
import { gLang, ViewUiBase } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import { RewardRow } from '#items/widgets/RewardRow';
import { cancelOr, defineSkin, dialog, label, panel, picture, row, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { getHName, headColor } from '../../roster/rosterRules';
import { heroBases } from '../../roster/tables';
import { ComHeroHeadSlot } from '../../widgets/ComHeroHeadSlot';
import { asGoods, resetReturns } from '../returns';

const skin = defineSkin(
  'hero/HResetUiSk',
  dialog(
    { title: '武将重置' },
    row(
      { gap: 24 },
      widget('head', ComHeroHeadSlot),
      picture('ui_arrow', { size: 40 }),
      widget('resetHead', ComHeroHeadSlot),
    ),
    label('descLabel'),
    panel({ tone: 'well', width: '100%' }, widget('goods', RewardRow, { slotScale: 1 })),
    cancelOr('重置'),
  ),
);

/** Asks for confirmation before a hero goes back to level 1. */
export class HResetUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { closeBtn, cancelBtn, okBtn, head, resetHead, descLabel, goods } = this.parts;
    this.popup({ close: [closeBtn, cancelBtn] });
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT44', (hero) => {
      // Up to five stars, the colour of the name depends on the star that the hero had when it was new.
      const star = hero.star > 5 ? hero.star : (heroBases.row(hero.base_id)?.star ?? hero.star);
      // A hero at star 6 is coloured by 6. One at star 4 whose base row says 3 is coloured by 3,
      // or by 4 if it has no base row.
      const color = PropsCtrl.gInst().getPropsColorStr(headColor(star));
      head.updateData(hero);
      // The preview is a copy, so the real hero object keeps its level and stage. Star and wake
      // level carry over unchanged.
      resetHead.updateData({ ...hero, lev: 1, stage: 1 });
      descLabel.markup = `<font color=${color}>${getHName(hero.wakeLev, hero.name)}</font>${gLang(8401)}`;
      goods.show(asGoods(resetReturns(hero)));
      this.tap(okBtn, () => HeroCtrl.gInst().sacrifice.clickReset(hero.id));
    });
  }
}
