import { ModelBase } from '../core/ModelBase';
import type { BoxPreviewItem } from '../ports';
import { type ChargeProduct, chargeProducts } from './tables';

/** The events that belong to no single feature. */
export interface GlobalEvents {
  /** The contents of the box preview. */
  UPBOAW_EVT: [items: readonly BoxPreviewItem[], caption: string];
}

export class GlobalModel extends ModelBase<GlobalEvents> {
  getChargeData(productId: number): ChargeProduct | undefined {
    return chargeProducts.row(productId);
  }
}
