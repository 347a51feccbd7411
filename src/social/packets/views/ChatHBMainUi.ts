/*
 * Shows two pages in one window, the packets and the luckiest grabs, with one empty note between
 * them. A tab change goes to `ChatHBCtrl.showMain`, which sends `EVT7` to switch the page and
 * requests the page's list; that arrives as `EVT2` or `EVT6`. A list may also arrive while its
 * page is hidden, so each handler fills its list in any case but changes the note only if its own
 * page is visible.
 */
import { ViewUiBase } from '#framework';
import { column, defineSkin, dialog, emptyNote, group, label, scrollList, tabStrip } from '#ui';
import { COUNTED_KINDS, type HBListInfo } from '../ChatHBConst';
import { ChatHBCtrl } from '../ChatHBCtrl';
import { packetSetting } from '../tables';
import { ChatHBII, ChatHBItem } from './rows';

const skin = defineSkin(
  'chatHB/ChatHBMainSk',
  dialog(
    { title: '红包' },
    tabStrip('tabs', ['抢红包', '手气榜'], { tabWidth: 200 }),
    group(
      { width: '100%', height: 660 },
      column(
        'listPage',
        { fill: true, gap: 12 },
        scrollList('packets', ChatHBItem, { width: '100%', height: '100%', columns: 3, gap: 12, justify: 'center' }),
        label('countLabel', { style: 'small' }),
      ),
      group('luckPage', { fill: true, visible: false }, scrollList('lucky', ChatHBII, { fill: true, gap: 4 })),
      emptyNote('emptyGroup', '还没有红包'),
    ),
  ),
);

/** The window with the red packets and the luckiest grabs. */
export class ChatHBMainUi extends ViewUiBase.of(skin) {
  private readonly ctrl = ChatHBCtrl.gInst();

  constructor() {
    super();
    const { window, closeBtn, tabs, listPage, luckPage, packets, lucky, emptyGroup } = this.parts;
    this.popup({ tween: window, close: closeBtn, black: true });
    tabs.on('change', (tab) => this.ctrl.showMain(tab), this);
    packets.on('itemTap', (packet) => this.ctrl.tapPacket(packet), this);
    this.aDEvtLit(this.ctrl, 'EVT2', this.showPackets);
    this.aDEvtLit(this.ctrl, 'EVT6', (grabs) => {
      lucky.items = grabs;
      if (luckPage.visible) emptyGroup.visible = grabs.length === 0;
    });
    this.aDEvtLit(this.ctrl, 'EVT7', (tab) => {
      tabs.selectedIndex = tab;
      listPage.visible = tab === 0;
      luckPage.visible = !listPage.visible;
      // Hides the other page's note until the reply for this page tells whether its list is empty.
      emptyGroup.visible = false;
    });
  }

  private showPackets({ datas }: HBListInfo): void {
    const { listPage, packets, countLabel, emptyGroup } = this.parts;
    const most = packetSetting('daily_got_count');
    // The reply says how many grabs are left, while the label says how many are used: with a limit
    // of 5 and 4 left, it shows 1/5. The controller stores the list before it sends `EVT2`, so
    // `grabsLeft` already gives the new numbers here.
    const grabbed = COUNTED_KINDS.map(
      ([kind, name]) => `今日已领${name}红包：${most - (this.ctrl.grabsLeft(kind) ?? 0)}/${most}`,
    );
    packets.items = datas;
    countLabel.text = grabbed.join('  ');
    if (listPage.visible) emptyGroup.visible = datas.length === 0;
  }
}
