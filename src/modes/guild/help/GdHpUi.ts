/*
 * Shows the help between members on three tabs: the player's own requests, those of others, and
 * the records. EVT40 brings the state, and each draw refreshes the first two pages, hidden or not.
 * The records come separately through EVT47, after they are asked for. The model keeps the last
 * state, so a change of tab can be drawn without asking for it again.
 */
import { discardChildren, format, gLang, ViewUiBase } from '#framework';
import { DayLogRow } from '#kit/log/DayLogRow';
import { playEffect } from '#render/playEffect';
import {
  button,
  column,
  defineSkin,
  dialog,
  emptyNote,
  group,
  image,
  label,
  picture,
  pressable,
  repeat,
  scrollList,
  tabStrip,
  widget,
} from '#ui';
import { HELP_POSITIONS } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';
import type { HelpState } from '../GuildEvents';
import { GuildEffect } from '../paintings';
import { GdHpRdr, type OthersPlea, OwnPlea } from './helpRows';
import { completed, helpDots, isFinalDue, othersAidText, ownAidText } from './helpRules';

const RECORDS_TAB = 2;
/**
 * The pages start hidden; the first draw shows the one that belongs to the selected tab.
 */
const PAGE = { width: '100%', height: '100%', gap: 10, visible: false } as const;

const skin = defineSkin(
  'guild/GuildMyHelpSkin',
  dialog(
    { title: '军团互助', width: 700, height: 900, gap: 10 },
    tabStrip('tabs', ['我的求助', '军团援助', '援助记录']),
    column(
      'ownPage',
      PAGE,
      pressable(
        'chestBtn',
        { width: 320, height: 190 },
        picture('ui_radiance', { width: 320, height: 220, center: true }),
        image('chestImg', { center: true }),
        group('glow', { x: 160, y: 95 }),
      ),
      label('finalLab', { style: 'strong' }),
      repeat('myItem', HELP_POSITIONS.length, (name) => widget(name, OwnPlea)),
      button('callBtn', '军团喊话'),
    ),
    column(
      'othersPage',
      PAGE,
      group(
        { width: '100%', height: '100%' },
        scrollList('list', GdHpRdr, { fill: true, gap: 4 }),
        emptyNote('empty', '暂时无人求助'),
      ),
      label('countLab', { style: 'strong' }),
    ),
    column('recordsPage', PAGE, scrollList('records', DayLogRow, { width: '100%', height: '100%', gap: 4 })),
  ),
);

/** The screen on which members ask each other for fragments. */
export class GdHpUi extends ViewUiBase.of(skin) {
  private readonly help = GuildCtrl.gInst().help;

  constructor() {
    super();
    const { parts, help } = this;
    this.popup({ tween: parts.window, close: parts.closeBtn, modal: true });
    // Set before the listener is added, so that choosing the opening tab does not itself cause a
    // draw.
    parts.tabs.selectedIndex = help.tab;
    parts.tabs.on('change', () => {
      if (help.state) this.draw(help.state);
    });
    this.tap(parts.chestBtn, () => help.tapFinalChest());
    this.tap(parts.callBtn, () => help.call());
    this.aDEvtLit(GuildCtrl.gInst(), 'EVT40', this.draw);
    this.aDEvtLit(GuildCtrl.gInst(), 'EVT47', ({ my_list, other_list }) => {
      // An empty list becomes a single line saying so, which keeps the heading from standing
      // alone.
      const part = (day: string, lines: string[]) => ({ day, lines: lines.length > 0 ? lines : ['暂无记录'] });
      parts.records.items = [
        part('我的记录', my_list.map(ownAidText)),
        part('同袍的记录', other_list.map(othersAidText)),
      ];
    });
  }

  private draw(state: HelpState): void {
    const { tabs, ownPage, othersPage, recordsPage } = this.parts;
    for (const [index, isRed] of helpDots(state).entries()) tabs.setRedDot(index, isRed);
    for (const [index, page] of [ownPage, othersPage, recordsPage].entries())
      page.visible = index === tabs.selectedIndex;
    this.drawOwn(state);
    this.drawOthers(state);
    // Asks at each draw on this tab, thus also when a new state arrives while the records are
    // open.
    if (tabs.selectedIndex === RECORDS_TAB) this.help.askRecords();
  }

  private drawOwn(state: HelpState): void {
    const { chestImg, glow, finalLab, myItem } = this.parts;
    chestImg.source = state.is_final_reward ? 'jt_icon_baoxiang2' : 'jt_icon_baoxiang1';
    // The effect loops, so the old one must go first or each draw would add another.
    discardChildren(glow);
    if (isFinalDue(state)) playEffect(glow, GuildEffect.finalChest, { loop: true, scale: 2 });
    finalLab.markup = format(gLang(10034), completed(state), HELP_POSITIONS.length);
    // Positions count from 1 and the slots from 0.
    for (const [index, slot] of myItem.entries()) slot.show(index + 1, state);
  }

  private drawOthers({ list, count, max_count, vip_count, max_vip_count }: HelpState): void {
    const { parts } = this;
    // Free aids are used up before the VIP ones. With 2 of 3 free aids given, the label ends in
    // 1/3. Once both kinds are used up, it shows the VIP count with 0 left.
    let aid: OthersPlea['aid'] = 'none';
    if (count < max_count) aid = 'free';
    else if (vip_count < max_vip_count) aid = 'vip';
    // The kind of aid is copied into each plea, so a row can draw its button without knowing the
    // whole state.
    parts.list.items = list.map((plea) => ({ ...plea, aid }));
    parts.empty.visible = list.length === 0;
    parts.countLab.text =
      aid === 'free'
        ? `${gLang(10032)}${max_count - count}/${max_count}`
        : `${gLang(10033)}${max_vip_count - vip_count}/${max_vip_count}`;
  }
}
