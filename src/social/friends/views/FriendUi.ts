/*
 * Draws the friends, their count and the player's `energy`, and switches the rows between gifts
 * and deletion. The switch is `ctrl.scStatus`, which the rows read when they draw themselves.
 * `setDeleting` changes it and refreshes the list, and hiding the page turns it off. `draw` runs
 * when the page is shown and again on the events that concern it.
 */
import { RoleCtrl, ViewUiBase } from '#framework';
import { button, buttonSkin, group, label, picture, redDot, row } from '#ui';
import { ChatCtrl } from '../../chat/ChatCtrl';
import { ChatChannel } from '../../chat/MsgEumn';
import { FriendCtrl } from '../FriendCtrl';
import { friendCount, pageSkin } from './page';
import { FrListIRdr } from './rows';

const banner = group(
  picture('hy_banner'),
  row(
    { right: 12, top: 12, padding: [4, 16] },
    picture('ui_panel_shade', { fill: true }),
    label('vigorLabel', { style: 'light' }),
  ),
);

const skin = pageSkin(
  'friend/FrUiSk',
  { rows: FrListIRdr, empty: '主公,您还没有好友哦~ 赶快去添加好友吧！', head: banner },
  button('deleteBtn', '删除好友', { size: 'small' }),
  group(button('loveBtn', '一键赠领', { tone: 'primary' }), redDot('loveRed')),
);

/** The page with the friends and their gifts. */
export class FriendUi extends ViewUiBase.of(skin) {
  private readonly ctrl = FriendCtrl.gInst();

  constructor() {
    super();
    const { deleteBtn, loveBtn, loveRed } = this.parts;
    this.tap(deleteBtn, () => this.setDeleting(!this.ctrl.scStatus));
    this.tap(loveBtn, () => this.ctrl.getAndSendLove());
    this.aDEvtLit(this.ctrl, 'EVT2', this.draw);
    // The event names the attribute that has changed. Only `energy` is on this page, so other
    // fields cause no redraw.
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', (field) => {
      if (field === 'energy') this.draw();
    });
    this.aDEvtLit(this.ctrl, 'EVT8', (gift) => {
      loveRed.visible = gift;
    });
  }

  override onShow(): void {
    // A player's card has fewer buttons for players from the channel of all servers. Reset the channel that the chat
    // showed last, so that friends' cards have all buttons.
    const chat = ChatCtrl.gInst().model;
    if (!chat.viewIsOpen) chat.curChannel = ChatChannel.World;
    // Draws the friends that the controller already holds before requesting them again.
    this.draw();
    this.ctrl.send11801Msg();
  }

  override onHide(): void {
    this.setDeleting(false);
  }

  /**
   * The flag belongs to the controller and not to the page, so it is cleared here too. Unlike
   * `setDeleting`, this doesn't touch the page's parts.
   */
  protected override onDestroy(): void {
    this.ctrl.scStatus = false;
  }

  /**
   * `scStatus` must be set before the refresh, because the rows read it in `dataChanged` to choose
   * their buttons.
   */
  private setDeleting(isDeleting: boolean): void {
    const { deleteBtn, list } = this.parts;
    this.ctrl.scStatus = isDeleting;
    deleteBtn.setSkin(buttonSkin(isDeleting ? 'danger' : 'secondary', 'small'));
    deleteBtn.label = isDeleting ? '取消删除' : '删除好友';
    list.collection.refresh();
  }

  private draw(): void {
    const { list, emptyGroup, numLabel, vigorLabel } = this.parts;
    list.items = this.ctrl.friends;
    emptyGroup.showFor(list.items);
    numLabel.markup = friendCount(list.items.length);
    vigorLabel.text = `友情点：${RoleCtrl.gInst().getRoleInfo()?.energy ?? 0}`;
  }
}
