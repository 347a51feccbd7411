import { setComponentGray, VRdBase } from '#framework';
import { column, defineSkin, group, image, label, nested, picture, redDot, repeat, row } from '#ui';

/** One way in of a menu of modes. */
export interface ModeEntry {
  /** Below "assets/icon/". It bears the mode's name. */
  picture: string;
  /** A line at its foot, such as what the mode gives or when it resets. */
  note: string;
  /** Why it is closed; nothing while it is open. A closed card is grey, and still takes taps. */
  lock?: string;
  /** At most two, beneath the lock. */
  conditions?: readonly { text: string; isMet: boolean }[];
  isRed?: boolean;
  /** The first name of a tutorial path that points at it: "NAME_itemGroup". */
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
