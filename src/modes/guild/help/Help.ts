/*
 * Keeps the latest help state for the screen and sends the player's requests. A new state passes
 * through set, which updates the red dot and then tells the screen.
 */
import { ViewMgr } from '#framework';
import { previewRewards } from '#kit/claim/MilestoneBar';
import type { int64 } from '#net/protocol';
import { GuildRed, HELP_FINAL_REWARD, HELP_POSITIONS } from '../GuildConst';
import type { GuildCtrl } from '../GuildCtrl';
import type { HelpState } from '../GuildEvents';
import { helpDots, isFinalDue } from './helpRules';

/** The members' requests for fragments, and the aid for them. */
export class Help {
  state: HelpState | undefined;
  /** The tab with which the help screen opens. */
  tab = 0;

  constructor(private readonly ctrl: GuildCtrl) {}

  clear(): void {
    this.state = undefined;
    this.tab = 0;
  }

  ask(): void {
    this.ctrl.request(18040);
  }

  askRecords(): void {
    this.ctrl.request(18047);
  }

  set(state: HelpState): void {
    // Stored before the event, because the screen also reads it from here when the tab changes.
    this.state = state;
    this.ctrl.setRed(GuildRed.help, helpDots(state).includes(true));
    this.ctrl.sendEvent('EVT40', state);
  }

  plead(pos: number, base_id: number, alsoCalls: boolean): void {
    // The call in the chat follows only if the request for the fragment went out.
    if (this.ctrl.request(18041, { pos, base_id }) && alsoCalls) this.ctrl.request(18046);
  }

  aid(id: int64, pos: number): void {
    this.ctrl.request(18042, { id, pos });
  }

  claim(pos: number): void {
    this.ctrl.request(18043, { pos });
  }

  tapFinalChest(): void {
    // Until the final reward is due, a tap only previews it.
    if (this.state && isFinalDue(this.state)) this.ctrl.request(18044);
    else previewRewards(HELP_FINAL_REWARD, '求援最终奖励');
  }

  /** Posts the player's requests in the guild's chat. */
  call(): void {
    const pleas = this.state?.my_list ?? [];
    // Full requests are compared with the number of positions, so the post is still sent while a
    // position is unused.
    const filled = pleas.filter(({ be_count, max_count }) => be_count === max_count);
    if (pleas.length === 0) ViewMgr.gInst().showLangTips(10030);
    else if (filled.length === HELP_POSITIONS.length) ViewMgr.gInst().showLangTips(10031);
    else this.ctrl.request(18046);
  }
}
