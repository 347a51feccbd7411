import { ViewUiBase } from '#framework';
import { defineSkin, label, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { heroGrid } from '../../widgets/heroGrid';
import { RealmTabs } from '../../widgets/RealmTabs';
import { HHBItem } from './HHBItem';

const skin = defineSkin(
  'hero/HHBUiSk',
  { layout: 'column', gap: 4 },
  widget('realms', RealmTabs),
  heroGrid('cards', HHBItem),
  label('countLabel', { style: 'strong' }),
);

/** The handbook page of the hero window, with the cards of a realm's heroes. */
export class HHBUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { realms, cards, countLabel } = this.parts;
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT19', (entries) => {
      cards.items = entries;
      countLabel.text = `已收集 ${entries.filter(({ isActivate }) => isActivate).length}/${entries.length}`;
    });
    // Hide the button that stands for all realms. Here it would list heroes of realm 0, and there are none.
    realms.hideAll();
    realms.onSelect = (realm) => {
      HeroCtrl.gInst().handbook.gHBDtByRlm(realm);
      cards.scrollToIndex(0);
    };
    realms.select(1);
  }

  override onShow(): void {
    HeroCtrl.gInst().handbook.gHBDtByRlm(this.parts.realms.realm);
  }
}
