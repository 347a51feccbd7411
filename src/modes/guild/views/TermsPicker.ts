/*
 * Lets an officer choose how a guild is joined, and keeps the choice in `terms`. Every button
 * passes just the part it changes to `show`, which merges it into `terms` and redraws. The owner
 * sets the starting values through `show` and reads `terms` when it needs the result.
 */
import { gLang, setComponentGray, Widget } from '#framework';
import { button, defineSkin, label, roundButton, row, text } from '#ui';
import { JoinType } from '../GuildConst';
import type { JoinTerms } from '../Membership';

const LOWEST = 1;
const STEP = 10;
const HIGHEST = 60;

const skin = defineSkin(
  'guild/TermsPicker',
  { layout: 'column', width: 552, gap: 12 },
  row(
    { width: '100%', gap: 8 },
    text('入团验证', { style: 'strong', width: 120 }),
    label('typeLab', { style: 'accent', width: '100%' }),
    button('openBtn', '不验证', { size: 'small' }),
    button('approvalBtn', '验证', { size: 'small' }),
  ),
  row(
    { width: '100%', gap: 8 },
    text('等级要求', { style: 'strong', width: '100%' }),
    roundButton('minusBtn', 'minus'),
    label('levLab', { style: 'accent', width: 136, align: 'center' }),
    roundButton('plusBtn', 'add'),
  ),
);

/** Chooses a guild's conditions for joining: whether an officer has to approve, and the lowest level. */
export class TermsPicker extends Widget.of(skin) {
  /**
   * `show` changes this object in place, so a reader sees the current choice.
   */
  terms: JoinTerms = { type: JoinType.open, lev: LOWEST };

  constructor() {
    super();
    const { openBtn, approvalBtn, minusBtn, plusBtn } = this.parts;
    this.tap(openBtn, () => this.show({ type: JoinType.open }));
    this.tap(approvalBtn, () => this.show({ type: JoinType.approval }));
    this.tap(minusBtn, () => this.show({ lev: Math.max(LOWEST, this.terms.lev - STEP) }));
    // Goes to the next multiple of `STEP` instead of adding it, because `LOWEST` is not a
    // multiple: 1 leads to 10, then 20, up to 60. On the way down, 10 - 10 = 0 is raised to 1, so
    // both directions pass the same levels.
    this.tap(plusBtn, () => this.show({ lev: Math.min(HIGHEST, (Math.floor(this.terms.lev / STEP) + 1) * STEP) }));
    this.show({});
  }

  /**
   * Fields missing from `changes` keep their value, so an empty object merely redraws. The flag
   * passed to `setComponentGray` is true for a button that can still change something.
   */
  show(changes: Partial<JoinTerms>): void {
    const { parts } = this;
    const { type, lev } = Object.assign(this.terms, changes);
    const isOpen = type === JoinType.open;
    parts.typeLab.text = gLang(isOpen ? 10070 : 10071);
    parts.levLab.text = `${lev}级`;
    setComponentGray(parts.openBtn, !isOpen);
    setComponentGray(parts.approvalBtn, isOpen);
    setComponentGray(parts.minusBtn, lev > LOWEST);
    setComponentGray(parts.plusBtn, lev < HIGHEST);
  }
}
