import { setComponentGray, VRdBase } from '#framework';
import { column, defineSkin, group, image, label, nested, picture, redDot, repeat, row } from '#ui';

/** An entry in a menu of game modes. */
export interface ModeEntry {
  /** A picture that includes the mode's name; the path is relative to "assets/icon/". */
  picture: string;
  /** A line at the bottom of the card, for instance about the mode's rewards or when it resets. */
  note: string;
  /** Why the mode is locked; undefined if it is open. The card of a locked mode is grey, but still takes taps. */
  lock?: string;
  /** The conditions that unlock the mode, shown below the lock. There is room for two. */
  conditions?: readonly { text: string; isMet: boolean }[];
  isRed?: boolean;
  /** Only for a card at which the tutorial points: the first name in the step's target path, as in "NAME_itemGroup". */
  guide?: string;
  open(): void;
}

const skin = defineSkin(
  'kit/ModeCard',
  group(
    'itemGroup',
    { width: 672, height: 188, solid: true },
    picture('ui_panel_dark', { fill: 2 }),
    image('art', { fill: true }),
    label('noteLab', { style: 'outlined', left: 32, bottom: 18 }),
    column(
      'lockGroup',
      { right: 20, centerY: 0, padding: [12, 16], gap: 6, maxWidth: 360, align: 'start' },
      picture('ui_panel_shade', { fill: true }),
      row({ gap: 8 }, picture('ui_lock', { size: 32 }), label('lockLab', { style: 'lightStrong' })),
      repeat('condition', 2, (name) =>
        nested(
          name,
          { layout: 'row', gap: 8 },
          image('tick', 'ui_tick', { size: 28 }),
          label('text', { maxWidth: 288 }),
        ),
      ),
    ),
    redDot('red', { right: 0, top: 0 }),
  ),
);

export class ModeCard extends VRdBase.of(skin)<ModeEntry> {
  protected override dataChanged(entry: ModeEntry): void {
    const { itemGroup, art, noteLab, lockGroup, lockLab, condition, red } = this.parts;
    const isClosed = entry.lock !== undefined;
    this.loadVIcon(entry.picture, art);
    noteLab.text = entry.note;
    for (const part of [art, noteLab]) setComponentGray(part, !isClosed);
    lockGroup.visible = isClosed;
    lockLab.text = entry.lock ?? '';
    for (const [index, line] of condition.entries()) {
      const { text = '', isMet = false } = entry.conditions?.[index] ?? {};
      line.visible = text !== '';
      line.parts.text.style = isMet ? 'lightGood' : 'lightSmall';
      line.parts.text.text = text;
      setComponentGray(line.parts.tick, isMet);
    }
    red.visible = entry.isRed ?? false;
    this.tap(itemGroup, () => entry.open(), 0.98);
  }
}
