// Checks what players enter for their guild.

import { JoinType, NAME_LENGTH, NOTICE_LENGTH } from '#modes/guild/GuildConst';
import { refuse, type World, wholeNumber } from '#server/core';
import { isWellFormedName } from '#server/core/roles';
import { allGuilds } from './simulatedGuilds';

const HIGHEST_JOIN_LEVEL = 60;

export function checkedName(world: World, name: string): string {
  // Spreading the string counts code points, so a rare character that takes two UTF-16 units
  // counts once, where name.length would count it twice.
  const { length } = [...name];
  if (!isWellFormedName(name) || length < NAME_LENGTH.min || length > NAME_LENGTH.max)
    refuse(`请输入${NAME_LENGTH.min}-${NAME_LENGTH.max}个汉字`);
  return allGuilds(world).some((guild) => guild.name === name) ? refuse('该军团名已被使用') : name;
}

/** Turns a text into a single line without braces, which would make a link. */
export function checkedText(text: string, longest: number): string {
  // A removed character leaves a space, so words on two lines don't run together. Trimming comes
  // before the count, so outer spaces don't use up the limit: "{link_1,x,y}" counts as the ten
  // characters of "link_1,x,y".
  const plain = text.replace(/[{}\p{C}\p{Zl}\p{Zp}]/gu, ' ').trim();
  return [...plain].length > longest ? refuse(`最多${longest}个字`) : plain;
}

export const checkedNotice = (text: string): string => checkedText(text, NOTICE_LENGTH);

export const checkedTerms = (type: number, lev: number) => ({
  join_type: wholeNumber(type, JoinType.open, JoinType.approval),
  join_lev: wholeNumber(lev, 1, HIGHEST_JOIN_LEVEL),
});
