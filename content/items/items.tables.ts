/*
 * Completes the item catalogue with links to the sources of items, registers its entries with
 * `saved`, and adds the related error texts.
 */
import { saved } from '#content/build/savedNumbers';
import { amend, fill } from '#content/build/tables';
import { errorTexts } from '#framework/global/tables';
import { itemConfigs } from '#items/tables';
import { linkSources } from './sources';

/**
 * Names are in brackets because they may change, while ids must not.
 */
export default [
  amend(itemConfigs, linkSources),
  saved('items', itemConfigs, ({ name }) => `(${name})`),
  fill(errorTexts, {
    1700001: '该物品不能使用',
    1700002: '该物品不能出售',
    1700003: '该物品不能合成',
    1700004: '礼包中没有该物品',
  }),
];
