/*
 * Checks the wire format from both sides: fixed byte strings pin down the encoding, and generated
 * records and noise test what holds for any input. The helpers turn a field description into a
 * schema and pass it through `StreamParse`, so most cases need only a type, a value and some hex.
 * Later tests add the frame layer, where `writeFrame` output is cut into pieces and put together
 * again by `FrameReader`. The last group tests `int64` by itself, as text and as two words.
 */
import { Buffer } from 'node:buffer';
import fc from 'fast-check';
import { describe, expect, onTestFinished, test } from 'vitest';
import { assign } from '#engine/assign';
import { onReport } from '#engine/report';
import { arbitraryMessage } from '#test/support/arbitraryMessages';
import { FrameReader, writeFrame } from './frames';
import { ByteBuffer, GProtoRecvMsg, GProtoSendMsg, int64, StreamParse } from './protocol';
import { type Fields, type MessageSchema, toSchema } from './schema';

const hex = (bytes: Uint8Array | undefined) => bytes && Buffer.from(bytes).toString('hex');
const decodeHex = (fields: Fields, text: string) =>
  StreamParse.decode(toSchema(fields), new ByteBuffer(Buffer.from(text, 'hex')));

/**
 * A refused record can leave part of its bytes in the buffer, so the buffer is dropped and
 * undefined returned.
 */
function encode(schema: MessageSchema, record?: object | null): Uint8Array | undefined {
  const buffer = new ByteBuffer();
  return StreamParse.encode(schema, record, buffer) ? buffer.bytes : undefined;
}

/**
 * Empty schemas are left out because `decode` answers them with null, so they could not
 * round-trip.
 */
const schemas = [...Object.values(GProtoSendMsg), ...Object.values(GProtoRecvMsg)].filter(({ length }) => length > 0);

describe('the codec', () => {
  test('the schemas that the game server fixes are all there', () => {
    expect(Object.keys(GProtoSendMsg).length).toBeGreaterThanOrEqual(898);
    expect(Object.keys(GProtoRecvMsg).filter((id) => Number(id) <= 13022).length).toBeGreaterThanOrEqual(302);
  });

  // The count before a text is in bytes: 'a关' takes 1 + 3, hence 0400. An int64 has its low word
  // first, so high -2 and low 1 give 01000000, then feffffff.
  test.each<[Fields[string], unknown, string]>([
    ['int8', -2, 'fe'],
    ['uint16', 0xfe01, '01fe'],
    ['int32', -2, 'feffffff'],
    ['uint32', 2 ** 32 - 2, 'feffffff'],
    ['int64', new int64(-2, 1), '01000000feffffff'],
    ['string', '', '0000'],
    ['string', 'a关', '040061e585b3'],
    ['byte', null, '00000000'],
    [[{ id: 'uint8' }], [], '0000'],
    [[{ id: 'uint8' }], [{ id: 7 }], '010007'],
  ])('%j %j is %s on the wire', (type, value, bytes) => {
    // The extra property must not reach the wire, as `encode` walks the schema and not the record.
    expect(hex(encode(toSchema({ value: type }), { value, ignored: 1 }))).toBe(bytes);
    // The trailing ff belongs to no field. Decoding has to stop before it.
    expect(decodeHex({ value: type }, `${bytes}ff`)).toEqual({ value });
  });

  test('odd input that is accepted', () => {
    // After ff come eight zero bytes for the int64 and one for false, which is written as 0.
    expect(hex(encode(toSchema({ a: 'uint8', b: 'int64', c: 'int8' }), { a: 255, b: 0, c: false }))).toBe(
      `ff${'00'.repeat(9)}`,
    );
    // The count ffff is read as -1, so the list's loop never runs and `next` gets the 05.
    expect(decodeHex({ list: [{ id: 'int8' }], next: 'int8' }, 'ffff05')).toEqual({ list: [], next: 5 });
    expect(decodeHex({}, '01')).toBeNull();
    // A block differs from a list here: its count of -1 makes `take` fail, and the whole record
    // becomes null.
    expect(decodeHex({ block: 'byte' }, 'ffffffff00')).toBeNull();
    // The length is 2, for the command id alone. 10010 is 0x271a, low byte first.
    expect(hex(writeFrame(10010, []))).toBe('020000001a27');
  });

  test.each<[Fields[string], number, number]>([
    ['int8', 128, 127],
    ['uint8', 256, 255],
    ['uint8', -1, 255],
    ['int16', 50_000, 32_767],
    ['uint16', 65_536, 65_535],
    ['int32', -(2 ** 31) - 1, -(2 ** 31)],
    ['uint32', 2 ** 32, 2 ** 32 - 1],
  ])('a field of type %s cannot hold %d: this is reported, and %d is sent', (type, value, sent) => {
    const problems: string[] = [];
    onTestFinished(onReport(({ message }) => problems.push(message)));
    const schema = toSchema({ award: type });
    expect(StreamParse.decode(schema, new ByteBuffer(encode(schema, { award: value })))).toEqual({ award: sent });
    expect(problems).toEqual([`The field award (${type}) cannot hold ${value}`]);
  });

  test('such a report shows who sent the number, even in a list within a list', () => {
    const errors: unknown[] = [];
    onTestFinished(onReport(({ error }) => errors.push(error)));
    const schema = toSchema({ heroes: [{ attrs: [{ value: 'int8' }] }] });
    const theSender = () => writeFrame(10010, schema, { heroes: [{ attrs: [{ value: 128 }] }] });
    theSender();
    // The error is created eight calls deep: three pairs of `writeValue` and `encode`, then
    // `writeFrame` and `theSender`. V8 keeps ten stack frames by default, so a few more calls per
    // level would push the sender out.
    expect(errors).toEqual([expect.objectContaining({ stack: expect.stringContaining('theSender') })]);
  });

  // The long text has 21846 * 3 = 65538 bytes, over the 65535 allowed, and the list has 32768
  // elements, one too many.
  test.each<[string, Fields[string], unknown]>([
    ['a missing value', 'int8', undefined],
    ['null', 'string', null],
    ['a text for a number', 'int32', '1'],
    ['NaN', 'int32', Number.NaN],
    ['an inexact number', 'int64', 2 ** 60],
    ['a text too long for its count', 'string', '关'.repeat(21846)],
    ['a list too long for its count', [{ id: 'int8' }], Array(2 ** 15).fill({ id: 1 })],
    ['a list that is none', [{ id: 'int8' }], { id: 1 }],
    ['a null element', [{ id: 'int8' }], [null]],
  ])('%s is not encoded', (_, type, value) => {
    expect(encode(toSchema({ value: type }), { value })).toBeUndefined();
  });

  test('every schema round-trips, and gives null when it is cut short', () => {
    for (const schema of schemas) {
      const property = fc.property(arbitraryMessage(schema), fc.nat(), (record, cut) => {
        const bytes = encode(schema, record)!;
        expect(StreamParse.decode(schema, new ByteBuffer(bytes))).toEqual(record);
        // The cut-off bytes stay in memory behind the buffer's end. A decoder that reads too far would find them.
        const short = assign(new ByteBuffer(bytes), { length: cut % bytes.length });
        // The remainder is at most `bytes.length - 1`, so at least the last byte is missing.
        expect(StreamParse.decode(schema, short)).toBeNull();
      });
      fc.assert(property, { numRuns: 8 });
    }
  });

  test('random bytes never throw or over-read', () => {
    // Half the choices are 0 or 1, which makes small counts likely. With evenly spread bytes, most
    // counts would exceed the 200 bytes at hand and decoding would end early.
    const bytes = fc.array(fc.oneof(fc.nat(255), fc.nat(1)), { maxLength: 200, size: 'max' });
    const property = fc.property(fc.constantFrom(...schemas), bytes, (schema, noise) => {
      const buffer = new ByteBuffer(Uint8Array.from(noise));
      StreamParse.decode(schema, buffer);
      return buffer.position <= noise.length;
    });
    fc.assert(property, { numRuns: 5000 });
  });
});

test('any split of a stream gives the same messages', () => {
  const schema = GProtoRecvMsg[10413]!;
  const cuts = fc.array(fc.record({ size: fc.integer({ min: 1, max: 300 }), reads: fc.nat(2) }), { size: 'medium' });
  const property = fc.property(fc.array(arbitraryMessage(schema)), cuts, (records, pieces) => {
    let rest = Buffer.concat(records.map((record) => writeFrame(10413, schema, record)!));
    const reader = new FrameReader(2 ** 20);
    const read: unknown[] = [];
    // The added last piece is as long as the whole stream, so it covers whatever is left. Its
    // reads suffice for every record, plus one that finds nothing.
    for (const { size, reads } of [...pieces, { size: rest.length, reads: records.length + 1 }]) {
      reader.push(rest.subarray(0, size));
      rest = rest.subarray(size);
      for (let left = reads; left > 0; left--) {
        const frame = reader.next();
        // Decoded at once, because the payload shares memory with the reader and the next `push`
        // may change it.
        if (typeof frame === 'object') read.push(StreamParse.decode(GProtoRecvMsg[frame.command]!, frame.payload));
      }
    }
    expect(read).toEqual(records);
  });
  fc.assert(property);
});

describe('int64', () => {
  test('text and equality are exact over all 64 bits', () => {
    // The range ends one below the greatest value, so that `value + 1n` still fits in 64 signed
    // bits.
    const property = fc.property(fc.bigInt({ min: -(2n ** 63n), max: 2n ** 63n - 2n }), (value) => {
      const wide = int64.from(String(value));
      expect(wide.dataStr).toBe(String(value));
      expect(wide.isEqual(new int64(wide.highInt, wide.lowInt))).toBe(true);
      expect(wide.isEqual(int64.from(String(value + 1n)))).toBe(false);
    });
    fc.assert(property);
  });

  // For -1, rounding down gives the high word -1 and the low word 4294967295. Together they are
  // -(2 ** 32) + 4294967295 = -1 again.
  test.each([
    [0, 0, 0],
    [-1, -1, 2 ** 32 - 1],
    [2 ** 32, 1, 0],
    [2 ** 53 - 1, 2 ** 21 - 1, 2 ** 32 - 1],
  ])('%d has the words %d and %d', (value, high, low) => {
    // Starts with both words non-zero, so a setter that left one of them untouched would show.
    const wide = new int64(5, 5);
    wide.dataNum = value;
    expect([wide.highInt, wide.lowInt, wide.dataNum]).toEqual([high, low, value]);
    expect(wide.isEqualNum(value) && wide.isEqualNum(String(value))).toBe(true);
  });
});
