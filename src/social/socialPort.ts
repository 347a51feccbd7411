import { openPlace } from '#framework';
import type { int64 } from '#net/protocol';

/** What chat and contacts ask of the features above them. Their modules fill it with `fillPort`. */
export const socialPort = {
  /** Applies to the guild that a notice links to. */
  send18004Msg: (_guildId: int64): void => openPlace('closed'),
  /** Opens the form in which the player reports another. */
  report: (_target: { roleId: int64; roleName: string }): void => {},
  /** The numbers of the two pictures of a division of the league. */
  getGradCfg: (_dan: number): { prefix: number; suffix: number } | undefined => undefined,
};
