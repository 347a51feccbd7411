/*
 * Joins four pages into one window with tabs, and sets the red dots of the first two tabs from
 * EVT8.
 */
import { SystemBaseWin } from '#framework';
import { FriendCtrl } from '../FriendCtrl';
import { FrAddFriUi } from './FrAddFriUi';
import { FrApplyUi } from './FrApplyUi';
import { FrEnemyUi } from './FrEnemyUi';
import { FriendUi } from './FriendUi';

/** The friends window, with pages for friends, applications, search and the black list. */
export class FrSystemUi extends SystemBaseWin {
  protected override readonly ctrl = FriendCtrl.gInst();

  constructor() {
    super('好友');
    // Titles and pages are paired by position. The red dots below use the same positions, so a new
    // order here needs new numbers there.
    this.addTabGroup(['好友', '申请列表', '添加好友', '黑名单'], [FriendUi, FrApplyUi, FrAddFriUi, FrEnemyUi]);
    this.aDEvtLit(this.ctrl, 'EVT8', (gift, application) => {
      this.setTagRedIsVisible(0, gift);
      this.setTagRedIsVisible(1, application);
    });
  }

  protected override onCreate(): void {
    this.selectTab(0);
    this.ctrl.updateRed();
    this.ctrl.send11811Msg();
  }
}
