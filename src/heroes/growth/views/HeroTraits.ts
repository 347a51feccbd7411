/*
 * Draws a hero's career, position, stage, skills and talent summary. Each call to show redraws all
 * of it except the skills, which depend on base_id alone and are set again only when that changes.
 * Star and stage give the list of talent levels reached, and from that list come the count, the
 * next talent and the content of the tips.
 */
import { Widget } from '#framework';
import { skills } from '#skills/tables';
import { column, defineSkin, image, label, nested, panel, picture, repeat, row, spacer, text, widget } from '#ui';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroGrowth } from '../../roster/HeroData';
import { gHSkill } from '../../roster/rosterRules';
import { heroBases } from '../../roster/tables';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { HeroSkillSlot } from '../../widgets/HeroSkillSlot';
import { HeroStagePips } from '../../widgets/HeroStagePips';
import { gHTalentLevLs, gHTLsByBidALev } from '../talents';

const skin = defineSkin(
  'hero/HeroTraitsSkin',
  { layout: 'column', gap: 8 },
  row(
    { width: '100%', height: 48, gap: 8 },
    image('careerIcon'),
    image('careerName'),
    label('positionLabel', { style: 'strong' }),
    spacer(),
    text('阶', { style: 'heading', fontSize: 28 }),
    widget('pips', HeroStagePips),
  ),
  panel(
    { tone: 'well', width: '100%', padding: [8, 0, 4] },
    row(
      repeat('skill', 3, (name) =>
        nested(
          name,
          { layout: 'column', width: 173 },
          widget('slot', HeroSkillSlot),
          label('caption', { style: 'small' }),
        ),
      ),
    ),
  ),
  row(
    'talentGroup',
    { width: '100%', height: 88, padding: [0, 12], gap: 12, solid: true },
    picture('ui_panel_well', { fill: true }),
    image('talentBtn'),
    column(
      { width: '100%', align: 'start', gap: 2 },
      label('talentCount', { style: 'newfontStyle15' }),
      label('nextTalent', { style: 'note', maxLines: 1 }),
    ),
  ),
);

/** What both the info page and the handbook card show of a hero: career, stage, skills and talents. */
export class HeroTraits extends Widget.of(skin) {
  /**
   * The base_id whose skills are now on show; 0 before the first hero.
   */
  private shownKind = 0;

  show(hero: HeroGrowth): void {
    const { careerIcon, careerName, positionLabel, pips } = this.parts;
    // A hero without a base row falls back to career 0 and an empty position.
    const { career = 0, position = '' } = heroBases.row(hero.base_id) ?? {};
    careerIcon.source = HeroConst.HCICONLS_SGC[career] ?? '';
    careerName.source = HeroConst.HCICONLS2_SGC[career] ?? '';
    positionLabel.text = position;
    pips.show(hero);
    this.showTalents(hero);
    if (hero.base_id !== this.shownKind) this.showSkills(gHSkill(hero.base_id));
    // Written after the comparison above; the other way round, the skills would never be drawn.
    this.shownKind = hero.base_id;
  }

  private showSkills(ids: number[]): void {
    for (const [index, skill] of this.parts.skill.entries()) {
      const id = ids[index];
      // Slots without an id are hidden: two ids leave the third slot out. Slots are reused, so
      // this also brings back one that was hidden for an earlier hero.
      skill.visible = id !== undefined;
      if (id === undefined) continue;
      skill.parts.slot.setData(id);
      skill.parts.caption.text = skills.row(id)?.name ?? '';
    }
  }

  private showTalents({ base_id, star, stage, wakeLev = 0 }: HeroGrowth): void {
    const { talentGroup, talentBtn, talentCount, nextTalent } = this.parts;
    const talentLevList = gHTalentLevLs(star, stage);
    const lines = HeroCtrl.gInst().gHTalentDLs(base_id, talentLevList, wakeLev);
    // Takes the last entry as the highest level reached and looks one further: after level 3 it
    // asks for 4, and with an empty list it asks for 1.
    const next = gHTLsByBidALev(base_id, (talentLevList.at(-1)?.level ?? 0) + 1);
    const nextText = next ? `下条激活：${wakeLev > 0 ? next.waked_dec : next.dec}` : '天赋已经全部激活';
    talentBtn.source = wakeLev > 0 ? 'sys_icon_tbtianfu2' : 'sys_icon_tbtianfu';
    // The lines include talents that aren't active yet, hence the filter: 3 active out of 5 reads
    // 已激活3条天赋.
    talentCount.text =
      lines.length > 0 ? `已激活${lines.filter(({ isActivate }) => isActivate).length}条天赋` : '该武将没有天赋';
    // Without this check, a hero with no talents has no next one either and would be told that all
    // are active.
    nextTalent.text = lines.length > 0 ? nextText : '可作升星与献祭之用';
    // Set on each call, because the handler holds this hero's talent levels and wake level.
    this.tap(talentGroup, () => TipsCtrl.gInst().showTalentTips({ base_id, talentLevList }, wakeLev), 0.98);
  }
}
