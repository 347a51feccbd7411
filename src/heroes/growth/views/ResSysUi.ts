import { RoleCtrl, SystemBaseWin } from '#framework';
import type { PageClass } from '#framework/tabs/SystemBaseWin';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { SeResUi } from '../../treasure/views/SeResUi';
import { HRlveUi } from './HRlveUi';

/** The window's pages, each with the player level that unlocks it. */
const pages = (): [name: string, page: PageClass, from: number][] => [
  ['武将献祭', HRlveUi, 0],
  ['宝器分解', SeResUi, HeroConst.HSEALOPLV_SGC],
];

/** The window in which heroes are sacrificed and treasures broken up. */
export class ResSysUi extends SystemBaseWin {
  constructor() {
    super('太庙');
    const roleLevel = RoleCtrl.gInst().level;
    const open = pages().filter(([, , from]) => roleLevel >= from);
    this.addTabGroup(
      open.map(([name]) => name),
      open.map(([, page]) => page),
    );
    this.parts.tabScroll.visible = open.length > 1;
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT91', (page) => this.selectTab(page < open.length ? page : 0));
  }
}
