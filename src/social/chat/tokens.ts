import { noticeHandles, noticeOpens } from './tables';

/**
 * A token is a tag and its fields, parted by commas, in braces. The group is what lies between the braces. It has a
 * limit, or a long text of open braces would take seconds to search.
 */
const TOKEN = /\{([^}\n]{1,500})\}/g;

/** The handle whose link applies to a guild. */
export const JOIN_GUILD = 1;

// Both can be read on parchment and on the main frame's dark band.
const NAME_COLOR = '#da720d';
const LINK_COLOR = '#3f9f4f';

/** Writes a token. There is no escape, so whatever would end a field is dropped from it. */
export const chatToken = (tag: string, ...fields: (string | number)[]): string =>
  `{${[tag, ...fields].map((field) => String(field).replace(/[,{}\p{C}\p{Zl}\p{Zp}]/gu, '')).join(',')}}`;

/** The tokens of the server's notices. Whatever a player has named goes into a notice through one of these. */
export const token = {
  text: (text: string, color = NAME_COLOR) => chatToken('str_1', text, color),
  role: (name: string) => chatToken('role_1', 0, 0, name, 0, 0, 0, NAME_COLOR),
  item: (baseId: number, count: number) => chatToken('item_5', baseId, count),
  /** A link to a place, by its row of the notice table. */
  open: (openId: number) => chatToken('open_1', openId, `[${noticeOpens.row(openId)?.caption}]`, LINK_COLOR),
  joinGuild: (guildId: number) =>
    chatToken('handle_1', JOIN_GUILD, `[${noticeHandles.row(JOIN_GUILD)?.caption}]`, LINK_COLOR, guildId),
};

/** Rewrites a text piece by piece: what lies between the tokens, and each token by its fields, the tag first. */
export function replaceTokens(
  text: string,
  between: (piece: string) => string,
  render: (fields: string[], whole: string) => string,
): string {
  return text
    .split(TOKEN)
    .map((piece, index) => (index % 2 ? render(piece.split(','), `{${piece}}`) : between(piece)))
    .join('');
}

/** At which field of its token a link to a fight names the record. */
function recordField(tag: string): number | undefined {
  if (tag === 'qiecuo_share') return 0;
  if (tag === 'video') return 1;
  return tag.startsWith('share_') ? 2 : undefined;
}

/** The ids of the fight records that a message links to. */
export function sharedRecordIds(text: string): number[] {
  return [...text.matchAll(TOKEN)].flatMap(([, inside = '']) => {
    const [tag = '', ...fields] = inside.split(',');
    const id = Number(fields[recordField(tag) ?? fields.length]);
    return Number.isSafeInteger(id) ? id : [];
  });
}
