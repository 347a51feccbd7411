import { loader } from '#engine';
import { Singleton } from '../core/Singleton';
import { EGameFixType } from '../world/fit';
import type { DynamicConfig } from './tables';

/** The client's fixed settings and the build's dynamic configuration. */
export class GameConfig extends Singleton {
  /** The interval of the actors' per-frame timers, in ms. */
  static readonly frameTime = 1000 / 60;
  /** The client version that the login reply is compared with. */
  static readonly forceVer = '1.00.81';
  static readonly gameFixType: EGameFixType = EGameFixType.fixHeight;
  /** The current play speed of fights. */
  static globalSpeed = 1.2;

  /** Every key reads as absent until the group "preload" has loaded. */
  getDynamicValue<Key extends keyof DynamicConfig>(key: Key): DynamicConfig[Key] | undefined {
    return (loader.get('DynamicConfig_json') as DynamicConfig | undefined)?.[key];
  }

  getResRoot(): string | undefined {
    return this.getDynamicValue('resPath');
  }
}
