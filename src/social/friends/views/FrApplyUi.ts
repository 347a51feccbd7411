/*
 * Lists the applications that the controller delivers with EVT6, and answers all of them at once
 * through two buttons. Showing the page only draws the count and requests the applications, so the
 * rows are filled when the event comes and not in `onShow`. Answers to a single player are sent by
 * the rows.
 */
import { ViewUiBase } from '#framework';
import { button } from '#ui';
import { FriendCtrl } from '../FriendCtrl';
import { friendCount, pageSkin } from './page';
import { FrAppListIRdr } from './rows';

const skin = pageSkin(
  'friend/FrAppUiSk',
  { rows: FrAppListIRdr, empty: '主公，暂无好友申请哦~' },
  button('refuseAllBtn', '全部拒绝', { tone: 'danger', size: 'small' }),
  button('agreeAllBtn', '全部同意', { tone: 'primary' }),
);

/** The page with the applications to answer. */
export class FrApplyUi extends ViewUiBase.of(skin) {
  private readonly ctrl = FriendCtrl.gInst();

  constructor() {
    super();
    const { list, emptyGroup, refuseAllBtn, agreeAllBtn } = this.parts;
    this.tap(refuseAllBtn, () => this.ctrl.answerAll(false));
    this.tap(agreeAllBtn, () => this.ctrl.answerAll(true));
    this.aDEvtLit(this.ctrl, 'EVT2', this.drawCount);
    this.aDEvtLit(this.ctrl, 'EVT6', (applications) => {
      list.items = applications;
      emptyGroup.showFor(applications);
    });
  }

  override onShow(): void {
    this.drawCount();
    this.ctrl.send11811Msg();
  }

  private drawCount(): void {
    this.parts.numLabel.markup = friendCount(this.ctrl.friends.length);
  }
}
