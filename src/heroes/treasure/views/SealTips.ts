/*
 * Fills the window that describes one treasure. `EVT11` delivers the item and its context, and
 * `fill` turns them into text lines: levels and attributes per track, bonuses of the master
 * levels, and destiny attributes with the floors they need. `offerActions` then sets up the
 * buttons for raising, taking off and changing the treasure. The last tips are kept, because a
 * later `EVT64` passes them to `followGear`.
 */
import { gLang, IEquipAttrType, RoleCtrl, setComponentGray, ViewMgr, ViewUiBase } from '#framework';
import { getExattrVByK } from '#items/catalogue';
import { itemConfigs } from '#items/tables';
import { fillHead } from '#items/tips/fillHead';
import { EWayType } from '#items/tips/TipsConst';
import { tipsHead, tipsPanel } from '#items/tips/tipsPanel';
import { button, column, defineSkin, group, label, nested, redDot, repeat, roundButton, row, scroller } from '#ui';
import type { GearTipsData } from '../../equipment/gearTips';
import { attrText } from '../../equipment/pieces';
import { getHeroEquipType } from '../../equipment/slots';
import type { TipText } from '../../equipment/widgets/TipLine';
import { attrLines, tipLines, tipsSection } from '../../equipment/widgets/tipsSection';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { activationFloors, attrsAt, capOf, colorOf, levelOf, TRACK_NAMES, TRACKS, Track } from '../growth';
import { LENT_REFUSALS } from '../HeroTreasure';
import { MASTER_TRACKS, type MasterTrack, masterAttrs, masterLevel, mastersOf } from '../treasureRules';

const skin = defineSkin(
  'tips/SealTipsSkin',
  tipsPanel(
    tipsHead(label('descLabel', { width: '100%', style: 'lightSmall' })),
    row(
      { width: '100%', align: 'start' },
      repeat('section', 2, (name, track) =>
        nested(name, { width: '100%' }, tipsSection('', ['', `${TRACK_NAMES[track]}属性`], tipLines('lines'))),
      ),
    ),
    tipsSection(
      'mgGroup',
      ['mgTitle', ''],
      scroller({ width: '100%', height: 225 }, tipLines('mgList')),
      roundButton('helpBtn', 'help', { right: 8, top: -8, scale: 0.8 }),
    ),
    column(
      'btnGroup',
      { gap: 8 },
      row(
        { gap: 24 },
        repeat('raise', 3, (name, track) =>
          nested(name, {}, button('btn', TRACK_NAMES[track], { tone: 'primary', size: 'small' }), redDot('red')),
        ),
      ),
      row(
        { gap: 24 },
        button('putDownBtn', '卸下', { tone: 'danger', size: 'small' }),
        group(button('changeBtn', '更换', { size: 'small' }), redDot('changeRed')),
      ),
    ),
  ),
);

type Item = GearTipsData['item'];

/**
 * A level of 19 with a cap of 100 ends in "19/100". The cap depends on the kind of treasure and on
 * the track.
 */
const levelText = (item: Item, track: Track) =>
  `${TRACK_NAMES[track]}等级：${levelOf(item, track)}/${capOf(item.base_id, track)}`;

/**
 * The treasure's own attributes come first. The master title and its bonuses follow only if the
 * worn treasures reach at least master level 1, so tips without `worn` are treated as if nothing
 * were worn.
 */
function sectionLines({ item, worn = [] }: GearTipsData, track: MasterTrack): TipText[] {
  const own = [{ text: levelText(item, track) }, ...attrLines(attrsAt(item.base_id, track, levelOf(item, track)))];
  const master = masterLevel(worn, track);
  if (master === 0) return own;
  const title: TipText = { text: `${TRACK_NAMES[track]}大师${master}级`, style: 'newfontStyle50' };
  return [...own, title, ...attrLines(masterAttrs(mastersOf(track).row(master)), 'newfontStyle28')];
}

/**
 * Another player's treasure brings its floor count along in `exattr`, while the player's own count
 * comes from the role info, or is 0 without it. With 20 floors, an attribute that needs 30 gets
 * the other style and the note "（30层激活）". With exactly 30 it counts as active.
 */
function destinyLines(item: Item): TipText[] {
  const ownFloors = RoleCtrl.gInst().getRoleInfo()?.country_pass_sum ?? 0;
  const floors = item.notMy ? getExattrVByK(item.exattr, IEquipAttrType.passNum) : ownFloors;
  return attrsAt(item.base_id, Track.destiny, levelOf(item, Track.destiny)).map((attr) => {
    const needed = activationFloors(attr.key, colorOf(item.base_id));
    const line = { key: attr.key, text: attrText(attr, '+') };
    return floors >= needed
      ? { ...line, style: 'newfontStyle28' }
      : { ...line, style: 'newfontStyle84', note: `（${needed}层激活）` };
  });
}

/** The tips of a treasure, with its three ways to grow. */
export class SealTips extends ViewUiBase.of(skin) {
  private tips: GearTipsData | undefined;

  constructor() {
    super();
    const { closeBtn, uiGroup, helpBtn } = this.parts;
    const tips = TipsCtrl.gInst();
    uiGroup.centerY = 0;
    this.popup({ close: closeBtn });
    // A tap anywhere in the panel closes it, except on the help button, which opens its text over
    // the open window.
    this.addVTapLit(uiGroup, ({ target }) => {
      if (!helpBtn.contains(target)) this.onHide();
    });
    this.tap(helpBtn, () => tips.showStringTips({ str: gLang(8700) }));
    this.aDEvtLit(tips, 'EVT11', this.fill);
    // The arrow function reads `this.tips` when the event comes, so it passes on the latest tips
    // and not those from the time of construction.
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT64', () => TipsCtrl.gInst().followGear(this.tips));
  }

  private fill(tips: GearTipsData): void {
    const { parts } = this;
    this.tips = tips;
    const { item } = tips;
    const config = itemConfigs.row(item.base_id);
    // An item without a config row leaves the texts and buttons of the previous fill in place,
    // though `this.tips` already holds the new one.
    if (!config) return;
    fillHead(parts, config, item);
    parts.descLabel.markup = config.desc;
    for (const track of MASTER_TRACKS) {
      const lines = parts.section[track]?.parts.lines;
      if (lines) lines.items = sectionLines(tips, track);
    }
    parts.mgGroup.visible = HeroCtrl.gInst().treasure.tracks.includes(Track.destiny);
    parts.mgTitle.text = levelText(item, Track.destiny);
    parts.mgList.items = destinyLines(item);
    // Tips opened from anywhere but a hero's equipment have no buttons, since there is no worn
    // treasure to act on.
    parts.btnGroup.visible = tips.wayType === EWayType.hero_equip;
    this.offerActions(tips);
  }

  private offerActions({ item, isNotStreng }: GearTipsData): void {
    const { raise, putDownBtn, changeBtn, changeRed } = this.parts;
    const { equipment, treasure } = HeroCtrl.gInst();
    for (const track of TRACKS) {
      const place = raise[track];
      if (!place) continue;
      // Set only if the treasure is marked as not to be raised and this track has a refusal text.
      // A track without one can still be raised on such a treasure.
      const refusal = isNotStreng && LENT_REFUSALS[track];
      place.visible = treasure.tracks.includes(track);
      place.parts.red.visible = treasure.canRaise(item, track);
      // The second argument is true for a normal look and false for a grey one. A grey button
      // still takes taps, and its handler then shows the refusal instead of opening the growth
      // page.
      setComponentGray(place.parts.btn, !refusal);
      this.closingTap(place.parts.btn, () => {
        if (refusal) ViewMgr.gInst().showLangTips(refusal);
        else treasure.showHeroSealCultivate(item, track);
      });
    }
    changeRed.visible = treasure.checkSealGhRed(item);
    this.closingTap(putDownBtn, () => equipment.takeOff(item));
    this.closingTap(changeBtn, () => equipment.opHCiceEUi(getHeroEquipType(item.base_id)));
  }
}
