/*
 * Shows two tabbed pages: offers from friends, and the player's own heroes with the one that is
 * lent. The view keeps no lists of its own; `draw` reads them from the shared `assists` object. It
 * runs once on construction, then on each tab change and each `EVT4`. Taps inside the rows go
 * straight to `assists`, not through this view.
 */
import { embattleHelpType } from '#formation/EmbattleConst';
import { gLang, ViewUiBase } from '#framework';
import { card, column, defineSkin, dialog, emptyNote, group, label, redDot, scrollList, tabStrip, widget } from '#ui';
import { EndlessRed } from '../../endless/ETConst';
import { ETCtrl } from '../../endless/ETCtrl';
import { roadAssistCount } from '../assistRules';
import { AssistLine } from './AssistLine';
import { ETHelpOtRndr, ETHelpRndr } from './rows';

/**
 * The order fixes the tab indexes: 0 is the friends' page, 1 the player's own. The same strings
 * serve as the window title.
 */
const TITLES = ['支援我的', '我支援的'];
const Text = { lent: 8801, usesLeft: 8802 } as const;
const page = { width: '100%', height: 720, gap: 8 } as const;

const skin = defineSkin(
  'endlesstrial/ETHelpSysSk',
  dialog(
    {},
    group(tabStrip('tabs', TITLES, { tabWidth: 200 }), redDot('red')),
    column(
      'friendsPage',
      page,
      group(
        { width: '100%', height: '100%' },
        scrollList('offers', ETHelpOtRndr, { fill: true, gap: 4 }),
        emptyNote('noOffers', '还没有好友派遣武将'),
      ),
      label('countLab', { style: 'small' }),
    ),
    column(
      'ownPage',
      page,
      card(
        { tone: 'lit', height: 128 },
        widget('lent', AssistLine),
        label('emptyLab', '派遣一名武将，好友借用后可得友情点', { width: '100%', align: 'center' }),
      ),
      scrollList('heroes', ETHelpRndr, { width: '100%', height: '100%', gap: 4 }),
    ),
  ),
);

/** The assist window: the heroes that friends lend, and the hero that the player lends. */
export class ETHelpSys extends ViewUiBase.of(skin) {
  private readonly assists = ETCtrl.gInst().assists;

  constructor() {
    super();
    const { window, closeBtn, tabs, red } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    // The dot is bound to the help type at construction, while `draw` reads the type afresh each
    // time.
    this.redDot(red, EndlessRed.lending(this.assists.helpType));
    tabs.selectedIndex = 0;
    tabs.on('change', this.draw, this);
    this.aDEvtLit(this.assists, 'EVT4', this.draw);
    this.draw();
  }

  private draw(): void {
    const { parts, assists } = this;
    const { helpType } = assists;
    const isRoad = helpType === embattleHelpType.singCamp;
    // `undefined` when the player has lent nothing, which swaps the hero line for the hint below.
    const [lent] = assists.gAslsByType(helpType, 'slf');
    parts.titleLabel.text = TITLES[parts.tabs.selectedIndex] ?? '';
    parts.friendsPage.visible = parts.tabs.selectedIndex === 0;
    parts.ownPage.visible = !parts.friendsPage.visible;
    parts.offers.items = assists.gOtherAsLs();
    parts.noOffers.visible = parts.offers.items.length === 0;
    // On a road, a daily count of 3 with one hero already used leaves 2.
    parts.countLab.text = isRoad
      ? gLang(Text.usesLeft, roadAssistCount() - assists.gAslsByType(helpType, 'use').length)
      : '选中的武将可在布阵时上阵，每次一名';
    // The list is built only while its page is visible, so it relies on the tab change to call
    // `draw` again.
    parts.heroes.items = parts.ownPage.visible ? assists.lendable() : [];
    parts.lent.visible = lent !== undefined;
    parts.emptyLab.visible = !lent;
    if (lent) parts.lent.show(lent, isRoad ? gLang(Text.lent) : '');
  }
}
