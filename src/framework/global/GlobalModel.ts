import { ModelBase } from '../core/ModelBase';
import type { BoxPreviewItem } from '../ports';
import { type ChargeProduct, chargeProducts } from './tables';

/** Events that don't belong to a single feature. */
export interface GlobalEvents {
  /** The items and the caption that the box preview shows. */
  UPBOAW_EVT: [items: readonly BoxPreviewItem[], caption: string];
}

export class GlobalModel extends ModelBase<GlobalEvents> {
  getChargeData(productId: number): ChargeProduct | undefined {
    return chargeProducts.row(productId);
  }
}
