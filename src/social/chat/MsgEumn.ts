// The constants of the chat, which the server uses, too.

type ValueOf<Members> = Members[keyof Members];

export const ChatChannel = {
  Mix: 0,
  World: 1,
  Team: 2,
  Scene: 3,
  Guild: 4,
  Private: 5,
  Bubble: 6,
  Danmaku: 7,
  /** The channel that the players of all servers share. */
  MixWorld: 8,
  Group: 9,
  TeamStatic: 10,
  Personage: 11,
  Trumpet: 12,
  Recruit: 13,
  Province: 14,
  /** The channel for all players of the cross-server siege. */
  Kfgcz: 15,
  /** The channel for one camp of the cross-server siege. */
  realm: 16,
  Hearsay: 100,
  System: 101,
  Answer: 102,
} as const;

const C = ChatChannel;

/** @public */
export const ChatChannelName: Partial<Record<number, string>> = {
  [C.Mix]: '综合',
  [C.World]: '世界',
  [C.Team]: '队伍',
  [C.Scene]: '场景',
  [C.Guild]: '军团',
  [C.Private]: '私聊',
  [C.Danmaku]: '弹幕',
  [C.MixWorld]: '跨服',
  [C.Group]: '群聊',
  [C.TeamStatic]: '固队',
  [C.Personage]: '个人',
  [C.Trumpet]: '传音',
  [C.Recruit]: '招募',
  [C.Province]: '同省',
  [C.Hearsay]: '传闻',
  [C.System]: '系统',
  [C.Answer]: '抢答',
};

/** @public */
export const ChannelColor: Partial<Record<number, string>> = {
  [C.Mix]: '#3cf6fd',
  [C.Private]: '#3cf6fd',
  [C.MixWorld]: '#3cf6fd',
  [C.Group]: '#3cf6fd',
  [C.TeamStatic]: '#3cf6fd',
  [C.Team]: '#ed84f1',
  [C.Guild]: '#2cf844',
  [C.Scene]: '#ffffff',
  [C.World]: '#23f0f7',
  [C.Personage]: '#23f0f7',
  [C.Trumpet]: '#23f0f7',
  [C.Recruit]: '#23f0f7',
  [C.Danmaku]: '#ffffff',
  [C.Answer]: '#ffffff',
  [C.Hearsay]: '#f5f70e',
  [C.System]: '#f5f70e',
};

/** The channels of the chat window's tabs, in their order. */
export const TAB_CHANNELS: readonly number[] = [
  ...[C.Province, C.MixWorld, C.World, C.Guild],
  ...[C.Private, C.System, C.Kfgcz, C.realm],
];

/** @public */
export const ChatChannelTab = {
  SameProvince: 0,
  NeighbourServer: 1,
  World: 2,
  Guild: 3,
  Private: 4,
  System: 5,
} as const;

/** The kinds of lines in the chat. The client only uses the first two: a player's bubble, and a notice in a frame. */
export const ChatShowType = {
  Normal: 1,
  System: 2,
  Match: 3,
  Voice: 4,
  Shiping: 5,
  Redpack: 6,
  RedpackNotice: 7,
  Water: 8,
  QuestHelp: 9,
  TrialHelp: 10,
  MatchWorld: 11,
  TeamDungeon: 12,
  String: 13,
  SendPos: 14,
} as const;

export const NoticeType = {
  Float: 1,
  Confirm: 2,
  FloatAndSystem: 3,
  /** A notice in the system tab. */
  ChuanwenI: 4,
  /** A notice in the system tab, which also scrolls across the main frame. */
  ChuanwenII: 5,
  /** A notice in the world tab. */
  ChuanwenIII: 6,
  SystemNotice: 7,
  SystemNoticeII: 8,
  Danmaku: 9,
  ChuanwenWorld: 10,
  /** A notice in the system tab, which also scrolls across the main frame. */
  RollNotice: 11,
  WorldChatNotice: 12,
  Coin: 13,
  RaceAnswer: 14,
  SceneChatNotice: 22,
  GuildNotice: 32,
  TeamNoticeII: 41,
  TeamNotice: 42,
} as const;
export type NoticeType = ValueOf<typeof NoticeType>;

/**
 * Blanks that replace an animated face (an emoticon) where it cannot be drawn. They are as wide as a face of
 * `FACE_WIDTH`.
 */
export const FACE_STATIC_CHAR = ' '.repeat(6);
/** @public */
export const FACE_STATIC_CHAR2 = ' '.repeat(9);
export const FACE_WIDTH = 45;
/** @public */
export const FACE_WIDTH2 = 65;
/** @public */
export const FACE_HEIGHT = 45;
/** @public */
export const MESSAGE_LINE_H = 20;
/** A face in a text. The first group is the face's id. */
export const FACE_CODE = /\[#([^\]\n]{1,20})\]/g;
export const MAX_FACES = 5;

/** After a pause of this many seconds, the next message shows its time above it. */
export const interval_time = 300;
/** How many messages are kept of each channel. */
export const HISTORY_LENGTH = 20;
/** How many messages are kept of each private thread. */
export const THREAD_LENGTH = 50;
/** The most characters that a player can type. */
export const MAX_TYPED = 60;
/**
 * The most characters that the server accepts. This is more than a player can type, because a shared item's token is
 * longer than the text that stands for it.
 */
export const MAX_MESSAGE = 140;

export const SEND_COOLDOWN = 10;
export const COOLDOWN_CHANNELS: readonly number[] = [C.World, C.Province, C.MixWorld, C.Kfgcz, C.realm];
