import { loader } from '#engine';
import { Singleton } from '../core/Singleton';
import { EGameFixType } from '../world/fit';
import { forceVer } from './forceVer';
import type { DynamicConfig } from './tables';

/** The client's fixed settings, and the settings that differ from build to build. */
export class GameConfig extends Singleton {
  /** The interval of the timers that move the figures, in ms. */
  static readonly frameTime = 1000 / 60;
  /** The client version to compare with the one in the login reply. */
  static readonly forceVer = forceVer;
  static readonly gameFixType: EGameFixType = EGameFixType.fixHeight;
  /** The speed at which fights play now. */
  static globalSpeed = 1.2;

  /** A setting of this build. Undefined until the resource group "preload" has loaded. */
  getDynamicValue<Key extends keyof DynamicConfig>(key: Key): DynamicConfig[Key] | undefined {
    return (loader.get('DynamicConfig_json') as DynamicConfig | undefined)?.[key];
  }

  getResRoot(): string | undefined {
    return this.getDynamicValue('resPath');
  }
}
