import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { PlatformMgr } from '../PlatformMgr';
import { publisherPort } from '../ports';
import { EGgType, GGT_SGC } from './LoginConst';
import type { LoginCtrl } from './LoginCtrl';

const atLogin = () => StateMgr.gInst().isCurState(EStateGroup.login);

/** The publisher's notices ("gg"): three kinds for the login screen and one for the city. */
export class Notices {
  private readonly contents = new Map<number, string>();

  constructor(private readonly ctrl: LoginCtrl) {}

  setGg(type: number, content: string): void {
    this.contents.set(type, content);
  }

  /** Asks for the notices of the chosen server. */
  reqGg(): void {
    PlatformMgr.gInst().reqNoticeContent(this.ctrl.servers.noticeHost);
  }

  showGgUi(): void {
    this.ctrl.showView('ggSysUi');
    this.reqGg();
  }

  /** Tells the views which notices there are now. */
  sdGgEvt(): void {
    const types = atLogin() ? [EGgType.t1, EGgType.t2, EGgType.t3] : [EGgType.t5];
    const notices = types.flatMap((type) => {
      const content = this.contents.get(type);
      return content === undefined ? [] : { title: GGT_SGC[type], content };
    });
    this.ctrl.sendEvent('e1', notices);
    this.checkShowGg();
  }

  /** Shows or hides the city's notice button. */
  checkShowGg(): void {
    if (!atLogin()) publisherPort.showGgIcon(Boolean(this.contents.get(EGgType.t5)));
  }
}
