import { Widget } from '#framework';
import { TITLE_SIZE, titleIcon } from '#looks/catalogues';
import { NetMgr } from '#net/NetMgr';
import { button, defineSkin, group, image, label, panel, repeat, widget } from '#ui';
import { type ServerMark, type ShownPlayer, titleOf } from './looks';
import { PlayerFigure } from './PlayerFigure';
import { PlayerName } from './PlayerName';

/** What to show at a place of the podium. */
export interface Laureate {
  /** The player; undefined if the place is vacant. */
  player?: ShownPlayer;
  /** The title that this place earns, shown instead of the player's own. */
  title?: number;
  /** The player's figure, if the record has it in a field of its own instead of in `looks`. */
  figure?: number;
  /** A line below the name, such as the player's power. */
  detail?: string;
  /** A button below the player, such as "膜拜". */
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
    'plate',
    { tone: 'shade', minWidth: 200, padding: [6, 8], gap: 0, align: 'center', touchable: false, visible: false },
    widget('playerName', PlayerName, { ground: 'dark', showsTitle: false, nameWidth: 164 }),
    label('vacantLab', '虚位以待', { style: 'outlined' }),
    label('detailLab', { style: 'outlinedSmall', maxLines: 1, maxWidth: 200 }),
  ),
  button('actionBtn', '', { tone: 'primary', size: 'small', visible: false }),
);

/**
 * A place of the podium: the player's figure on a pedestal, with the title above. It is 216 pixels wide and up to 440
 * high, and needs a bright scene behind it. It stays empty until the view's requests have been answered.
 */
export class PodiumPlace extends Widget.of(placeSkin) {
  constructor() {
    super();
    // If the server has refused to say who stands here, the place counts as vacant.
    NetMgr.gInst().whenAnswered(() => {
      if (this.visible && !this.parts.plate.visible && !this.isDestroyed) this.show(0);
    });
  }

  /**
   * Shows a place. The pedestals of the first three places have their number on them, those of all others (and of rank
   * 0) are plain.
   */
  show(rank: number, { player, title = titleOf(player), figure, detail = '', action }: Laureate = {}): void {
    const { parts } = this;
    this.loadVIcon(`rank/pedestal${rank <= 3 ? rank : 0}.webp`, parts.pedestal);
    this.loadVIcon(titleIcon(title), parts.titleImg);
    parts.figure.show(player, figure);
    parts.plate.visible = true;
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

/**
 * The positions of the places on the podium. The first is in the middle, slightly above the second and third; the other
 * three are in a row below.
 */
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

/** The first three to six places of a ranking. It is 664 pixels wide, and 504 high for three places or 896 for more. */
export class PlayerPodium extends Widget.of(skin) {
  server: ServerMark | undefined;

  /** Shows the places in order. Pass an entry for each one, even if it is vacant. */
  show(laureates: readonly (Laureate | undefined)[]): void {
    this.height = laureates.length > 3 ? 896 : 504;
    for (const [index, place] of this.parts.item.entries()) {
      place.visible = index < laureates.length;
      if (this.server) place.server = this.server;
      if (place.visible) place.show(index + 1, laureates[index]);
    }
  }
}
