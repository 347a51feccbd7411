import { VRdBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { PlayerName } from '#kit/player/PlayerName';
import { type Child, card, column, defineSkin, label, row, type Skin, type SkinParts, widget } from '#ui';
import type { Contact } from '../FriendConst';
import { FriendCtrl } from '../FriendCtrl';

/** The skin of a row: a player's portrait and lines of text, with the row's own buttons at the end. */
export const contactSkin = <C extends Child[]>(path: string, ...buttons: C) =>
  defineSkin(
    path,
    { layout: 'column' },
    card(
      { gap: 12 },
      widget('head', HeadSlot),
      column(
        { width: '100%', align: 'start', gap: 4 },
        widget('playerName', PlayerName, { showsTitle: false }),
        label('guildLabel', { style: 'small', maxLines: 1 }),
        row({ gap: 12 }, label('fightLabel', { style: 'small' }), label('onlineLabel')),
      ),
      row({ gap: 4 }, ...buttons),
    ),
  );

type ContactParts = SkinParts<ReturnType<typeof contactSkin<[]>>>;

/** The base of the four kinds of rows in the friends window. */
export class ContactRow<Item, S extends Skin> extends VRdBase<Item, S> {
  protected readonly ctrl = FriendCtrl.gInst();

  /**
   * Draws the player's portrait and lines of text. Without `online_time`, the row of an absent player doesn't say how
   * long the player has been offline.
   */
  protected drawContact(parts: ContactParts, contact: Contact, online_time?: number): void {
    const { id, lev, looks, guild, fc, online } = contact;
    const away = online_time === undefined ? '离线' : this.ctrl.getFriendLeaveTime(online_time);
    parts.head.updateData({ id, lev, looks });
    parts.playerName.show(contact);
    parts.guildLabel.text = `军团：${guild || '无'}`;
    parts.fightLabel.text = `战力：${fc}`;
    parts.onlineLabel.text = online === 1 ? '在线' : away;
    parts.onlineLabel.style = online === 1 ? 'newfontStyle19' : 'newfontStyle55';
  }
}
