import { homeServer } from '#content/platform/settings';
import { assign } from '#engine/assign';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { type LooksEntry, RENAMED_FIELDS } from '#framework/role/roleFields';
import { GProtoRecvMsg, type int64, type RecvRecord } from '#net/protocol';
import { blank } from './messages';
import { refuse } from './refusal';
import { defineCollection } from './state';
import type { World } from './World';

type FullRecord = RecvRecord<12011>;

/** A saved role: the fields of the role record (12011) under their wire names, with ids as plain numbers. */
export type Role = { [Field in keyof FullRecord]: FullRecord[Field] extends int64 ? number : FullRecord[Field] } & {
  looks: LooksEntry[];
  /** Today's activity points. The role record has no field for them. */
  active: number;
  /** When the role was created, in server time. */
  reg_time: number;
  /** When the role last entered the game, in server time. */
  login_time: number;
};

/** A new role. All its fields are blank, except for those that the server fills in. */
export const blankRole = (time: number): Role =>
  assign(blank(12011) as Role, { zone_name: homeServer.zone_name, active: 0, reg_time: time, login_time: time });

export const roles = defineCollection('roles', 100001, () => blankRole(0));

/** The currencies that are fields of the role, with the names that refusals use. */
export const CURRENCY_NAMES = {
  gold: '元宝',
  coin: '铜钱',
  energy: '友情点',
  hero_soul: '将魂',
  prestige: '名望',
  exploit: '战功',
  explore: '寻宝积分',
  contribution: '军团贡献',
  hero_exp: '武将经验',
  travel: '游历值',
  artifact_soul: '兵魂',
  strategy: '谋略',
  jade: '玉璧',
  call_score: '招募积分',
  secret: '抽奖积分',
  devote_score: '贡献积分',
  zl_score: '逐鹿积分',
  ware_soul: '器魂',
  ancient_iron: '上古玄铁',
  knife_stone: '锻器石',
  honour: '荣誉',
  cloth: '素锦',
  sword_door: '剑门币',
  reputation: '龙战币',
  horse_soul: '马魂',
  horse_exp: '战马青草',
  seal_destiny_exp: '天命丹',
  regress_point: '互助积分',
  military_exploit: '军功',
} as const satisfies Partial<Record<keyof Role, string>>;

export type Currency = keyof typeof CURRENCY_NAMES;

const wireNames = new Map<string, string>(Object.entries(RENAMED_FIELDS).map(([wire, kept]) => [kept, wire]));

/** The message that pushes a changed role field of this type. */
function pushCommand(type: string | undefined) {
  if (type === 'int64') return 12003;
  return type === 'string' ? 12002 : 12001;
}

/** The role fields whose changes are pushed to the client, each with its attribute id and the message for its type. */
export const PUSHED_FIELDS = Object.entries(AttrNameConst.roleConst).map(([id, kept]) => {
  const field = (wireNames.get(kept) ?? kept) as keyof Role;
  const type = GProtoRecvMsg[12011]?.find(({ name }) => name === field)?.type;
  return { field, key: Number(id), command: pushCommand(type) };
});

/** Some characters that count as letters, such as the Hangul filler, are invisible. Names may not contain them. */
export const isWellFormedName = (name: string): boolean =>
  /^[\p{L}\p{N}·_]{1,12}$/u.test(name) && !/\p{Default_Ignorable_Code_Point}/u.test(name);

/** Refuses a name that is malformed, reserved or taken. */
export function checkRoleName(world: World, name: string): void {
  if (!isWellFormedName(name)) refuse('名字须为1至12个汉字、字母或数字');
  // The system signs its letters and notices with this word.
  if (name.includes('系统')) refuse('该名字不可使用');
  if (world.profiles().some((other) => other.name === name)) refuse('该名字已被使用');
}
