import { ViewUiBase } from '#framework/view/ViewUiBase';
import type { ServerEntry } from '../../web/replies';
import { EGgType, GGT_SGC, type Notice } from '../LoginConst';
import { LoginCtrl } from '../LoginCtrl';
import { isMaintained, isNewServer, statusDot } from '../serverRules';
import { skin } from './SelectServerUi.skin';

/** The titles of the notices that are important enough to show the notices' button. */
const HEADLINES: readonly string[] = [GGT_SGC[EGgType.t1], GGT_SGC[EGgType.t2]];

/** The chosen server, the start button, the notices' button and the policy consent. */
export class SelectServerUi extends ViewUiBase.of(skin) {
  override isMainDown = false;

  protected override onCreate(): void {
    const ctrl = LoginCtrl.gInst();
    const { serverGroup, startBtn, noticeBtn, policyGroup, policyCheck, serviceLink, privacyLink } = this.parts;
    this.addVTapLit(serverGroup, () => ctrl.servers.showServerListView());
    this.tap(startBtn, () => ctrl.connectServer());
    this.tap(noticeBtn, () => ctrl.notices.showGgUi());
    this.addVTapLit(serviceLink, () => ctrl.jumpPoy(true));
    this.addVTapLit(privacyLink, () => ctrl.jumpPoy(false));
    policyCheck.on('change', this.giveConsent, this);

    this.aDEvtLit(ctrl, 'SELECT_BEGIN_SERVER_EVT', this.showServer);
    this.aDEvtLit(ctrl, 'loggingIn', (isUnderWay) => {
      startBtn.label = isUnderWay ? '正在登录' : '开始游戏';
    });
    this.aDEvtLit(ctrl, 'e1', this.offerNotices);
    this.aDEvtLit(ctrl, 'POYVIS', (visible) => {
      policyGroup.visible = visible;
    });
    this.aDEvtLit(ctrl, 'POYSLT', (consent) => {
      policyCheck.selected = consent;
    });
  }

  private giveConsent(): void {
    LoginCtrl.gInst().poyIsSlt = this.parts.policyCheck.selected;
  }

  private showServer(server: ServerEntry): void {
    this.parts.serverLabel.text = server.zone_name;
    this.parts.statusImg.source = statusDot(isMaintained(server), isNewServer(server));
    // Hide the hint for a new player. It says that a tap opens the server list, but for a new player the tap starts the
    // game.
    this.parts.hintLabel.visible = !LoginCtrl.gInst().servers.isNewPlayer;
  }

  private offerNotices(notices: Notice[]): void {
    this.parts.noticeBtn.visible = notices.some(({ title }) => HEADLINES.includes(title));
  }
}
