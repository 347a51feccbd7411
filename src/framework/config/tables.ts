import { defineRows } from './ConfigTable';

/** The language table: texts by id. Each feature's content adds its own rows. */
export const language = defineRows<{ des: string }>('language_json', 'chinese');

/** The settings that differ from build to build, in "config/global/DynamicConfig.json". */
export interface DynamicConfig {
  /** The address below which remote resources are found. */
  resPath?: string;
  /** The name of the platform adapter. */
  platformEx?: string;
  /** How many servers form a server group. */
  bigItemCount?: number;
  /** How many server groups share a name. */
  bigNameCount?: number;
  serverNameGroup?: string[];
  /** The fight speed that VIP level 1 unlocks. */
  scale1?: number;
  /** The fight speed that VIP level 5 unlocks. */
  scale5?: number;
  /** The server's time zone, by name or as hours ahead of UTC. Without it, the device's own time zone counts. */
  timeZone?: string | number;
  /** 1 turns on the tutorial for in-house platforms. */
  guide?: number;
  /**
   * 0 turns off the prefetching of shared sheets, sounds and effects, which then load only when needed. The font for
   * typed text then never loads.
   */
  preload?: number;
  /** Under the id of a channel: the names of that channel's server groups. */
  [key: string]: unknown;
}
