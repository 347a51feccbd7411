/**
 * Knows where each line of a list begins. A line that was never shown is assumed to be as long as the first one
 * measured.
 */
export class Lines {
  private count = 0;
  private gap = 0;
  private sizes: (number | undefined)[] = [];
  private typical: number | undefined;
  /** Where each line begins. The last entry is where one more line would begin. Empty when out of date. */
  private starts: number[] = [];

  get hasEstimate(): boolean {
    return this.typical !== undefined;
  }

  get length(): number {
    return Math.max(0, this.startOf(this.count) - this.gap);
  }

  setShape(count: number, gap: number): void {
    if (count === this.count && gap === this.gap) return;
    this.count = count;
    this.gap = gap;
    this.sizes.length = count;
    this.starts = [];
  }

  forget(): void {
    this.sizes = [];
    this.typical = undefined;
    this.starts = [];
  }

  /** Inserts or removes a line. The other lines keep their measured sizes. */
  splice(line: number, by: 1 | -1): void {
    if (by > 0) this.sizes.splice(line, 0, undefined);
    else this.sizes.splice(line, 1);
    this.starts = [];
  }

  sizeOf(line: number): number {
    return this.sizes[line] ?? this.typical ?? 0;
  }

  measured(line: number, size: number): void {
    if (size !== this.sizeOf(line)) this.starts = [];
    this.sizes[line] = size;
    // Ignore a first row that shows nothing. With a typical size of 0, every other line would seem to be in sight.
    if (size > 0) this.typical ??= size;
  }

  startOf(line: number): number {
    if (this.starts.length === 0) {
      let start = 0;
      for (let each = 0; each <= this.count; each++) {
        this.starts.push(start);
        const size = this.sizeOf(each);
        // A row that shows nothing, like the tab of a closed activity, leaves no gap either.
        if (size > 0) start += size + this.gap;
      }
    }
    return this.starts[line] ?? 0;
  }

  /** The last line that starts at or before the position. */
  lineAt(position: number): number {
    let low = 0;
    let high = this.count - 1;
    while (low < high) {
      const middle = Math.ceil((low + high) / 2);
      if (this.startOf(middle) <= position) low = middle;
      else high = middle - 1;
    }
    return low;
  }
}
