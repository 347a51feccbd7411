/** The loading channels. Each downloads one file at a time. */
export enum EResHttpType {
  none = 0,
  map = 1,
  model = 2,
  effect = 3,
  icon = 4,
}

/** What a remote file is needed for. This decides its place in a channel's queue. */
export enum EResHttpItemType {
  /** A mini map, or the background of a map or chapter. */
  mini = 0,
  tile = 1,
  /** A frame-animated clip of a model. */
  mc = 2,
  bones = 3,
  /** An effect in a view. */
  uiEft = 4,
  mapEft = 5,
  /** An effect on the idle map. */
  hgFightEft = 6,
  /** An effect of the fight replay. */
  roundFightEft = 7,
  icon = 8,
  sound = 9,
}
