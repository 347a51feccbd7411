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

/** The id of a message that the client can send. */
export type SendId = keyof SendFields;
/** The id of a message that the client can receive. */
export type RecvId = keyof RecvFields;

/** The fields that the client passes when it sends a message. */
export type SendRecord<Id extends SendId> = Encodable<SendFields[Id]>;
/** The fields that the client's handler gets when it receives a message. */
export type RecvRecord<Id extends RecvId> = Decoded<RecvFields[Id]>;
/** The fields of a request, as the server's handler gets them. */
export type RequestRecord<Id extends SendId> = Decoded<SendFields[Id]>;
/** The fields that the server passes when it sends a message. */
export type ReplyRecord<Id extends RecvId> = Encodable<RecvFields[Id]>;

type Arguments<Message> = [keyof Message] extends [never] ? [record?: Record<string, never>] : [record: Message];
/** The arguments after the id when sending a message: its fields. They can be left out if there are none. */
export type SendArgs<Id extends SendId> = Arguments<SendRecord<Id>>;
export type ReplyArgs<Id extends RecvId> = Arguments<ReplyRecord<Id>>;

/**
 * A message that the client has received. `netData` is null if the message has no fields, or if it could not be
 * decoded.
 */
export interface NetEvent<Id extends RecvId> {
  /** The message's id as decimal text. */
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

/** The fields of all messages that the client can send, by id. */
export const GProtoSendMsg = schemaTable('send');
/** The fields of all messages that the client can receive, by id. */
export const GProtoRecvMsg = schemaTable('receive');

const constants = (prefix: string, table: object) => Object.keys(table).map((id) => [prefix + id, Number(id)]);

/** The message ids by name: `S` for sending, `R` for receiving. You can use the bare number instead. */
export const NProtoNum: { readonly [Id in SendId as `S${Id}`]: Id } & { readonly [Id in RecvId as `R${Id}`]: Id } =
  Object.fromEntries([...constants('S', GProtoSendMsg), ...constants('R', GProtoRecvMsg)]);
