/*
 * Draws one chapter row, whose look follows `entry.state` through the `only` lists in the skin. A
 * row in state `passing` also drives the move to the next chapter: its stamp falls, then it sends
 * `ENTER_CHAPTER_MOVE_EVT`. The chapter window answers with the marching figure and sets the next
 * entry to `open`, and that row is drawn again with its button popping in.
 */
import { Ease, Tween } from '#engine';
import { EResHttpItemType, EResHttpType, ResMgr, setComponentGray, VRdBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { button, defineSkin, image, label, picture, strip, widget } from '#ui';
import { type ChapterEntry, GainId } from '../HangupConst';
import { HangupCtrl } from '../HangupCtrl';
import { RateRow } from './RateRow';

/**
 * The chapter window also places its marching figure by this height, so chapter 3 starts at 2 *
 * 326 = 652. Keep it equal to the real distance between rows.
 */
export const CHAPTER_ROW_HEIGHT = 326;
/** `RateRow` shows these gains, so the row of items leaves them out. */
const RATE_IDS: number[] = Object.values(GainId);
const POP = { scale: 3, ms: 400, stampDelay: 550 };

const skin = defineSkin(
  'hangup/HgChapterItemSkin',
  { width: 672, height: CHAPTER_ROW_HEIGHT },
  image('bgImage', { x: 8, y: 12, width: 656, height: 296 }),
  picture('zz_chapter_frame', { x: 0, y: 4 }),
  strip({ left: 0, top: 24, tone: 'red' }, label('roundName', { style: 'outlinedGold', fontSize: 26 })),
  widget('items', RewardRow, { x: 28, y: 184, slotScale: 0.6, gap: 6 }),
  widget('rates', RateRow, { centerX: 0, top: 252 }),
  strip({ centerX: 0, top: 112, only: ['idling', 'locked'] }, label('note', { style: 'outlinedGold' })),
  image('passImage', 'zz_stamp_passed', { x: 560, y: 96, anchorCenter: true, only: ['passing', 'passed'] }),
  button('goBtn', '前往', { tone: 'primary', size: 'small', x: 560, y: 130, anchorCenter: true, only: ['open'] }),
);

/** One chapter of the campaign. */
export class HgChapterItemRender extends VRdBase.of(skin)<ChapterEntry> {
  /**
   * Gives back the background of the entry drawn last. It is undefined until the first one is
   * requested.
   */
  private releaseBackground: (() => void) | undefined;

  protected override dataChanged(entry: ChapterEntry): void {
    const { parts } = this;
    const ctrl = HangupCtrl.gInst();
    parts.roundName.text = `第${entry.num}回   ${entry.chapterName}`;
    parts.note.text = entry.note;
    parts.rates.show(entry.awardsInfo);
    parts.items.show(entry.itemData.filter(({ base_id }) => !RATE_IDS.includes(base_id)));
    this.loadBackground(`assets/unpack/ui/hangup/zz_bg_bj${entry.bgIndex}.png`);
    // True means in colour, so only locked chapters turn grey.
    setComponentGray(parts.bgImage, entry.state !== 'locked');
    // A `passing` row keeps this state although its entry becomes `passed` below. The stamp shows
    // in both states, so no second drawing is needed.
    this.currentState = entry.state;
    this.tap(parts.goBtn, () => ctrl.closeChapterViewByShow());
    if (entry.state === 'open') this.pop(parts.goBtn, 0);
    if (entry.state !== 'passing') return;
    // The stamp falls only once, even if the row is drawn again.
    entry.state = 'passed';
    // The event goes out after 550 ms of waiting and 400 ms of falling, so the figure sets off
    // once the stamp has landed.
    this.pop(parts.passImage, POP.stampDelay).call(() => ctrl.sendEvent('ENTER_CHAPTER_MOVE_EVT', entry.num));
  }

  /**
   * The part is hidden at once, so it cannot be seen during the delay. It then appears at three
   * times its size and shrinks to normal. The tween is returned so that the caller can add a step
   * at its end.
   */
  private pop(part: { scale: number; alpha: number }, delay: number) {
    part.scale = POP.scale;
    part.alpha = 0;
    return Tween.of(part).wait(delay).set({ alpha: 1 }).to({ scale: 1 }, POP.ms, Ease.quintOut);
  }

  private loadBackground(path: string): void {
    const { bgImage } = this.parts;
    const res = ResMgr.gInst();
    // Release the old picture before the field is overwritten, since the stored function is what
    // knows the old path. Clearing the texture keeps the previous chapter's picture from showing
    // while the new one loads.
    this.releaseBackground?.();
    bgImage.texture = undefined;
    this.releaseBackground = this.own(() => res.removeGameRemoteRes(path, this));
    res.showRemoteRes(path, EResHttpType.map, EResHttpItemType.mini, this, (texture) => {
      bgImage.texture = texture;
    });
  }
}
