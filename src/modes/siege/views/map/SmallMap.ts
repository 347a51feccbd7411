/*
 * Draws a scaled-down siege map with one tappable marker for each row of the city table. The
 * markers are built once with the widget and kept by city id, so `show` only restyles them from
 * the latest `SiegeState`. A tap travels back from the marker through a closure to `onChoose`,
 * which the owner sets.
 */
import { Widget } from '#framework';
import { defineSkin, group, image, label, picture } from '#ui';
import { gradeBadge, MAP, realmTown, SiegeEffect, SMALL_MAP, SMALL_MAP_SCALE, sourceOf } from '../../paintings';
import { CityType } from '../../SiegeConst';
import type { CityState, SiegeState } from '../../SiegeEvents';
import { type CityRow, cities } from '../../tables';
import { isBesieged } from './CityMarker';
import { loopEffect } from './loopEffect';

const SIZE = 72;

const townSkin = defineSkin(
  'siege/SmallTown',
  { size: SIZE, solid: true, touchChildren: false },
  group('effectSlot', { x: SIZE / 2, y: 30 }),
  image('townImg', { centerX: 0, top: 4 }),
  image('gradeImg', { right: -6, top: 4, scale: 0.9 }),
  label('nameLab', { style: 'outlinedSmall', fontSize: 18, centerX: 0, top: 50 }),
  image('markImg', 'gc_icon_mark', { centerX: 0, top: -22, scale: 0.54 }),
  image('teamImg', 'gc_icon_team', { left: -12, top: 20 }),
);

class SmallTown extends Widget.of(townSkin) {
  constructor({ id, city_name, city_type, x, y }: CityRow, choose: (cityId: number) => void) {
    super();
    this.name = `img${id}`;
    // The skin is centred on SIZE / 2, so taking off 36 puts the marker's middle on the scaled
    // table position.
    this.x = x * SMALL_MAP_SCALE - SIZE / 2;
    this.y = y * SMALL_MAP_SCALE - SIZE / 2;
    this.parts.nameLab.text = city_name;
    this.parts.gradeImg.source = city_type === CityType.home ? '' : gradeBadge(city_type);
    this.tap(this, () => choose(id));
  }

  show(city: CityState, { can_see, emb_city_lists }: SiegeState): void {
    const { townImg, markImg, teamImg, effectSlot } = this.parts;
    townImg.source = realmTown(city.realm);
    // Both flags must be 1: a flagged city stays unmarked while the state's `can_see` is 0.
    markImg.visible = can_see === 1 && city.is_flag === 1;
    teamImg.visible = emb_city_lists.some(({ city_id }) => city_id === city.city_id);
    // Safe to repeat on each refresh: a running effect goes on, and it is removed once the city is
    // no longer besieged.
    loopEffect(effectSlot, SiegeEffect.smallAttack, isBesieged(city));
  }
}

const skin = defineSkin(
  'siege/SiegeMapUiSk',
  { width: MAP.width * SMALL_MAP_SCALE, height: Math.round(MAP.height * SMALL_MAP_SCALE) },
  picture(sourceOf(SMALL_MAP), { fill: true }),
);

/** All cities at a glance, with their holders, the fights, the leader's marks and the player's teams. */
export class SmallMap extends Widget.of(skin) {
  /**
   * Read at the moment of a tap, so it can be set after construction. Until then taps do nothing.
   */
  onChoose: ((cityId: number) => void) | undefined;
  private readonly towns = new Map(
    cities.rows().map((city) => [city.id, this.addChild(new SmallTown(city, (id) => this.onChoose?.(id)))]),
  );

  show(state: SiegeState): void {
    // Ids without a marker are skipped, and a marker whose city is not in `city_list` keeps its
    // previous look.
    for (const city of state.city_list) this.towns.get(city.city_id)?.show(city, state);
  }
}
