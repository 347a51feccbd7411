import { EbHaloType } from '#formation/EmbattleConst';

/**
 * The halos, which are bonuses for a line-up's mix of realms. `mix` has the number of heroes from each realm, and
 * `attack` and `life` are percentages. The icon shows `word` under a flag for each hero.
 */
// biome-ignore format: one halo to a line
export const haloKinds = [
  { id: EbHaloType.san, name: '三分天下', word: '鼎', need: '三个阵营各2名', mix: [2, 2, 2], attack: 10, life: 10, color: '#b0782a' },
  { id: EbHaloType.tong, name: '同仇敌忾', word: '同', need: '同一阵营3名', mix: [3], attack: 5, life: 5, color: '#3f8f73' },
  { id: EbHaloType.dang, name: '旗鼓相当', word: '旗', need: '两个阵营各3名', mix: [3, 3], attack: 12, life: 12, color: '#3b6ea8' },
  { id: EbHaloType.ming, name: '名扬四海', word: '扬', need: '同一阵营4名', mix: [4], attack: 8, life: 10, color: '#2f8496' },
  { id: EbHaloType.an, name: '安邦定国', word: '安', need: '同一阵营5名', mix: [5], attack: 12, life: 15, color: '#7a4fa3' },
  { id: EbHaloType.yi, name: '一统天下', word: '统', need: '同一阵营6名', mix: [6], attack: 18, life: 20, color: '#b8392e' },
];
