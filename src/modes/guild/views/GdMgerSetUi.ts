/*
 * Offers an officer the actions that their post allows on one member. The constructor only sets up
 * the popup, so `manage` has to be called with the member before the dialog means anything. It
 * compares the two posts, shows the buttons that fit and ties them to that member.
 */
import { format, gLang, ViewUiBase } from '#framework';
import { button, defineSkin, dialog, label } from '#ui';
import { Positions } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';
import type { GuildMember } from '../GuildEvents';
import { postsFor } from '../guildRules';

const WIDE = { width: 300 };

const skin = defineSkin(
  'guild/GuildManagerSettingSkin',
  dialog(
    { title: '成员管理', width: 560 },
    label('whoLab', { style: 'strong', align: 'center' }),
    button('handOverBtn', '转让团长', { ...WIDE, tone: 'primary' }),
    button('deputyBtn', '任命副团长', WIDE),
    button('elderBtn', '任命长老', WIDE),
    button('demoteBtn', '降为团员', WIDE),
    button('kickBtn', '踢出军团', { ...WIDE, tone: 'danger' }),
  ),
);

/** The dialog in which an officer manages a member. */
export class GdMgerSetUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
  }

  manage(member: GuildMember): void {
    const { whoLab, handOverBtn, deputyBtn, elderBtn, demoteBtn, kickBtn } = this.parts;
    const { membership } = GuildCtrl.gInst();
    const posts = postsFor(membership.post, member.post);
    whoLab.text = format(gLang(10061), member.name);
    handOverBtn.visible = membership.post === Positions.Leader;
    // Posts are compared as numbers that grow with rank. The comparison is strict, so officers of
    // equal post can't kick each other, and nobody gets the button for themselves.
    kickBtn.visible = membership.post > member.post;
    this.tap(handOverBtn, () => membership.handOver(member));
    this.tap(kickBtn, () => membership.kick(member));
    // A button and its post stay together in one pair, so the test for visibility and the
    // appointment can't disagree. `postsFor` decides which posts the player may give to this
    // member.
    for (const [each, post] of [
      [deputyBtn, Positions.ScoutLeader],
      [elderBtn, Positions.Elder],
      [demoteBtn, Positions.Member],
    ] as const) {
      each.visible = posts.includes(post);
      this.tap(each, () => membership.appoint(member, post));
    }
  }
}
