/*
 * Shows one city under a picture of the place, with one of three pages below: the garrison, a
 * battle or a plain notice. The controller drives it through three events: 'header' fills the
 * picture, the title and the buttons, while 'garrison' and 'battle' each choose the page. The
 * pages go through showPage, which keeps them exclusive, and a timer asks for fresh data while the
 * garrison is on view. The march button is shared: the header decides whether it shows, and a
 * garrison the player can't see hides it.
 */
import { assign } from '#engine/assign';
import { BonesAni, format, GlobalCtrl, gLang, RoleCtrl, setComponentGray, ViewUiBase } from '#framework';
import type { RecvRecord } from '#net/protocol';
import {
  button,
  column,
  defineSkin,
  emptyNote,
  group,
  image,
  label,
  landscape,
  panel,
  picture,
  row,
  screenFrame,
  scrollList,
  widget,
} from '#ui';
import { CITY_SCENE, cityPicture, realmFlag, sourceOf } from '../../paintings';
import { CityType, MarchButton, MarkButton, POWER_UNIT, Sight } from '../../SiegeConst';
import { SiegeCtrl } from '../../SiegeCtrl';
import { cities } from '../../tables';
import { BattlePage, REFRESH_MS } from './BattlePage';
import { STeamIt } from './rows';

/**
 * The pages start hidden, so nothing shows in the panel until the first reply has picked one.
 */
const page = { width: '100%', height: '100%', visible: false } as const;

const skin = defineSkin(
  'siege/SiegeCtIFSk',
  screenFrame(
    {
      ground: sourceOf(CITY_SCENE),
      gap: 4,
      footer: row(
        { width: '100%', justify: 'end', gap: 12, padding: [4, 8] },
        button('guardsBtn', '', { size: 'small', visible: false }),
        button('markBtn', '', { size: 'small', visible: false }),
        button('marchBtn', '', { tone: 'primary', size: 'small', visible: false }),
      ),
    },
    group(
      { width: '100%', height: 236, touchable: false },
      image('cityImg', { centerX: 0, bottom: 18, width: 312, height: 234 }),
      image('flagImg', { left: 60, top: 40, scale: 1.4 }),
      group('figureGroup', { x: 570, y: 200 }),
      row(
        { centerX: 0, bottom: 0, height: 36, padding: [0, 20] },
        picture('ui_panel_shade', { fill: true }),
        label('rewardLab', { style: 'lightAccent', fontSize: 22 }),
      ),
    ),
    panel(
      { width: '100%', height: '100%', padding: 16 },
      landscape({ fill: 12 }),
      column(
        'garrisonPage',
        { ...page, gap: 8 },
        label('countLab', { style: 'heading' }),
        scrollList('garrison', STeamIt, { width: '100%', height: '100%', gap: 2 }),
        emptyNote('nobodyNote', '还没有队伍'),
      ),
      column(
        'noticePage',
        { ...page, gap: 16, justify: 'center' },
        picture('ui_empty'),
        label('noticeLab', { style: 'strong' }),
        label('levelLab'),
        label('powerLab'),
      ),
      widget('battlePage', BattlePage, page),
    ),
  ),
);

/** A city: its holder, and either its garrison or its battle. */
export class SiegeCtIFUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SiegeCtrl.gInst();
  /**
   * The negative scale mirrors the figure. It is created once and reused, and only its bones
   * change.
   */
  private readonly figure = this.parts.figureGroup.addChild(assign(new BonesAni(), { scaleX: -1 }));
  /**
   * The hero whose bones were requested last; 0 means none so far.
   */
  private figureId = 0;

  constructor() {
    super();
    const { parts, ctrl } = this;
    parts.guardsBtn.label = gLang(10652);
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.guardsBtn, () => ctrl.teams.askGuards());
    this.tap(parts.marchBtn, () => ctrl.teams.askTeams());
    this.own(() => ctrl.reports.clearCtIfDt());
    this.aDEvtLit(ctrl, 'header', this.drawHeader);
    this.aDEvtLit(ctrl, 'garrison', this.drawGarrison);
    this.aDEvtLit(ctrl, 'battle', this.drawBattle);
    // Ask only for the garrison. The page of a battle asks for its own reports.
    this.every(REFRESH_MS, () => {
      // A notice or a battle leaves the garrison page hidden, so the timer then sends nothing from
      // here.
      if (parts.garrisonPage.visible) ctrl.reports.refreshHeader();
    });
  }

  private drawHeader({ city_id, realm, is_flag, base_id, city_status }: RecvRecord<31902>): void {
    const { titleLabel, rewardLab, cityImg, flagImg, guardsBtn, markBtn, marchBtn } = this.parts;
    const city = cities.row(city_id);
    // The field tells what the button offers, not what the city has: an offer to unmark means that
    // the city is marked now.
    const isMarked = is_flag === MarkButton.unmark;
    titleLabel.text = city?.city_name ?? '';
    rewardLab.text = city?.cli_desc ?? '';
    // A city_id without a row in the table gives an empty title, reward and picture instead of an
    // error.
    cityImg.source = city ? cityPicture(city.city_type) : '';
    flagImg.source = realmFlag(realm);
    guardsBtn.visible = city?.city_type === CityType.capital;
    markBtn.label = isMarked ? '取消标记' : '标记';
    markBtn.visible = is_flag !== MarkButton.none;
    setComponentGray(markBtn, !isMarked);
    // Bound again with each header, so that a tap asks for the opposite of the state drawn last.
    this.tap(markBtn, () => this.ctrl.reports.setMark(!isMarked));
    marchBtn.label = city_status === MarchButton.attack ? '进 攻' : '防 守';
    marchBtn.visible = city_status !== MarchButton.none;
    this.showFigure(base_id);
  }

  private showFigure(heroId: number): void {
    const model = heroId ? GlobalCtrl.gInst().res.getHeroModelRes(heroId) : undefined;
    this.parts.figureGroup.visible = model !== undefined;
    // The header may arrive repeatedly with the same hero, and loading again would restart the
    // figure. If the hero goes away, the group is hidden but figureId stays, so the same hero can
    // return without a reload.
    if (!model || heroId === this.figureId) return;
    this.figureId = heroId;
    // Set before the load starts, so that the callback is in place however soon the bones arrive.
    this.figure.bonesLoadedCb = () => this.figure.playAni('stand');
    this.figure.loadBones(model.bonesDataUrl, model.texDataUrl, model.texUrl, model.bonesName);
  }

  private drawGarrison(reply: RecvRecord<31916>): void {
    const { garrisonPage, garrison, countLab, nobodyNote, marchBtn } = this.parts;
    const { city_id, can_see, role_list } = reply;
    if (can_see !== Sight.clear) {
      // Overrides the visibility that drawHeader chose from city_status.
      marchBtn.visible = false;
      if (can_see === Sight.belowThreshold) this.drawThreshold(reply);
      else this.showNotice(gLang(10646));
      return;
    }
    this.showPage(garrisonPage);
    // Shows the list back to front: teams a, b, c appear as c, b, a. toReversed makes a copy, so
    // the reply keeps its own order.
    garrison.items = role_list.toReversed();
    nobodyNote.visible = role_list.length === 0;
    countLab.text = gLang(cities.row(city_id)?.city_type === CityType.home ? 10647 : 10648) + role_list.length;
  }

  private drawThreshold({ min_lev, min_fc }: RecvRecord<31916>): void {
    // Without role info both values count as 0, so a positive threshold is drawn as not met.
    const { lev = 0, fc = 0 } = RoleCtrl.gInst().getRoleInfo() ?? {};
    const line = (text: string, isMet: boolean) => ({
      text,
      visible: true,
      style: isMet ? 'newfontStyle34' : 'newfontStyle30',
    });
    // Rounded down for the text only. The comparison below uses the full min_fc.
    const power = Math.floor(min_fc.dataNum / POWER_UNIT);
    // Must come before the two lines below, because showNotice hides the labels that they make
    // visible again.
    this.showNotice(gLang(10643));
    Object.assign(this.parts.levelLab, line(format(gLang(10644), min_lev), lev >= min_lev));
    Object.assign(this.parts.powerLab, line(format(gLang(10645), power), fc >= min_fc.dataNum));
  }

  private drawBattle(battle: RecvRecord<31903>): void {
    const { battlePage } = this.parts;
    // A battle with no fights in its sequence has nothing to list, so a notice takes the place of
    // the battle page.
    if (battle.total_combat_seq === 0) {
      this.showNotice(gLang(10651));
      return;
    }
    this.showPage(battlePage);
    battlePage.show(battle);
  }

  private showNotice(text: string): void {
    const { noticePage, noticeLab, levelLab, powerLab } = this.parts;
    this.showPage(noticePage);
    noticeLab.text = text;
    // Clears the two threshold lines, which would otherwise stay beneath the next notice. Only
    // drawThreshold turns them on.
    levelLab.visible = powerLab.visible = false;
  }

  private showPage(shown: object): void {
    const { garrisonPage, noticePage, battlePage } = this.parts;
    // Compares by identity, so the argument must be one of these three parts; another object would
    // hide them all.
    for (const each of [garrisonPage, noticePage, battlePage]) each.visible = each === shown;
  }
}
