import { FORGE, STOREROOM } from '#bag/paintings';
import { job } from '#content/build/assets';
import { painting } from '#heroes/roster/sheets';
import { forge, storeroom } from './rooms';

export default [
  job('bag/storeroom', painting(STOREROOM), (out, path) => out.image(path, storeroom())),
  job('bag/forge', painting(FORGE), (out, path) => out.image(path, forge())),
];
