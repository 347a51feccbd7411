/*
 * Shows one secret realm and its stages. The constructor fills in what stays the same while the
 * view lives: title, banner, text and guard skills. `draw` redoes the entry count and the list on
 * `EVT1` and `EVT2`, and works out for each row whether it is locked and what it costs, which
 * `FaSelectItem` then displays. The realm is taken from `selCopyType` on creation, so it must be
 * selected before the view is made.
 */
import { ViewMgr, ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { TriesPlate } from '#kit/tries/TriesPlate';
import { skills } from '#skills/tables';
import { column, defineSkin, group, image, label, repeat, row, screenFrame, scrollList, widget } from '#ui';
import { DailyDungeonCtrl } from '../../dungeons/DailyDungeonCtrl';
import { REALMS_SCENE, realmBanner, sourceOf } from '../../paintings';
import { secretAreas } from '../../tables';
import { entriesText, listedStages, SECRET_REALM_NAMES } from '../realmRules';
import { FaSelectItem } from './FaSelectItem';

const REALM_STYLES = ['newfontStyle60', 'newfontStyle57', 'newfontStyle61', 'newfontStyle59'] as const;

const skin = defineSkin(
  'fairyland/FaSelUiSk',
  screenFrame(
    {
      ground: sourceOf(REALMS_SCENE),
      footer: row(
        { gap: 16, padding: [10, 0] },
        widget('entries', TriesPlate),
        label('privilegeLab', '激活秘境特权可获得更多次数', { style: 'outlinedSmall' }),
      ),
    },
    group(
      { width: 672, height: 240 },
      image('bgImg', { fill: true }),
      column(
        { left: 32, centerY: 0, width: 330, gap: 8, align: 'start' },
        label('descLab', { style: 'outlined', width: '100%' }),
        label('skillLab', '守将绝技'),
        row(
          { gap: 16 },
          repeat('skillBtn', 3, (name) => image(name, { size: 72 })),
        ),
      ),
    ),
    scrollList('stages', FaSelectItem, { width: '100%', height: '100%', gap: 4 }),
  ),
);

/** The stages of one secret realm. */
export class FaSelectUi extends ViewUiBase.of(skin) {
  private readonly realms = DailyDungeonCtrl.gInst().realms;
  /**
   * Must stay below `realms`, since fields are initialised in order. A later selection doesn't
   * change the realm of this view.
   */
  private readonly realm = this.realms.selCopyType;
  /** The index of the current stage when the list was last drawn. */
  private current: number | undefined;

  constructor() {
    super();
    const { parts, realm } = this;
    const area = secretAreas.row(realm);
    // Realms count from 1 and the arrays from 0, so realm 2 takes the name and the style at index
    // 1.
    parts.titleLabel.text = SECRET_REALM_NAMES[realm - 1] ?? '';
    parts.bgImg.source = sourceOf(realmBanner(realm));
    parts.descLab.text = area?.txt ?? '';
    parts.skillLab.style = REALM_STYLES[realm - 1] ?? 'outlined';
    for (const [index, icon] of parts.skillBtn.entries()) {
      // Without an area or a skill the id is 0. The icon is hidden whenever the table has no row
      // for the id.
      const id = [area?.skill1_id, area?.skill2_id, area?.skill3_id][index] ?? 0;
      const skill = skills.row(id);
      icon.visible = skill !== undefined;
      this.loadVIcon(skill && `skill/${skill.icon}.png`, icon);
      this.tap(icon, () => TipsCtrl.gInst().showSkillTips(id));
    }
    this.tap(parts.backBtn, this.onHide);
    for (const event of ['EVT1', 'EVT2'] as const) this.aDEvtLit(this.realms, event, this.draw);
  }

  /** Closes the view if the realm has closed, as it may do at midnight. */
  override onReconnect(): void {
    const refusal = this.realms.refusalOf(this.realm);
    if (refusal) {
      ViewMgr.gInst().showTips(refusal);
      this.onHide();
    } else super.onReconnect();
  }

  private draw(): void {
    const { view, isActive, entriesLeft } = this.realms;
    // Without a view nothing is drawn, and `current` keeps its value.
    if (!view) return;
    const { entries, privilegeLab, stages } = this.parts;
    const listed = listedStages(view, this.realm);
    // The count also serves as an index, which requires the passed stages to stand first. With 5
    // passed, index 5 is the stage to play, and index 6 is locked.
    const current = listed.filter(({ is_pass }) => is_pass).length;
    const price = entriesLeft > 0 ? undefined : view.price;
    entries.show(entriesText(view, isActive));
    privilegeLab.visible = !isActive;
    stages.items = listed.map((entry, index) => ({ ...entry, isClosed: index > current, price }));
    // Don't scroll after a sweep, which leaves the current stage as it is.
    if (current !== this.current) stages.rollToIndex(current - 1);
    // Store it only after the comparison above. It is undefined before the first draw, so even a
    // count of 0 differs from it then.
    this.current = current;
  }
}
