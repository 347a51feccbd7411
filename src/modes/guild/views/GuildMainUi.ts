/*
 * Draws the guild's compound as a scene with eight tappable buildings, and a header with the flag,
 * name, level and member count. The constructor ties the buildings to the views they open and
 * seven of them to red dots. The header is filled by `draw`, at once if the guild's info is
 * already there, and again with each `EVT5`.
 */
import { openPlace, ViewUiBase } from '#framework';
import {
  betweenBars,
  CORNER_WIDTH,
  column,
  defineSkin,
  group,
  iconButton,
  label,
  picture,
  pressable,
  redDot,
  row,
  scene,
  widget,
} from '#ui';
import { GuildRed, Positions } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';
import type { GuildInfo } from '../GuildEvents';
import { HALL_SCENE, sourceOf } from '../paintings';
import { GldWrCtrl } from '../war/GldWrCtrl';
import { GuildFlag } from './GuildFlag';

/**
 * Handed to `tap` for the eight buildings. The mail button does without it.
 */
const PRESSED = 1.04;

/** A building with its name board. `x` and `foot` are the centre of its lower edge. */
const building = <Name extends string>(name: Name, x: number, foot: number, width = 236, height = 224) =>
  pressable(
    name,
    { x: x - width / 2, y: foot - height, width, height },
    picture(`jt_hall_${name}`, { fill: true }),
    redDot(`${name}Red` as const, { right: undefined, top: undefined, centerX: 74, bottom: 24 }),
  );

/**
 * A building is placed by the middle of its lower edge, so moving it takes no arithmetic here.
 * `infoBtn` at 360, 410 with a size of 420 by 300 gets x = 360 - 210 = 150 and y = 410 - 300 =
 * 110.
 */
const skin = defineSkin(
  'guild/GuildMainSkin',
  group(
    { ...betweenBars, solid: true },
    scene('', sourceOf(HALL_SCENE)),
    group(
      { width: 720, height: 1056, center: true },
      building('infoBtn', 360, 410, 420, 300),
      building('dungeonBtn', 124, 590),
      building('warBtn', 596, 590),
      building('feteBtn', 360, 700),
      building('skillBtn', 124, 830),
      building('shopBtn', 596, 830),
      building('helpBtn', 226, 1050),
      building('activeBtn', 494, 1050),
    ),
    row(
      { left: CORNER_WIDTH, top: 8, padding: [6, 24, 6, 8], gap: 8, touchable: false },
      picture('ui_panel_shade', { fill: true }),
      widget('flag', GuildFlag, { scale: 0.85 }),
      column(
        { align: 'start', gap: 4 },
        label('nameLab', { style: 'lightHeading' }),
        label('levLab', { style: 'lightSmall' }),
      ),
    ),
    iconButton('mailBtn', 'jt_icon_mail', '军团邮件', { right: 16, top: 12, visible: false }),
  ),
);

/** The guild's compound, with a building for each of its activities. */
export class GuildMainUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { parts } = this;
    const ctrl = GuildCtrl.gInst();
    // Each entry holds a building, its dot, the key of that dot and what a tap opens. The shop is
    // left out because it has no key here, and is tied to its place separately below.
    const buildings = [
      [parts.infoBtn, parts.infoBtnRed, GuildRed.applications, () => ctrl.showView('guildInfoUi')],
      [parts.activeBtn, parts.activeBtnRed, GuildRed.activeness, () => ctrl.openGuildActiveUi()],
      [parts.skillBtn, parts.skillBtnRed, GuildRed.skills, () => ctrl.openGuildSkillUi()],
      [parts.feteBtn, parts.feteBtnRed, GuildRed.fete, () => ctrl.openGuildFeteUi()],
      [parts.helpBtn, parts.helpBtnRed, GuildRed.help, () => ctrl.openGuildHelpUi()],
      [parts.dungeonBtn, parts.dungeonBtnRed, GuildRed.dungeon, () => ctrl.openGuildDungeonUi()],
      [parts.warBtn, parts.warBtnRed, GuildRed.war, () => GldWrCtrl.gInst().openFrom('guild')],
    ] as const;
    for (const [button, dot, key, open] of buildings) {
      this.tap(button, open, PRESSED);
      this.redDot(dot, key);
    }
    this.tap(parts.shopBtn, () => openPlace('guildShop'), PRESSED);
    this.tap(parts.mailBtn, () => ctrl.showView('guildMailUi'));
    this.aDEvtLit(ctrl, 'EVT5', this.draw);
    // The info may have arrived before this view was created, and then no event would fill the
    // header. Without info, the header waits for `EVT5`.
    if (ctrl.membership.info) this.draw(ctrl.membership.info);
  }

  private draw(info: GuildInfo): void {
    const { flag, nameLab, levLab, mailBtn } = this.parts;
    flag.showOf(info);
    nameLab.text = info.name;
    levLab.text = `${info.lev}级　成员${info.mem_num}/${info.max_mem_num}`;
    // Relies on the numeric order of `Positions`: `ScoutLeader` and higher posts may write mails.
    // The skin hides the button at first, so it does not show before the post is known.
    mailBtn.visible = info.post >= Positions.ScoutLeader;
  }
}
