import { Widget } from '#framework';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import type { CardRecord } from '#heroes/widgets/cardRecord';
import { column, defineSkin, image, label, picture, pressable, repeat, row, spacer, tiles, widget } from '#ui';

/** The sheet with the pictures for past fights. Every view that shows them has to load it. */
export const VERSUS_SHEET = 'versus.json';

export const verdictPicture = (won: boolean): string => (won ? 'lt_icon_1sheng' : 'lt_icon_2bai');

/** One of the two sides in a past fight. All texts are plain text, not markup. */
export interface ReplaySide {
  name: string;
  /** A line below the name, such as the power or the team. */
  note?: string;
  /** Whether this side won; undefined if the fight hasn't been decided. */
  won: boolean | undefined;
  /** The heroes by position. An empty position is undefined or null. */
  heroes: readonly (CardRecord | null | undefined)[];
}

const HEAD_GAP = 4;

const sideSkin = (headSize: number) =>
  defineSkin(
    'kit/LineUpSideSkin',
    { layout: 'column', gap: 6, width: 3 * headSize + 2 * HEAD_GAP },
    row(
      { width: '100%', gap: 6 },
      image('resultImg', { size: 52 }),
      column(
        { width: '100%', align: 'start' },
        label('nameLabel', { style: 'strong', fontSize: 22, width: '100%', maxLines: 1 }),
        label('noteLabel', { style: 'note', fontSize: 18, width: '100%', maxLines: 1 }),
      ),
    ),
    tiles(
      { columns: 3, gap: HEAD_GAP },
      repeat('item', 6, (name) => widget(name, ComHeroHeadSlot, { scale: headSize / 100 })),
    ),
  );

class LineUpSide extends Widget<ReturnType<typeof sideSkin>> {
  /** Shows a side of the fight. Without one, its six positions are empty. */
  show(side: ReplaySide | undefined): void {
    const { resultImg, nameLabel, noteLabel, item } = this.parts;
    resultImg.source = side?.won === undefined ? '' : verdictPicture(side.won);
    nameLabel.text = side?.name ?? '';
    noteLabel.text = side?.note ?? '';
    noteLabel.visible = noteLabel.text !== '';
    for (const [index, head] of item.entries()) head.updateData(side?.heroes[index] ?? undefined);
  }
}

const skin = (headSize: number) =>
  defineSkin(
    'kit/VersusSkin',
    { layout: 'row', width: '100%' },
    widget('leftSide', () => new LineUpSide(sideSkin(headSize))),
    spacer(),
    widget('rightSide', () => new LineUpSide(sideSkin(headSize))),
    picture('lx_versus', { centerX: 0, top: 4 }),
    pressable('playBtn', { centerX: 0, centerY: 28, size: 72 }, picture('lx_btn_play', { fill: true })),
  );

/**
 * Two line-ups side by side, with a button in between that replays their fight. At a `headSize` of 70, it fits into the
 * card of a dialog.
 */
export class Versus extends Widget<ReturnType<typeof skin>> {
  constructor(headSize = 70) {
    super(skin(headSize));
  }

  /** Shows the two sides. Without `play`, there is no replay button. */
  show([left, right]: readonly (ReplaySide | undefined)[], play?: () => unknown): void {
    const { leftSide, rightSide, playBtn } = this.parts;
    leftSide.show(left);
    rightSide.show(right);
    playBtn.visible = play !== undefined;
    this.tap(playBtn, () => play?.());
  }
}
