/*
 * Draws one city on the map. What the table fixes, such as place, picture, name and grade, is set
 * once in the constructor; what changes during the siege comes in through show, which can be
 * called again with each new state. Taps on the picture select the city through the controller.
 * The marker keeps only the table row, so the latest state lives just in its parts and in the
 * running countdown.
 */
import { Tween } from '#engine';
import { convertActivityTime, Widget } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { defineSkin, group, image, label, picture, row, text } from '#ui';
import { cityPicture, gradeBadge, realmFlag, SiegeEffect } from '../../paintings';
import { CityStatus, CityType } from '../../SiegeConst';
import { SiegeCtrl } from '../../SiegeCtrl';
import type { CityState } from '../../SiegeEvents';
import type { CityRow } from '../../tables';
import { loopEffect } from './loopEffect';

const WIDTH = 240;
/** The distance from the marker's upper edge to the point that marks the city's place. */
const SITE_Y = 140;
/**
 * The mark's highest position, how far it sinks and the time for one direction, in milliseconds.
 */
const BOB = { from: 8, by: 15, ms: 1000 };

const plate = { height: 36, padding: [0, 12], gap: 4, touchable: false } as const;
const ground = () => picture('ui_panel_shade', { fill: true });

const skin = defineSkin(
  'siege/CityMarker',
  { width: WIDTH, height: 240 },
  group('jgEffGp', { x: WIDTH / 2, y: 160, touchable: false }),
  image('cityImg', { width: WIDTH, height: 180 }),
  group('jzEffGp', { x: WIDTH / 2, y: 160, touchable: false }),
  row(
    { centerX: -12, top: 160, gap: 2, touchable: false },
    image('realmImg', { scale: 0.8 }),
    row(plate, ground(), label('nameLab', { style: 'newfontStyle77' }), image('gradeImg')),
  ),
  row(
    'countGroup',
    { ...plate, height: 30, centerX: 12, top: 208, visible: false },
    ground(),
    picture('gc_icon_troops', { size: 22 }),
    label('countLab', { style: 'outlinedSmall' }),
    text('人', { style: 'outlinedSmall' }),
  ),
  row(
    'restGroup',
    { ...plate, centerX: 0, top: 100, visible: false },
    ground(),
    label('restLab', { style: 'lightGood' }),
  ),
  image('markImg', 'gc_icon_mark', { x: 172, y: BOB.from, visible: false, touchable: false }),
);

/**
 * True if at least one entry says so; a city with an empty list is not besieged. Cities under open
 * fighting are told apart by another status, tested in show.
 */
export const isBesieged = ({ city_status_lists }: CityState): boolean =>
  city_status_lists.some(({ city_status }) => city_status === CityStatus.target || city_status === CityStatus.besieged);

/** A city on the map, with its flag, its name and its state. */
export class CityMarker extends Widget.of(skin) {
  constructor(private readonly city: CityRow) {
    super();
    const { cityImg, nameLab, gradeImg, markImg } = this.parts;
    this.name = `ct${city.id}`;
    // The table gives the point of the city's place, not the corner of the marker. A city at 500,
    // 300 puts the marker at 380, 160, since half the width is 120 and SITE_Y is 140.
    this.x = city.x - WIDTH / 2;
    this.y = city.y - SITE_Y;
    cityImg.source = cityPicture(city.city_type);
    nameLab.text = city.city_name;
    // Home cities carry no grade, and show leaves out their team count as well.
    if (city.city_type === CityType.home) gradeImg.visible = false;
    else gradeImg.source = gradeBadge(city.city_type);
    this.tap(cityImg, () => SiegeCtrl.gInst().selectCity(city.id));
    // Moves the mark from 8 down to 23 and back, two seconds for a round. It starts once here, so
    // show only has to switch the visibility.
    Tween.of(markImg, { loop: true })
      .to({ y: BOB.from + BOB.by }, BOB.ms)
      .to({ y: BOB.from }, BOB.ms);
  }

  /** `canSee` says whether the player may see the realm's marks and the number of its teams. */
  show(state: CityState, canSee: boolean): void {
    const { parts } = this;
    const isFighting = state.city_status_lists.some(({ city_status }) => city_status === CityStatus.fighting);
    parts.realmImg.source = realmFlag(state.realm);
    parts.countGroup.visible = canSee && this.city.city_type !== CityType.home;
    parts.countLab.text = String(state.role_num);
    parts.markImg.visible = canSee && state.is_flag === 1;
    // Both effects are told their state on each call, false included, so that one can end when the
    // city's status changes. They are independent: a list with both kinds of entry turns on both.
    loopEffect(parts.jgEffGp, SiegeEffect.attack, isBesieged(state));
    loopEffect(parts.jzEffGp, SiegeEffect.battle, isFighting);
    // Compares with the clock of NetMgr, the one SiegeUi uses too. A rest time already past hides
    // the plate at once; otherwise the countdown's end hides it.
    parts.restGroup.visible = state.war_rest_time > NetMgr.gInst().getTime();
    this.countdown(parts.restLab, state.war_rest_time, {
      format: (left) => `免战 ${convertActivityTime(left)}`,
      onEnd: () => {
        parts.restGroup.visible = false;
      },
    });
  }
}
