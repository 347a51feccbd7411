/*
 * Puts an artifact's skill at each star into two columns, the plain form beside the transformed
 * one. The constructor leaves both lists empty, so the opener must call `show` with the artifact.
 */
import { ViewUiBase, VRdBase } from '#framework';
import type { SkillLine } from '#heroes/tips/GASkUi';
import { column, defineSkin, dialog, heading, image, label, row, scrollList } from '#ui';
import type { Artifact } from '../growth';
import { getSkillData } from '../skillLists';

const rowSkin = defineSkin(
  'godanimal/GAHxSkItSk',
  { layout: 'column', width: 296, padding: 14 },
  image('ground', { fill: true }),
  label('descLabel', { style: 'small', fontSize: 19, width: '100%' }),
);

/** The skill of a transformed artifact at one star. */
class GAHxSkIt extends VRdBase.of(rowSkin)<SkillLine> {
  protected override dataChanged({ lv, desc, jihuo }: SkillLine): void {
    // `jihuo` marks the line of the artifact's current star: at star 3 the 3-star card is lit, and
    // at star 0 no card is.
    this.parts.ground.source = jihuo ? 'ui_card_lit' : 'ui_card_dim';
    this.parts.descLabel.markup = `【${lv}星】${desc}`;
  }
}

const side = <Name extends string>(name: Name, title: string) =>
  column(
    { height: '100%', gap: 8 },
    heading('', title),
    scrollList(name, GAHxSkIt, { width: 296, height: '100%', gap: 8 }),
  );

const skin = defineSkin(
  'godanimal/GAHxSkillSk',
  dialog(
    { title: '幻形技能', width: 700, height: 1000 },
    row({ height: '100%', gap: 12 }, side('itemList', '普通技能'), side('itemList2', '幻形技能')),
  ),
);

/** An artifact's skill at every star, before and after the transform. */
export class GAHxSkillUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
  }

  /**
   * Both columns get the same current star, whichever form the artifact has. They can differ in
   * length, because the star cap depends on the form and stars without a skill are left out.
   */
  show({ base_id, star }: Artifact): void {
    this.parts.itemList.items = getSkillData(base_id, false, star);
    this.parts.itemList2.items = getSkillData(base_id, true, star);
  }
}
