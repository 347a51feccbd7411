/*
 * Lists the applicants to the guild and lets an officer accept or refuse each one. The view hands
 * its title, row class and request to LogView, and fills the list when EVT14 brings the
 * applicants. A row sends its answer through the guild's membership and doesn't remove itself.
 */
import { VRdBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { LogView } from '#kit/log/LogView';
import { PlayerName } from '#kit/player/PlayerName';
import { button, card, defineSkin, widget } from '#ui';
import { GuildCtrl } from '../GuildCtrl';
import type { GuildApplicant } from '../GuildEvents';

const rowSkin = defineSkin(
  'guild/GuildApproveItemSkin',
  card(
    { padding: [10, 12, 14], gap: 6 },
    widget('head', HeadSlot, { scale: 0.8 }),
    widget('playerName', PlayerName, { width: '100%', showsTitle: false, nameWidth: 156 }),
    button('refuseBtn', '拒绝', { size: 'small', tone: 'danger' }),
    button('acceptBtn', '同意', { size: 'small', tone: 'primary' }),
  ),
);

/** A player who has applied to the guild. */
class GdApproveItem extends VRdBase.of(rowSkin)<GuildApplicant> {
  protected override dataChanged(applicant: GuildApplicant): void {
    const { head, playerName, refuseBtn, acceptBtn } = this.parts;
    const { membership } = GuildCtrl.gInst();
    head.updateData(applicant);
    playerName.show(applicant);
    // Both buttons send the same answer, with false to refuse. They are bound along with the row's
    // data, so that they carry the role_id of the applicant now shown.
    this.tap(refuseBtn, () => membership.answer(applicant.role_id, false));
    this.tap(acceptBtn, () => membership.answer(applicant.role_id, true));
  }
}

/** The players who have applied to the guild. */
export class GdApproveUi extends LogView<GuildApplicant> {
  constructor() {
    super({
      title: '入团申请',
      Row: GdApproveItem,
      empty: '暂无申请',
      ask: () => GuildCtrl.gInst().membership.askApplicants(),
    });
    this.aDEvtLit(GuildCtrl.gInst(), 'EVT14', (list) => this.show(list));
  }
}
