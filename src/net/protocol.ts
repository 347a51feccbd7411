import { type Decoded, type Encodable, type MessageSchema, type Topic, toSchema } from './schema';
import * as topics from './schemas/index';

export { ByteBuffer } from './ByteBuffer';
export { int64 } from './int64';
export { StreamParse } from './StreamParse';

type AllOf<Union> = (Union extends unknown ? (member: Union) => void : never) extends (all: infer All) => void
  ? All
  : never;
type Joined<Side extends keyof Topic, All = AllOf<(typeof topics)[keyof typeof topics][Side]>> = {
  [Id in keyof All]: All[Id];
};
type SendFields = Joined<'send'>;
type RecvFields = Joined<'receive'>;

/** The id of a command that the client can send. */
export type SendId = keyof SendFields;
/** The id of a reply or push that the client can receive. */
export type RecvId = keyof RecvFields;

/** The record that the client sends for a command. */
export type SendRecord<Id extends SendId> = Encodable<SendFields[Id]>;
/** The record that the client's handler gets for a command. */
export type RecvRecord<Id extends RecvId> = Decoded<RecvFields[Id]>;
/** A request as the server's handler gets it. */
export type RequestRecord<Id extends SendId> = Decoded<SendFields[Id]>;
/** The record that the server sends for a reply or push. */
export type ReplyRecord<Id extends RecvId> = Encodable<RecvFields[Id]>;

type Arguments<Message> = [keyof Message] extends [never] ? [record?: Record<string, never>] : [record: Message];
/** What follows the id in a call that sends: the record, which a command without fields may leave out. */
export type SendArgs<Id extends SendId> = Arguments<SendRecord<Id>>;
export type ReplyArgs<Id extends RecvId> = Arguments<ReplyRecord<Id>>;

/** One received message. `netData` is null when the schema is empty or the payload did not decode. */
export interface NetEvent<Id extends RecvId> {
  /** The command id as decimal text. */
  type: string;
  netData: RecvRecord<Id> | null;
}

function schemaTable(side: keyof Topic): Readonly<Record<number, MessageSchema>> {
  const table: Record<string, MessageSchema> = {};
  for (const topic of Object.values<Topic>(topics)) {
    for (const [id, fields] of Object.entries(topic[side])) {
      if (id in table) throw new Error(`Command ${id} has two ${side} schemas`);
      table[id] = toSchema(fields);
    }
  }
  return table;
}

/** The schemas of what the client sends, by command id. */
export const GProtoSendMsg = schemaTable('send');
/** The schemas of what the client receives, by command id. */
export const GProtoRecvMsg = schemaTable('receive');

const constants = (prefix: string, table: object) => Object.keys(table).map((id) => [prefix + id, Number(id)]);

/** The command ids by name, `S` for sending and `R` for receiving. The bare number means the same. */
export const NProtoNum: { readonly [Id in SendId as `S${Id}`]: Id } & { readonly [Id in RecvId as `R${Id}`]: Id } =
  Object.fromEntries([...constants('S', GProtoSendMsg), ...constants('R', GProtoRecvMsg)]);
