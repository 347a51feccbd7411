/*
 * Encodes drawn canvases to palette PNGs, decodes them again and compares raw RGBA bytes, once for
 * colour accuracy and once for a smooth fade.
 */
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
  // The paint ends at row 30, so byte 101 * 30 * 4 = 12120 starts the unpainted rows, where all
  // four channels must be zero.
  expect(after!.subarray(101 * 30 * 4).some(Boolean)).toBe(false);
});

it('lets soft light fade without steps', async () => {
  const light = draw(400, 1, (context) => {
    context.fillStyle = linear(context, 0, 0, 400, 0, ['rgba(255,220,120,0)', 'rgba(255,220,120,0.4)']);
    context.fillRect(0, 0, 400, 1);
  });
  const image = await loadImage(encodeIndexedPng(light));
  const { data } = draw(400, 1, (context) => context.drawImage(image, 0, 0))
    .getContext('2d')
    .getImageData(0, 0, 400, 1);
  const alphas = data.filter((_, index) => index % 4 === 3);
  // Alpha climbs from 0 to about 102 over 400 pixels, so a jump of 6 between neighbours would be a
  // visible band. The last pixel is compared with itself.
  expect(Math.max(...alphas.map((alpha, x) => Math.abs(alpha - (alphas[x + 1] ?? alpha))))).toBeLessThan(6);
});
