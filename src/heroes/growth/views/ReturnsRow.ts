import { RewardRow } from '#items/widgets/RewardRow';

/**
 * Shows what the player would get for the chosen heroes or treasures. Items that have just appeared in the row swell
 * for a moment.
 */
export class ReturnsRow extends RewardRow {
  private former: number[] = [];
  private cancelSwelling = () => {};

  override show(returns: Parameters<RewardRow['show']>[0]): void {
    super.show(returns);
    this.cancelSwelling();
    // Wait for the next tick. While a page is being refilled, its row is empty for a moment, and then every item would
    // count as new.
    this.cancelSwelling = this.after(0, () => {
      for (const [index, { base_id }] of returns.entries()) {
        if (!this.former.includes(base_id)) this.slots[index]?.setTween();
      }
      this.former = returns.map(({ base_id }) => base_id);
    });
  }
}
