/*
 * Runs the artifact search on top of the general `DrawPage`. The constructor adds the showcase,
 * the links and two listeners; `onShow` draws what the controller already knows and requests the
 * current state. The 31401 reply redraws prices and privilege, while the 31402 reply, the result
 * of a search, also starts the celebration and then reveals either the top artifact or the
 * rewards. The showcase is decoration built once, apart from its close button and the tips for the
 * late artifact.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { AlertCtrl, openPlace, RoleCtrl, Widget } from '#framework';
import { sourceOf } from '#heroes/roster/sheets';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { DrawPage } from '#kit/draw/DrawPage';
import { showDrawn } from '#kit/draw/requestDraw';
import type { RecvRecord } from '#net/protocol';
import { playEffect } from '#render/playEffect';
import { ECjType } from '#shop/recruit/drawCaps';
import { EShowType, FAMOUS_ONCE_GOLD, FAMOUS_TEN_GOLD } from '#shop/recruit/RecruitConst';
import { betweenBars, CORNER_WIDTH, defineSkin, group, image, label, repeat, roundButton, widget } from '#ui';
import { GAEffect, LATE_ARTIFACT, PRIVILEGE_SHARE, SEARCH_SCENE } from '../GAConst';
import { GACtrl } from '../GACtrl';
import { searchBand } from '../growth';
import { searchBands, searchPrizes } from '../tables';
import { ArtifactFigure } from './ArtifactFigure';

const RULES = [
  `1.【搜寻神器】分为单次搜寻和十连搜寻，单次搜寻需要消耗1枚神器罗盘或${FAMOUS_ONCE_GOLD}元宝，十连搜寻需要消耗10枚神器罗盘或${FAMOUS_TEN_GOLD}元宝`,
  '2.每天0点会刷新3次免费搜寻次数，前一天未消耗次数不累计到新的一天',
  '3.每天元宝搜寻神器次数上限为10次',
].join('\n');

/** The artifacts around the compass, with their offsets from its centre. */
// biome-ignore format: a table
const ROUND: [baseId: number, x: number, y: number][] = [
  [13040010, 0, -170], [13040030, -180, -76], [13040060, 180, -76], [13040040, -236, 110], [13040050, 236, 110],
  [13040020, -112, 282], [13040070, 112, 282],
];
/**
 * One full turn of the compass takes 90 seconds.
 */
const TURN_MS = 90_000;

const skin = defineSkin(
  'godanimal/GALtUiSk',
  group(
    { size: 0, centerX: 0, centerY: 36 },
    image('compass', 'ss_pic_luopan', { size: 280, center: true, anchorCenter: true }),
    repeat('hero_bones', ROUND.length, (name) => widget(name, ArtifactFigure, { scale: 0.66 })),
  ),
  group(
    'illGp',
    { left: 8, top: 164, width: 112, height: 136, solid: true },
    widget('late', ArtifactFigure, { x: 56, y: 108, scale: 0.42 }),
    group('effectGroup2', { x: 56, y: 54, size: 0 }),
    label('lateLab', { style: 'outlinedSmall', centerX: 0, bottom: 0 }),
  ),
  roundButton('closeBtn', 'back', { left: CORNER_WIDTH, top: 12 }),
);

/** The artifacts that can be found, arranged around the compass. */
class SearchShowcase extends Widget.of(skin) {
  constructor() {
    super();
    const { compass, hero_bones, illGp, late, lateLab, effectGroup2 } = this.parts;
    Tween.of(compass, { loop: true }).to({ rotation: 360 }, TURN_MS);
    for (const [index, figure] of hero_bones.entries()) {
      // `hero_bones` has as many figures as `ROUND` has rows, so the index pairs them. The
      // defaults only satisfy the type checker's view of an index that might miss.
      const [base_id = 0, x = 0, y = 0] = ROUND[index] ?? [];
      assign(figure, { x, y }).show({ base_id });
    }
    // Finds the level at which the late artifact appears: its first prize row names a band, and
    // that band's `lev_min` is the level. If either row is missing, the level is 0 and the
    // artifact counts as available. With a `lev_min` of 60, a player of level 59 sees `60级现世` and
    // the effect, and one of level 60 sees `已现世`.
    const band = searchPrizes.rows().find(({ item_id }) => item_id === LATE_ARTIFACT)?.unique_id;
    const from = searchBands.row(band ?? 0)?.lev_min ?? 0;
    const isInPool = RoleCtrl.gInst().level >= from;
    late.show({ base_id: LATE_ARTIFACT }, false);
    lateLab.text = isInPool ? '已现世' : `${from}级现世`;
    if (!isInPool) playEffect(effectGroup2, GAEffect.lateArtifact, { scale: 2, loop: true });
    this.tap(illGp, () => BackpackCtrl.gInst().showItemTips(LATE_ARTIFACT));
  }
}

/**
 * A function and not a constant, so that the player's level is read at each use and a level gained
 * in the meantime can change the prices.
 */
const band = () => searchBand(RoleCtrl.gInst().level);

/** The search screen. */
export class GALtUi extends DrawPage {
  private readonly ctrl = GACtrl.gInst();
  /**
   * Has no written type: it is inferred from the assignment in the constructor, which needs the
   * link that `addLink` returns.
   */
  private readonly privilege;

  constructor() {
    super({
      scene: sourceOf(SEARCH_SCENE),
      verb: '搜寻',
      rules: () => AlertCtrl.gInst().opETdescUi([{ title: '基础规则', desc: RULES }]),
    });
    const { ctrl, parts } = this;
    assign(parts.room, betweenBars);
    parts.tipsBtn.top = 88;
    const showcase = parts.showcase.addChild(assign(new SearchShowcase(), { left: 0, right: 0, top: 0, bottom: 0 }));
    this.tap(showcase.parts.closeBtn, this.onHide);
    // The band is looked up at the tap. Without one, the preview is opened with id 0.
    this.addLink('awardBtn', 'ss_btn_tj', '奖励预览', () => ctrl.showLtAwrdUi(band()?.id ?? 0));
    this.addLink('shopBtn', 'ss_btn_sd', '神器商城', () => ctrl.showView('gALtShop'));
    // The caption starts empty because `showSearches` sets it together with the icon. Once the
    // privilege is active, a tap does nothing.
    this.privilege = this.addLink('activeImg', 'ss_icon_sqtq1', '', () => {
      if (!this.isPrivileged) openPlace('searchPrivilege');
    });
    this.aDEvtLit(ctrl, 'SCMD_31401', this.showSearches);
    this.aDEvtLit(ctrl, 'SCMD_31402', this.showResult);
  }

  override onShow(): void {
    // Draws from the data already held, so that the screen needn't wait for the reply. The reply
    // to the request below then draws it again.
    this.showSearches();
    this.ctrl.send31401();
  }

  /**
   * Also false as long as no state has arrived.
   */
  private get isPrivileged(): boolean {
    return this.ctrl.scmd31401Data?.active === 1;
  }

  private showSearches(): void {
    const { ctrl, privilege, isPrivileged } = this;
    const state = ctrl.scmd31401Data;
    const prices = band();
    // Before the first reply, or when no band fits the player's level, the page stays as it is.
    if (!state || !prices) return;
    privilege.icon = `ss_icon_sqtq${isPrivileged ? 2 : 1}`;
    privilege.label = isPrivileged ? '特权生效' : '激活特权';
    // The fields after `...state` replace fields of the same name in the state, so the spread must
    // stay first.
    this.show({
      ...state,
      prices,
      showType: EShowType.godAnimal,
      cap: ECjType.sxsq,
      goldLeft: state.left_buy_times,
      goldShare: isPrivileged ? PRIVILEGE_SHARE : 1,
      goldText: `元宝抽取次数：${state.left_buy_times}/${prices.gold_times}`,
      send: (times) => ctrl.send31402(times),
    });
  }

  private showResult({ item_list }: RecvRecord<31402>): void {
    const top = this.ctrl.topDraw(item_list);
    // Updates the counters before the celebration starts, so they don't wait for the reveal.
    this.showSearches();
    // With a top artifact, the reveal opens its own view, which calls `showDrawn` when it is
    // destroyed. Otherwise the rewards are shown directly. Keep it to one of the two, or they
    // would be shown twice.
    this.celebrate({
      effect: GAEffect.search,
      blockMs: 1300,
      revealMs: 900,
      reveal: top ? () => this.ctrl.showLtRslt(top) : showDrawn,
    });
  }
}
