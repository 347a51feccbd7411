import { ViewUiBase, VRdBase } from '#framework';
import { card, column, defineSkin, dialog, label, row, scrollList, spacer } from '#ui';

/**
 * One line of a list that shows a skill at every star. `sysT` says whose skill it is: 1 for an artifact, whose star is
 * `lv`, and 2 for a war horse.
 */
export interface SkillLine {
  sysT: 1 | 2;
  name: string;
  desc: string;
  lv?: number;
  isHx?: boolean;
  /** Whether this is the skill that the artifact has now. */
  jihuo?: boolean;
}

const rowSkin = defineSkin(
  'godanimal/GASkRndrSk',
  card(
    { width: '100%' },
    column(
      { width: '100%', align: 'start', gap: 6 },
      row(
        { width: '100%' },
        label('nameLabel', { style: 'strong' }),
        spacer(),
        label('conditionLabel', { style: 'note' }),
      ),
      label('descLabel', { style: 'small' }),
    ),
  ),
);

/** One skill of an artifact or a war horse. */
class GASkRndr extends VRdBase.of(rowSkin)<SkillLine> {
  protected override dataChanged({ sysT, name, desc, lv = 0, isHx }: SkillLine): void {
    const { nameLabel, conditionLabel, descLabel } = this.parts;
    nameLabel.text = sysT === 1 ? `${name} Lv.${lv + 1}` : name;
    conditionLabel.text = sysT === 1 ? `神器${isHx ? '幻形' : ''}${lv}星激活` : '';
    descLabel.markup = desc;
  }
}

const skin = defineSkin(
  'godanimal/GASkUiSk',
  dialog({ title: '神器技能', height: 900 }, scrollList('list', GASkRndr, { width: '100%', height: '100%', gap: 8 })),
);

/** The skill of an artifact or a war horse at every star. */
export class GASkUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
  }

  show(lines: readonly SkillLine[]): void {
    if (lines[0]?.sysT === 2) this.parts.titleLabel.text = '升星详情';
    this.parts.list.items = lines;
  }
}
