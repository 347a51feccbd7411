export const NONE_PF = 'none';
export const INSIDE_PF = 'inside';
export const OUTSIDE_PF = 'outside';
export const SDK_OUT_PF = 'sdkout';
export const VASTEL_PF = 'vastel';
export const VT_TEST_PF = 'vttest';
export const QUORIN_MINI_PF = 'quorinmini';

/** The `platform_name` that is reported to the publisher, for platforms with a distribution channel's SDK. */
export const GL_DEFAULT_PF = 'release';
/** The same for the platform "vastel". */
export const VT_DEFAULT_PF = 'dunetest';
/** The same for the platform "vttest". */
export const VT_TEST_DEFAULT_PF = 'release';
/** The channel id of the test platform, and of in-house logins. */
export const VT_TEST_CHANNEL_ID = '90_6';
/** The publisher's code for this product. */
export const VT_GAME_NAME = 'qoma';

/** The picture of the game's title. */
export const DEFAULT_LOGO = 'kj_logo_pmrk';

/** The local-storage key that marks this installation as reported to the publisher. */
export const ACTIVATED_KEY = 'isActive';

/** The occasions on which the platform is told about a role. */
export const ESubmitType = {
  selectServer: 1,
  createRole: 2,
  login: 3,
  upgrade: 4,
  exit: 5,
  service: 6,
  community: 7,
} as const;
export type ESubmitType = (typeof ESubmitType)[keyof typeof ESubmitType];

/** The steps of a new player's way into the game. Each is reported once per installation. */
export const EVtNewStep = {
  preLoad: 3,
  sdkLogin: 4,
  showServer: 5,
  selectSercer: 6,
  createRole: 7,
  enterGame: 8,
} as const;
export type EVtNewStep = (typeof EVtNewStep)[keyof typeof EVtNewStep];
