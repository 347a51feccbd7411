import { report } from '#engine/report';
import { ByteBuffer } from './ByteBuffer';
import { int64 } from './int64';
import { NNetConst } from './NNetConst';
import { type Field, type MessageSchema, type NetMessage, NUMBER_RANGES } from './schema';

const LITTLE = NNetConst.IS_REVERSE_STREAM;
const MAX_TEXT_BYTES = 0xffff;
const MAX_ELEMENTS = 0x7fff;

const utf8Encoder = new TextEncoder();
const utf8Decoder = new TextDecoder('utf-8', { ignoreBOM: true });

/**
 * Moves the buffer's position on by `count` bytes, and returns the offset of the first of them. Returns -1 if the
 * buffer doesn't contain that many.
 */
function take(buffer: ByteBuffer, count: number): number {
  const offset = buffer.position;
  if (count < 0 || count > buffer.length - offset) return -1;
  buffer.position = offset + count;
  return offset;
}

/** How many bytes a number takes. For a text, a list or a block, how many bytes the count at its beginning takes. */
function headWidth(type: Field['type']): number {
  if (type === 'int32' || type === 'uint32' || type === 'byte') return 4;
  if (type === 'int8' || type === 'uint8') return 1;
  return type === 'int64' ? 8 : 2;
}

/** Reads a value. Returns undefined if the buffer ends before the value does. */
function readValue(field: Field, buffer: ByteBuffer): unknown {
  const at = take(buffer, headWidth(field.type));
  if (at < 0) return undefined;
  const { view } = buffer;
  switch (field.type) {
    case 'int32':
      return view.getInt32(at, LITTLE);
    case 'int16':
      return view.getInt16(at, LITTLE);
    case 'uint8':
      return view.getUint8(at);
    case 'int8':
      return view.getInt8(at);
    case 'uint32':
      return view.getUint32(at, LITTLE);
    case 'uint16':
      return view.getUint16(at, LITTLE);
    case 'int64':
      return new int64(view.getInt32(at + 4, LITTLE), view.getUint32(at, LITTLE));
    case 'array':
      return readList(field.fields, view.getInt16(at, LITTLE), buffer);
    case 'string': {
      const count = view.getUint16(at, LITTLE);
      if (count === 0) return '';
      const start = take(buffer, count);
      return start < 0 ? undefined : utf8Decoder.decode(buffer.store.subarray(start, start + count));
    }
    case 'byte': {
      const count = view.getInt32(at, LITTLE);
      if (count === 0) return null;
      const start = take(buffer, count);
      return start < 0 ? undefined : new ByteBuffer(Uint8Array.from(buffer.store.subarray(start, start + count)));
    }
  }
}

function readList(schema: MessageSchema, count: number, buffer: ByteBuffer): NetMessage[] | undefined {
  const list: NetMessage[] = [];
  while (list.length < count) {
    const element = decode(schema, buffer);
    if (!element) return undefined;
    list.push(element);
  }
  return list;
}

function decode(schema: MessageSchema, buffer: ByteBuffer): NetMessage | null {
  if (schema.length === 0) return null;
  const record: NetMessage = {};
  for (const field of schema) {
    const value = readValue(field, buffer);
    if (value === undefined) return null;
    record[field.name] = value;
  }
  return record;
}

/** Writes the lowest bytes of a number. It doesn't check whether the number fits. */
function writeNumber(value: number, width: number, buffer: ByteBuffer): void {
  const at = buffer.extend(width);
  if (width === 4) buffer.view.setUint32(at, value, LITTLE);
  else if (width === 2) buffer.view.setUint16(at, value, LITTLE);
  else buffer.view.setUint8(at, value);
}

function writeBlock(bytes: Uint8Array, countWidth: number, buffer: ByteBuffer): true {
  writeNumber(bytes.length, countWidth, buffer);
  buffer.append(bytes);
  return true;
}

function writeValue(field: Field, value: unknown, buffer: ByteBuffer): boolean {
  switch (field.type) {
    case 'array':
      if (!Array.isArray(value) || value.length > MAX_ELEMENTS) return false;
      writeNumber(value.length, 2, buffer);
      for (const element of value) if (!encode(field.fields, element, buffer)) return false;
      return true;
    case 'string': {
      if (typeof value !== 'string') return false;
      const bytes = utf8Encoder.encode(value);
      return bytes.length <= MAX_TEXT_BYTES && writeBlock(bytes, 2, buffer);
    }
    case 'byte':
      // An empty block is read as null, so null is written as an empty block.
      if (value === null) return writeBlock(new Uint8Array(0), 4, buffer);
      return value instanceof ByteBuffer && writeBlock(value.bytes, 4, buffer);
    case 'int64': {
      let wide = value;
      if (typeof value === 'number' && Number.isSafeInteger(value)) wide = int64.from(value);
      if (!(wide instanceof int64)) return false;
      writeNumber(wide.lowInt, 4, buffer);
      writeNumber(wide.highInt, 4, buffer);
      return true;
    }
    default: {
      if (typeof value !== 'boolean' && !Number.isFinite(value)) return false;
      const number = Number(value);
      const { min, max } = NUMBER_RANGES[field.type];
      if (number < min || number > max)
        report(`The field ${field.name} (${field.type}) cannot hold ${number}`, new Error());
      let nearest = Math.min(number, max);
      // An unsigned field keeps the lowest bits of a negative number: -1 in a uint8 field is the byte 255.
      if (min < 0) nearest = Math.max(min, nearest);
      writeNumber(nearest, headWidth(field.type), buffer);
      return true;
    }
  }
}

function encode(schema: MessageSchema, record: object | null | undefined, buffer: ByteBuffer): boolean {
  // A loop adds fewer calls to the stack than `every`. So the report of a wrong number in a list still shows its sender.
  for (const field of schema)
    if (!record || !writeValue(field, (record as NetMessage)[field.name], buffer)) return false;
  return true;
}

/** Converts records to bytes and back. Neither function throws. */
export const StreamParse = {
  /**
   * Reads one record from the buffer's position. Returns null if the schema is empty, or if the bytes end too early.
   */
  decode,
  /**
   * Adds a record to the buffer. Returns false if a field is missing, has the wrong type or is too long. A number that
   * its field cannot hold is reported, and the nearest one that fits is sent instead. But a negative number in an
   * unsigned field keeps its lowest bits.
   */
  encode,
};
