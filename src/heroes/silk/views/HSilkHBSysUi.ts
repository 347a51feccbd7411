/*
 * Lists the silk bags of one quality at a time. Picking a tab asks `silk` for the matching list,
 * and the player's level, read once when the view is built, decides how many tabs there are.
 */
import { RoleCtrl, ViewUiBase } from '#framework';
import { Quality } from '#items/PropsConst';
import { defineSkin, dialog, panel, scrollList, tabStrip, text } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { COMB_SILK_TAB_LEV } from '../silkRules';
import { HeroSilkBookItem } from './HeroSilkBookItem';

/**
 * The order matters, because `showTab` adds the tab's index to `Quality.purple`: the third tab has
 * index 2 and asks for `Quality.purple + 2`. The golden tab must stay last, since `slice(0, -1)`
 * removes it for lower levels.
 */
const TABS = ['紫色锦囊', '橙色锦囊', '红色锦囊', '金色锦囊'];

const skin = defineSkin(
  'hero/HHBSysUiSk',
  dialog(
    { title: '锦囊图鉴', width: 660, gap: 8 },
    tabStrip('tabs', []),
    panel(
      { tone: 'well', width: '100%', height: 480 },
      scrollList('list', HeroSilkBookItem, { width: '100%', height: '100%', columns: 4, gap: 12 }),
    ),
    text('点击锦囊可查看效果与专属武将', { style: 'note' }),
  ),
);

/** The handbook of silk bags: all that exist, by colour. */
export class HSilkHBSysUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, tabs, list } = this.parts;
    const showTab = (index: number) => {
      list.items = HeroCtrl.gInst().silk.getSilkBookList(Quality.purple + index);
    };
    this.popup({ tween: window, close: closeBtn });
    // Golden silk bags are only listed once the player can compose them.
    tabs.labels = RoleCtrl.gInst().level >= COMB_SILK_TAB_LEV ? TABS : TABS.slice(0, -1);
    tabs.on('change', showTab, this);
    showTab(0);
  }
}
