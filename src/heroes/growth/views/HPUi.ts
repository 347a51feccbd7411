/*
 * Compares a hero's current stage with the next one and sells the step between them. One event
 * brings the hero and its future attributes, and `show` fills the comparison from them.
 * `updateAsset` then fills in the prices, and it runs again on its own event, so the owned amounts
 * can change without redrawing the rest.
 */
import { convertNumAtBaseToStr, ViewUiBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { itemIconPath } from '#items/catalogue';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { BASE_ID_ICON } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import {
  attrLine,
  button,
  column,
  defineSkin,
  dialog,
  heading,
  image,
  label,
  nested,
  picture,
  repeat,
  row,
  widget,
} from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { type Attr, attrValue, type HeroData } from '../../roster/HeroData';
import { HeroStagePips } from '../../widgets/HeroStagePips';
import { mainAttrs } from '../attributes';
import { levelCapOf, stageCost } from '../levels';
import { stageTalentText } from '../talents';

const price = <Name extends string>(name: Name) =>
  nested(
    name,
    { layout: 'row', minWidth: 220, height: 48, padding: [0, 16, 0, 8], gap: 8, justify: 'center' },
    picture('ui_panel_shade', { fill: true }),
    image('icon', { size: 40 }),
    label('amount', { style: 'light' }),
  );

const skin = defineSkin(
  'hero/HPUiSk',
  dialog(
    { title: '武将进阶' },
    row(
      { gap: 16 },
      widget('pips', HeroStagePips),
      picture('ui_arrow', { size: 32 }),
      widget('nextPips', HeroStagePips),
    ),
    column(
      { gap: 6 },
      repeat('line', 5, (name) => attrLine(name, { width: 520 })),
    ),
    heading('', '激活天赋'),
    label('talentLabel', { style: 'newfontStyle31' }),
    row({ gap: 24 }, price('itemCost'), price('coinCost')),
    button('okBtn', '进阶', { tone: 'primary', size: 'large' }),
  ),
);

/**
 * The limits belong to the larger unit: 9,999 is written in full, 10,000 is the first amount in 万,
 * and 100,000,000 is the first in 亿.
 */
function shortened(amount: number): string {
  if (amount < 10_000) return String(amount);
  return amount < 100_000_000
    ? `${convertNumAtBaseToStr(amount, 10_000, 2)}万`
    : `${convertNumAtBaseToStr(amount, 100_000_000, 0)}亿`;
}

/**
 * Green if the player has enough, an exact match included, and red otherwise. The full amounts are
 * compared, so shortening them for display can't change the colour.
 */
const priceText = (have: number, need: number) =>
  `<font color='${have >= need ? '#8bff70' : '#ff7462'}'>${shortened(have)}</font>/${shortened(need)}`;

/** The promotion view: what the next stage gives, and what it costs. */
export class HPUi extends ViewUiBase.of(skin) {
  private readonly ctrl = HeroCtrl.gInst();
  private hero: HeroData | undefined;

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.parts.coinCost.parts.icon.source = PropsCtrl.gInst().getMoneyImgByMoneyBaseId(BASE_ID_ICON);
    this.aDEvtLit(this.ctrl, 'EVT29', this.show);
    this.aDEvtLit(this.ctrl, 'EVT64', this.updateAsset);
  }

  private show(hero: HeroData, nextAttrs: Attr[]): void {
    const { pips, nextPips, line, talentLabel } = this.parts;
    // A copy one stage higher, so that the pips, the level cap and the talent text of the next
    // stage can be worked out while `hero` keeps its current stage.
    const next = { ...hero, stage: hero.stage + 1 };
    this.hero = hero;
    pips.show(hero);
    nextPips.show(next);
    line[0]?.show('等级上限：', levelCapOf(hero) ?? '', levelCapOf(next), 'sys_attr_icon_levmax');
    for (const [index, { key, value }] of mainAttrs(hero.attr_list).entries()) {
      line[index + 1]?.show(
        `${AttrNameConst.GETATTRNAME(key)}：`,
        value,
        attrValue(nextAttrs, key),
        `sys_attr_icon_${key}`,
      );
    }
    talentLabel.text = stageTalentText(hero.base_id, next.stage);
    this.updateAsset();
  }

  private updateAsset(): void {
    const { hero } = this;
    const cost = hero && stageCost(hero);
    // The event can arrive before `show` has stored a hero, and a stage may have no cost. Neither
    // case touches the prices or the button.
    if (!hero || !cost) return;
    const { itemCost, coinCost, okBtn } = this.parts;
    const props = PropsCtrl.gInst();
    const item = props.getItemDataConfigByBaseId(cost.itemId);
    this.loadVIcon(item && itemIconPath(item), itemCost.parts.icon);
    itemCost.parts.amount.markup = priceText(props.getOwned(cost.itemId), cost.items);
    coinCost.parts.amount.markup = priceText(props.getOwned(BASE_ID_ICON), cost.coin);
    const costs = [
      { base_id: BASE_ID_ICON, num: cost.coin },
      { base_id: cost.itemId, num: cost.items },
    ];
    // Whether the player can pay is checked at the tap, for coins and items together. The request
    // is sent only if both suffice.
    this.tap(okBtn, () => {
      if (GetWayCtrl.gInst().canAfford(costs)) this.ctrl.levels.send20005(hero.id);
    });
  }
}
