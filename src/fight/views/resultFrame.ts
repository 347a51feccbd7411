import { button, type Child, column, group, label, picture, row, wayOut, widget } from '#ui';
import { ResultBanner } from './ResultBanner';

/**
 * The frame of a result view: a banner over a band across the screen. The band holds the children and the buttons that
 * every result has.
 */
export const resultFrame = <C extends Child[]>(won: boolean, ...children: C) =>
  group(
    'bgGroup',
    { left: 0, right: 0, centerY: -48 },
    column(
      { left: 0, right: 0, y: 256, gap: 24 },
      column(
        { width: '100%', padding: [88, 0, 48], gap: 20 },
        picture(won ? 'sys_bg_jsdi' : 'sys_bg_jsdi2', { fill: true }),
        ...children,
        row({ gap: 40 }, button('countBtn', '战斗统计'), button('replayBtn', '战斗回放')),
      ),
      wayOut(label('remainLabel', '点击空白处关闭', { style: 'outlined' })),
    ),
    widget('', () => new ResultBanner(won), { centerX: 0, top: 0 }),
  );
