/*
 * Times two parts of the network code, each as a ratio, so that the limits are no absolute times.
 * Decoding competes with `JSON.parse` on the same card. Draining competes with itself at a tenth
 * of the frames: linear cost gives about 10, quadratic cost about 100.
 */
import assert from 'node:assert';
import { FrameReader, writeFrame } from '#net/frames';
import { ByteBuffer, GProtoRecvMsg, StreamParse } from '#net/protocol';
import { sampleMessage } from '#test/support/arbitraryMessages';
import { type Bench, timeRatio } from './measure';

/** A player card with 200 heroes, each with four of everything. */
function decodingAgainstJson(): number {
  const schema = GProtoRecvMsg[12064] ?? [];
  const heroes = schema.find(({ name }) => name === 'hero_list')?.fields ?? [];
  const card = { ...sampleMessage(schema), hero_list: Array(200).fill(sampleMessage(heroes, 4)) };
  const payload = new ByteBuffer();
  StreamParse.encode(schema, card, payload);
  const json = JSON.stringify(card);
  const decode = () => StreamParse.decode(schema, new ByteBuffer(payload.bytes));
  // Checks before timing that decoding restores the whole card, since a ratio for lost fields
  // would mean nothing.
  assert.deepStrictEqual(decode(), card);
  return timeRatio(decode, () => JSON.parse(json));
}

/** Queues `count` frames and reads them one by one, while more keep arriving as they do in play. */
function drain(count: number): () => void {
  const schema = GProtoRecvMsg[12001] ?? [];
  const frame = writeFrame(12001, schema, sampleMessage(schema, 4)) ?? assert.fail();
  return () => {
    const reader = new FrameReader(frame.length);
    for (let queued = 0; queued < count; queued++) reader.push(frame);
    for (let read = 0; read < count; read++) {
      const next = reader.next();
      assert(typeof next === 'object' && StreamParse.decode(schema, next.payload));
      // Reads 0, 10, 20 and so on add a frame, so the queue outlasts the loop: a drain of 1,000
      // ends with 100 unread.
      if (read % 10 === 0) reader.push(frame);
    }
  };
}

export default (() => [
  { name: 'Decoding 200 heroes, against JSON.parse', value: decodingAgainstJson(), atMost: 2, unit: 'x' },
  {
    name: 'Draining 10,000 frames, against 1,000',
    value: timeRatio(drain(10_000), drain(1000)),
    atMost: 12,
    unit: 'x',
  },
]) satisfies Bench;
