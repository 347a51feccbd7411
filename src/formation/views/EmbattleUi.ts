import type { DisplayObject } from '#engine';
import { type GuideStep, ViewUiBase } from '#framework';
import { button, defineSkin, fragment, label, MAIN_TOP_HEIGHT, panel, widget } from '#ui';
import { campRealm, embattleType } from '../EmbattleConst';
import { EmbattleCtrl } from '../EmbattleCtrl';
import { buttonsOf, type FormationButton, formationModes, realmNeedOf, realmNeedText } from '../modes';
import { type EmbattleInfo, kindsOf, placeOf } from '../records';
import { ERenItem } from './ERenItem';
import { ERenItem2 } from './ERenItem2';
import { FormationEditor } from './FormationEditor';
import { formationScreen } from './FormationEditor.skin';

/** After a tap, the save and fight buttons ignore taps for this long, so that a double tap starts only one fight. */
const REST_MS = 500;
const GUIDED_CARD = /^itemGroup_item(\d)$/;
const hidden = { visible: false } as const;

const skin = defineSkin(
  'embattle/EmbattleUiSkin',
  fragment(
    formationScreen(
      widget('editor', FormationEditor, { fill: true }),
      button('autoBtn', '一键上阵', hidden),
      button('clearBtn', '一键下阵', hidden),
      button('saveBtn', '保存阵容', { tone: 'primary', minWidth: 260, ...hidden }),
      button('chanllageBtn', '开始战斗', { tone: 'primary', minWidth: 260, ...hidden }),
    ),
    panel('needGroup', { right: 8, top: MAIN_TOP_HEIGHT + 16, ...hidden }, label('needLabel')),
  ),
);

/** The formation screen of one game mode, on which the player places heroes on six positions. */
export class EmbattleUi extends ViewUiBase.of(skin) {
  private readonly ctrl = EmbattleCtrl.gInst();
  private readonly editor = this.parts.editor;
  /** The mode's saved formation; undefined until it has arrived. */
  private info: EmbattleInfo | undefined;
  private isResting = false;
  /** Whether the player has tapped the save button before the formation has arrived. */
  private isSaveDue = false;

  constructor() {
    super();
    const { ctrl, editor, parts } = this;
    editor.onDragOff = (hero) => ctrl.delEmbattleById(hero);
    editor.realmTabs.onSelect = (realm) => ctrl.getHeroDataByRealm(realm, ctrl.embType);
    this.tap(parts.closeBtn, () => ctrl.closeEmbattleUi());
    this.tap(parts.autoBtn, () => {
      if (this.info) ctrl.autoEmbattle();
    });
    this.tap(parts.clearBtn, () => ctrl.clearEmbattleData());
    this.tap(parts.saveBtn, this.save);
    this.tap(parts.chanllageBtn, this.save);
    this.aDEvtLit(ctrl, 'EVT2', (items) => editor.show(items));
    this.aDEvtLit(ctrl, 'EVT3', this.udModelIt);
    this.aDEvtLit(ctrl, 'EVT4', (heroes) =>
      editor.offer(heroes, formationModes.get(ctrl.embType)?.healthOf ? ERenItem2 : ERenItem),
    );
    this.aDEvtLit(ctrl, 'EVT6', (isForBoss) => {
      if (isForBoss) this.showButtons(['fight', 'auto']);
    });
    this.aDEvtLit(ctrl, 'EVT7', (hero) => {
      editor.add(hero);
      this.showNeed();
    });
    this.aDEvtLit(ctrl, 'EVT8', (hero) => {
      editor.remove(hero);
      this.showNeed();
    });
    this.aDEvtLit(ctrl, 'EVT9', this.saveSzList);
  }

  /**
   * Skips a tutorial step that asks for a hero to be added if all heroes are already in the formation, since the tap
   * would remove one.
   */
  override guideProgress(step: GuideStep): void {
    const allFielded = this.info && this.editor.offered.every((hero) => this.ctrl.isEmbattleChoice(hero));
    if (allFielded && GUIDED_CARD.test(step.targetPath)) this.onNextStep(step);
    else super.guideProgress(step);
  }

  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    if (!this.info) return undefined;
    const card = GUIDED_CARD.exec(step.targetPath);
    if (!card) return super.guideTarget(step);
    // The tutorial teaches to add a hero, so it must not point at a card whose tap would remove one.
    const isFree = this.editor.offered.map((hero) => !this.ctrl.isEmbattleChoice(hero));
    const wanted = Number(card[1]);
    const index = isFree[wanted] ? wanted : isFree.indexOf(true);
    if (index < 0) return undefined;
    // A card of the second row may be half hidden, and other buttons would then lie in the overlay's hole.
    this.editor.parts.itemGroup.scrollToIndex(index);
    this.layoutNow();
    return this.editor.cardAt(index);
  }

  private udModelIt(info: EmbattleInfo): void {
    const { editor } = this;
    const isFirst = !this.info;
    this.info = info;
    // Redraw even an unchanged formation, since its hero records are new.
    editor.show(info.itemList);
    this.showButtons(buttonsOf(info.type, info.sign));
    if (info.type === embattleType.xsDw) this.parts.chanllageBtn.label = '保存';
    const camp = campRealm(info.type);
    if (camp) editor.confineTo(camp);
    if (isFirst) editor.realmTabs.select(camp ?? 0);
    this.showNeed();
    if (this.isSaveDue) this.save();
  }

  private showButtons(shown: readonly FormationButton[]): void {
    const { chanllageBtn, saveBtn, autoBtn, clearBtn } = this.parts;
    chanllageBtn.visible = shown.includes('fight');
    saveBtn.visible = shown.includes('save');
    autoBtn.visible = shown.includes('auto');
    clearBtn.visible = shown.includes('clear');
  }

  private showNeed(): void {
    const { needGroup, needLabel } = this.parts;
    const need = realmNeedOf(this.ctrl.embType);
    needGroup.visible = need !== undefined;
    if (!need) return;
    needLabel.text = realmNeedText(need);
    needLabel.style = this.ctrl.getFairylandCopyType(kindsOf(this.editor.items)) ? 'newfontStyle45' : 'newfontStyle41';
  }

  /**
   * Refills the screen after a reconnect, but only if the saved formation had not arrived. Otherwise the player's
   * changes would be lost.
   */
  override onReconnect(): void {
    if (!this.info) super.onReconnect();
  }

  private save(): void {
    // Until the formation has arrived, the positions may still show another mode's heroes. So the save waits for it.
    this.isSaveDue = !this.info;
    if (!this.info || this.isResting) return;
    this.isResting = true;
    this.after(REST_MS, () => {
      this.isResting = false;
    });
    this.ctrl.save(this.editor.items);
  }

  private saveSzList(doomedCardId: number): void {
    const { info } = this;
    if (info?.type !== embattleType.xsDw) return;
    this.ctrl.cards.sd14331(info.type, info.sign, this.editor.items.map(placeOf), doomedCardId);
  }
}
