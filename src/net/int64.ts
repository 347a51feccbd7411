const WORD = 2 ** 32;

/** A signed 64-bit integer, stored as two numbers of 32 bits. The ids of roles, guilds and records have this type. */
export class int64 {
  private high: number;
  private low: number;

  constructor(high = 0, low = 0) {
    this.high = high | 0;
    this.low = low >>> 0;
  }

  /**
   * Converts a whole number or a decimal text. A text can express all 64 bits exactly. A text that is no number gives
   * 0.
   */
  static from(value: number | string): int64 {
    if (typeof value === 'number') return new int64(Math.floor(value / WORD), Math.floor(value));
    const wide = /^-?\d{1,20}$/.test(value) ? BigInt(value) : 0n;
    return new int64(Number(BigInt.asIntN(32, wide >> 32n)), Number(BigInt.asUintN(32, wide)));
  }

  get highInt(): number {
    return this.high;
  }

  get lowInt(): number {
    return this.low;
  }

  /** The value as a number. It is exact below 2^53. */
  get dataNum(): number {
    return this.high * WORD + this.low;
  }

  set dataNum(value: number) {
    ({ high: this.high, low: this.low } = int64.from(value));
  }

  /** The value as decimal text. It is always exact. */
  get dataStr(): string {
    const value = this.dataNum;
    return String(Number.isSafeInteger(value) ? value : (BigInt(this.high) << 32n) + BigInt(this.low));
  }

  isEqual(other: int64): boolean {
    return this.high === other.high && this.low === other.low;
  }

  /** Whether the value equals a number or a decimal text. */
  isEqualNum(value: number | string): boolean {
    return typeof value === 'string' ? this.dataStr === value : this.dataNum === value;
  }

  toString(): string {
    return this.dataStr;
  }
}
