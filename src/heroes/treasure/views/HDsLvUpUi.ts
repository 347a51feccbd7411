/*
 * Shows the popup for a new master level. It opens without content, and the `EVT89` event of
 * `HeroCtrl` brings the data that fills the title, the summary, the step from the old to the new
 * level and the attribute rows.
 */
import { ViewUiBase } from '#framework';
import { bannerPanel, unfold } from '#render/bannerPanel';
import { defineSkin, heading, label, list, picture, row } from '#ui';
import { HSCAIt } from '../../equipment/widgets/HSCAIt';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { MasterLevelUp } from '../HeroMasters';

/** The words that announce a new master level, by its `type`. */
const WORDS = [
  { title: '强化大师', reached: '全身强化', master: '宝器强化大师', unit: '级' },
  { title: '精炼大师', reached: '全身精炼', master: '宝器精炼大师', unit: '级' },
  { title: '升星大师', reached: '全部武阁升至', master: '武阁升星大师', unit: '星' },
] as const;

/**
 * The title stays empty here because `fill` takes it from `WORDS`.
 */
const skin = defineSkin(
  'hero/seal/HDsLvUpUiSk',
  bannerPanel(
    '',
    heading('summaryLabel'),
    row(
      { gap: 16, height: 56 },
      label('lastLabel', { style: 'strong' }),
      picture('ui_arrow', { size: 32 }),
      label('curLabel', { style: 'accent' }),
    ),
    list('attrList', HSCAIt, { width: '100%', gap: 4 }),
  ),
);

/** Announces a new master level. */
export class HDsLvUpUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ black: true });
    unfold(this.parts);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT89', this.fill);
  }

  /**
   * `lev` is the level that the whole set has reached, while `lastLev` and `curLev` are master
   * levels. Refining both treasures to 2 gives 全身精炼2级 and a step from 宝器精炼大师0级 to 宝器精炼大师1级.
   */
  private fill({ type, lev, lastLev, curLev, attr_list }: MasterLevelUp): void {
    const { titleLabel, summaryLabel, lastLabel, curLabel, attrList } = this.parts;
    const { title, reached, master, unit } = WORDS[type];
    titleLabel.text = title;
    summaryLabel.text = reached + lev + unit;
    lastLabel.text = master + lastLev + unit;
    curLabel.text = master + curLev + unit;
    attrList.items = attr_list;
  }
}
