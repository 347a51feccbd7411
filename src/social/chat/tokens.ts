import { noticeHandles, noticeOpens } from './tables';

/**
 * A token: a tag and its fields in braces, separated by commas. The first group is the part between the braces. Its
 * length is limited, since a long text of open braces would otherwise take seconds to search.
 */
const TOKEN = /\{([^}\n]{1,500})\}/g;

/** The id of the link in a notice with which a player applies to join a guild. */
export const JOIN_GUILD = 1;

// The colours of names and links are readable on parchment and on the dark band in the main frame.
const NAME_COLOR = '#da720d';
const LINK_COLOR = '#3f9f4f';

/** Writes a token. Tokens have no escape character, so characters that would end a field are removed. */
export const chatToken = (tag: string, ...fields: (string | number)[]): string =>
  `{${[tag, ...fields].map((field) => String(field).replace(/[,{}\p{C}\p{Zl}\p{Zp}]/gu, '')).join(',')}}`;

/**
 * The tokens for the server's notices. Use them for every name that a player has chosen, since the rest of a notice is
 * markup.
 */
export const token = {
  text: (text: string, color = NAME_COLOR) => chatToken('str_1', text, color),
  role: (name: string) => chatToken('role_1', 0, 0, name, 0, 0, 0, NAME_COLOR),
  item: (baseId: number, count: number) => chatToken('item_5', baseId, count),
  /** A link to a place. `openId` is the row of `noticeOpens` with the link's caption. */
  open: (openId: number) => chatToken('open_1', openId, `[${noticeOpens.row(openId)?.caption}]`, LINK_COLOR),
  joinGuild: (guildId: number) =>
    chatToken('handle_1', JOIN_GUILD, `[${noticeHandles.row(JOIN_GUILD)?.caption}]`, LINK_COLOR, guildId),
};

/**
 * Rewrites a text piece by piece. `between` gets the text between tokens, and `render` the fields of a token, with the
 * tag first.
 */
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

/**
 * For a token that links to a fight record: the index of the field with the record's id. Undefined for other tokens.
 */
function recordField(tag: string): number | undefined {
  if (tag === 'qiecuo_share') return 0;
  if (tag === 'video') return 1;
  return tag.startsWith('share_') ? 2 : undefined;
}

/** The ids of all fight records to which a message links. */
export function sharedRecordIds(text: string): number[] {
  return [...text.matchAll(TOKEN)].flatMap(([, inside = '']) => {
    const [tag = '', ...fields] = inside.split(',');
    const id = Number(fields[recordField(tag) ?? fields.length]);
    return Number.isSafeInteger(id) ? id : [];
  });
}
