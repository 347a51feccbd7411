import { ViewUiBase } from '#framework';
import { button, defineSkin, fragment, MAIN_TOP_HEIGHT, repeat, row, widget } from '#ui';
import { FormationEditor } from '../views/FormationEditor';
import { formationScreen } from '../views/FormationEditor.skin';
import { CEbBItem } from './CEbBItem';
import { CEmbRen } from './CEmbRen';
import { ComEmbattleCtrl } from './ComEmbattleCtrl';
import type { ComTeam } from './teamRules';

const MOST_TEAMS = 3;

const skin = defineSkin(
  'comembattle/ComEmbattleUiSkin',
  fragment(
    formationScreen(
      widget('editor', FormationEditor, { fill: true }),
      button('clearBtn', '全部下阵'),
      button('saveBtn', '保存阵容', { tone: 'primary', minWidth: 260 }),
    ),
    row(
      { right: 16, top: MAIN_TOP_HEIGHT, gap: 8 },
      repeat('team', MOST_TEAMS, (name, index) => widget(name, () => new CEbBItem(index))),
    ),
  ),
);

/** The screen of a mode with several teams. It shows and edits one team at a time. */
export class ComEmbattleUi extends ViewUiBase.of(skin) {
  private readonly ctrl = ComEmbattleCtrl.gInst();
  private readonly editor = this.parts.editor;
  private isLoaded = false;

  constructor() {
    super();
    const { ctrl, editor, parts } = this;
    editor.onDragOff = (hero) => ctrl.delEmbattleById(hero);
    editor.realmTabs.onSelect = (realm) => ctrl.getHeroDataByRealmAndTeam(realm);
    this.own(() => ctrl.leftScreen());
    this.tap(parts.closeBtn, () => ctrl.closeComEmbattleUi());
    this.tap(parts.clearBtn, () => ctrl.cAllElb());
    this.tap(parts.saveBtn, () => ctrl.saveEmb(ctrl.curTeam, editor.items));
    const editable = ctrl.sAllTeam ? ctrl.teamNum : Math.min(ctrl.sNum, ctrl.teamNum);
    for (const [index, tab] of parts.team.entries()) {
      tab.visible = ctrl.sNum !== 1 && editable > 1 && index < editable;
      this.tap(tab, () => this.switchTo(index));
    }
    this.aDEvtLit(ctrl, 'EVT1', this.switchTo);
    this.aDEvtLit(ctrl, 'EVT2', this.showTeam);
    this.aDEvtLit(ctrl, 'EVT3', (heroes) => editor.offer(heroes, CEmbRen));
    this.aDEvtLit(ctrl, 'EVT4', (hero) => editor.add(hero));
    this.aDEvtLit(ctrl, 'EVT5', (hero) => editor.remove(hero));
  }

  /**
   * Refills the screen after a reconnect, but only if the saved teams had not arrived. Otherwise the player's changes
   * would be lost.
   */
  override onReconnect(): void {
    if (!ComEmbattleCtrl.gInst().isLoaded) super.onReconnect();
  }

  private showTeam(team: ComTeam, index: number): void {
    const { ctrl, editor } = this;
    editor.show(team.hero_list);
    // The screen leaves out heroes that the player no longer has. Take them out of the team, too, so that they take up
    // no position.
    ctrl.saveTempHeroByTeamType(team.type, editor.items);
    for (const [each, tab] of this.parts.team.entries()) tab.setSelect(each === index);
    if (!this.isLoaded) editor.realmTabs.select(0);
    this.isLoaded = true;
  }

  private switchTo(index: number): void {
    const { ctrl } = this;
    const type = ctrl.gTeamType(index);
    if (!type || !this.isLoaded) return;
    ctrl.saveTempHeroByTeamType(ctrl.curTeam, this.editor.items);
    ctrl.changeTeam(type);
  }
}
