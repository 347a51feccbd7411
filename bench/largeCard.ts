import { GProtoRecvMsg } from '#net/protocol';
import { sampleMessage } from '#test/support/arbitraryMessages';

/** A player card with 200 heroes, each with four of everything. Parsing its JSON is a yardstick that no change moves. */
export function largeCard() {
  const schema = GProtoRecvMsg[12064] ?? [];
  const heroes = schema.find(({ name }) => name === 'hero_list')?.fields ?? [];
  const card = { ...sampleMessage(schema), hero_list: Array(200).fill(sampleMessage(heroes, 4)) };
  return { schema, card, json: JSON.stringify(card) };
}
