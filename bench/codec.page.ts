import { FrameReader, writeFrame } from '#net/frames';
import { ByteBuffer, GProtoRecvMsg, StreamParse } from '#net/protocol';
import { sampleMessage } from '#test/support/arbitraryMessages';

/** A player card with 200 heroes. Each hero has four entries in every list. */
function largeCard() {
  const schema = GProtoRecvMsg[12064] ?? [];
  const heroes = schema.find(({ name }) => name === 'hero_list')?.fields ?? [];
  const card = { ...sampleMessage(schema), hero_list: Array(200).fill(sampleMessage(heroes, 4)) };
  const payload = new ByteBuffer();
  StreamParse.encode(schema, card, payload);
  return { schema, bytes: payload.bytes };
}

const { schema, bytes } = largeCard();

export function decodeCard(): void {
  StreamParse.decode(schema, new ByteBuffer(bytes));
}

/** Queues `count` frames and reads them one by one. More frames keep arriving, as they do while playing. */
export function drain(count: number): void {
  const schema = GProtoRecvMsg[12001] ?? [];
  const frame = writeFrame(12001, schema, sampleMessage(schema, 4));
  if (!frame) throw new Error('The frame cannot be written');
  const reader = new FrameReader(frame.length);
  for (let queued = 0; queued < count; queued++) reader.push(frame);
  for (let read = 0; read < count; read++) {
    const next = reader.next();
    if (typeof next !== 'object' || !StreamParse.decode(schema, next.payload)) throw new Error('A frame was lost');
    if (read % 10 === 0) reader.push(frame);
  }
}

/**
 * How many megabytes are copied while `count` frames are read. This is measured separately, because steps only count
 * how often code runs, not how much it copies.
 */
export function copiesOfDraining(count: number): number {
  const { set, copyWithin } = Uint8Array.prototype;
  let copied = 0;
  Uint8Array.prototype.set = function (source, offset) {
    copied += source.length;
    set.call(this, source, offset);
  };
  Uint8Array.prototype.copyWithin = function (this: Uint8Array, target, start, end = this.length) {
    copied += end - start;
    return copyWithin.call(this, target, start, end);
  };
  drain(count);
  Uint8Array.prototype.set = set;
  Uint8Array.prototype.copyWithin = copyWithin;
  return copied / 2 ** 20;
}
