/*
 * Turns the list of notices from the "e1" event into tabs that share one page class. The texts
 * travel as the tabs' extra data, and `selectTab` puts the matching one into the page when its tab
 * is chosen.
 */
import { GlobalCtrl } from '#framework/global/GlobalCtrl';
import { SystemBaseWin } from '#framework/tabs/SystemBaseWin';
import type { Notice } from '../LoginConst';
import { LoginCtrl } from '../LoginCtrl';
import { GgUi } from './GgUi';

/** The notice window, with a tab for each notice. */
export class GgSysUi extends SystemBaseWin {
  override isMainDown = false;

  protected override onCreate(): void {
    this.setTitle('公告');
    this.setSize(720, 860);
    this.aDEvtLit(LoginCtrl.gInst(), 'e1', this.showNotices);
  }

  override selectTab(index: number): void {
    super.selectTab(index);
    // The page is looked up after the base class has switched tabs. The type check skips a tab
    // that has no notice page yet.
    const page = this.pageAt(index);
    if (page instanceof GgUi) page.content = String(this.tabs[index]?.extraData);
  }

  private showNotices(notices: Notice[]): void {
    if (notices.length === 0) {
      // Without notices there is nothing to put into tabs, so the window goes away and a message
      // tells the player why.
      this.onHide();
      GlobalCtrl.gInst().showErrorMsg('暂无公告！');
      return;
    }
    const titles = notices.map(({ title }) => title);
    const contents = notices.map(({ content }) => content);
    this.addTabGroup(
      titles,
      notices.map(() => GgUi),
      [],
      contents,
    );
    this.selectTab(0);
  }
}
