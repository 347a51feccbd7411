import { Tween } from '#engine';
import { discardChildren, gLang, ViewUiBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { HandbookHero } from '#heroes/roster/HeroData';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { button, column, defineSkin, group, image, label, resultBanner, row, scene } from '#ui';
import { type RecruitAgainInfo, RecruitText } from '../RecruitConst';
import { RecruitCtrl } from '../RecruitCtrl';
import { RecruitShow } from './RecruitShow';

const PREVIEW_STAR = 4;
const PREVIEWS_AT_MS = 1900;
const DEAL_AT_MS = 2266;
const DEAL_AFTER_PREVIEWS_MS = 100;

const skin = defineSkin(
  'recruit/RecruitEffectUiSkin',
  scene('backdrop', 'assets/ui/recruit/js_pic_stage.jpg', { fill: true, solid: true }),
  group('stage', { fill: true }),
  group('banner', { centerX: 0, centerY: -530 }, resultBanner('', '群英来投')),
  row(
    'btnGroup',
    { centerX: 0, centerY: 430, gap: 48, align: 'end' },
    column(
      'againGroup',
      { gap: 8 },
      label('cp0', { style: 'outlinedSmall' }),
      row({ gap: 8 }, image('currenyImage', { size: 40 }), label('countLabel', { style: 'outlined' })),
      button('againBtn', '', { size: 'large', minWidth: 256 }),
    ),
    button('confirmBtn', '确定', { tone: 'primary', size: 'large', minWidth: 256 }),
  ),
);

/** Plays a draw's show, and then offers the same draw again. */
export class RecruitEffectUi extends ViewUiBase.of(skin) {
  override isMainDown = false;
  private readonly ctrl = RecruitCtrl.gInst();
  private again: RecruitAgainInfo | undefined;
  /** The show whose cards wait for the new-hero previews. */
  private waitingShow: RecruitShow | undefined;

  constructor() {
    super();
    const { ctrl } = this;
    const { backdrop, confirmBtn, againBtn, cp0 } = this.parts;
    backdrop.alpha = 0;
    Tween.of(backdrop).to({ alpha: 1 }, 200);
    this.tap(confirmBtn, () => ctrl.closeRecruitEffectView());
    this.tap(againBtn, () => this.again && ctrl.againRecruit(this.again.recruitType, this.again.count));
    this.aDEvtLit(ctrl, 'EVT2', this.prepare);
    this.aDEvtLit(ctrl, 'EVT4', this.play);
    this.aDEvtLit(ctrl, 'EVT5', () => {
      this.waitingShow?.deal(DEAL_AFTER_PREVIEWS_MS, () => this.finish());
      this.waitingShow = undefined;
    });
    this.aDEvtLit(ctrl, 'EVT6', (cap) => {
      if (cap && cap.type === this.again?.recruitType)
        cp0.text = `${gLang(RecruitText.drawsToday)}${cap.cur}/${cap.max}`;
    });
  }

  /** The show of a draw that has been made is not played twice. */
  override onReconnect(): void {}

  protected override onDestroy(): void {
    this.ctrl.setIsRecruiting(false);
  }

  private prepare(again: RecruitAgainInfo): void {
    const { banner, btnGroup, againGroup, againBtn, currenyImage, countLabel } = this.parts;
    const { count, haveCount, needCount } = again;
    this.again = again;
    banner.visible = btnGroup.visible = false;
    againGroup.visible = !again.isPoint;
    againBtn.label = `再招募${count}次`;
    currenyImage.source = again.iconPath;
    countLabel.markup = `${haveCount < needCount ? `<font color='#ff3a3a'>${haveCount}</font>` : haveCount}/${needCount}`;
  }

  private play(cards: HandbookHero[]): void {
    discardChildren(this.parts.stage);
    const show = this.parts.stage.addChild(new RecruitShow(cards));
    const previewed = cards.filter(({ star }) => star >= PREVIEW_STAR).map(({ base_id }) => base_id);
    show.open();
    if (previewed.length === 0) show.deal(DEAL_AT_MS, () => this.finish());
    else {
      this.waitingShow = show;
      this.after(PREVIEWS_AT_MS, () => HeroCtrl.gInst().previews.sPrevLs(previewed));
    }
  }

  private finish(): void {
    const { banner, btnGroup } = this.parts;
    banner.visible = btnGroup.visible = true;
    banner.alpha = 0;
    Tween.of(banner).to({ alpha: 1 }, 250);
    this.ctrl.resetReStatus();
    GuideCtrl.gInst().guideRecruitEffectUiHandler();
  }
}
