/*
 * Lists the souls, one compact line each, and turns the lines into objects for the items, effects,
 * tables and shop.
 */
import type { beasts } from '#content/art/puppet/beasts';
import type { AttrMap } from '#framework/role/AttrNameConst';

/**
 * Ids are ten apart because a timed item takes the soul's id plus its days: 34_000_010 also uses
 * 34_000_017, so a closer neighbour could collide.
 */
type SoulLine = [
  id: number,
  name: string,
  beast: keyof typeof beasts,
  color: number,
  glow: string,
  attr: Record<number, number> & AttrMap,
  story: string,
];

// biome-ignore format: one soul to a line
const lines: SoulLine[] = [
  [34_000_010, '九尾狐', 'fox', 4, '#f0a0e0', { 79: 400, 82: 400 }, '青丘之兽，见则天下太平。'],
  [34_000_020, '白虎', 'tiger', 5, '#a8dcff', { 53: 500, 77: 500 }, '西方之神，主杀伐。'],
  [34_000_030, '朱雀', 'bird', 5, '#ff9a48', { 53: 500, 18: 1200 }, '南方之神，浴火而生。'],
  [34_000_040, '玄武', 'tortoise', 5, '#68b8f0', { 51: 800, 27: 1000, 28: 1000 }, '北方之神，龟蛇合体，坚不可摧。'],
  [34_000_050, '青龙', 'dragon', 5, '#70e8b8', { 22: 500, 82: 600 }, '东方之神，行云布雨。'],
  [34_000_060, '麒麟', 'unicorn', 6, '#ffd860', { 53: 600, 51: 600, 23: 400 }, '仁德之兽，只为明主现身。'],
];

export const souls = lines.map(([id, name, beast, color, glow, attr, story]) => ({
  id,
  name,
  beast,
  color,
  glow,
  attr,
  story,
}));

/** The role level at which souls can be activated. */
export const SOUL_LEVEL = 50;
