/**
 * Describes the resource files that the content build writes and the engine reads. This module has only types, so both
 * sides can import it.
 */

export type ResourceType = 'text' | 'json' | 'image' | 'bytes' | 'sound' | 'sheet' | 'font';

/**
 * The contents of "default.res.json". An entry's `url` is relative to that file; its `name` is the file name with "_"
 * for the dot.
 */
export interface ResourceConfig {
  groups: Record<string, string[]>;
  resources: { name: string; type: ResourceType; url: string; subkeys?: string[] }[];
}

/** A rectangle as x, y, width, height. */
export type Box = [x: number, y: number, width: number, height: number];

/** One picture inside an atlas. Empty margins are trimmed away. */
export interface AtlasFrame {
  /** Where the trimmed picture lies in the atlas, in pixels. */
  box: Box;
  /**
   * The trimmed picture's offset within the untrimmed one, and the untrimmed size, in pixels. Absent if nothing was
   * trimmed.
   */
  trim?: Box;
  /** Whether the picture fills its whole area and has no transparent pixel. */
  isOpaque?: true;
  /** The part of a nine-slice picture that stretches, in stage units. Nine-slice pictures are never trimmed. */
  grid?: Box;
}

/** A sprite sheet ("x.json") or the atlas of a skeleton ("x_tex.json"). */
export interface SheetFile {
  /** The image, relative to this file. */
  file: string;
  /** Pixels for each stage unit: a sheet of density 2 shows at half its pixel size. */
  density: number;
  frames: Record<string, AtlasFrame>;
}

/**
 * A bitmap font ("x.fnt"): a sheet whose frames are named by their characters. Each character takes up the width of its
 * picture.
 */
export type FontFile = SheetFile;

/** Frame clips ("x.json", beside "x.png"). */
export interface ClipFile extends SheetFile {
  movies: Record<string, Movie>;
}

export interface Movie {
  frameRate: number;
  /**
   * For each frame, the name of its picture, and the position in stage units of the untrimmed picture's top left
   * corner. A frame without a picture is empty.
   */
  frames: { picture?: string; x: number; y: number }[];
  /** Frames count from 1; `end` is the label's last frame. */
  labels: { name: string; frame: number; end: number }[];
  events?: { name: string; frame: number }[];
}

/** A skeleton ("x_ske.json", beside "x_tex.json" and "x_tex.png"). */
export interface SkeletonFile {
  armatures: ArmatureData[];
}

/**
 * A position in stage units, a clockwise rotation in degrees, and scales. Absent scales are 1, other absent values 0.
 */
export interface Pose {
  x?: number;
  y?: number;
  rotation?: number;
  scaleX?: number;
  scaleY?: number;
}

export interface ArmatureData {
  name: string;
  /** Parents come before their children. A bone's pose is relative to its parent. */
  bones: (Pose & { name: string; parent?: string })[];
  /**
   * The slots from back to front. The picture's point (pivotX, pivotY), in stage units, lies at the slot's (x, y)
   * within the bone.
   */
  slots: (Pose & { name: string; bone: string; picture: string; pivotX: number; pivotY: number; alpha?: number })[];
  animations: Record<string, AnimationData>;
}

export type EaseName = 'linear' | 'in' | 'out' | 'inOut' | 'back' | 'hold';

/** A value at a frame (counted from 0), and how it eases to the next key (linear when absent). */
export type Key = [frame: number, value: number, ease?: EaseName];

export interface AnimationData {
  frameRate: number;
  /** Length in frames. */
  frames: number;
  /** Keys by bone name. Positions and rotation are added to the bone's own pose; scales multiply it. */
  bones: Record<string, Partial<Record<keyof Pose, Key[]>>>;
  /** Alpha keys by slot name. They replace the slot's own alpha. */
  slots?: Record<string, Key[]>;
  events?: { frame: number; name: string; ints?: number[]; strings?: string[] }[];
}
