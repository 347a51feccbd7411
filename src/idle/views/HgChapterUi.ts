import { EResHttpItemType, GlobalCtrl, McAni, ViewUiBase } from '#framework';
import { EMovieClipDir } from '#render/EntityConst';
import { MoveActor } from '#render/MoveActor';
import { defineSkin, screenFrame, scrollList } from '#ui';
import { HangupCtrl } from '../HangupCtrl';
import { CHAPTER_ROW_HEIGHT, HgChapterItemRender } from './HgChapterItemRender';

const MARCHER = { model: 105020, scale: 1.5, x: 522, y: 212 };

const skin = defineSkin(
  'hangup/HgChapterUiSkin',
  screenFrame(
    { title: '征战章回', close: 'retBtn', ground: 'assets/ui/hangup/chapterbg.jpg' },
    scrollList('chapters', HgChapterItemRender, { width: '100%', height: '100%' }),
  ),
);

/** The passed chapters and those ahead. When a chapter has been completed, a figure marches to the next one. */
export class HgChapterUi extends ViewUiBase.of(skin) {
  private readonly ctrl = HangupCtrl.gInst();

  constructor() {
    super();
    const { chapters, retBtn } = this.parts;
    this.tap(retBtn, () => this.ctrl.closeChapterView());
    this.aDEvtLit(this.ctrl, 'INIT_CHAPTER_EVT', (entries, current) => {
      chapters.items = entries;
      chapters.scrollToIndex(current - 1);
    });
    this.aDEvtLit(this.ctrl, 'ENTER_CHAPTER_MOVE_EVT', this.march);
  }

  private march(finished: number): void {
    const { chapters } = this.parts;
    const [model] = GlobalCtrl.gInst().res.getMcModelInfos(MARCHER.model) ?? [];
    const placeIn = (chapter: number) => ({ x: MARCHER.x, y: MARCHER.y + CHAPTER_ROW_HEIGHT * (chapter - 1) });
    const figure = chapters.addChild(new MoveActor());
    figure.setCurPos(placeIn(finished));
    const stride = new McAni(model?.jsonPath, model?.texPath, 'move', EResHttpItemType.mc);
    stride.scale = MARCHER.scale;
    figure.setRunBody(stride, EMovieClipDir.down);
    // The figure marches even if its picture has not loaded. So a file that fails to load cannot block the new chapter.
    figure.moveToPos(placeIn(finished + 1), () => {
      figure.destroy();
      figure.removeFromParent();
      const next = chapters.items[finished];
      if (next?.state !== 'waiting') return;
      next.state = 'open';
      chapters.collection.itemChanged(next);
    });
  }
}
