import { pending, SoundMgr, ViewUiBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { TipsCtrl } from '#items/tips/TipsCtrl';
import { RewardRow } from '#items/widgets/RewardRow';
import {
  button,
  defineSkin,
  group,
  iconButton,
  label,
  picture,
  roundButton,
  row,
  scroller,
  spacer,
  text,
  widget,
} from '#ui';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroData } from '../../roster/HeroData';
import { heroGrid } from '../../widgets/heroGrid';
import { RealmTabs } from '../../widgets/RealmTabs';
import { Altar } from './Altar';
import { HRlveIt } from './HRlveIt';

/** The returns show when the flames have died down. */
const FLAMES_MS = 800;

const green = (words: string) => `<font color='#00ff00'>${words}</font>`;
const RULES =
  `1.武将献祭可获得一定的${green('进阶丹')}和其他武将培养所需材料\n` +
  `2.武将献祭后，将返还全部培养${green('消耗材料')}（包括升级材料、进阶材料、升星材料）、${green('装备')}、${green('神兵')}和${green('锦囊')}。`;

const skin = defineSkin(
  'hero/HRlveUiSk',
  { layout: 'column', gap: 4 },
  group(
    widget('altar', Altar),
    roundButton('helpBtn', 'help', { left: 8, top: 8 }),
    iconButton('shopBtn', 'wj_icon_shangdian', '商店', { right: 4, top: 4, scale: 0.9 }),
    label('countLabel', { style: 'outlined', left: 20, bottom: 8 }),
    label('putLabel', { style: 'outlined', right: 20, bottom: 8 }),
  ),
  row(
    { width: 664, height: 100, padding: [0, 12], gap: 12 },
    picture('ui_panel_well', { fill: true }),
    text('献祭\n可得', { style: 'strong' }),
    scroller('returnsScroll', { direction: 'horizontal', width: '100%', height: 84 }, widget('returns', RewardRow)),
    label('hint', '请在下方选择要献祭的武将', { style: 'note', center: true }),
  ),
  heroGrid('list', HRlveIt),
  row(
    { width: 664 },
    widget('realms', RealmTabs, { scale: 0.88 }),
    spacer(),
    button('quickBtn', '快速添加', { size: 'small' }),
    spacer(8),
    button('okBtn', '献祭', { size: 'small', tone: 'danger' }),
  ),
);

/** The page on which heroes are sacrificed. */
export class HRlveUi extends ViewUiBase.of(skin) {
  private readonly sacrifice = HeroCtrl.gInst().sacrifice;

  constructor() {
    super();
    const ctrl = HeroCtrl.gInst();
    const { altar, helpBtn, shopBtn, quickBtn, okBtn, realms, list, countLabel } = this.parts;
    this.tap(helpBtn, () => TipsCtrl.gInst().showStringTips({ str: RULES }));
    this.tap(shopBtn, () => pending.open('ShopCtrl.openShop on the hero tab, and close resolveSystemUi'));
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
    this.aDEvtLit(ctrl, 'EVT46', () => {
      altar.burn();
      SoundMgr.gInst().playSound('ui/resolve');
      this.showChoice();
      this.after(FLAMES_MS, showReturns);
    });
    realms.onSelect = (realm) => {
      this.sacrifice.gResDtByRlm(realm);
      list.scrollToIndex(0);
    };
    realms.select(0);
    this.showChoice();
  }

  protected override onDestroy(): void {
    this.sacrifice.clearAllResolve();
    showReturns();
  }

  /** The foot of a hero's card in the altar's space, if the card is in sight. */
  private cardPlace({ id }: HeroData) {
    const { list, altar } = this.parts;
    const card = list.rowAt(list.items.findIndex((hero) => hero.id === id))?.getGlobalBounds();
    return card && altar.globalToLocal(card.x + card.width / 2, card.y + card.height);
  }

  private showChoice(): void {
    const { list, putLabel, returns, returnsScroll, hint } = this.parts;
    const count = this.sacrifice.resolveList.length;
    list.collection.refresh();
    putLabel.text = `已放入武将：${count}/${HeroConst.SHRESMX_SGC}`;
    hint.visible = count === 0;
    returns.show(this.sacrifice.getResolveRewardData());
    returnsScroll.scrollX = 0;
  }
}

function showReturns(): void {
  BackpackCtrl.gInst().rewards.showHeroResolveReward();
}
