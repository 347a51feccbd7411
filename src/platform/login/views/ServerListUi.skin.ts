/*
 * Lays out the server dialog: the groups at the left, the servers of one group in a panel at the
 * right, and a legend below. The legend takes its dots from statusDot, as the server rows do, so
 * the two can't drift apart.
 */
import { defineSkin, dialog, emptyNote, panel, picture, row, scrollList, text } from '#ui';
import { statusDot } from '../serverRules';
import { BigServerRender } from './BigServerRender';
import { SmallServerRender } from './SmallServerRender';

const legend = (dot: string, meaning: string) => row({ gap: 8, align: 'center' }, picture(dot), text(meaning));

/**
 * The dialog itself supplies closeBtn, which ServerListUi reads from the parts although no line
 * here names it.
 */
export const skin = defineSkin(
  'login/ServerListUiSkin',
  dialog(
    { title: '选择服务器', width: 680, height: 900 },
    row(
      { width: '100%', height: '100%', gap: 8 },
      scrollList('groupList', BigServerRender, { width: 184, height: '100%', gap: 8 }),
      panel(
        { tone: 'well', width: '100%', height: '100%', padding: 8 },
        scrollList('serverList', SmallServerRender, { width: '100%', height: '100%', gap: 8 }),
        emptyNote('empty', '暂无服务器'),
      ),
    ),
    row(
      { gap: 48 },
      legend(statusDot(false, true), '新服'),
      legend(statusDot(false, false), '火爆'),
      legend(statusDot(true, false), '维护'),
    ),
  ),
);
