import { SystemBaseWin } from '#framework';
import { GdCreateUi } from './GdCreateUi';
import { GdListUi } from './GdListUi';

/** The guild tab of a player who has no guild. */
export class GuildUi extends SystemBaseWin {
  constructor() {
    super('军团');
    this.hideBackBtn();
    this.setMaskClickFunc(() => {});
    this.addTabGroup(['军团列表', '创建军团'], [GdListUi, GdCreateUi]);
    this.selectTab(0);
  }
}
