/*
 * Shows one career's skills at a time on a wheel, with their attribute gains, the price of the
 * next level and buttons to raise or reset. The data stays in GuildCtrl's skills; an EVT30 event
 * or a change of tab makes draw read it afresh and pass it to the wheel icons. A tap only sends a
 * request or opens the reset dialog, so new levels appear with the next event. Positions and
 * careers count from 1, while tabs, levels and widgets count from 0.
 */
import { assign } from '#engine/assign';
import { format, gLang, SoundMgr, setComponentGray, ViewUiBase, Widget } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { isPriceOld } from '#framework/util/risingPrice';
import { colored } from '#framework/util/StringUtil';
import { HeroConst } from '#heroes/roster/HeroConst';
import { ItemCost } from '#items/widgets/ItemCost';
import { playEffect } from '#render/playEffect';
import {
  button,
  defineSkin,
  dialog,
  group,
  Image,
  image,
  label,
  panel,
  picture,
  repeat,
  row,
  tabStrip,
  tiles,
  widget,
} from '#ui';
import { CAREER_NAMES, CAREERS, GuildRed, SKILL_POSITIONS } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';
import { skillAttr } from '../guildRules';
import { GuildEffect, GuildSound } from '../paintings';
import { type CareerSkills, isLit } from './skillRules';

const EMBLEMS = ['jt_icon_jnsc', 'jt_icon_jnkz', 'jt_icon_jnrd', 'jt_icon_jnfz'];
const ICON = 104;
const WHEEL = 460;
/**
 * Keeps the icons inside the wheel: 168 plus half an icon, 52, is 220, and half the wheel is 230.
 */
const RADIUS = 168;

const iconSkin = defineSkin(
  'guild/GuildSkillItemSkin',
  { size: ICON, touchable: false },
  image('selectImg', 'ui_selection', { fill: -8 }),
  image('icon', { size: ICON }),
  row(
    { centerX: 0, bottom: -10, padding: [0, 10], height: 28 },
    picture('ui_panel_shade', { fill: true }),
    label('levLab', { style: 'outlinedSmall' }),
  ),
);

/** A guild skill on the wheel. */
class GdSkillRndr extends Widget.of(iconSkin) {
  /**
   * What the icon showed last, so that show can tell a change of level from a change of tab.
   * Career 0 matches no real career, so the first call loads the picture.
   */
  private shown = { career: 0, lev: 0 };

  show(skills: CareerSkills, pos: number): void {
    const { icon, selectImg, levLab } = this.parts;
    const { career, curPos, levels, loss } = skills;
    const lev = levels[pos - 1] ?? 0;
    // A change of career loads another picture and plays nothing, even if the levels differ.
    // Within the same career, any change of level plays the effect, but only a rise plays the
    // sound, so a reset is silent.
    if (career !== this.shown.career) this.loadVIcon(`guildSkill/${career}_${pos}.png`, icon);
    else if (lev !== this.shown.lev) {
      playEffect(this, GuildEffect.skillUp, { x: ICON / 2, y: ICON / 2 });
      if (lev > this.shown.lev) SoundMgr.gInst().playSound(GuildSound.skillUp);
    }
    this.shown = { career, lev };
    levLab.text = `Lv.${lev}`;
    // Once every skill is at its highest, loss is empty and no skill is marked as next.
    selectImg.visible = pos === curPos && loss.length > 0;
    // Passing true gives the icon its colour and false turns it grey. With curPos 2, only position
    // 1 is in colour.
    setComponentGray(icon, isLit(skills, pos));
  }
}

/** The place of a skill on the wheel, clockwise from the top. */
const onWheel = (index: number) => ({
  x: (WHEEL - ICON) / 2 + RADIUS * Math.sin((index * Math.PI) / 3),
  y: (WHEEL - ICON) / 2 - RADIUS * Math.cos((index * Math.PI) / 3),
});

const skin = defineSkin(
  'guild/GuildSkillSkin',
  dialog(
    { title: '军团技能', width: 680, gap: 12 },
    tabStrip('tabs', CAREER_NAMES),
    group(
      'skGp',
      { size: WHEEL },
      picture('jt_pic_wheel', { center: true }),
      image('emblem', { center: true }),
      repeat('item', SKILL_POSITIONS.length, (name, index) => widget(name, GdSkillRndr, onWheel(index))),
    ),
    label('totalLab', { style: 'strong' }),
    panel(
      { tone: 'well', width: '100%', padding: [10, 12] },
      tiles(
        { columns: 2, lineGap: 8 },
        repeat('attr', SKILL_POSITIONS.length, (name) => label(name, { width: 282, fontSize: 21, maxLines: 1 })),
      ),
    ),
    row(
      { gap: 24, height: 40 },
      repeat('cost', 2, (name) => widget(name, ItemCost, { visible: false })),
      label('fullLab', { style: 'accent', visible: false }),
    ),
    row(
      { gap: 32, height: 72 },
      // Hidden buttons keep their space. Otherwise a second tap on one could hit the other.
      button('resetBtn', '重置', { visible: false, keepSpace: true }),
      button('upBtn', '升级', { tone: 'primary', visible: false, keepSpace: true }),
    ),
  ),
);

/** The guild skills, with a tab for each career. */
export class GdSkillUi extends ViewUiBase.of(skin) {
  private readonly ctrl = GuildCtrl.gInst();
  /**
   * The count from the latest EVT30 event. The reset dialog works out its price from it.
   */
  private resetCount = 0;

  constructor() {
    super();
    const { window, closeBtn, tabs } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    SoundMgr.gInst().loadSound(GuildSound.skillUp);
    for (const career of CAREERS) this.watchRed(GuildRed.career(career), (isRed) => tabs.setRedDot(career - 1, isRed));
    // The career icon goes in at child index 1, above the tab's first child and below the rest.
    for (const [index, tab] of tabs.tabs.entries())
      tab.addChildAt(assign(new Image(HeroConst.HCICONLS_SGC[index + 1]), { width: 32, height: 32 }), 1);
    tabs.on('change', () => this.draw());
    // The event also carries the careers, but draw takes them from ctrl.skills, which stores them
    // before it sends the event.
    this.aDEvtLit(this.ctrl, 'EVT30', (_, resetCount) => {
      this.resetCount = resetCount;
      this.draw();
    });
  }

  private draw(): void {
    const { parts, ctrl } = this;
    const skills = ctrl.skills.careers[parts.tabs.selectedIndex];
    // The careers are empty until the first reply, so there may be nothing to draw yet.
    if (!skills) return;
    const { career, levels, totalLev, curPos, loss } = skills;
    const isFull = loss.length === 0;
    // Drawing a career counts as looking at it, so its red dot goes out, also when a reply arrives
    // while its tab is open.
    ctrl.skills.mark(career, false);
    parts.emblem.source = EMBLEMS[career - 1] ?? '';
    parts.totalLab.markup = format(gLang(10051), totalLev);
    for (const [index, icon] of parts.item.entries()) icon.show(skills, index + 1);
    for (const [index, line] of parts.attr.entries()) {
      const { id, step } = skillAttr(career, index + 1);
      // The step is in ten-thousandths, so dividing by 100 gives percent: a step of 50 at level 2
      // reads 1%, with +0.5% after it if this skill is next.
      const gain = index + 1 === curPos && !isFull ? colored(` +${step / 100}%`, '#448822') : '';
      line.markup = `${AttrNameConst.GETATTRNAME(id)} ${(step * (levels[index] ?? 0)) / 100}%${gain}`;
    }
    for (const [index, cost] of parts.cost.entries()) cost.show(loss[index]);
    parts.fullLab.text = gLang(10050);
    parts.fullLab.visible = isFull;
    parts.upBtn.visible = !isFull;
    parts.resetBtn.visible = totalLev > 0;
    // The handlers are set on each draw to hold the career now shown. This relies on tap replacing
    // the button's former handler; if handlers piled up, one tap would raise skills in several
    // careers.
    this.tap(parts.upBtn, () => ctrl.skills.raise(career));
    this.tap(parts.resetBtn, () => {
      if (!isPriceOld()) ctrl.showView('gdSkReUi')?.offer(skills, this.resetCount);
    });
  }
}
