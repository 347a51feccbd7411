import { openPlace } from '#framework';
import type { int64 } from '#net/protocol';

/** What the chat and the friends ask of the features above them. Their modules fill this port with `fillPort`. */
export const socialPort = {
  /** Applies to join the guild to which a notice links. */
  send18004Msg: (_guildId: int64): void => openPlace('closed'),
  /** Opens the form for reporting another player. */
  report: (_target: { roleId: int64; roleName: string }): void => {},
  /** The numbers of the two pictures for a league division. */
  getGradCfg: (_dan: number): { prefix: number; suffix: number } | undefined => undefined,
};
