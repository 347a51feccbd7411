import { errorTexts } from '#framework/global/tables';
import { writeFrame } from '#net/frames';
import { GProtoRecvMsg, GProtoSendMsg, type RecvId, type ReplyRecord } from '#net/protocol';
import type { Field, NetMessage } from '#net/schema';

/** The message that shows a text as a floating tip. */
export const TIP = 12096;

/** The error code for a refusal whose reason is not in the error table. The client shows nothing for this code. */
const UNLISTED_CODE = -1;

export function frameOf(command: number, record?: object): Uint8Array {
  const schema = GProtoRecvMsg[command];
  const frame = schema && writeFrame(command, schema, record);
  if (!frame) throw new Error(`Message ${command} does not fit its schema: ${JSON.stringify(record)}`);
  return frame;
}

function blankValue({ type }: Field): unknown {
  if (type === 'array') return [];
  if (type === 'byte') return null;
  return type === 'string' ? '' : 0;
}

/** A message whose numbers are all 0 and whose texts and lists are empty. */
export function blank<Id extends RecvId>(command: Id): ReplyRecord<Id>;
export function blank(command: number): NetMessage;
export function blank(command: number): NetMessage {
  const message: NetMessage = {};
  for (const field of GProtoRecvMsg[command] ?? []) message[field.name] = blankValue(field);
  return message;
}

function errorCodeOf(reason: string): number | undefined {
  const entry = Object.entries(errorTexts.value ?? {}).find(([, text]) => text === reason);
  return entry && Number(entry[0]);
}

const fieldOf = (command: number, name: string) => GProtoRecvMsg[command]?.find((field) => field.name === name);

/** Whether a reply can say "no": usually by `res` 0, else by a one-byte `code`, `result` or `flag` next to a `msg`. */
function canFail(command: number): boolean {
  const isFlag = (name: string) => fieldOf(command, name)?.type.endsWith('int8');
  return Boolean(fieldOf(command, 'res') || (fieldOf(command, 'msg') && ['code', 'result', 'flag'].some(isFlag)));
}

/** The values of the request for which the reply has a field of the same name and type. */
function echoOf(command: number, request: NetMessage): NetMessage {
  const echoed = (GProtoSendMsg[command] ?? []).filter(
    ({ name, type }) => type !== 'array' && fieldOf(command, name)?.type === type && !['res', 'flag'].includes(name),
  );
  return Object.fromEntries(echoed.map(({ name }) => [name, request[name]]));
}

/**
 * The messages that tell the client of a refusal: the request's own reply if that can say "no", else the feature's
 * error message. A floating tip is sent if neither can carry the reason.
 */
export function failureFrames(command: number, request: NetMessage, reason: string, errorReply?: number): Uint8Array[] {
  const tip = frameOf(TIP, { msg: reason });
  const reply = canFail(command) ? command : errorReply;
  if (reply === undefined) return [tip];

  const record = { ...blank(reply), ...(reply === command && echoOf(command, request)) };
  if (fieldOf(reply, 'msg')) return [frameOf(reply, { ...record, msg: reason })];
  const codeField = fieldOf(reply, 'code') ?? fieldOf(reply, 'err_code') ?? fieldOf(reply, 'error_code');
  const code = codeField && errorCodeOf(reason);
  const frame = frameOf(reply, { ...record, [codeField?.name ?? 'code']: code ?? UNLISTED_CODE });
  return code === undefined ? [frame, tip] : [frame];
}
