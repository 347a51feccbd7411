/*
 * Checks how addresses map to hashed names, and which ones stay as they are.
 */
import { expect, test } from 'vitest';
import { mapAddress } from './versions';

/**
 * Keys leave out the assets/ or config/ folder. The extension is what follows the last dot, so
 * default.res.json becomes 680f6f4e.json.
 */
const list = { 'default.res.json': '680f6f4e', 'game/item_data.json': '57fdef33', 'icon/item/1.png': '7aed11' };

test.each([
  ['resource/default.res.json', 'resource/680f6f4e.json'],
  ['resource/config/game/item_data.json', 'resource/config/57fdef33.json'],
  ['resource/assets/icon/item/1.png?v=3', 'resource/assets/7aed11.png'],
  ['resource/assets/icon/item/2.png', 'resource/assets/icon/item/2.png'],
  ['https://cdn.example/resource/assets/icon/item/1.png', 'https://cdn.example/resource/assets/7aed11.png'],
  ['https://cdn.example/icon/item/1.png', 'https://cdn.example/icon/item/1.png'],
])('%s loads from %s', (address, real) => {
  expect(mapAddress(address, list)).toBe(real);
});
