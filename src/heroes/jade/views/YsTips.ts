/*
 * Shows a jade's details in a popup, with actions if the jade is worn. TipsCtrl sends E1 with the
 * jade and perhaps its worn record, and `fill` writes all parts from them, using levelLines and
 * talentLines for the two lists. `wornJade` remembers the record, so that followHero can call
 * `fill` again when EVT64 reports another jade in that slot.
 */
import { ViewUiBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { Quality, YSTYPE_SGC } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { fillHead } from '#items/tips/fillHead';
import { tipsHead, tipsPanel } from '#items/tips/tipsPanel';
import { button, column, defineSkin, group, heading, label, list, redDot, row, scroller } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { WornItem } from '../../roster/HeroData';
import { TipsCtrl } from '../../tips/TipsCtrl';
import {
  colorOf,
  effectOf,
  isAttributeJade,
  type Jade,
  levelOf,
  refineLevelOf,
  rolledAttrs,
  rollsOf,
  strengthenLadder,
} from '../jadeRules';
import { type TipsTextLine, YsTxtItRen } from './YsTxtItRen';

const small = { size: 'small', width: 164 } as const;

const skin = defineSkin(
  'tips/YsTipsSk',
  tipsPanel(
    tipsHead(row({ gap: 24 }, label('typeLabel', { style: 'light' }), label('powerLabel', { style: 'lightAccent' }))),
    heading('sectionLabel'),
    scroller('levelScroller', { width: '100%' }, list('levelList', YsTxtItRen, { gap: 12, virtual: false })),
    column(
      'talentGroup',
      { width: '100%', gap: 16 },
      heading('', '附加属性'),
      list('talentList', YsTxtItRen, { width: '100%', gap: 8 }),
    ),
    row(
      'btnGroup',
      { gap: 16 },
      button('takeOffBtn', '卸下', { ...small, tone: 'danger' }),
      group(button('replaceBtn', '更换', small), redDot('replaceRed')),
      group(button('growBtn', '强化', { ...small, tone: 'primary' }), redDot('growRed')),
    ),
  ),
);

/**
 * One line for each level, with the jade's own level highlighted. A golden jade only lists three levels, to leave room
 * for its additional attributes.
 */
function levelLines(jade: Jade): TipsTextLine[] {
  const own = levelOf(jade);
  // A golden jade at level 6 lists levels 6, 7 and 8. Another jade with a `maxLev` of 10 lists
  // levels 0 to 10, which is eleven lines.
  const [first, count] = colorOf(jade) === Quality.golden ? [own, 3] : [0, strengthenLadder(jade).maxLev + 1];
  return Array.from({ length: count }, (_, index) => first + index).flatMap((lev) => {
    const txt = effectOf(jade, lev)?.desc2;
    // flatMap drops the empty arrays, so a level without a text takes no line. A golden jade near
    // its top level can therefore list fewer than three.
    return txt ? { txt, style: lev === own ? 'newfontStyle28' : 'newfontStyle85' } : [];
  });
}

/**
 * A jade without rolled attributes gives an empty array, and `fill` then hides the whole group.
 */
const talentLines = (jade: Jade) =>
  rolledAttrs(rollsOf(jade), refineLevelOf(jade)).map(
    ({ key, value }): TipsTextLine => ({
      txt: AttrNameConst.GETATTRNAME(key),
      txt2: AttrNameConst.valueText(key, value),
      style: 'newfontStyle28',
    }),
  );

/** The tips of a jade. If a hero wears the jade, the tips have buttons to take it off, replace it or cultivate it. */
export class YsTips extends ViewUiBase.of(skin) {
  /**
   * The worn record last shown, or undefined if the jade on display was opened without one.
   */
  private wornJade: WornItem | undefined;

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.addVTapLit(this.parts.uiGroup, this.onHide);
    this.aDEvtLit(TipsCtrl.gInst(), 'E1', this.fill);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT64', this.followHero);
  }

  /** If the hero has put on another jade in the same slot, shows that one. */
  private followHero(): void {
    const { hero_id = 0, pos, id } = this.wornJade ?? {};
    const now = HeroCtrl.gInst()
      .getHeroDataByHeroId(hero_id)
      ?.ysList.find((jade) => jade.pos === pos);
    // If the slot is now empty, the tips stay as they are. They also stay if the slot still holds
    // the jade with the same id.
    if (now && now.id !== id) this.fill(now, now);
  }

  private fill(jade: Jade, worn?: WornItem): void {
    const { parts } = this;
    const config = itemConfigs.row(jade.base_id);
    // Returns before anything is assigned, so an item without a table row leaves both the tips and
    // `wornJade` unchanged.
    if (!config) return;
    const talents = talentLines(jade);
    this.wornJade = worn;
    fillHead(parts, config, jade);
    parts.typeLabel.text = `类型：${YSTYPE_SGC[config.type]}`;
    parts.powerLabel.text = `战力：${effectOf(jade)?.fc ?? 0}`;
    parts.sectionLabel.text = isAttributeJade(jade) ? '玉石属性' : '玉石技能';
    parts.levelList.items = levelLines(jade);
    // The condition that shows the button row also lowers the height limit, from 420 to 282.
    parts.levelScroller.maxHeight = worn ? 282 : 420;
    parts.talentList.items = talents;
    parts.talentGroup.visible = talents.length > 0;
    parts.btnGroup.visible = worn !== undefined;
    if (worn) this.offerActions(worn);
    // Must come before the scrolling below, so that the new lines have their places when the list
    // moves to one of them.
    this.layoutNow();
    // The level serves as the index because such a list starts at level 0. This holds as long as
    // no lower level was dropped for lack of a text.
    if (config.color < Quality.golden) parts.levelList.scrollToIndex(levelOf(jade));
  }

  /**
   * Runs on each `fill` with a worn jade, so the red dots and the three handlers belong to the
   * jade now on display.
   */
  private offerActions(worn: WornItem): void {
    const { parts } = this;
    const { jade, jadeGrowth } = HeroCtrl.gInst();
    parts.replaceRed.visible = jade.gBestYs(worn.pos, worn) !== undefined;
    parts.growRed.visible = jade.canGrow(worn);
    this.closingTap(parts.takeOffBtn, () => jade.takeOff(worn));
    this.closingTap(parts.replaceBtn, () => jade.opGhYs(worn.pos));
    this.closingTap(parts.growBtn, () => jadeGrowth.opHYsQhUi(worn));
  }
}
