import { defineRows } from './ConfigTable';

/** The language table, by text id. Each feature's content adds its own rows. */
export const language = defineRows<{ des: string }>('language_json', 'chinese');

/** The settings that differ from build to build ("config/global/DynamicConfig.json"). */
export interface DynamicConfig {
  /** The root address of remote resources. */
  resPath?: string;
  /** The name of the platform adapter. */
  platformEx?: string;
  /** Servers in one server group. */
  bigItemCount?: number;
  /** Server groups that share one name. */
  bigNameCount?: number;
  serverNameGroup?: string[];
  /** The fight speeds offered from VIP levels 1 and 5. */
  scale1?: number;
  scale5?: number;
  /** The server's, by name or by its hours ahead of UTC. Without it the device's own zone stands in. */
  timeZone?: string | number;
  /** 1 runs the tutorial on in-house platforms. */
  guide?: number;
  /** 0 fetches shared sheets, sounds and effects only when they are wanted, and the font for typed text never. */
  preload?: number;
  /** By channel id: a channel's own server-group names. */
  [key: string]: unknown;
}
