import { button, type Child, panel } from '#ui';

export const page = { layout: 'column', fill: true, gap: 12, align: 'center' } as const;

export const wholeList = { width: '100%', height: '100%' } as const;

/** A sunken panel for the page's list. It takes all the remaining room. */
export const well = <C extends Child[]>(...children: C) =>
  panel({ tone: 'well', ...wholeList, padding: 14 }, ...children);

export const wearButton = <Name extends string>(name: Name, caption = '更 换') =>
  button(name, caption, { tone: 'primary' });
