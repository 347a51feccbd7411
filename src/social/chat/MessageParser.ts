import { escapeMarkup } from '#engine';
import { outlined } from '#framework/util/StringUtil';
import { Quality } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';
import { replaceTokens } from './tokens';

/** A text as it was received and as it is shown. */
export interface MsgData {
  sourceString: string;
  showString: string;
}

/** Who has written a text. Only the server may use markup and the tags of notices. */
export type Author = 'server' | 'player';

/** Turns a token's fields into markup. Returns undefined if the fields do not fit the tag. */
type Template = (fields: (string | undefined)[]) => string | undefined;

const SHARE_COLOR = '#177a06';
const UNKNOWN_ITEM = '[未知物品]';
const COLOR = /^#([0-9a-f]{3}){1,2}$/i;
const ID = /^\d{1,18}$/;
/** The form of a link's arguments after the first id: further ids and platform names. They may be empty. */
const ARGUMENT = /^[\w.-]{0,32}$/;

const plain = (field = '') => escapeMarkup(field);

function colored(color: string | undefined, markup: string): string {
  if (!color || !COLOR.test(color)) return markup;
  const text = `<font color=${color}>${markup}</font>`;
  const isGolden = color.toLowerCase() === PropsCtrl.gInst().getPropsColorStr(Quality.golden);
  return isGolden ? outlined(text) : text;
}

function link(color: string | undefined, tag: string, args: (string | undefined)[], caption: string) {
  const [id = '', ...rest] = args.map((arg) => arg ?? '');
  if (!ID.test(id) || !rest.every((arg) => ARGUMENT.test(arg))) return undefined;
  return colored(color, `<a href='event:${[tag, id, ...rest].join(',')}'>${plain(caption)}</a>`);
}

function itemOf(baseId = '') {
  const config = itemConfigs.row(baseId);
  // White items keep the text's colour, since a white name would be invisible in a bubble.
  const color = config?.color ? PropsCtrl.gInst().getPropsColorStr(config.color) : undefined;
  return config && { name: config.name, color };
}

/**
 * The link to an item that a player shows. Its fields are the item's id and base id. If the server has stored the item,
 * three more fields say where to find it.
 */
const itemLink =
  (tag: string, length: number): Template =>
  (fields) => {
    const item = itemOf(fields[1]);
    const args = Array.from({ length }, (_, index) => fields[index]);
    return item ? link(item.color, tag, args, `[${item.name}]`) : UNKNOWN_ITEM;
  };

function recordLink(title: string, tag: string, id: string | undefined, first = '', second = '') {
  const markup = link(SHARE_COLOR, tag, [id], `[${first} VS ${second}]`);
  return markup && `${plain(title)}录像分享${markup}点击可观看`;
}

const floorLink =
  (title: string, place: string): Template =>
  ([name, floor = '', id]) =>
    recordLink(title, 'share_running', id, name, `${place}${floor}层`);

const SERVER_TEMPLATES = new Map<string, Template>([
  ['str_1', ([text, color]) => colored(color, plain(text))],
  ['role_1', (fields) => colored(fields[6], plain(fields[2]))],
  [
    'item_5',
    ([baseId, count]) => {
      const item = itemOf(baseId);
      return item ? `${colored(item.color, plain(item.name))}x${plain(count)}` : UNKNOWN_ITEM;
    },
  ],
  ['open_1', ([id, caption = '', color]) => link(color, 'open_1', [id], caption)],
  ['handle_1', ([id, caption = '', color, arg]) => link(color, 'handle_1', [id, arg], caption)],
]);

const SHARE_TEMPLATES = new Map<string, Template>([
  ['item_show', itemLink('item_show', 2)],
  ['equip_show', itemLink('equip_show', 2)],
  ['magical_show', itemLink('magical_show', 5)],
  ['seal_show', itemLink('seal_show', 5)],
  ['jade_show', itemLink('jade_show', 5)],
  [
    'hero_share',
    ([id, name = '', platform, zone]) => {
      const markup = link(SHARE_COLOR, 'hero_share', [id, platform, zone], `[${name}]`);
      return markup && `大家看看我这个${markup}如何？点击英雄名查看`;
    },
  ],
  ['qiecuo_share', ([id, first, second]) => recordLink('实时切磋', 'qiecuo_share', id, first, second)],
  ['video', ([category = '', id, first, second]) => recordLink(category, 'video', id, first, second)],
  ['share_running', floorLink('过关斩将通关', '试练塔')],
  ['share_singcamp_wei', floorLink('四国之路通关', '大魏之路')],
  ['share_singcamp_shu', floorLink('四国之路通关', '蜀汉之路')],
  ['share_singcamp_wu', floorLink('四国之路通关', '东吴之路')],
  ['share_singcamp_qun', floorLink('四国之路通关', '群雄之路')],
]);

function renderToken([tag = '', ...fields]: string[], whole: string, author: Author): string {
  const serverOnly = SERVER_TEMPLATES.get(tag);
  if (serverOnly && author !== 'server') return plain(whole);
  const template = serverOnly ?? SHARE_TEMPLATES.get(tag);
  return template ? (template(fields) ?? plain(whole)) : plain(tag);
}

const GetMsgData = (text: string): MsgData => ({ sourceString: text, showString: text });

export const MessageParser = {
  /** Wraps a text for storage. The tokens are not parsed yet. */
  GetMsgData,

  /**
   * Turns a text's tokens into markup. Everything else that a player has written is escaped, so that it cannot act as
   * markup.
   */
  OneMethod(text: string, author: Author = 'player'): MsgData {
    const between = author === 'server' ? (piece: string) => piece : plain;
    return GetMsgData(replaceTokens(text, between, (fields, whole) => renderToken(fields, whole, author)));
  },
};
