/*
 * Shows two opponents side by side with their standing and how it changed, and between them a
 * score or the plain heading. The caller words the standings, so points and ranks both fit.
 */
import { Widget } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { ChangeMark } from '#kit/log/ChangeMark';
import { defineSkin, label, nested, row, widget } from '#ui';
import type { Duelist } from '../ladder';

const side = <Name extends string>(name: Name) =>
  nested(
    name,
    { layout: 'column', width: 260, gap: 4, align: 'center' },
    widget('head', () => new HeadSlot(true)),
    label('name', { style: 'lightStrong', maxLines: 1, maxWidth: 250 }),
    row({ gap: 8 }, label('standing', { style: 'light' }), widget('change', ChangeMark, { ground: 'dark' })),
  );

const skin = defineSkin(
  'arena/Duelists',
  { layout: 'row', align: 'center', touchable: false },
  side('own'),
  label('scoreLab', '对阵', { style: 'lightHeading', width: 120, align: 'center' }),
  side('other'),
);

/** Both sides of a challenge, for its result. */
export class Duelists extends Widget.of(skin) {
  show(sides: readonly Duelist[], score?: string): void {
    const { own, other, scoreLab } = this.parts;
    // Without a score the label keeps its text from the skin, "对阵".
    if (score) scoreLab.text = score;
    for (const [index, { player, standing, change }] of sides.entries()) {
      // The first side goes left and the next one right, so the order given by the caller decides.
      const { parts } = index === 0 ? own : other;
      parts.head.updateData(player);
      parts.name.text = player.name;
      parts.standing.text = standing;
      // The words for an unchanged standing are handed on only together with a score.
      parts.change.show(change, score && '不变');
    }
  }
}
