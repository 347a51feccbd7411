import type { ByteBuffer } from './ByteBuffer';
import type { int64 } from './int64';

/** The ten field types of the wire. */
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

type FieldType = (typeof GNetDataType)[keyof typeof GNetDataType];
type ScalarType = Exclude<FieldType, 'array'>;

export type Field =
  | { readonly name: string; readonly type: ScalarType; readonly fields?: undefined }
  | { readonly name: string; readonly type: 'array'; readonly fields: MessageSchema };

/** The fields of one command in one direction, in wire order. */
export type MessageSchema = readonly Field[];

/** A message whose command is not known to the compiler. */
export type NetMessage = Record<string, unknown>;

/** How a schema is written: key order is wire order, and `[fields]` is a list of records. */
export interface Fields {
  readonly [name: string]: ScalarType | readonly [Fields];
}

export interface Topic {
  /** What the client sends, by command id. */
  send: Record<number, Fields>;
  /** What the client receives. An empty schema decodes to null, so a push that must be told apart needs a field. */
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

/** The record that the decoder makes from these fields. */
export type Decoded<Shape> = {
  -readonly [Name in keyof Shape]: Shape[Name] extends readonly [infer Element]
    ? Decoded<Element>[]
    : Scalar<Shape[Name], int64>;
};

/** What the encoder takes for these fields: a 64-bit field may also be given as a whole number. */
export type Encodable<Shape> = {
  -readonly [Name in keyof Shape]: Shape[Name] extends readonly [infer Element]
    ? readonly Encodable<Element>[]
    : Scalar<Shape[Name], int64 | number>;
};
