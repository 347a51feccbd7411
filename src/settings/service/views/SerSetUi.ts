/*
 * Runs the customer-service window, whose main button changes its label and action with the tab.
 * Choosing a tab does not switch pages directly: it calls `updateSerView`, and `showTab` redraws
 * when EVT4 arrives with the tab's data. Submitting the gift-code field runs the same `act` as the
 * main button.
 */
import { ViewUiBase } from '#framework';
import { PlatformMgr } from '#platform/PlatformMgr';
import { publisherSettings } from '#platform/web/publisher';
import { SettingCtrl } from '../../SettingCtrl';
import { contactLines, identityLines, type ServiceTab, ServiceTabs } from '../serviceRules';
import { skin } from './SerSetUi.skin';

/** The customer-service window, with gift codes, the player's identifiers, common questions and the forum. */
export class SerSetUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SettingCtrl.gInst();
  /**
   * These values hold until EVT2 replaces them, so the service button and contact lines are
   * allowed at first.
   */
  private switches = { isShowKf: true, isAllKf: true };
  /** What the main button says and does on each tab. */
  private readonly mainActions: [string, () => void][] = [
    ['领取', () => this.ctrl.send11131(this.parts.codeInput.text)],
    ['切换账号', () => this.ctrl.switchGame()],
    ['在线客服', () => this.ctrl.contactService()],
    ['进入论坛', () => this.ctrl.enterForum()],
  ];

  constructor() {
    super();
    const { ctrl, parts } = this;
    this.popup({ tween: parts.window, close: parts.closeBtn });
    parts.tabs.on('change', (tab) => ctrl.updateSerView(tab));
    this.tap(parts.mainBtn, this.act);
    parts.codeInput.on('submit', this.act, this);
    this.tap(parts.bugBtn, () => ctrl.openCommitBugUi());
    this.tap(parts.copyInfoBtn, () => PlatformMgr.gInst().copyText(parts.info.map(({ text }) => text).join('')));
    this.aDEvtLit(ctrl, 'EVT1', (questions) => {
      parts.questions.items = questions;
    });
    this.aDEvtLit(ctrl, 'EVT2', (switches) => {
      this.switches = switches;
      // The switches affect what the current tab shows, so it is updated again; storing them alone
      // would leave the old button and lines.
      ctrl.updateSerView(parts.tabs.selectedIndex);
    });
    this.aDEvtLit(ctrl, 'EVT4', this.showTab);
  }

  /** Does what the main button says. */
  private act(): void {
    // The entry is picked by tab index, so `mainActions` must keep the order of the tabs. An index
    // without an entry does nothing.
    this.mainActions[this.parts.tabs.selectedIndex]?.[1]();
  }

  private showTab(tab: ServiceTab): void {
    const { parts, switches } = this;
    const isContact = tab.type === ServiceTabs.contact;
    // Type 2, for example, shows the third page, `contactGroup`, and hides the rest.
    for (const [index, page] of parts.pages.children.entries()) page.visible = index === tab.type;
    parts.mainBtn.label = this.mainActions[tab.type]?.[0] ?? '';
    // `isShowKf` can hide the button on the contact tab only; the other tabs keep theirs.
    parts.mainBtn.visible = !isContact || switches.isShowKf;
    parts.bugBtn.visible = isContact;
    const identity = identityLines(tab);
    for (const [index, label] of parts.info.entries()) label.text = identity[index] ?? '';
    const { official, first, second } = contactLines(tab, switches.isAllKf, publisherSettings().serviceAccount);
    parts.officialLine.show(official);
    parts.firstLine.show(first);
    parts.secondLine.show(second);
    if (isContact) this.ctrl.getQuestionData();
  }
}
