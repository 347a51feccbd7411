import { cbType, combGuanIndex } from '../CombConst';
import { RecipePage } from './RecipePage';

/** Composes treasures, by realm. */
export class CbSealUi extends RecipePage {
  constructor() {
    super(
      cbType.seal,
      Object.keys(combGuanIndex).map((realm) => `tj_artf_${realm}`),
    );
  }
}
