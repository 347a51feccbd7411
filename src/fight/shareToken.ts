/** The chat link that replays a duel. The characters that would break out of the token are dropped from the names. */
export const duelShareToken = (recordId: string, names: readonly string[]): string =>
  `{qiecuo_share,${[recordId, ...names.map((name) => name.replace(/[,{}]/g, ''))].join(',')}}`;
