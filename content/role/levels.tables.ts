import { fill, keyedBy } from '#content/build/tables';
import { roleLevels } from '#framework/role/tables';

const HIGHEST_LEVEL = 200;

// The first levels take one or two stages each. Later ones take hours of idle rewards.
const levels = Array.from({ length: HIGHEST_LEVEL }, (_, index) => {
  const lev = index + 1;
  return {
    lev,
    exp: Math.round((40 + 20 * lev + 2 * lev ** 2 + lev ** 3 / 10) / 10) * 10,
    gold: lev === 1 ? 0 : lev % 10 === 0 ? 100 : 20,
  };
});

export default [
  fill(
    roleLevels,
    keyedBy(levels, ({ lev }) => lev),
  ),
];
