/** What the native shell reports while it fetches and unpacks patches. */
export const EUpdateCode = {
  netDisconnect: 0,
  patchSizeErr: 1,
  patchCountErr: 2,
  /** More bytes have arrived. */
  patchDownSize: 3,
  patchMiss: 4,
  patchException: 5,
  /**
   * Unpacking has begun. `compessFile` follows for each unpacked file, and `compessSuccess` for each unpacked patch.
   */
  startCompess: 6,
  compessFile: 7,
  compessSuccess: 8,
  updateSucess: 9,
} as const;

/** The branch to which the client must switch for a server, if any. "taste" is the pioneer branch. */
export const ESwitchType = { none: 0, normal: 1, taste: 2 } as const;
export type ESwitchType = (typeof ESwitchType)[keyof typeof ESwitchType];

export type UpdateEvents = {
  /** What the update is doing. */
  UPDATE_CONTENT_EVT: [text: string];
  /** How far the update has come. */
  UPDATE_PROGRESS_EVT: [text: string, percent: number];
};

/** The resource that names the versions of the installed package. */
export const VERSION_MANIFEST = 'version.manifest';

/** The local-storage keys of the installed versions: that of each branch, and that of the package itself. */
export const VERSION_KEYS = { normal: 'curVersion', taste: 'curTasteVersion', base: 'parentVer' } as const;
