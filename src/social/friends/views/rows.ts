/*
 * Defines the rows of the four lists in the friends window, each as a skin with its own buttons
 * and a class on top of `ContactRow`. In each `dataChanged`, `drawContact` fills the common part
 * and the taps are bound to the entry just received, so that a tap acts on the player shown. The
 * rows keep no data themselves and leave the messages to the controller.
 */
import { setComponentGray } from '#framework';
import { button, iconButton, label } from '#ui';
import { type FriendApply, type FriendCandidate, type FriendEntry, GiftStatus } from '../FriendConst';
import { ContactRow, contactSkin } from './ContactRow';

const small = { size: 'small' } as const;

/**
 * Holds the buttons of both modes of the friends page, and `dataChanged` shows the ones that fit.
 */
const friendSkin = contactSkin(
  'friend/FrIListRdrSk',
  iconButton('getBtn', 'hy_btn_take', '领取', { width: 76 }),
  iconButton('giveBtn', 'hy_btn_give', '赠送', { width: 76 }),
  iconButton('chatBtn', 'hy_btn_chat', '私聊', { width: 76 }),
  button('deleteBtn', '删除', { ...small, tone: 'danger' }),
);

/** A row with a friend. */
export class FrListIRdr extends ContactRow<FriendEntry, typeof friendSkin> {
  constructor() {
    super(friendSkin);
  }

  protected override dataChanged(friend: FriendEntry): void {
    const { ctrl } = this;
    const { getBtn, giveBtn, chatBtn, deleteBtn } = this.parts;
    this.drawContact(this.parts, friend, friend.online_time);
    // While `scStatus` is on, the delete button stands alone. While it is off, the give and chat
    // buttons show, and the take button joins them unless the status is `none`.
    deleteBtn.visible = ctrl.scStatus;
    giveBtn.visible = chatBtn.visible = !ctrl.scStatus;
    getBtn.visible = !ctrl.scStatus && friend.energy_accept_status !== GiftStatus.none;
    // A gift can be given while its status is 0, and taken only while one is waiting. With an
    // accept status other than `none` and `waiting`, the take button stays visible but disabled.
    giveBtn.enabled = friend.energy_give_status === 0;
    getBtn.enabled = friend.energy_accept_status === GiftStatus.waiting;
    // Reads `enabled`, so it has to come after the two lines that set it.
    for (const gift of [giveBtn, getBtn]) setComponentGray(gift, gift.enabled);
    // The gift messages take a list of friends, so a single friend is wrapped in an array.
    this.tap(giveBtn, () => ctrl.send11812Msg([friend]));
    this.tap(getBtn, () => ctrl.send11813Msg([friend]));
    this.tap(chatBtn, () => ctrl.openPrivateChat(friend));
    this.tap(deleteBtn, () => ctrl.askToDelete(friend));
  }
}

const applicantSkin = contactSkin(
  'friend/FrAppIRdrSk',
  button('refuseBtn', '拒绝', { ...small, tone: 'danger', minWidth: 108 }),
  button('agreeBtn', '同意', { ...small, tone: 'primary', minWidth: 108 }),
);

/** A row with a player who wants to be a friend. */
export class FrAppListIRdr extends ContactRow<FriendApply, typeof applicantSkin> {
  constructor() {
    super(applicantSkin);
  }

  protected override dataChanged(applicant: FriendApply): void {
    this.drawContact(this.parts, applicant, applicant.online_time);
    // Both answers are the same message and differ only in the flag: false refuses, true accepts.
    this.tap(this.parts.refuseBtn, () => this.ctrl.send11805Msg(false, applicant));
    this.tap(this.parts.agreeBtn, () => this.ctrl.send11805Msg(true, applicant));
  }
}

const candidateSkin = contactSkin(
  'friend/FrAddIRdrSk',
  button('applyBtn', '申请', { ...small, tone: 'primary' }),
  label('sentLabel', '已申请', { style: 'good', width: 136, align: 'center' }),
);

/** A row with a player to whom an application can be sent. */
export class FrAddIRdr extends ContactRow<FriendCandidate, typeof candidateSkin> {
  constructor() {
    super(candidateSkin);
  }

  protected override dataChanged(candidate: FriendCandidate): void {
    const { applyBtn, sentLabel } = this.parts;
    this.drawContact(this.parts, candidate);
    // Exactly one of the button and the label is visible. The tap doesn't switch them itself: that
    // takes another `dataChanged` with `ysq` set.
    applyBtn.visible = !candidate.ysq;
    sentLabel.visible = !applyBtn.visible;
    this.tap(applyBtn, () => this.ctrl.send11804Msg(candidate));
  }
}

const blockedSkin = contactSkin('friend/FrEneIRdrSk', button('removeBtn', '移出', small));

/** A row with a player on the black list. */
export class FrEneListIRdr extends ContactRow<FriendEntry, typeof blockedSkin> {
  constructor() {
    super(blockedSkin);
  }

  protected override dataChanged(entry: FriendEntry): void {
    this.drawContact(this.parts, entry, entry.online_time);
    // Sends the same message as the unblock button on the player's card.
    this.tap(this.parts.removeBtn, () => this.ctrl.send11807Msg(entry));
  }
}
