import { dyes } from '#content/art/puppet/recipe';
import type { BeastLook } from './beastPuppet';

export const YEAR_BEAST_ID = 605020;
export const YEAR_CUB_ID = 603010;

/** The look of each beast, by the name of its skeleton. If the beast also fights, `fighter` is its id in the cast. */
// biome-ignore format: a table
export const beastLooks: Record<string, BeastLook & { fighter?: number }> = {
  yearBeast: { fighter: YEAR_BEAST_ID, size: 1.1, hide: dyes.red, pattern: 'scales', mane: [dyes.teal, dyes.gold], isFierce: true },
  yearCub: { fighter: YEAR_CUB_ID, size: 0.68, hide: dyes.orange, pattern: 'clouds', mane: [dyes.purple, dyes.lilac], isFierce: true },
  luckBeast: { size: 1, hide: dyes.gold, pattern: 'coins', mane: [dyes.jade, dyes.white], isFierce: false },
};

/** The beast's buffs by slot: name, icon, the icon's colour, and the attribute that rises. */
// biome-ignore format: a table
export const BUFF_KINDS = [
  ['利爪', 'tiger-head', '#a82820', '攻击'], ['蛮躯', 'peach', '#2f7a5e', '生命'], ['坚鳞', 'stone-wall', '#2c5a92', '防御'],
  ['凶性', 'oni', '#b4661c', '暴击几率'], ['鬼步', 'whirlwind', '#1f6a74', '闪避几率'], ['厚皮', 'dragon-spiral', '#6c3a8c', '伤害减免'],
] as const;

export const BOX_KINDS = [
  ['爆竹宝箱', '#2f7a5e'],
  ['桃符宝箱', '#6c3a8c'],
  ['压岁宝箱', '#a82820'],
] as const;
