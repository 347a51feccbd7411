/*
 * Edits the save through a test player on the server side, without a browser, and runs before the
 * page opens so that the client meets the texts from its first login. A guild's name is also
 * written into its members' roles, so that the two agree.
 */
import { assign } from '#engine/assign';
import type { GameServer } from '#server/core/GameServer';
import { allGuilds } from '#server/modes/guild/simulatedGuilds';
import { sendMail } from '#server/social/mail';
import { say } from '#server/social/rooms';
import { ChatChannel } from '#social/chat/MsgEumn';
import { TestPlayer } from '#test/support/TestPlayer';
import { hostileName } from './hostileNames';

/**
 * Each round sends one mail and lets one simulated player speak, counted from the end of the list:
 * index 0 takes the last, index 11 the twelfth from the end. If no speaker is found, the round
 * sends only its mail.
 */
const LETTERS = 12;

/**
 * Creates the account's role, and puts texts that could act as markup into its name, its guilds, its mails and the
 * chat.
 */
export function writeStrangeWords(save: GameServer, account: string): void {
  const visitor = new TestPlayer(save);
  visitor.enter(account);
  visitor.act((player) => {
    const { world } = player;
    for (const [index, guild] of allGuilds(world).entries()) {
      guild.name = hostileName(index);
      guild.board = hostileName(index + 1);
      for (const { id } of guild.members) assign(world.player(id)?.role, { guild_name: guild.name });
    }
    player.role.name = hostileName(player.id);
    for (let index = 0; index < LETTERS; index++) {
      const words = hostileName(index);
      sendMail(player, { subject: words, content: words, from: words });
      const speaker = world.player(world.simulated.at(-1 - index)?.rid ?? 0);
      if (speaker) say(speaker, ChatChannel.World, words);
    }
  });
  // The caller goes on reading the save through this server, so the visitor must leave no session
  // behind in it.
  save.sessions.clear();
}
