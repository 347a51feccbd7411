/*
 * Lays out the developer panel and draws the rows of its lists. A command row handles its own
 * button and passes the finished command to `GmCtrl.pick`. Tabs and lines only display their data,
 * and `GmUi` reacts to taps on them through the `itemTap` event of their lists.
 */
import { VRdBase } from '#framework';
import {
  button,
  defineSkin,
  group,
  input,
  label,
  panel,
  picture,
  roundButton,
  scrollList,
  tabButton,
  text,
  titlePlaque,
} from '#ui';
import { GmCtrl } from '../GmCtrl';
import { type GmRow, PARAM } from '../tables';

/**
 * The button serves as a picture of the tab's state. It is not touchable, so that a tap goes to
 * the row, which is solid, and the list can report it.
 */
const tabSkin = defineSkin(
  'gm/TabRd',
  { width: 146, height: 64 },
  tabButton('tabBtn', '', { kind: 'inner', width: 140, touchable: false }),
);

interface Tab {
  tabName: string;
  isSelect: boolean;
}

class TabRd extends VRdBase.of(tabSkin)<Tab> {
  override solid = true;

  protected override dataChanged({ tabName, isSelect }: Tab): void {
    this.parts.tabBtn.label = tabName;
    this.parts.tabBtn.selected = isSelect;
  }
}

const commandSkin = defineSkin(
  'gm/GmBtnItem',
  { width: 220, height: 80 },
  picture('sys_mask_hei', { fill: true, alpha: 0.5 }),
  label('nameTxt', { style: 'outlinedSmall', fontSize: 18, x: 6, y: 4 }),
  input('paramInput', {
    width: 120,
    height: 40,
    left: 4,
    bottom: 4,
    padding: [2, 8],
    style: 'small',
    prompt: '输入参数',
  }),
  button('okBtn', '确定', { size: 'small', minWidth: 116, right: 2, bottom: 0, scale: 0.78 }),
);

class GmBtnItem extends VRdBase.of(commandSkin)<GmRow> {
  protected override dataChanged({ btnStr, command, param }: GmRow): void {
    const { nameTxt, paramInput, okBtn } = this.parts;
    nameTxt.text = btnStr;
    // A command without the placeholder takes no parameter, so its input is hidden and emptied.
    // The tap handler below relies on this visibility.
    paramInput.visible = command.includes(PARAM);
    paramInput.text = paramInput.visible ? param : '';
    this.tap(okBtn, () => {
      // A visible input must not be empty, or the command would go out without its parameter. With
      // "80" typed, "设等级 {param}" becomes "设等级 80". The replacement is a function because
      // `replace` would expand patterns such as "$&" in a plain string. Only the first placeholder
      // is filled in.
      if (!paramInput.visible || paramInput.text) GmCtrl.gInst().pick(command.replace(PARAM, () => paramInput.text));
    });
  }
}

const lineSkin = defineSkin(
  'gm/GmSItem',
  { height: 43, solid: true },
  label('lineTxt', { style: 'light', left: 0, right: 0, centerY: 0, maxLines: 1 }),
);

/** A line that can be tapped: a search result, or a command in the history. */
export interface Line {
  showStr: string;
  /**
   * `GmUi` calls this when the line is tapped. A search result hands over its item id, and a
   * history line runs its command again.
   */
  pick(): void;
}

class GmSItem extends VRdBase.of(lineSkin)<Line> {
  protected override dataChanged({ showStr }: Line): void {
    this.parts.lineTxt.text = showStr;
  }
}

/**
 * Builds a popup list that stays hidden until `GmUi` shows it. The type parameters keep both names
 * as literal types instead of widening them to `string`.
 */
const linesAt = <Name extends string, List extends string>(name: Name, listName: List, x: number, y: number) =>
  panel(
    name,
    { tone: 'dark', x, y, size: 300, solid: true, visible: false },
    scrollList(listName, GmSItem, { width: '100%', height: '100%' }),
  );

/**
 * The two popups come after the command list because they overlap it: the list covers y 280 to
 * 980, the results start at 276 and the history at 706. `minimiseBtn` stands outside `body`, so it
 * remains to bring the panel back while `body` is hidden.
 */
export const skin = defineSkin(
  'gm/GmUi',
  group(
    'body',
    { width: 720, height: 1122, center: true, solid: true },
    picture('sys_mask_hei', { left: 7, right: 7, top: 20, bottom: 0, alpha: 0.8 }),
    picture('ui_panel_light', { width: 684, height: 200, centerX: 0, y: 31 }),
    scrollList('tabs', TabRd, { width: 600, height: 160, centerX: 0, y: 60, columns: 4 }),
    titlePlaque('', 'GM命令', { centerX: 0, y: -24 }),
    input('searchInput', {
      width: 500,
      height: 44,
      centerX: 0,
      y: 232,
      padding: [2, 16],
      prompt: '输入物品名字搜索id',
    }),
    scrollList('commands', GmBtnItem, { width: 670, height: 700, centerX: 0, y: 280, columns: 3, gap: 5 }),
    text('使用自定义命令', { style: 'outlinedSmall', x: 28, y: 1030 }),
    input('commandInput', {
      width: 300,
      height: 48,
      centerX: -25,
      y: 1018,
      padding: [2, 12],
      prompt: '输入gm命令参数',
    }),
    button('sendBtn', '发送', { tone: 'primary', size: 'small', minWidth: 104, x: 493, y: 1010 }),
    button('historyBtn', '历史', { size: 'small', minWidth: 104, x: 599, y: 1010 }),
    label('answerLab', { style: 'lightAccent', left: 28, right: 28, y: 1078, maxLines: 1 }),
    linesAt('resultGroup', 'results', 110, 276),
    linesAt('historyGroup', 'history', 405, 706),
    roundButton('closeBtn', 'close', { right: 0, top: 0 }),
  ),
  roundButton('minimiseBtn', 'minus', { right: 80, top: 85 }),
);
