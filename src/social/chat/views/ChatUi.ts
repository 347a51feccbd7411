import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { MainCtrl } from '#hub/main/MainCtrl';
import { button, defineSkin, group, input, label, MAIN_TOP_HEIGHT, picture, row } from '#ui';
import { FloatingButton, OVERHANG } from '../../widgets/FloatingButton';
import type { ChatCtrl } from '../ChatCtrl';

const MOST_SHOWN = 99;
/** The corner below the top bar, which every screen leaves free for this button. */
const PLACE = { x: -OVERHANG, y: MAIN_TOP_HEIGHT + 8 };

const skin = defineSkin(
  'chat/ChatSkin',
  { layout: 'row', align: 'start' },
  group(
    'chatGroup',
    { size: 64, solid: true, touchChildren: false },
    picture('assets/ui/social/chat.webp', { fill: true }),
    row(
      'numGroup',
      { right: 0, top: -8, minWidth: 28, height: 28, padding: [0, 6], justify: 'center' },
      picture('ui_red_dot', { fill: -2 }),
      label('numLab', { style: 'outlinedSmall' }),
    ),
  ),
  row(
    'commandGroup',
    { padding: 8, gap: 8, solid: true, visible: false },
    picture('ui_panel_shade', { fill: true }),
    input('chatText', { width: 280, prompt: '输入口令', maxLength: 20 }),
    button('sendBtn', '确定', { size: 'small', tone: 'primary' }),
    button('chatBtn1', '聊天', { size: 'small' }),
  ),
);

/**
 * The floating chat button, with the number of unread messages. When the player holds it, it shows an input for
 * commands.
 */
export class ChatUi extends FloatingButton<typeof skin> {
  private isInFight = false;

  constructor(private readonly ctrl: ChatCtrl) {
    super(skin);
    const { chatGroup, commandGroup, chatText, sendBtn, chatBtn1 } = this.parts;
    const openChat = () => {
      commandGroup.visible = false;
      ctrl.openChatMainUi();
    };
    assign(this, PLACE);
    this.float(chatGroup, openChat, () => {
      commandGroup.visible = !commandGroup.visible;
      // Move the button to the left edge, as there is not enough room for the command input anywhere else.
      if (commandGroup.visible) this.x = 0;
    });
    this.tap(chatBtn1, openChat);
    this.tap(sendBtn, this.sendCommand);
    chatText.on('submit', this.sendCommand, this);
    this.aDEvtLit(ctrl, 'CHAT_EVT4', this.updateNumHandler);
    this.updateNumHandler();
    for (const change of ['opened', 'closed'] as const) ViewMgr.gInst().events.on(change, this.giveWay, this);
    this.aDEvtLit(MainCtrl.gInst(), 'MAIN_UP_VISIBLE_EVT', (hasTopBar) => {
      this.isInFight = !hasTopBar;
      this.giveWay();
    });
    this.giveWay();
  }

  /**
   * Hides the button while the chat is open, while the tutorial points at something, and during a fight, which has no
   * top bar.
   */
  private giveWay(): void {
    const isInTheWay = ViewMgr.gInst().openViews.some(
      ({ viewId }) => viewId === 'chatMainUi' || viewId?.startsWith('guide'),
    );
    this.parts.chatGroup.visible = !isInTheWay && !this.isInFight;
  }

  private sendCommand(): void {
    const { chatText, commandGroup } = this.parts;
    const { text } = chatText;
    chatText.text = '';
    chatText.blur();
    commandGroup.visible = false;
    MainCtrl.gInst().sendTalkChat(text);
  }

  private updateNumHandler(): void {
    const unread = [...this.ctrl.model.chat_num_dic.values()].reduce((sum, count) => sum + count, 0);
    this.parts.numGroup.visible = unread > 0;
    this.parts.numLab.text = unread > MOST_SHOWN ? `${MOST_SHOWN}+` : String(unread);
  }
}
