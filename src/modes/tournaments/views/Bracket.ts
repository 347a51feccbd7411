/*
 * Draws a knock-out tree whose geometry is computed once from the number of rounds, then filled
 * from a map of seat number to entry. The same heap numbering ties everything together: `skinOf`
 * uses it to place seats, lines and buttons, and `show` uses it to find the entries for them. Seat
 * n sits at index n - 1 of the seat parts, and the button at index i belongs to the match for seat
 * i + 1.
 */
import { escapeMarkup } from '#engine';
import { Widget } from '#framework';
import { lightGreen } from '#framework/util/StringUtil';
import { EHeadWayType } from '#items/tips/TipsConst';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { defineSkin, image, label, picture, pressable, rect, repeat, widget } from '#ui';
import type { BracketEntry } from '../records';
import type { TournamentCtrl } from '../TournamentCtrl';
import { isOwn } from './texts';

const WIDTH = 656;
const HEIGHT = 656;
const SEAT = { width: 128, height: 80 };
const LINE = { color: 0xd8b060, touchable: false };

const seatSkin = defineSkin(
  'warlords/SeatSk',
  SEAT,
  picture('ui_panel_shade', { fill: true }),
  widget('item', HeadSlot, { centerX: 0, top: 2, scale: 0.5, wayType: EHeadWayType.warlordsFirst }),
  image('winMark', 'lt_icon_1sheng', { right: 4, top: 2, size: 30 }),
  label('winNum', { style: 'lightAccent', fontSize: 18, right: 4, top: 32 }),
  label('serverLabel', { style: 'lightSmall', fontSize: 16, left: 6, top: 32 }),
  label('nameLabel', { style: 'lightSmall', fontSize: 18, centerX: 0, bottom: 4, maxWidth: 124, maxLines: 1 }),
);

class Seat extends Widget.of(seatSkin) {
  show(entry: BracketEntry | undefined, showsServer: boolean): void {
    const { item, winMark, winNum, serverLabel, nameLabel } = this.parts;
    // `nameLabel` is set as markup for the green of the player's own name, so the name must be
    // escaped before it is wrapped.
    const name = escapeMarkup(entry?.name ?? '');
    item.updateData(entry && { id: entry.id, looks: entry.looks });
    winMark.visible = entry?.result === 1;
    winNum.text = entry?.win ? `${entry.win}胜` : '';
    serverLabel.text = entry && showsServer ? `S${entry.zone_id}` : '';
    nameLabel.markup = entry && isOwn(entry.id) ? lightGreen(name) : name;
  }
}

/**
 * The skin of a bracket. The seats are numbered like a binary heap: 1 is the winner, and the players of the seats 2n
 * and 2n + 1 fight for the seat n.
 */
function skinOf(rounds: number) {
  // Three rounds just fit: the first column then holds 8 seats 82 apart, and a seat is 80 high. A
  // fourth round would make them overlap.
  const step = (WIDTH - SEAT.width) / rounds;
  // Gives a seat's left edge and vertical centre. With 3 rounds the step is 176, so seat 5 has
  // depth 2 and lands at x = 176, y = 1.5 * 656 / 4 = 246, while seat 1 is at x = 528, y = 328.
  const spot = (seat: number) => {
    const depth = Math.floor(Math.log2(seat));
    return { x: (rounds - depth) * step, y: ((seat - 2 ** depth + 0.5) * HEIGHT) / 2 ** depth };
  };
  const matches = 2 ** rounds - 1;
  const forks = Array.from({ length: matches }, (_, index) => {
    const to = spot(index + 1);
    const upper = spot(2 * index + 2);
    const lower = spot(2 * index + 3);
    const from = upper.x + SEAT.width;
    const x = (from + to.x) / 2;
    const half = (to.x - from) / 2;
    // Two stubs leave the players' seats, an upright joins them and a last line leads to the
    // winner's seat. The lower stub is 3 longer to fill the corner, because the upright ends at
    // that stub's top edge.
    const lines = [
      { x: from, y: upper.y, width: half, height: 3 },
      { x: from, y: lower.y, width: half + 3, height: 3 },
      { x, y: upper.y, width: 3, height: lower.y - upper.y },
      { x, y: to.y, width: half, height: 3 },
    ];
    return { lines, button: { x: x - 23, y: to.y - 23 } };
  });
  return defineSkin(
    'warlords/BracketSk',
    { width: WIDTH, height: HEIGHT },
    picture('ui_panel_shade', { fill: -8 }),
    forks.flatMap(({ lines }) => lines.map((line) => rect('', { ...LINE, ...line }))),
    repeat('seat', 2 * matches + 1, (name, index) =>
      widget(name, Seat, { x: spot(index + 1).x, y: spot(index + 1).y - SEAT.height / 2 }),
    ),
    repeat('lookBtn', matches, (name, index) =>
      pressable(name, { size: 48, ...forks[index]?.button }, picture('lx_btn_play', { fill: true })),
    ),
  );
}

/** The bracket of the knock-out rounds, from left to right. A button at each match opens its games. */
export class Bracket extends Widget<ReturnType<typeof skinOf>> {
  constructor(
    private readonly ctrl: TournamentCtrl,
    rounds: number,
  ) {
    super(skinOf(rounds));
    this.show(new Map());
  }

  /**
   * Can be called again with a new map; seats without an entry are emptied.
   */
  show(bySeat: ReadonlyMap<number, BracketEntry>): void {
    const { ctrl, parts } = this;
    for (const [index, seat] of parts.seat.entries()) seat.show(bySeat.get(index + 1), ctrl.kind.isCross);
    for (const [index, lookBtn] of parts.lookBtn.entries()) {
      // The button at index 0 takes seats 2 and 3. A missing entry adds nothing to the pair, so
      // the button appears only once both opponents are known.
      const pair = [2, 3].flatMap((offset) => bySeat.get(2 * index + offset) ?? []);
      lookBtn.visible = pair.length > 1;
      this.tap(lookBtn, () => ctrl.oWarCtVUi(pair));
    }
  }
}
