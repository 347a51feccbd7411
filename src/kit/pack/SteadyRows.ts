import type { ViewUiBase } from '#framework';
import { inShownPlaces } from '#framework/util/inShownPlaces';

/**
 * The rows of a page on which what has sold out comes last. While the page is in sight they keep their places, so that
 * none moves under the finger. What has sold out makes room once nobody looks.
 */
export class SteadyRows<Row> {
  private placed: readonly Row[] = [];
  /** For the page's `onHide`. */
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
