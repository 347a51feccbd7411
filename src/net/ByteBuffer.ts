/** A buffer of bytes. Bytes are added at the end and read from `position`, and it grows as needed. */
export class ByteBuffer {
  /** The memory of the buffer. Only the first `length` bytes count. When the buffer grows, it gets new memory. */
  store: Uint8Array;
  view: DataView;
  length: number;
  position = 0;

  /** Uses `bytes` directly, without copying them. */
  constructor(bytes: Uint8Array = new Uint8Array(0)) {
    this.store = bytes;
    this.view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
    this.length = bytes.length;
  }

  get bytes(): Uint8Array {
    return this.store.subarray(0, this.length);
  }

  get bytesAvailable(): number {
    return this.length - this.position;
  }

  /**
   * Adds `count` bytes and returns the offset of the first. Read `view` and `store` only after this call, since it may
   * replace them.
   */
  extend(count: number): number {
    const offset = this.length;
    if (offset + count > this.store.length) {
      const larger = new Uint8Array(Math.max(offset + count, offset * 2, 64));
      larger.set(this.bytes);
      this.store = larger;
      this.view = new DataView(larger.buffer);
    }
    this.length += count;
    return offset;
  }

  append(bytes: Uint8Array): void {
    const offset = this.extend(bytes.length);
    this.store.set(bytes, offset);
  }

  /** Drops the bytes before `position`, which have been read. */
  dropRead(): void {
    this.store.copyWithin(0, this.position, this.length);
    this.length -= this.position;
    this.position = 0;
  }

  clear(): void {
    this.length = 0;
    this.position = 0;
  }
}
