import fc from 'fast-check';
import { ByteBuffer, int64 } from '#net/protocol';
import { type Field, type MessageSchema, type NetMessage, NUMBER_RANGES } from '#net/schema';

/** Prefers small numbers: these are valid ids and counts, and get past a handler's first checks. */
function number(type: keyof typeof NUMBER_RANGES): fc.Arbitrary<number> {
  const { min, max } = NUMBER_RANGES[type];
  return fc.oneof(fc.integer({ min, max }), fc.integer({ min: Math.max(min, -1), max: 6 }));
}

function value(field: Field): fc.Arbitrary<unknown> {
  switch (field.type) {
    case 'array':
      return fc.array(arbitraryMessage(field.fields), { maxLength: 3 });
    case 'string':
      return fc.oneof(fc.string({ unit: 'binary', maxLength: 8 }), fc.constantFrom('', '关羽', '__proto__', '\ufeff'));
    case 'int64':
      return fc.tuple(number('int32'), number('uint32')).map(([high, low]) => new int64(high, low));
    case 'byte':
      return fc.uint8Array({ maxLength: 8 }).map((bytes) => (bytes.length > 0 ? new ByteBuffer(bytes) : null));
    default:
      return number(field.type);
  }
}

/** Any record that the schema can carry. */
export function arbitraryMessage(schema: MessageSchema): fc.Arbitrary<NetMessage> {
  return fc.record(Object.fromEntries(schema.map((field) => [field.name, value(field)])), { noNullPrototype: true });
}

/** One record of the schema, always the same, with `count` elements in each list. */
export function sampleMessage(schema: MessageSchema, count = 1): NetMessage {
  const sample = (field: Field, index: number) => {
    if (field.type === 'array') return Array.from({ length: count }, () => sampleMessage(field.fields, count));
    if (field.type === 'string') return '青龙偃月';
    if (field.type === 'byte') return null;
    return field.type === 'int64' ? int64.from(index) : index;
  };
  return Object.fromEntries(schema.map((field, index) => [field.name, sample(field, index)]));
}
