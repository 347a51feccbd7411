import { loadImage } from '@napi-rs/canvas';
import { expect, it } from 'vitest';
import { draw, linear } from '../art/canvas';
import { encodeIndexedPng } from './indexedPng';

it('decodes to nearly the same picture, with clear pixels still clear', async () => {
  const original = draw(101, 40, (context) => {
    context.fillStyle = linear(context, 0, 0, 90, 30, ['#ff2000', 'rgba(0,200,80,0.5)', '#2040ff']);
    context.fillRect(0, 0, 90, 30);
  });
  const image = await loadImage(encodeIndexedPng(original));
  const decoded = draw(image.width, image.height, (context) => context.drawImage(image, 0, 0));
  const [before, after] = [original, decoded].map((canvas) => canvas.getContext('2d').getImageData(0, 0, 101, 40).data);
  expect(Math.max(...before!.map((value, index) => Math.abs(value - after![index]!)))).toBeLessThan(16);
  expect(after!.subarray(101 * 30 * 4).some(Boolean)).toBe(false);
});
