/*
 * Runs the show of a draw from the first drumbeat to the buttons at the end. A subclass calls
 * prepare to fill in and hide the buttons, then play, which puts a RecruitShow on the stage. The
 * cards are dealt on a timer, or, if a drawn hero deserves a preview, only once EVT5 arrives.
 * Either way finish brings back the banner and the buttons. From play until finish the window is
 * listed in the shared unrevealed set.
 */
import { Tween } from '#engine';
import { discardChildren, gLang, ViewUiBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { HandbookHero } from '#heroes/roster/HeroData';
import { unrevealed } from '#hub/main/PassingNotice';
import { button, column, defineSkin, group, image, label, resultBanner, row, scene } from '#ui';
import type { DrawCapInfo } from '../drawCaps';
import { type RecruitAgainInfo, RecruitText } from '../RecruitConst';
import { RecruitCtrl } from '../RecruitCtrl';
import { RecruitShow } from './RecruitShow';

const PREVIEW_STAR = 4;
const PREVIEWS_AT_MS = 1900;
/**
 * The last falling star of RecruitShow starts at 1866 ms and falls for 400 ms, so the cards follow
 * the moment it lands. A change to the timing there needs one here.
 */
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
      row({ gap: 8 }, image('currencyImage', { size: 40 }), label('countLabel', { style: 'outlined' })),
      button('againBtn', '', { size: 'large', minWidth: 256, isFinal: true }),
    ),
    button('confirmBtn', '确定', { tone: 'primary', size: 'large', minWidth: 256 }),
  ),
);

type Again = Omit<RecruitAgainInfo, 'recruitType'>;

/**
 * Plays the animation of a draw of heroes, and then offers to repeat the draw. Subclasses say what its two buttons do.
 */
export class DrawShowUi extends ViewUiBase.of(skin) {
  override isMainDown = false;
  /** The animation, while it waits for the previews of new heroes before dealing the cards. */
  private waitingShow: RecruitShow | undefined;

  constructor() {
    super();
    const { backdrop } = this.parts;
    backdrop.alpha = 0;
    // Covers a window that goes away before finish has taken it off the list.
    this.own(() => unrevealed.delete(this));
    Tween.of(backdrop).to({ alpha: 1 }, 200);
    this.aDEvtLit(RecruitCtrl.gInst(), 'EVT5', () => {
      // Calls finish through this, so that a subclass's override runs. Clearing the field
      // afterwards keeps a second EVT5 from dealing the same cards twice.
      this.waitingShow?.deal(DEAL_AFTER_PREVIEWS_MS, () => this.finish());
      this.waitingShow = undefined;
    });
  }

  /** A reconnect must not play the animation again. */
  override onReconnect(): void {}

  protected showCap({ cur, max }: DrawCapInfo): void {
    this.parts.cp0.text = `${gLang(RecruitText.drawsToday)}${cur}/${max}`;
  }

  /**
   * A draw for points can't be repeated from here, so it hides the price and the repeat button and
   * leaves only the confirm button.
   */
  protected prepare(again: Again): void {
    const { banner, btnGroup, againGroup, againBtn, currencyImage, countLabel } = this.parts;
    const { count, haveCount, needCount } = again;
    banner.visible = btnGroup.visible = false;
    againGroup.visible = !again.isPoint;
    againBtn.label = `再招募${count}次`;
    currencyImage.source = again.iconPath;
    // Red marks a held amount below the price: 0/1 has a red 0, while 1/1 stays plain because an
    // equal amount is enough.
    countLabel.markup = `${haveCount < needCount ? `<font color='#ff3a3a'>${haveCount}</font>` : haveCount}/${needCount}`;
  }

  protected play(cards: HandbookHero[]): void {
    unrevealed.add(this);
    // A repeated draw plays in the same window, so the previous show has to leave the stage first.
    discardChildren(this.parts.stage);
    const show = this.parts.stage.addChild(new RecruitShow(cards));
    // Keeps the order of the cards, and a hero drawn twice is listed twice.
    const previewed = cards.filter(({ star }) => star >= PREVIEW_STAR).map(({ base_id }) => base_id);
    show.open();
    if (previewed.length === 0) show.deal(DEAL_AT_MS, () => this.finish());
    else {
      // Set before the timer starts, so that the show is already waiting whenever the previews
      // end.
      this.waitingShow = show;
      this.after(PREVIEWS_AT_MS, () =>
        HeroCtrl.gInst().previews.sPrevLs(previewed, () => RecruitCtrl.gInst().previewEndHandler()),
      );
    }
  }

  /** Called when all cards have been turned over. */
  protected finish(): void {
    const { banner, btnGroup } = this.parts;
    unrevealed.delete(this);
    banner.visible = btnGroup.visible = true;
    banner.alpha = 0;
    Tween.of(banner).to({ alpha: 1 }, 250);
  }
}
