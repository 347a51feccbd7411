/*
 * Shows the details of a horse: its attributes, skills, possible riders and the actions that fit
 * where it was opened. `E2` delivers the item and its `wayType` to `fill`, which draws everything.
 * A horse opened from the bag gets the `resolveBtn`; one opened from a riding slot gets the button
 * group, which `offerActions` prepares.
 */
import { ViewUiBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { fillHead } from '#items/tips/fillHead';
import type { SlotItem } from '#items/tips/SlotItem';
import { EWayType } from '#items/tips/TipsConst';
import { tipsHead, tipsPanel } from '#items/tips/tipsPanel';
import { button, defineSkin, group, label, list, picture, redDot, row, scroller, widget } from '#ui';
import { attrLines, tipLines, tipsSection } from '../../equipment/widgets/tipsSection';
import { YsTxtItRen } from '../../jade/views/YsTxtItRen';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { HrsTipsRd } from '../../tactics/views/HrsTipsRd';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { gHrsAttr, horseOf, skillsOf } from '../growth';
import { gHrsHeros } from '../riding';
import { horseKinds, horseRiders } from '../tables';
import { HorseFigure } from './HorseFigure';

/**
 * Spread into the options of buttons that add a tone, so the width and size stay equal across
 * them.
 */
const small = { size: 'small', width: 164 } as const;

const skin = defineSkin(
  'tips/HrsTipsSk',
  tipsPanel(
    tipsHead(label('typeLabel', { style: 'light' }), label('storyLabel', { style: 'lightNote', width: '100%' })),
    tipsSection(
      '',
      ['', '战马属性'],
      tipLines('attrList'),
      picture('ui_radiance', { width: 300, height: 220, right: 0, centerY: 0, touchable: false }),
      widget('figure', HorseFigure, { right: 150, bottom: -4, scale: 0.58 }),
    ),
    tipsSection(
      '',
      ['', '战马技能'],
      scroller({ width: '100%', maxHeight: 300 }, list('skillList', YsTxtItRen, { gap: 10, virtual: false })),
    ),
    tipsSection(
      '',
      ['', '可骑乘武将'],
      list('heroList', HrsTipsRd, { direction: 'horizontal', gap: 6 }),
      label('heroNote', { style: 'light', width: '100%' }),
    ),
    button('resolveBtn', '重生', small),
    row(
      'btnGroup',
      { gap: 16 },
      button('takeOffBtn', '卸下', { ...small, tone: 'danger' }),
      group(button('replaceBtn', '更换', small), redDot('replaceRed')),
      group(button('trainBtn', '培养', { ...small, tone: 'primary' }), redDot('trainRed')),
    ),
  ),
);

/**
 * The tips of a war horse. From here, a horse in the bag can be turned back into fragments, and a ridden one can be
 * taken off, replaced or trained.
 */
export class HrsTips extends ViewUiBase.of(skin) {
  private readonly ctrl = HeroCtrl.gInst();

  constructor() {
    super();
    this.parts.uiGroup.centerY = 0;
    this.popup({ close: this.parts.closeBtn });
    this.closingTap(this.parts.resolveBtn, () => this.ctrl.horseResolve.opHrsRsv());
    this.aDEvtLit(TipsCtrl.gInst(), 'E2', this.fill);
  }

  private fill(item: SlotItem, wayType: EWayType): void {
    const { parts } = this;
    const config = itemConfigs.row(item.base_id);
    // An id without a config leaves the view as it is, since the head and the story can't be
    // filled without one.
    if (!config) return;
    const horse = horseOf(item);
    const riders = gHrsHeros(item.base_id);
    // Undefined or 0 means that no limit is mentioned in the note below.
    const limit = horseRiders.row(item.base_id)?.wear_num;
    fillHead(parts, config, item);
    parts.typeLabel.text = horseKinds.row(item.base_id)?.type ?? '';
    parts.storyLabel.markup = config.desc;
    parts.figure.show(item.base_id);
    parts.attrList.items = attrLines(gHrsAttr(horse));
    // The skill of the horse's present star gets its own style, but just for an item that carries
    // `exattr`. For an item without it, no skill is marked, whatever star `horseOf` gives.
    parts.skillList.items = skillsOf(item.base_id).map(({ star, skill_desc }) => ({
      txt: `【${star}星技能】${skill_desc}`,
      style: item.exattr && star === horse.star ? 'newfontStyle28' : 'newfontStyle85',
    }));
    parts.heroList.items = riders;
    // An empty list of riders means that all heroes can ride the horse. The two sentences are
    // independent: with riders listed and a limit of 2, only the one about the limit appears.
    parts.heroNote.text =
      (riders.length > 0 ? '' : '全部武将均可骑乘。') + (limit ? `全军最多同时骑乘${limit}匹。` : '');
    parts.resolveBtn.visible = wayType === EWayType.backpack;
    // The order of the operands matters: `offerActions` also binds the buttons, so it must run
    // only for a horse opened from a riding slot. Its result then hides the group if the rider or
    // the horse isn't found.
    parts.btnGroup.visible = wayType === EWayType.hrsRd && this.offerActions(item);
    // Has to come after the items and the visibility are set and before the scroll, so that the
    // list scrolls on its new layout.
    this.layoutNow();
    parts.skillList.scrollToIndex(horse.star);
  }

  /** Sets up the buttons for a ridden horse. Returns false if nobody rides it. */
  private offerActions({ hero_id = 0, pos = 0 }: SlotItem): boolean {
    const { parts } = this;
    const { horse, horseTraining } = this.ctrl;
    // The horse is looked up again in the hero's own list by `pos`, and the actions work on that
    // record instead of the item passed in. Missing ids count as 0, and a failed lookup ends here
    // before a button is bound.
    const hero = this.ctrl.getHeroDataByHeroId(hero_id);
    const ridden = hero?.horse_list.find((each) => each.pos === pos);
    if (!hero || !ridden) return false;
    parts.replaceRed.visible = horse.gHrsRdRed(hero, pos);
    parts.trainRed.visible = horseTraining.gHrsTrnRed(ridden);
    // These handlers hold the horse and position found above, so they must be bound anew when
    // another item is shown.
    this.closingTap(parts.takeOffBtn, () => horse.takeOff(ridden));
    this.closingTap(parts.replaceBtn, () => horse.chooseFor(pos));
    this.closingTap(parts.trainBtn, () => horseTraining.opHrsTrn(ridden));
    return true;
  }
}
