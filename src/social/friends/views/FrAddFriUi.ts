/*
 * Shows one list that two kinds of events fill: a player found by name comes with EVT4,
 * recommendations with EVT5. Both pass through `showList`, which also stores them in the
 * controller. Taps and `onShow` send the requests, and the count comes from the controller's
 * friends.
 */
import { ViewUiBase } from '#framework';
import { button, input, row } from '#ui';
import type { FriendCandidate } from '../FriendConst';
import { FriendCtrl } from '../FriendCtrl';
import { friendCount, pageSkin } from './page';
import { FrAddIRdr } from './rows';

const search = row(
  { width: '100%', gap: 8 },
  input('nameInput', { width: '100%', maxLength: 12, prompt: '请输入玩家名字' }),
  button('searchBtn', '搜索', { size: 'small' }),
);

const skin = pageSkin(
  'friend/FrAddFriUiSk',
  { rows: FrAddIRdr, empty: '主公，暂时没有推荐好友哦~', head: search },
  button('refreshBtn', '换一批', { size: 'small' }),
  button('applyAllBtn', '一键申请', { tone: 'primary' }),
);

/** The page for adding friends: a search by name, and the server's recommendations. */
export class FrAddFriUi extends ViewUiBase.of(skin) {
  private readonly ctrl = FriendCtrl.gInst();

  constructor() {
    super();
    const { ctrl } = this;
    const { list, nameInput, searchBtn, refreshBtn, applyAllBtn } = this.parts;
    // The button and the input's submit event share this function, so both send the name without
    // the spaces around it.
    const find = () => ctrl.send11808Msg(nameInput.text.trim());
    this.tap(searchBtn, find);
    nameInput.on('submit', find, this);
    this.tap(refreshBtn, () => ctrl.send11810Msg());
    // Candidates with `ysq` set are skipped, just as their rows hide the button to apply. The
    // others get one message each.
    this.tap(applyAllBtn, () => {
      for (const candidate of list.items) if (!candidate.ysq) ctrl.send11804Msg(candidate);
    });
    this.aDEvtLit(ctrl, 'EVT2', this.drawCount);
    // A found player is wrapped in an array, because it replaces the whole list as recommendations
    // do.
    this.aDEvtLit(ctrl, 'EVT4', (found) => this.showList([found]));
    this.aDEvtLit(ctrl, 'EVT5', (data) => this.showList(data.list));
  }

  override onShow(): void {
    const { nameInput, list } = this.parts;
    this.drawCount();
    // While a name is typed in, keep the players that were found, even after a reconnect or a look at another tab.
    if (!nameInput.text || list.items.length === 0) this.ctrl.send11810Msg();
  }

  private drawCount(): void {
    this.parts.numLabel.markup = friendCount(this.ctrl.friends.length);
  }

  private showList(candidates: FriendCandidate[]): void {
    this.ctrl.m_tuijian_list = candidates;
    this.parts.list.items = candidates;
    this.parts.emptyGroup.showFor(candidates);
  }
}
