import { fill, keyedBy } from '#content/build/tables';
import { roleLevels } from '#framework/role/tables';

const HIGHEST_LEVEL = 200;

function goldAt(lev: number): number {
  if (lev === 1) return 0;
  return lev % 10 === 0 ? 100 : 20;
}

// Players reach each of the first levels after one or two stages. Each later level takes hours of idle rewards.
const levels = Array.from({ length: HIGHEST_LEVEL }, (_, index) => {
  const lev = index + 1;
  return {
    lev,
    exp: Math.round((40 + 20 * lev + 2 * lev ** 2 + lev ** 3 / 10) / 10) * 10,
    gold: goldAt(lev),
  };
});

export default [
  fill(
    roleLevels,
    keyedBy(levels, ({ lev }) => lev),
  ),
];
