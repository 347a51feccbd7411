import { openPlace } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { ActiveEvent, GuildRed } from '../GuildConst';
import type { GuildCtrl } from '../GuildCtrl';
import { activeLevels } from '../tables';

export const canRise = ({ lev, exp }: { lev: number; exp: number }): boolean =>
  activeLevels.row(lev + 1) !== undefined && exp >= (activeLevels.row(lev)?.exp ?? Infinity);

/** The player's own activeness, which deeds in the guild earn. */
export class Activeness {
  constructor(private readonly ctrl: GuildCtrl) {}

  ask(): void {
    this.ctrl.request(18025);
  }

  set(state: RecvRecord<18025>): void {
    this.ctrl.setRed(GuildRed.activeness, canRise(state));
    this.ctrl.sendEvent('EVT25', state);
  }

  claim(): void {
    this.ctrl.request(18026);
  }

  /** Closes the activeness popup, and opens the place where the player can do an `ActiveEvent`. */
  go(type: number): void {
    const { ctrl } = this;
    ctrl.closeView('gdHyUi');
    if (type === ActiveEvent.shop) openPlace('guildShop');
    else if (type === ActiveEvent.skill) ctrl.openGuildSkillUi();
    else if (type >= ActiveEvent.rite) ctrl.openGuildFeteUi();
    else ctrl.openGuildDungeonUi();
  }
}
