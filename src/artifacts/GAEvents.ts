import type { RecvRecord } from '#net/protocol';
import type { GAPage } from './GAConst';
import type { Artifact } from './growth';

export interface GAEvents {
  /** The artifacts, their positions, their materials or their red dots have changed. */
  change: [];
  /** The artifact's main window should show this page of this artifact. */
  MAIN_EVT: [artifact: Artifact, page: GAPage];
  /** The levels to which the quick buttons can raise the artifact. */
  EVT18: [levels: number[]];
  /** The handbook has arrived. */
  HBOOK_EVT: [];
  /** The state of the artifact search has arrived. */
  SCMD_31401: [];
  /** A search has been made. */
  SCMD_31402: [reply: RecvRecord<31402>];
  /** The resolve screen should show this page (a `ResolvePage`) for artifacts or horses (`kind`, an `EUiT`). */
  E17: [kind: number, page: number];
  /** Artifacts, horses or fragments may have been broken up or reborn, so the resolve screen should be updated. */
  EVT4: [];
}
