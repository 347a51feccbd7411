import { cbType, combGuanIndex } from '../CombConst';
import { RecipePage } from './RecipePage';

/** The smithy's page for treasures, with a tab for each realm. */
export class CbSealUi extends RecipePage {
  constructor() {
    super(
      cbType.seal,
      Object.keys(combGuanIndex).map((realm) => `tj_artf_${realm}`),
    );
  }
}
