/*
 * Lets the player pick heroes from a grid, see them on the altar with the goods they would return,
 * and burn them. The choice itself is kept in the sacrifice model, not here. Buttons call that
 * model, and HeroCtrl events then put heroes on the altar, take them off or burn them. After each
 * such event, showChoice redraws the marks, the count and the returns from the model.
 */
import { SoundMgr, ViewMgr, ViewUiBase } from '#framework';
import { entranceOf } from '#framework/places';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { button, defineSkin, iconButton, row, spacer, widget } from '#ui';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroData } from '../../roster/HeroData';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { heroGrid } from '../../widgets/heroGrid';
import { RealmTabs } from '../../widgets/RealmTabs';
import { FLAMES_MS } from './Altar';
import { altarHead, altarStage } from './altarHead.skin';
import { HRlveIt } from './HRlveIt';

const green = (words: string) => `<font color='#00ff00'>${words}</font>`;
const RULES =
  `1.武将献祭可获得一定的${green('进阶丹')}和其他武将培养所需材料\n` +
  `2.武将献祭后，将返还全部培养${green('消耗材料')}（包括升级材料、进阶材料、升星材料）、${green('装备')}、${green('神兵')}和${green('锦囊')}。`;

const skin = defineSkin(
  'hero/HRlveUiSk',
  { layout: 'column', gap: 4 },
  altarHead('献祭', '请在下方选择要献祭的武将'),
  heroGrid('list', HRlveIt),
  row(
    { width: 664 },
    widget('realms', RealmTabs, { scale: 0.88 }),
    spacer(),
    button('quickBtn', '快速添加', { size: 'small' }),
    spacer(8),
    button('okBtn', '献祭', { size: 'small', tone: 'danger' }),
  ),
  altarStage(iconButton('shopBtn', 'wj_icon_shangdian', '商店', { right: 4, top: 4, scale: 0.9 })),
);

/** The page on which heroes are sacrificed. */
export class HRlveUi extends ViewUiBase.of(skin) {
  private readonly sacrifice = HeroCtrl.gInst().sacrifice;

  constructor() {
    super();
    const ctrl = HeroCtrl.gInst();
    const { altar, helpBtn, shopBtn, quickBtn, okBtn, realms, list, countLabel } = this.parts;
    this.tap(helpBtn, () => TipsCtrl.gInst().showStringTips({ str: RULES }));
    this.tap(shopBtn, () => {
      entranceOf('heroShop').open();
      ViewMgr.gInst().closeView('resolveSystemUi');
    });
    this.tap(quickBtn, () => this.sacrifice.quickAddResolve());
    this.tap(okBtn, () => this.sacrifice.askToSacrifice());
    this.aDEvtLit(ctrl, 'EVT45', (heroes) => {
      list.items = heroes;
      countLabel.text = `可献祭武将：${heroes.length}`;
    });
    this.aDEvtLit(ctrl, 'EVT62', (hero, order) => {
      altar.put(hero, order, this.cardPlace(hero));
      this.showChoice();
    });
    this.aDEvtLit(ctrl, 'EVT63', (heroId) => {
      altar.remove(heroId);
      this.showChoice();
    });
    this.aDEvtLit(ctrl, 'EVT46', (heroIds) => {
      altar.burn(heroIds);
      SoundMgr.gInst().playSound('ui/resolve');
      this.showChoice();
      // The rewards wait until the flames have had their time, so that they don't cover the
      // burning.
      this.after(FLAMES_MS, showReturns);
    });
    realms.onSelect = (realm) => {
      this.sacrifice.gResDtByRlm(realm);
      // A new realm brings a different list, so the old scroll position would mean nothing.
      list.scrollToIndex(0);
    };
    // The handler above has to be in place before the first tab is selected, if that selection is
    // to fill the list.
    realms.select(0);
    this.showChoice();
  }

  override onShow(): void {
    // Asks for the list on each showing, since the heroes may have changed while the page was
    // hidden.
    this.sacrifice.relist();
  }

  protected override onDestroy(): void {
    // The choice belongs to the shared controller and would outlive this page, so it is emptied
    // here.
    this.sacrifice.clearAllResolve();
    BackpackCtrl.gInst().rewards.revealAtClosing(showReturns);
  }

  /** The bottom centre of a hero's card, in the altar's coordinates. Undefined if the card isn't visible. */
  private cardPlace({ id }: HeroData) {
    const { list, altar } = this.parts;
    // A hero that isn't in the current list gives index -1. The optional call lets a missing row
    // end as undefined.
    const card = list.rowAt(list.items.findIndex((hero) => hero.id === id))?.getGlobalBounds();
    // A card at x 100, y 300, 120 wide and 150 high gives the global point (160, 450), which is
    // then converted for the altar.
    return card && altar.globalToLocal(card.x + card.width / 2, card.y + card.height);
  }

  private showChoice(): void {
    const { list, putLabel, returns, returnsScroll, hint } = this.parts;
    const count = this.sacrifice.resolveList.length;
    // Rows work out their selection mark only when their data is set, so without this refresh the
    // marks would lag behind the choice.
    list.collection.refresh();
    putLabel.text = `已放入武将：${count}/${HeroConst.SHRESMX_SGC}`;
    hint.visible = count === 0;
    returns.show(this.sacrifice.getResolveRewardData());
    // Goes back to the start, as the new returns may be shorter than the ones scrolled through
    // before.
    returnsScroll.scrollX = 0;
  }
}

function showReturns(): void {
  BackpackCtrl.gInst().rewards.showHeroResolveReward();
}
