import { INSIDE_PF, OUTSIDE_PF, QUORIN_MINI_PF, SDK_OUT_PF, VASTEL_PF, VT_TEST_PF } from '../PlatformConst';
import type { BasePlatform } from './BasePlatform';
import { InsidePlatform } from './InsidePlatform';
import { QuorinMiniPlatform } from './QuorinMiniPlatform';
import { SdkOutPlatform } from './SdkOutPlatform';
import { VastelPlatform } from './VastelPlatform';
import { VtTestPlatform } from './VtTestPlatform';

/** The adapter classes by platform id. */
export const adapters: ReadonlyMap<string, new () => BasePlatform> = new Map([
  [INSIDE_PF, InsidePlatform],
  [OUTSIDE_PF, InsidePlatform],
  [SDK_OUT_PF, SdkOutPlatform],
  [VASTEL_PF, VastelPlatform],
  [VT_TEST_PF, VtTestPlatform],
  [QUORIN_MINI_PF, QuorinMiniPlatform],
]);
