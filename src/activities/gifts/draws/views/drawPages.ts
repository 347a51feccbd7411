/*
 * Builds the pages of the event draws on one shared base, which the subclasses set up with a kind
 * of draw and an activity. Showing a page asks for its draw, and each 'drawChanged' event makes
 * `showDraw` read the draw again from the shared controller. The page keeps no copy of it, only
 * the ids of the heroes on stage. Two subclasses also listen for an event of their own to
 * celebrate a result.
 */
import { GACtrl } from '#artifacts/GACtrl';
import { assign } from '#engine/assign';
import { FightCtrl } from '#fight/FightCtrl';
import { discardChildren, ViewMgr } from '#framework';
import { lightGreen } from '#framework/util/StringUtil';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { DrawPage } from '#kit/draw/DrawPage';
import { BoxStatus } from '#kit/draw/drawRules';
import { showDrawn } from '#kit/draw/requestDraw';
import { Component, defineSkin, group, label, markRed } from '#ui';
import { GiftActivity, giftArt, sceneOf } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import type { DrawKind } from '../../tables';
import { Featured } from '../../views/Featured';
import { showAwardInfo } from '../awardInfo';
import { awardInfoOf, nameOf } from '../describe';
import type { EventDraw } from '../EventDraws';

const showcaseSkin = defineSkin(
  'swingGift/DrawShowcaseSkin',
  { fill: true, touchable: false },
  group('models', { size: 0, centerX: 0, bottom: 112 }),
  label('titleLab', { style: 'banner', centerX: 0, top: 0 }),
);

/** The distance between two of the featured heroes. */
const SPACING = 180;
/** The size of a hero in the middle (`alone`), and of one to its left or right (`beside`). */
const SCALE = { alone: 1.25, beside: 1 };

const draws = () => SwingGiftCtrl.gInst().draws;

/** The base of the pages of all four event draws. */
class EventDrawPage extends DrawPage {
  /**
   * This initializer runs right after `super` returns, so the showcase of `DrawPage` must exist by
   * then.
   */
  private readonly stand = this.parts.showcase.addChild(new Component(showcaseSkin)).parts;
  private readonly recordBtn;
  private readonly changeBtn;
  /**
   * The ids of the heroes now on stage, joined by commas. `showFeatured` compares against it.
   */
  private featured = '';

  constructor(
    private readonly kind: DrawKind,
    private readonly activityId: number,
  ) {
    // Wraps an action so that it looks up the draw when the player taps, not when the page is
    // built. Without a draw the tap does nothing. It stands before `super`, where `this` can't be
    // used yet, and so reads the parameter `kind`.
    const withDraw = (act: (draw: EventDraw) => unknown) => () => {
      const draw = draws().drawOf(kind);
      if (draw) act(draw);
    };
    super({
      scene: sceneOf(activityId),
      verb: kind === 'chosenArtifact' ? '抽取' : '招募',
      rules: withDraw(({ row }) => TipsCtrl.gInst().showStringTips({ str: row.desc })),
    });
    const preview = withDraw((draw) => showAwardInfo(awardInfoOf(draw)));
    const replay = withDraw(({ ups: [up] }) => {
      if (up) FightCtrl.gInst().lookRecord(up.record_id);
    });
    this.addLink('awardBtn', giftArt('awards'), '奖励', preview);
    this.recordBtn = this.addLink('recordBtn', giftArt('record'), '战斗演示', replay);
    this.changeBtn = this.addLink(
      'changeBtn',
      giftArt('change'),
      '更换',
      withDraw((draw) => draws().showChoice(draw)),
    );
    // Only the two kinds with a free choice can change what they feature.
    this.changeBtn.visible = kind === 'chosenArtifact' || kind === 'chosenRecruit';
    this.parts.timeLab.top = 72;
    this.aDEvtLit(SwingGiftCtrl.gInst(), 'drawChanged', this.showDraw);
  }

  override onShow(): void {
    draws().ask(this.kind, this.activityId);
  }

  private showDraw(): void {
    const draw = draws().drawOf(this.kind);
    // The event doesn't tell which draw has changed, and the draw of this kind may belong to
    // another activity. This check drops that case, and also the one where there is no draw at
    // all.
    if (draw?.activity_id !== this.activityId) return;
    const { kind, ups, left_up_times, cur_stage, stage_list, goldLeft, max_gold_times } = draw;
    const isArtifact = kind === 'chosenArtifact';
    // The first stage not yet claimed, or the last one once all are claimed. With stages 10 and 30
    // claimed, 50 open and 42 draws made, the text below reads 42/50. An empty list gives 0 as the
    // goal.
    const next = stage_list.find(({ status }) => status !== BoxStatus.claimed) ?? stage_list.at(-1);
    const certain = isArtifact ? `次必出${nameOf(ups[0]?.base_id ?? 0)}` : '次招募内必出UP武将';
    const overview = () => ViewMgr.gInst().showView('swingGiftHeroRecruitAwardUi')?.show(draw);
    this.showFeatured(draw);
    this.show({
      ...draw,
      pity: [
        `剩余${lightGreen(left_up_times)}${certain}${isArtifact ? '' : `　下一阶段 : ${cur_stage}/${next?.stage ?? 0}`}`,
      ],
      goldText: max_gold_times ? `元宝次数：${goldLeft}/${max_gold_times}` : '',
      boxes: {
        cur_stage,
        stage_list,
        caption: isArtifact ? '宝阁值:' : '已招募',
        look: isArtifact ? undefined : overview,
        claim: (stage) => draws().claim(kind, stage),
      },
    });
  }

  private showFeatured({ row, ups, red_point }: EventDraw): void {
    const { models, titleLab } = this.stand;
    const ids = ups.map(({ base_id }) => base_id);
    titleLab.text = row.name;
    this.recordBtn.visible = Boolean(ups[0]?.record_id.dataNum);
    markRed(this.changeBtn, red_point === 0);
    // The event also comes when only counts have changed. Leaving here keeps the models as they
    // are unless the featured heroes differ.
    if (ids.join() === this.featured) return;
    this.featured = ids.join();
    discardChildren(models);
    for (const [index, id] of ids.entries()) {
      // Centres the row around 0. Three heroes stand at -180, 0 and 180, and only the middle one
      // gets the larger scale. Two stand at -90 and 90, both in the smaller scale, while a single
      // one stands at 0 in the larger.
      const x = (index - (ids.length - 1) / 2) * SPACING;
      models.addChild(assign(new Featured(id, x === 0 ? SCALE.alone : SCALE.beside), { x }));
    }
  }
}

/** The page of the limited hero draw, which features three heroes. */
export class SwingGiftHeroRecruitUi extends EventDrawPage {
  constructor(activityId: number) {
    super('limitedRecruit', activityId);
  }
}

/** The page of the draw for a new hero. Its other prizes are fragments and materials. */
export class SwingGiftHeroRecruitNewUi extends EventDrawPage {
  constructor() {
    // This page takes no id from its caller. It is tied to the first activity in the list.
    super('newHeroRecruit', GiftActivity.newHeroRecruit[0]);
    this.aDEvtLit(SwingGiftCtrl.gInst(), 'SCMD_19079', () => this.celebrate());
  }
}

/** The page of the draw for a hero of the player's choice. No hub has a tab for it. */
export class XjRecruitUi extends EventDrawPage {
  constructor(activityId: number) {
    super('chosenRecruit', activityId);
  }
}

/** The page of the draw for an artifact of the player's choice. */
export class GlShtUpUi extends EventDrawPage {
  constructor(activityId: number) {
    super('chosenArtifact', activityId);
    this.aDEvtLit(SwingGiftCtrl.gInst(), 'EVT34', ({ item_list }) => {
      // The best of the drawn items gets a reveal of its own. If `topDraw` finds none, the usual
      // `showDrawn` takes its place.
      const top = GACtrl.gInst().topDraw(item_list);
      this.celebrate({ revealMs: 900, reveal: top ? () => GACtrl.gInst().showLtRslt(top) : showDrawn });
    });
  }
}
