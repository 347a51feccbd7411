/*
 * Collects a reason, a written text and ticked chat messages about one player and sends them as a
 * report. Controller events supply the target and the messages separately. Ticks are kept as
 * indexes into `lines`, so they are valid only for the list now held. `showLines` redraws from
 * both, and `commit` turns the same indexes into text.
 */
import { ViewMgr, ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { REPORT_LEVEL } from '#social/friends/FriendConst';
import { DAILY_REPORTS } from '../../SettingConst';
import { SettingCtrl } from '../../SettingCtrl';
import type { InformTarget } from '../../SettingModel';
import { type ChatLine, evidenceOf } from '../serviceRules';
import { skin } from './RoleInformUi.skin';

const RULES = `1、${REPORT_LEVEL}级以上可举报玩家\n2、每日举报上限为${DAILY_REPORTS}次`;

/** The form for reporting another player. Messages of that player can be ticked as evidence. */
export class RoleInformUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SettingCtrl.gInst();
  private target: InformTarget | undefined;
  /** The number of the chosen reason, from 1; 0 if none is chosen. */
  private selectType = 0;
  private lines: readonly ChatLine[] = [];
  private readonly ticked = new Set<number>();

  constructor() {
    super();
    const { ctrl, parts, ticked } = this;
    this.popup({ tween: parts.window, close: parts.closeBtn, isForm: true });
    this.tap(parts.tipsBtn, () => TipsCtrl.gInst().showStringTips({ str: RULES }));
    this.tap(parts.commitBtn, this.commit);
    // Makes the boxes a single choice: changing the third sets `selectType` to 3 and unselects the
    // others. The box itself is set to selected, so a second tap does not clear the choice.
    for (const [index, box] of parts.reason.entries()) {
      box.on('change', () => {
        this.selectType = index + 1;
        for (const each of parts.reason) each.selected = each === box;
      });
    }
    parts.lines.on('itemTap', (_, index) => {
      // `delete` returns true if the index was ticked, so one tap either removes it or adds it.
      if (!ticked.delete(index)) ticked.add(index);
      this.showLines();
    });
    this.aDEvtLit(ctrl, 'SET_INFORM_EVT', (target) => {
      this.target = target;
      parts.targetTxt.text = target.roleName;
    });
    this.aDEvtLit(ctrl, 'SHOW_MSG_RECORD', ({ chat_log_list }) => {
      // The messages are sent again after a reconnect. Keep the list if some are already ticked.
      if (ticked.size > 0) return;
      this.lines = chat_log_list;
      parts.emptyGroup.visible = chat_log_list.length === 0;
      this.showLines();
    });
  }

  private showLines(): void {
    const name = this.target?.roleName ?? '';
    // Copies each line instead of writing the tick into it, as `lines` is the array that came with
    // the event.
    this.parts.lines.items = this.lines.map((line, index) => ({ ...line, name, isTicked: this.ticked.has(index) }));
  }

  private commit(): void {
    const { target, selectType } = this;
    if (!target) return;
    const reason = this.parts.reasonInput.text;
    // This is empty if nothing is ticked, which lets the check below accept either a written
    // reason or evidence.
    const evidence = evidenceOf(target.roleName, this.lines, this.ticked);
    if (!selectType) ViewMgr.gInst().showTips('请选择举报选项');
    else if (!reason && !evidence) ViewMgr.gInst().showTips('请勾选举报证据或输入理由');
    else this.ctrl.send12095(target.roleId, selectType, reason, evidence);
  }
}
