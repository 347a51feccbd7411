/*
 * Shows the guild's facts and its member list, with the actions that the player's post permits.
 * The constructor wires the buttons and listeners; EVT5 then fills in the facts and EVT181 the
 * members, in no fixed order. Posts are compared by size, so the code relies on higher posts
 * having larger Positions values. What the buttons look like comes from the post in the EVT5 info,
 * while the taps and the member rows ask membership for it.
 */
import { getTimeFormat3, setComponentGray, ViewUiBase, VRdBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { PlayerName } from '#kit/player/PlayerName';
import { NetMgr } from '#net/NetMgr';
import {
  bar,
  button,
  card,
  column,
  defineSkin,
  dialog,
  image,
  label,
  markRed,
  panel,
  row,
  scrollList,
  widget,
} from '#ui';
import { GuildRed, Positions } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';
import type { GuildInfo, GuildMember } from '../GuildEvents';
import { GuildFlag } from './GuildFlag';

/**
 * Picture names by post. A post without an entry leaves the row's picture source empty.
 */
const POST_ICONS: Record<number, string> = {
  [Positions.Member]: 'chengyuan',
  [Positions.Elder]: 'zhanglao',
  [Positions.ScoutLeader]: 'futuanzhang',
  [Positions.Leader]: 'juntuanzhang',
};

const rowSkin = defineSkin(
  'guild/GuildInfoItemSkin',
  card(
    { padding: [10, 16, 14], gap: 10 },
    widget('head', HeadSlot, { scale: 0.88 }),
    column(
      { width: '100%', align: 'start', gap: 2 },
      row({ gap: 8 }, image('postImg'), widget('playerName', PlayerName, { showsTitle: false, nameWidth: 176 })),
      label('valueLab', { style: 'small' }),
      label('activeLab', { style: 'small' }),
    ),
    column({ width: 136 }, label('stateLab', { fontSize: 20 }), button('manageBtn', '管理', { size: 'small' })),
  ),
);

/** A member in the list of the guild's members. */
class GdInfoRndr extends VRdBase.of(rowSkin)<GuildMember> {
  protected override dataChanged(member: GuildMember): void {
    const { parts } = this;
    const ctrl = GuildCtrl.gInst();
    // The time since the last login, held at 0 or more in case last_login is ahead of the time
    // that NetMgr gives.
    const away = Math.max(0, NetMgr.gInst().getTime() - member.last_login);
    parts.head.updateData(member);
    parts.playerName.show(member);
    parts.postImg.source = POST_ICONS[member.post] ?? '';
    parts.valueLab.text = `贡献：${member.value}　活跃等级：${member.active_lev}`;
    parts.activeLab.text = `今日贡献：${member.daily_value}`;
    // Status 1 means online. Any other value shows how long the member has been away.
    parts.stateLab.text = member.status === 1 ? '在线' : `离线${getTimeFormat3(away)}`;
    parts.stateLab.style = member.status === 1 ? 'good' : 'note';
    // Only members of a strictly lower post can be managed, so the button is hidden for equals and
    // for the player's own row.
    parts.manageBtn.visible = ctrl.membership.post > member.post;
    // Bound again with each member, so that the dialog opens for the one the row shows now.
    this.tap(parts.manageBtn, () => ctrl.showView('gdMgerSetUi')?.manage(member));
  }
}

/**
 * The rename and notice buttons start hidden, because the player's post isn't known to the view
 * until the first draw.
 */
const skin = defineSkin(
  'guild/GuildInfoSkin',
  dialog(
    { title: '议事厅', width: 700, height: 1100, padding: [72, 40, 36], gap: 8 },
    row(
      { width: '100%', gap: 16 },
      widget('flag', GuildFlag, { scale: 1.2 }),
      column(
        { width: '100%', align: 'start', gap: 4 },
        label('nameLab', { style: 'strong' }),
        label('leaderLab', { style: 'small', maxLines: 1 }),
        label('factsLab', { style: 'small' }),
        bar('expBar', { width: '100%' }),
      ),
      button('renameBtn', '改名', { size: 'small', visible: false }),
    ),
    row(
      { width: '100%', gap: 8 },
      panel(
        { tone: 'well', width: '100%', minHeight: 76, padding: [8, 16] },
        label('boardLab', { style: 'small', width: '100%' }),
      ),
      button('noticeBtn', '公告', { size: 'small', visible: false }),
    ),
    scrollList('list', GdInfoRndr, { width: '100%', height: '100%', gap: 4 }),
    row(
      { gap: 6 },
      button('leaveBtn', '退出', { size: 'small', tone: 'danger' }),
      button('recruitBtn', '招募', { size: 'small' }),
      button('settingBtn', '入团设置', { size: 'small' }),
      button('applyBtn', '申请列表', { size: 'small' }),
    ),
  ),
);

/** The player's guild and its members. */
export class GdInfoUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { parts } = this;
    const ctrl = GuildCtrl.gInst();
    // A function rather than a stored value, so that a promotion or demotion while the view is
    // open counts at the next tap.
    const isOfficer = () => ctrl.membership.post > Positions.Member;
    this.popup({ tween: parts.window, close: parts.closeBtn, modal: true });
    this.tap(parts.leaveBtn, () => ctrl.membership.leave());
    this.tap(parts.noticeBtn, () => ctrl.showView('gdCgeNoticeUi'));
    this.tap(parts.renameBtn, () => ctrl.showView('gdCgeNameUi'));
    // The three officer buttons stay visible for ordinary members and are only turned grey, so
    // each handler checks the post itself.
    this.tap(parts.recruitBtn, () => {
      if (isOfficer()) ctrl.showView('gdRecruitUi');
    });
    this.tap(parts.settingBtn, () => {
      if (isOfficer()) ctrl.showView('gdJoinSetUi');
    });
    this.tap(parts.applyBtn, () => {
      if (isOfficer()) ctrl.showView('gdApproveUi');
    });
    this.watchRed(GuildRed.applications, (isRed) => markRed(parts.applyBtn, isRed));
    this.aDEvtLit(ctrl, 'EVT5', this.draw);
    this.aDEvtLit(ctrl, 'EVT181', (members) => {
      // A copy gives the list an array of its own, apart from the one that the event's other
      // listeners receive.
      parts.list.items = [...members];
    });
  }

  /**
   * Runs for each EVT5 event and sets everything that depends on the post again, so a change of
   * post shows without reopening the view.
   */
  private draw(info: GuildInfo): void {
    const { parts } = this;
    const isLeader = info.post === Positions.Leader;
    parts.flag.showOf(info);
    parts.nameLab.text = `名称：${info.name}`;
    parts.leaderLab.text = `团长：${info.leader_name}　成员：${info.mem_num}/${info.max_mem_num}`;
    parts.factsLab.text = `等级：${info.lev}　战力：${info.fc}`;
    // The label reads the numbers from this info and not from the bar, so it has to be replaced on
    // each draw or it would keep the old ones. It is set before the progress, so that no update of
    // the bar uses the former label.
    parts.expBar.labelFunction = () => `经验：${info.exp}/${info.maxExp}`;
    parts.expBar.setProgress(info.exp, info.maxExp);
    parts.boardLab.text = info.board;
    // Deputies and the leader may edit the notice, but only the leader may rename the guild.
    parts.noticeBtn.visible = info.post >= Positions.ScoutLeader;
    parts.renameBtn.visible = isLeader;
    // Only the wording changes for the leader, from leaving to disbanding. The tap calls the same
    // leave method in both cases.
    parts.leaveBtn.label = isLeader ? '解散' : '退出';
    // Passing true gives the button its colour, so ordinary members see all three in grey.
    for (const each of [parts.recruitBtn, parts.settingBtn, parts.applyBtn])
      setComponentGray(each, info.post > Positions.Member);
  }
}
