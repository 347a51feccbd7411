import { ByteBuffer } from './ByteBuffer';
import { NNetConst } from './NNetConst';
import { StreamParse } from './StreamParse';
import type { MessageSchema } from './schema';

// A frame is a 32-bit length, a 16-bit command id and the payload. The length counts the id and the payload.
const LENGTH_BYTES = 4;
const HEAD_BYTES = 6;
const LITTLE = NNetConst.IS_REVERSE_STREAM;

export interface Frame {
  command: number;
  /** A window on the reader's memory: decode it before more bytes are pushed. */
  payload: ByteBuffer;
}

/** One whole frame, or nothing when the record does not fit the schema. */
export function writeFrame(command: number, schema: MessageSchema, record?: object | null): Uint8Array | undefined {
  const frame = new ByteBuffer();
  frame.extend(HEAD_BYTES);
  if (!StreamParse.encode(schema, record, frame)) return undefined;
  frame.view.setUint32(0, frame.length - LENGTH_BYTES, LITTLE);
  frame.view.setUint16(LENGTH_BYTES, command, LITTLE);
  return frame.bytes;
}

/** Cuts a byte stream into frames, wherever the stream itself was cut. */
export class FrameReader {
  private readonly stream = new ByteBuffer();

  /** `maxLength` is the largest length that a frame may announce. */
  constructor(private readonly maxLength: number) {}

  push(bytes: Uint8Array): void {
    // Moving the unread rest only once it is the smaller part keeps a long queue linear.
    if (this.stream.position > this.stream.bytesAvailable) this.stream.dropRead();
    this.stream.append(bytes);
  }

  /** The next frame once it has fully arrived. After 'oversized' the stream cannot be read any further. */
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

  /** The command of the frame that `next` would give, as far as its head has arrived. */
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
