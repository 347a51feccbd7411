/*
 * Supplies the texts for three mail errors, keyed by code.
 */
import { fill } from '#content/build/tables';
import { errorTexts } from '#framework/global/tables';

export default [
  fill(errorTexts, {
    1600001: '邮件不存在',
    1600002: '没有可以领取的附件',
    1600003: '请先领取附件',
  }),
];
