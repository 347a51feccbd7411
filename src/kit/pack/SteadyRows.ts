import type { ViewUiBase } from '#framework';
import { inShownPlaces } from '#framework/util/inShownPlaces';

/**
 * Keeps the rows of a page in place while the player looks at it, so that none moves under the finger. Pass the rows in
 * their proper order, with the sold-out ones last: they take that order once the page is hidden.
 */
export class SteadyRows<Row> {
  private placed: readonly Row[] = [];
  /** Sorts the rows again, if the page is hidden. Call it in the page's `onHide`. */
  arrange = () => {};

  constructor(
    private readonly page: ViewUiBase,
    private readonly idOf: (row: Row) => number | undefined,
  ) {}

  show(rows: readonly Row[], draw: (placed: readonly Row[]) => void): void {
    this.arrange = () => {
      this.placed = this.page.isShown ? inShownPlaces(this.placed, rows, this.idOf) : rows;
      draw(this.placed);
    };
    this.arrange();
  }
}
