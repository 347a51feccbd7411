import { Widget } from '#framework';
import { TITLE_SIZE, titleIcon } from '#looks/catalogues';
import { button, defineSkin, group, image, label, panel, repeat, widget } from '#ui';
import { type ServerMark, type ShownPlayer, titleOf } from './looks';
import { PlayerFigure } from './PlayerFigure';
import { PlayerName } from './PlayerName';

/** What stands on a place of the podium. */
export interface Laureate {
  /** Absent while the place is vacant. */
  player?: ShownPlayer;
  /** In place of the player's own: the title that the place earns, and a figure that the record names by itself. */
  title?: number;
  figure?: number;
  /** A line beneath the name, such as the power or how often the place was worshipped. */
  detail?: string;
  /** A button at the foot, such as "膜拜". */
  action?: { caption: string; enabled?: boolean; run(): unknown };
}

const placeSkin = defineSkin(
  'kit/PodiumPlaceSkin',
  { layout: 'column', width: 216, align: 'center', gap: 4 },
  group(
    { width: 216, height: 296 },
    image('pedestal', { centerX: 0, bottom: 0, width: 200, height: 84 }),
    widget('figure', PlayerFigure, { centerX: 0, bottom: 64 }),
    image('titleImg', { centerX: 0, top: 0, ...TITLE_SIZE, touchable: false }),
  ),
  panel(
    { tone: 'shade', minWidth: 200, padding: [6, 8], gap: 0, align: 'center', touchable: false },
    widget('playerName', PlayerName, { ground: 'dark', showsTitle: false, nameWidth: 164 }),
    label('vacantLab', '虚位以待', { style: 'outlined' }),
    label('detailLab', { style: 'outlinedSmall', maxLines: 1, maxWidth: 200 }),
  ),
  button('actionBtn', '', { tone: 'primary', size: 'small', visible: false }),
);

/** One place: a puppet on its pedestal under its title, 216 wide and at most 440 high. It needs a lit scene behind it. */
export class PodiumPlace extends Widget.of(placeSkin) {
  /** The pedestals of the first three places bear their numerals. Any other rank, or 0, gets a plain one. */
  show(rank: number, { player, title = titleOf(player), figure, detail = '', action }: Laureate = {}): void {
    const { parts } = this;
    this.loadVIcon(`rank/pedestal${rank <= 3 ? rank : 0}.webp`, parts.pedestal);
    this.loadVIcon(titleIcon(title), parts.titleImg);
    parts.figure.show(player, figure);
    parts.playerName.visible = Boolean(player);
    parts.vacantLab.visible = !player;
    if (player) parts.playerName.show(player);
    parts.detailLab.text = detail;
    parts.detailLab.visible = detail !== '';
    parts.actionBtn.visible = Boolean(action);
    parts.actionBtn.label = action?.caption ?? '';
    parts.actionBtn.enabled = action?.enabled ?? true;
    this.tap(parts.actionBtn, () => action?.run());
  }

  set server(mark: ServerMark) {
    this.parts.playerName.server = mark;
  }
}

/** Where each place stands: the first in the middle and above the next two, the others in a row beneath. */
const SPOTS = [
  { centerX: 0, top: 0 },
  { centerX: -224, top: 64 },
  { centerX: 224, top: 64 },
  { centerX: 0, top: 456 },
  { centerX: -224, top: 456 },
  { centerX: 224, top: 456 },
];

const skin = defineSkin(
  'kit/PlayerPodiumSkin',
  { width: 664 },
  repeat('item', SPOTS.length, (name, index) => widget(name, PodiumPlace, SPOTS[index])),
);

/** The first three to six places, 664 wide; 504 high for three, 896 for more. */
export class PlayerPodium extends Widget.of(skin) {
  server: ServerMark | undefined;

  /** One entry for each place in order, vacant ones too. */
  show(laureates: readonly (Laureate | undefined)[]): void {
    this.height = laureates.length > 3 ? 896 : 504;
    for (const [index, place] of this.parts.item.entries()) {
      place.visible = index < laureates.length;
      if (this.server) place.server = this.server;
      if (place.visible) place.show(index + 1, laureates[index]);
    }
  }
}
