/*
 * Shows ready-made line-ups: the realm tab and the line-up tab together pick a table row, whose
 * heroes go onto a `FormationField` and whose notes fill the sections below. Both tab controls
 * lead to `showLineUp`, which reads the two selections afresh and redraws everything. The field is
 * used without the editor, so its heroes can be tapped but not dragged.
 */
import { ViewUiBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { RealmTabs } from '#heroes/widgets/RealmTabs';
import {
  column,
  defineSkin,
  group,
  heading,
  label,
  nested,
  repeat,
  scroller,
  tabStrip,
  titlePlaque,
  widget,
} from '#ui';
import { recommendationKey, recommendations } from '../tables';
import { drillGround, formationScreen, lowerPage } from './FormationEditor.skin';
import { FormationField } from './FormationField';

/** A tapped hero's page shows the hero fully grown. */
const FULL_GROWTH = { star: 10, stage: 6, lev: 255 } as const;

const skin = defineSkin(
  'embattle/RecommondBattleSkUiSkin',
  formationScreen(
    group(
      { fill: true },
      drillGround(),
      lowerPage(
        widget('typeGroup', RealmTabs, { centerX: 0, top: 12 }),
        scroller(
          'itemScroll',
          { width: 640, centerX: 0, top: 92, bottom: 8 },
          column(
            { width: '100%', gap: 12 },
            repeat('note', 3, (name) =>
              nested(
                name,
                { layout: 'column', width: '100%', gap: 4, align: 'center' },
                heading('title'),
                label('body', { style: 'body', width: '100%' }),
              ),
            ),
          ),
        ),
      ),
      titlePlaque('titleLabel', '推荐阵容', { centerX: 0, top: 0 }),
      widget('modelGroup', FormationField, { centerX: 0, top: 0 }),
    ),
    tabStrip('tabGroup', ['', ''], { kind: 'strip', tabWidth: 220, left: 150, top: 10 }),
  ),
);

/** Eight suggested line-ups: two for each realm. */
export class RecommondBattleUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { closeBtn, typeGroup, tabGroup, modelGroup } = this.parts;
    this.tap(closeBtn, this.onHide);
    for (const slot of modelGroup.slots) {
      this.addVTapLit(slot, () => {
        // Read at the tap, since the slot's hero changes with each line-up. An empty slot does
        // nothing.
        const base_id = slot.item?.baseId;
        if (base_id) HeroCtrl.gInst().handbook.opHeroHBMUi({ base_id, ...FULL_GROWTH }, { showBtn: false });
      });
    }
    typeGroup.hideAll();
    tabGroup.on('change', this.showLineUp, this);
    typeGroup.onSelect = () => this.showLineUp();
    // Comes last, when `onSelect` is in place to draw the first line-up.
    typeGroup.select(1);
  }

  private showLineUp(): void {
    const { typeGroup, tabGroup, modelGroup, note, itemScroll } = this.parts;
    // Kept before the labels are replaced and written back afterwards, so a realm change stays on
    // the same tab. With nothing selected, a negative index becomes 0.
    const tab = Math.max(0, tabGroup.selectedIndex);
    const rows = [1, 2].map((number) => recommendations.row(recommendationKey(typeGroup.realm, number)));
    tabGroup.labels = rows.map((row) => row?.title ?? '');
    tabGroup.selectedIndex = tab;
    const kinds = rows[tab]?.array.split(',') ?? [];
    // The order in the list gives the position: "12,7" puts 12 on position 1 and 7 on position 2.
    // An empty entry becomes 0, which the field leaves out, and a missing row clears the field.
    modelGroup.show(kinds.map((kind, index) => ({ heroId: 0, index: index + 1, baseId: Number(kind) })));
    for (const [index, section] of note.entries()) {
      const content = rows[tab]?.notes[index];
      section.visible = content !== undefined;
      section.parts.title.text = content?.heading ?? '';
      section.parts.body.markup = content?.text ?? '';
    }
    itemScroll.scrollY = 0;
  }
}
