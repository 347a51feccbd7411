import { RewardRow } from '#items/widgets/RewardRow';

/** What a choice of offerings would give. Whatever the last choice did not give swells. */
export class ReturnsRow extends RewardRow {
  private former: number[] = [];
  private cancelSwelling = () => {};

  override show(returns: Parameters<RewardRow['show']>[0]): void {
    super.show(returns);
    this.cancelSwelling();
    // A page that is filled again is empty for a moment.
    this.cancelSwelling = this.after(0, () => {
      for (const [index, { base_id }] of returns.entries()) {
        if (!this.former.includes(base_id)) this.slots[index]?.setTween();
      }
      this.former = returns.map(({ base_id }) => base_id);
    });
  }
}
