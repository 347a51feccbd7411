import assert from 'node:assert';
import { FrameReader, writeFrame } from '#net/frames';
import { ByteBuffer, GProtoRecvMsg, StreamParse } from '#net/protocol';
import { sampleMessage } from '#test/support/arbitraryMessages';
import { largeCard } from './largeCard';
import { type Bench, type Figure, median, nodeTimes, ratio } from './measure';

/** Some work, and how many runs of it make a sample. */
type Repeated = [work: () => unknown, runs: number];

function compare(name: string, work: Repeated, baseline: Repeated, atMost: number): Figure {
  const sample =
    ([run, runs]: Repeated) =>
    () => {
      for (let done = 0; done < runs; done++) run();
    };
  const times = nodeTimes({ work: sample(work), baseline: sample(baseline) });
  return ratio(name, median(times('work')) / work[1], median(times('baseline')) / baseline[1], atMost);
}

function decoding(): Figure {
  const { schema, card, json } = largeCard();
  const payload = new ByteBuffer();
  StreamParse.encode(schema, card, payload);
  const decode = () => StreamParse.decode(schema, new ByteBuffer(payload.bytes));
  assert.deepStrictEqual(decode(), card);
  return compare('Codec: decoding 200 heroes, against JSON.parse', [decode, 5], [() => JSON.parse(json), 5], 2);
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
      if (read % 10 === 0) reader.push(frame);
    }
  };
}

export default (() => [
  decoding(),
  compare('Codec: draining 10,000 frames, against 1,000', [drain(10_000), 2], [drain(1000), 20], 12),
]) satisfies Bench;
