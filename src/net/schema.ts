import type { ByteBuffer } from './ByteBuffer';
import type { int64 } from './int64';

/** The ten types that a field of a message can have. */
export const GNetDataType = {
  B: 'byte',
  S: 'string',
  I8: 'int8',
  UI8: 'uint8',
  I16: 'int16',
  UI16: 'uint16',
  I32: 'int32',
  UI32: 'uint32',
  I64: 'int64',
  ARRAY: 'array',
} as const;

/** The smallest and the largest number that a field of each type can hold. */
export const NUMBER_RANGES = {
  int8: { min: -(2 ** 7), max: 2 ** 7 - 1 },
  uint8: { min: 0, max: 2 ** 8 - 1 },
  int16: { min: -(2 ** 15), max: 2 ** 15 - 1 },
  uint16: { min: 0, max: 2 ** 16 - 1 },
  int32: { min: -(2 ** 31), max: 2 ** 31 - 1 },
  uint32: { min: 0, max: 2 ** 32 - 1 },
} as const;

type FieldType = (typeof GNetDataType)[keyof typeof GNetDataType];
type ScalarType = Exclude<FieldType, 'array'>;

export type Field =
  | { readonly name: string; readonly type: ScalarType; readonly fields?: undefined }
  | { readonly name: string; readonly type: 'array'; readonly fields: MessageSchema };

/** The fields of a message, in the order in which they are sent. */
export type MessageSchema = readonly Field[];

/** A message whose id, and thus whose fields, the compiler doesn't know. */
export type NetMessage = Record<string, unknown>;

/**
 * How to declare the fields of a message. They are sent in the order of the keys. `[fields]` declares a list of
 * records.
 */
export interface Fields {
  readonly [name: string]: ScalarType | readonly [Fields];
}

export interface Topic {
  /** The messages that the client sends, by id. */
  send: Record<number, Fields>;
  /**
   * The messages that the client receives, by id. A message without fields arrives as null, just like a broken one.
   * Give it a field if the handler must tell the two apart.
   */
  receive: Record<number, Fields>;
}

export const defineTopic = <const Declared extends Topic>(topic: Declared): Declared => topic;

export function toSchema(fields: Fields): MessageSchema {
  return Object.entries(fields).map(([name, type]) =>
    typeof type === 'string' ? { name, type } : { name, type: GNetDataType.ARRAY, fields: toSchema(type[0]) },
  );
}

type Scalar<Type, Wide> = Type extends 'string'
  ? string
  : Type extends 'int64'
    ? Wide
    : Type extends 'byte'
      ? ByteBuffer | null
      : number;

/** The record that a handler gets for these fields. */
export type Decoded<Shape> = {
  -readonly [Name in keyof Shape]: Shape[Name] extends readonly [infer Element]
    ? Decoded<Element>[]
    : Scalar<Shape[Name], int64>;
};

/** The record to pass for these fields when sending. A 64-bit field also takes a whole number. */
export type Encodable<Shape> = {
  -readonly [Name in keyof Shape]: Shape[Name] extends readonly [infer Element]
    ? readonly Encodable<Element>[]
    : Scalar<Shape[Name], int64 | number>;
};
