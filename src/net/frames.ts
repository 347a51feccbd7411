import { ByteBuffer } from './ByteBuffer';
import { NNetConst } from './NNetConst';
import { StreamParse } from './StreamParse';
import type { MessageSchema } from './schema';

// A frame consists of a 32-bit length, a 16-bit command id and the content. The length counts the id and the content.
const LENGTH_BYTES = 4;
const HEAD_BYTES = 6;
const LITTLE = NNetConst.IS_REVERSE_STREAM;

export interface Frame {
  command: number;
  /** The frame's content. It shares the reader's memory, so decode it before adding more bytes to the reader. */
  payload: ByteBuffer;
}

/** Writes a message as a frame. Returns undefined if the record doesn't fit the schema. */
export function writeFrame(command: number, schema: MessageSchema, record?: object | null): Uint8Array | undefined {
  const frame = new ByteBuffer();
  frame.extend(HEAD_BYTES);
  if (!StreamParse.encode(schema, record, frame)) return undefined;
  frame.view.setUint32(0, frame.length - LENGTH_BYTES, LITTLE);
  frame.view.setUint16(LENGTH_BYTES, command, LITTLE);
  return frame.bytes;
}

/** Splits a stream of bytes into frames. The bytes may arrive in pieces of any size. */
export class FrameReader {
  private readonly stream = new ByteBuffer();

  /** `maxLength` is the greatest length that a frame may have. */
  constructor(private readonly maxLength: number) {}

  push(bytes: Uint8Array): void {
    // Drop the bytes that have been read only when they are more than half of the buffer. Copying the rest each time
    // would be slow for a long queue.
    if (this.stream.position > this.stream.bytesAvailable) this.stream.dropRead();
    this.stream.append(bytes);
  }

  /**
   * The next frame, or undefined if it has not arrived completely. After 'oversized', the stream can't be read any
   * more.
   */
  next(): Frame | 'oversized' | undefined {
    const { stream } = this;
    if (stream.bytesAvailable < HEAD_BYTES) return undefined;
    const head = stream.position;
    const length = stream.view.getUint32(head, LITTLE);
    if (length > this.maxLength) return 'oversized';
    const end = head + Math.max(LENGTH_BYTES + length, HEAD_BYTES);
    if (end > stream.length) return undefined;
    stream.position = end;
    return {
      command: stream.view.getUint16(head + LENGTH_BYTES, LITTLE),
      payload: new ByteBuffer(stream.store.subarray(head + HEAD_BYTES, end)),
    };
  }

  /** The command id of the next frame. Undefined until its first bytes have arrived. */
  get nextCommand(): number | undefined {
    const { stream } = this;
    return stream.bytesAvailable < HEAD_BYTES
      ? undefined
      : stream.view.getUint16(stream.position + LENGTH_BYTES, LITTLE);
  }

  clear(): void {
    this.stream.clear();
  }
}
