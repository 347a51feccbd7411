/*
 * Draws the map of the guild war and keeps it current. The controller holds the war's base data
 * and the cities; its events run draw(), which hands each city to the place with the same index
 * and refreshes the clock. A timer runs tick() once a second, which redraws the clock, has the
 * controller reset the status when the time is up, and otherwise asks for the cities at intervals
 * during a war. Nothing is drawn until the base data has arrived.
 */
import { discardChildren, getTimeFormat, ViewUiBase, Widget } from '#framework';
import { write } from '#kit/rank/RankEntry';
import { NetMgr } from '#net/NetMgr';
import { playEffect } from '#render/playEffect';
import {
  button,
  column,
  defineSkin,
  group,
  image,
  label,
  markRed,
  picture,
  repeat,
  roundButton,
  row,
  screenFrame,
  spacer,
  strip,
  widget,
} from '#ui';
import { GuildRed } from '../../GuildConst';
import { CITY_EFFECTS, CITY_PLACES, sourceOf, WAR_MAP } from '../../paintings';
import { GuildFlag } from '../../views/GuildFlag';
import { GldWrCtrl } from '../GldWrCtrl';
import type { GldWrBase, GldWrCity } from '../warRules';

/** How often the map asks for the cities during a war, in seconds. */
const TICK_SGC = 10;
const WIDTH = 180;
/**
 * The height at which a city's fire stands within its place, used again to set the place on the
 * map.
 */
const FOOT = 124;

const citySkin = defineSkin(
  'guildwar/CityPlace',
  { width: WIDTH, height: FOOT + 30, solid: true, touchChildren: false, visible: false },
  image('imgCity', { width: WIDTH, height: FOOT + 6 }),
  group('fire', { x: WIDTH / 2, y: FOOT }),
  widget('flag', GuildFlag, { right: -18, top: -14, scale: 0.86 }),
  row(
    { centerX: 0, bottom: 0, height: 34, padding: [0, 18], gap: 6 },
    picture('ui_panel_shade', { fill: true }),
    label('lbCity', { style: 'outlinedGold', fontSize: 24 }),
    label('lbSer', { style: 'outlinedSmall' }),
  ),
);

class CityPlace extends Widget.of(citySkin) {
  show({ cityName, cityIcon, holder }: GldWrCity, { isOpen, isKf }: GldWrBase): void {
    const { imgCity, fire, flag, lbCity, lbSer } = this.parts;
    this.visible = true;
    imgCity.source = `jt_pic_cheng${cityIcon}`;
    lbCity.text = cityName;
    // Places are reused for each redraw, so the flag has to be hidden again when a city has lost
    // its holder.
    flag.visible = Boolean(holder);
    if (holder) flag.show(holder.isSelf ? 'jt_pic_qi2' : 'jt_pic_qi1', holder.name);
    write(lbSer, holder && isKf ? `S${holder.zone_id}` : '');
    // The fire's children tell whether the effect is already running. Without that check each
    // redraw during a war would start another looped effect on top of the last.
    if (!isOpen) discardChildren(fire);
    else if (fire.children.length === 0) playEffect(fire, CITY_EFFECTS[cityIcon - 1] ?? 0, { loop: true });
  }
}

const skin = defineSkin(
  'guildwar/GldWrUiSk',
  screenFrame(
    {
      title: '军团战',
      close: 'btClose',
      ground: sourceOf(WAR_MAP),
      footer: row(
        { width: '100%', gap: 8 },
        roundButton('btHelp', 'help'),
        spacer(),
        button('btAwKf', '跨服奖励', { size: 'small', visible: false }),
        button('btRank', '排行', { size: 'small' }),
        button('btReward', '战利宝箱', { size: 'small', tone: 'primary' }),
      ),
    },
    strip(
      column(
        { gap: 2 },
        label('lbTime', { style: 'outlinedGold', fontSize: 24 }),
        label('lbServers', { style: 'outlinedSmall', visible: false }),
      ),
    ),
    group(
      'gpBts',
      { width: 672, height: 760, center: true },
      repeat('gpCity', CITY_PLACES.length, (name, index) => {
        const [x, y] = CITY_PLACES[index] ?? [0, 0];
        // Centres the place on x and puts its foot 20 below y: the point [300, 400] gives x = 300
        // - 90 = 210 and y = 400 - 124 + 20 = 296.
        return widget(name, CityPlace, { x: x - WIDTH / 2, y: y - FOOT + 20 });
      }),
    ),
    strip('gpNums', { centerX: 0, bottom: 0, visible: false }, label('lbNums', { style: 'outlined' })),
  ),
);

/** The map of the ten cities, with the flags of their holders. */
export class GldWrUi extends ViewUiBase.of(skin) {
  private readonly ctrl = GldWrCtrl.gInst();
  private ticks = 0;

  constructor() {
    super();
    const { parts, ctrl } = this;
    this.tap(parts.btClose, () => ctrl.closeMainUi());
    this.tap(parts.btHelp, () => ctrl.showRules('map'));
    this.tap(parts.btRank, () => ctrl.showView('gldWrRank'));
    this.tap(parts.btReward, () => ctrl.showView('gldWrAward'));
    this.tap(parts.btAwKf, () => ctrl.showAwKf());
    // The index of the place is what the controller gets to find the city, so places and cityLs
    // must keep the same order.
    for (const [place, city] of parts.gpCity.entries()) this.tap(city, () => ctrl.showCtInfo(place));
    this.watchRed(GuildRed.warBox, (isRed) => markRed(parts.btReward, isRed));
    this.aDEvtLit(ctrl, 'BASE_EVT', this.draw);
    this.aDEvtLit(ctrl, 'CITYS_EVT', this.draw);
    this.aDEvtLit(ctrl, 'KFSER_EVT', (own, servers) => {
      // At most four servers are named. For own 1 and servers [3, 1] the names are S3 and S1（本服）.
      const names = servers.slice(0, 4).map((id) => `S${id}${id === own ? '（本服）' : ''}`);
      write(parts.lbServers, names.length > 0 ? `跨服参战：${names.join('　')}` : '');
    });
    this.every(1000, this.tick);
  }

  private draw(): void {
    const { parts } = this;
    const { wrBaseDt: base, cityLs } = this.ctrl;
    if (!base) return;
    parts.gpNums.visible = base.isOpen;
    parts.lbNums.text = `挑战剩余次数：${base.triesLeft}`;
    parts.btAwKf.visible = base.isKf;
    for (const [place, city] of cityLs.entries()) parts.gpCity[place]?.show(city, base);
    this.drawTime(base);
  }

  /** Shows how long it is until the war begins or ends, and returns that time in seconds. */
  private drawTime({ isOpen, sTime, eTime }: GldWrBase): number {
    // Counts towards the end in an open war and towards the beginning otherwise. A moment that has
    // passed gives 0, which tick() takes as its sign to reset the status.
    const left = Math.max(0, (isOpen ? eTime : sTime) - NetMgr.gInst().getTime());
    const waiting = isOpen ? '正在结算' : '即将开启';
    this.parts.lbTime.text = `${isOpen ? '挑战剩余时间' : '每周一、三、五开启'}：${left > 0 ? getTimeFormat(left) : waiting}`;
    return left;
  }

  private tick(): void {
    const base = this.ctrl.wrBaseDt;
    if (!base) return;
    // Seconds with no time left do not raise the counter. Otherwise each tenth tick is due, and it
    // sends a request only if the war is open.
    if (this.drawTime(base) === 0) this.ctrl.resetStatus();
    else if (++this.ticks % TICK_SGC === 0 && base.isOpen) this.ctrl.askCities();
  }
}
