import { onTestFinished } from 'vitest';
import { ByteBuffer, StreamParse } from '#net/protocol';
import type { MessageSchema, NetMessage } from '#net/schema';

/**
 * Until the test ends, reads back every message that is written, and collects the fields whose value has changed. A
 * field that is too small for a number cuts it off silently.
 */
export function alteredFields(): Set<string> {
  const altered = new Set<string>();
  const compare = (schema: MessageSchema, written: NetMessage, read: NetMessage) => {
    for (const { name, fields } of schema) {
      const before = written[name];
      const after = read[name];
      if (fields) {
        const rows = after as NetMessage[];
        for (const [index, row] of (before as NetMessage[]).entries()) compare(fields, row, rows[index] ?? {});
      } else if (String(before) !== String(after)) altered.add(`${name}: ${before}`);
    }
  };

  const { encode } = StreamParse;
  StreamParse.encode = (schema, record, buffer) => {
    const start = buffer.length;
    const isWhole = encode(schema, record, buffer);
    const read = isWhole && StreamParse.decode(schema, new ByteBuffer(buffer.bytes.subarray(start)));
    if (read) compare(schema, record as NetMessage, read);
    return isWhole;
  };
  onTestFinished(() => {
    StreamParse.encode = encode;
  });
  return altered;
}
