import { openPlace } from '#framework';
import type { int64 } from '#net/protocol';

/**
 * The functions that the chat and the friends need from the features above them. Those features' modules fill this port
 * with `fillPort`.
 */
export const socialPort = {
  /** Applies to join the guild to which a notice links. */
  send18004Msg: (_guildId: int64): void => openPlace('closed'),
  /** Opens the form for reporting another player. */
  report: (_target: { roleId: int64; roleName: string }): void => {},
  /** The numbers of the two pictures for a league division. */
  getGradCfg: (_dan: number): { prefix: number; suffix: number } | undefined => undefined,
};
