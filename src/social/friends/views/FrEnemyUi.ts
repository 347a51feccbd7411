/*
 * Draws the black list from what the controller already holds, without a request of its own.
 * `onShow` does all the drawing and also listens to EVT2, so the rows, the empty notice and the
 * count are redrawn together.
 */
import { ViewUiBase } from '#framework';
import { friendRelationType } from '../FriendConst';
import { FriendCtrl } from '../FriendCtrl';
import { counted, pageSkin } from './page';
import { FrEneListIRdr } from './rows';

const skin = pageSkin('friend/FrEneUiSk', { rows: FrEneListIRdr, empty: '主公,您还没有黑名单哦~' });

/** The page with the black list. */
export class FrEnemyUi extends ViewUiBase.of(skin) {
  private readonly ctrl = FriendCtrl.gInst();

  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'EVT2', this.onShow);
  }

  override onShow(): void {
    const { list, emptyGroup, numLabel } = this.parts;
    list.items = this.ctrl.getFriendListByType(friendRelationType.black);
    emptyGroup.showFor(list.items);
    numLabel.markup = counted('黑名单数', list.items.length);
  }
}
