/*
 * Lists the titles, borders and chat bubbles of the game as compact rows, which `looks` turns into
 * objects. The art, the items and the game tables are built from these same objects, so one row
 * decides how a look is drawn, how its item reads and what the tables say about it. Columns shared
 * by the three kinds stand first in a row, and whatever is special to a kind goes into the object
 * at its end.
 */
import type { letterTones } from '#content/art/wordArt';
import { Border, Bubble, Title } from '#looks/lookIds';
import type { Milestone } from '#looks/tables';

/** The common fields of borders, titles and bubbles. With 0 `days` a look lasts for good. */
export interface Honour {
  /**
   * Ties the outputs together: it is the id of the table row, of the item that unlocks the look
   * and, for a border, of its animation, and it names the picture files of titles and bubbles.
   */
  id: number;
  name: string;
  /**
   * Tells players how the look is won. The bubble table puts “激活条件：” in front of it, so a bubble's
   * text should not bring that prefix itself.
   */
  desc: string;
  /**
   * The tables multiply this by `DAY`. It also sets the sale price of the unlocking item, 2
   * brocade for a timed look and 10 for a lasting one, and a title with exactly 1 day gets a note
   * that it is renewed daily.
   */
  days: number;
  color: string;
  /**
   * Name of the emblem's icon. `paintBubble` treats an empty name as no emblem and then leaves out
   * the cloud and glints too.
   */
  glyph: string;
  /** Whether every player has the look from the start. */
  free?: boolean;
  /**
   * The milestone that earns the look, handed on to the table unchanged. The rows here use `lev`,
   * `vip_lev` or `money`. Rows without it describe another source in `desc`, such as an event, a
   * ranking or a season.
   */
  earned?: Milestone;
}

export interface TitleLook extends Honour {
  /** How richly the title is decorated and how much it gives, from 1 to 3. */
  grade: number;
  /** The task link to the place where players win the title. */
  link?: number;
  /**
   * Colouring of the name on the board; without it, `lettering` gets no tone and uses its own
   * default. In this list only titles of grade 1 set it, to silver.
   */
  tone?: keyof typeof letterTones;
}

export interface BorderLook extends Honour {
  /**
   * From 1 to 3. It sets the number of plumes and the size of the emblem, and grade 3 adds the
   * halo and embers. The item's quality is the grade plus 2, so 3 to 5.
   */
  grade: number;
  /**
   * Goes into the border table, where a missing value becomes 0. The dragon border alone sets it,
   * to 648, while it takes 2000 of `money` to earn.
   */
  show?: number;
}

/**
 * One row in column order. `more` holds the fields that `Look` adds to the six columns, so the
 * compiler insists on a `grade` for titles and borders but accepts `{}` for a bubble.
 */
type Row<Look> = [
  id: number,
  name: string,
  desc: string,
  days: number,
  color: string,
  glyph: string,
  more: Omit<Look, 'id' | 'name' | 'desc' | 'days' | 'color' | 'glyph'>,
];

/**
 * Names the columns and spreads `more` over them, keeping the order of the rows. The tiger
 * border's row becomes an object with its id, name, desc, `days: 0`, amber, 'tiger-head', `grade:
 * 2` and `earned: { lev: 80 }`. `Omit` in the row type keeps `more` from replacing a column.
 */
const looks = <Look extends Honour>(rows: Row<Look>[]) =>
  rows.map(([id, name, desc, days, color, glyph, more]) => ({ id, name, desc, days, color, glyph, ...more }));

/**
 * Shades shared by the three lists, so changing one recolours each look that names it. The art
 * mixes lighter and darker tones from them. A look that needs a shade of its own writes it in its
 * row.
 */
const RED = '#a82820';
const JADE = '#2f7d5e';
const BLUE = '#2f5f9c';
const PURPLE = '#6e3f9a';
const AMBER = '#b8651a';
const INK = '#2e2a36';
const TEAL = '#1f7480';

// biome-ignore format: one title to a line
export const titleLooks = looks<TitleLook>([
  [Title.rising, '初露锋芒', '主公达到20级', 0, JADE, 'bamboo', { grade: 1, link: 1, tone: 'silver', earned: { lev: 20 } }],
  [Title.lord, '一方诸侯', '主公达到60级', 0, BLUE, 'flying-flag', { grade: 2, link: 1, earned: { lev: 60 } }],
  [Title.renowned, '威震华夏', '主公达到120级', 0, RED, 'tiger-head', { grade: 3, link: 1, earned: { lev: 120 } }],
  [Title.patron, '富甲天下', 'VIP等级达到10级', 0, AMBER, 'two-coins', { grade: 2, link: 31, earned: { vip_lev: 10 } }],
  [Title.merit, '功勋卓著', '完成成就获得', 0, PURPLE, 'stone-tablet', { grade: 2 }],
  [Title.pass, '奉令征伐', '解锁高阶战令获得', 30, TEAL, 'scroll-unfurled', { grade: 2 }],
  [Title.festival, '灯火阑珊', '节日活动获得', 30, RED, 'asian-lantern', { grade: 2 }],
  [Title.beast, '瑞兽呈祥', '瑞兽供奉排行获得', 14, AMBER, 'dragon-spiral', { grade: 2 }],
  [Title.power, '天下无双', '战力排行榜第1名', 1, RED, 'dragon-head', { grade: 3, link: 43 }],
  [Title.heroBoard, '名将如云', '跨服武将榜名列前茅', 1, PURPLE, 'spear-hook', { grade: 3, link: 43 }],
  [Title.artifactBoard, '神器之主', '跨服神器榜名列前茅', 1, TEAL, 'yin-yang', { grade: 3, link: 53 }],
  [Title.arena1, '演武状元', '竞技场赛季第1名', 7, RED, 'gong', { grade: 3, link: 10 }],
  [Title.arena2, '演武榜眼', '竞技场赛季第2名', 7, PURPLE, 'gong', { grade: 2, link: 10 }],
  [Title.arena3, '演武探花', '竞技场赛季第3名', 7, BLUE, 'gong', { grade: 1, link: 10, tone: 'silver' }],
  [Title.league, '王者之师', '跨服段位赛赛季奖励', 30, AMBER, 'tattered-banner', { grade: 3, link: 54 }],
  [Title.teamArena, '龙战于野', '龙战于野赛季奖励', 7, INK, 'double-dragon', { grade: 3 }],
  [Title.warlords, '逐鹿中原', '群雄逐鹿夺魁', 7, JADE, 'deer', { grade: 3, link: 49 }],
  [Title.warlords2, '雄踞一方', '群雄逐鹿第2名', 7, PURPLE, 'deer', { grade: 2, link: 49 }],
  [Title.warlords3, '一时豪杰', '群雄逐鹿第3至4名', 7, BLUE, 'deer', { grade: 1, link: 49, tone: 'silver' }],
  [Title.crossWarlords2, '威震九州', '跨服群雄逐鹿第2名', 14, PURPLE, 'fire-bowl', { grade: 2, link: 49 }],
  [Title.crossWarlords3, '名动四海', '跨服群雄逐鹿第3至4名', 14, BLUE, 'fire-bowl', { grade: 1, link: 49, tone: 'silver' }],
  [Title.crossWarlords, '问鼎天下', '跨服群雄逐鹿夺魁', 14, RED, 'fire-bowl', { grade: 3, link: 49 }],
  [Title.guildWar, '百战雄师', '军团战获胜', 7, BLUE, 'crossed-swords', { grade: 2, link: 6 }],
  [Title.siege, '攻无不克', '攻城战赛季奖励', 14, INK, 'siege-ram', { grade: 2 }],
  [Title.tower, '过关斩将', '过关斩将名列前茅', 7, JADE, 'halberd', { grade: 2, link: 20 }],
  [Title.endless, '万夫莫敌', '守卫荆州名列前茅', 7, AMBER, 'flame', { grade: 2, link: 21 }],
  [Title.tomb, '摸金校尉', '深入大汉皇陵', 7, INK, 'cave-entrance', { grade: 1, link: 50 }],
  [Title.maze, '长坂英雄', '通关单骑救主', 7, TEAL, 'cavalry', { grade: 1, link: 58, tone: 'silver' }],
  [Title.league1, '天下第一', '跨服段位赛赛季第1名', 21, RED, 'tattered-banner', { grade: 3, link: 54 }],
  [Title.league2, '国士无双', '跨服段位赛赛季第2至3名', 21, PURPLE, 'tattered-banner', { grade: 2, link: 54 }],
  [Title.league3, '勇冠三军', '跨服段位赛赛季第4至6名', 21, BLUE, 'tattered-banner', { grade: 1, link: 54, tone: 'silver' }],
  [Title.teamArena1, '飞龙在天', '龙战于野第1名', 7, RED, 'double-dragon', { grade: 3 }],
  [Title.teamArena2, '或跃在渊', '龙战于野第2名', 7, PURPLE, 'double-dragon', { grade: 2 }],
  [Title.teamArena3, '见龙在田', '龙战于野第3名', 7, BLUE, 'double-dragon', { grade: 1, tone: 'silver' }],
  [Title.ring1, '剑门至尊', '剑门论剑第1名', 7, RED, 'sword-array', { grade: 3 }],
  [Title.ring2, '剑门宗师', '剑门论剑第2名', 7, PURPLE, 'sword-array', { grade: 2 }],
  [Title.ring3, '剑门豪杰', '剑门论剑第3名', 7, BLUE, 'sword-array', { grade: 1, tone: 'silver' }],
  [Title.peerless, '万人敌', '礼包码或活动获得', 7, RED, 'spear-hook', { grade: 2 }],
]);

// biome-ignore format: one border to a line
export const borderLooks = looks<BorderLook>([
  [Border.cloud, '祥云', '初始赠送', 0, RED, 'sun-cloud', { grade: 1, free: true }],
  [Border.bamboo, '翠竹', '主公达到30级', 0, JADE, 'bamboo', { grade: 1, earned: { lev: 30 } }],
  [Border.tiger, '虎啸', '主公达到80级', 0, AMBER, 'tiger-head', { grade: 2, earned: { lev: 80 } }],
  [Border.jade, '玉环', '累计充值6元', 0, TEAL, 'yin-yang', { grade: 1, earned: { money: 6 } }],
  [Border.lotus, '清莲', '累计充值98元', 0, '#c8527e', 'lotus', { grade: 2, earned: { money: 98 } }],
  [Border.phoenix, '凤仪', '累计充值648元', 0, '#d04a1c', 'liberty-wing', { grade: 3, earned: { money: 648 } }],
  [Border.dragon, '龙腾', '累计充值2000元', 0, '#c8941c', 'dragon-head', { grade: 3, show: 648, earned: { money: 2000 } }],
  [Border.arena, '武魁', '竞技场赛季奖励', 7, BLUE, 'crossed-swords', { grade: 2 }],
  [Border.warlords, '逐鹿', '群雄逐鹿夺魁', 7, PURPLE, 'deer-head', { grade: 3 }],
  [Border.guild, '同袍', '军团战获胜', 7, INK, 'flying-flag', { grade: 2 }],
  [Border.pass, '兵符', '解锁高阶战令', 30, JADE, 'scroll-unfurled', { grade: 2 }],
  [Border.festival, '华灯', '节日活动获得', 30, RED, 'asian-lantern', { grade: 3 }],
]);

// biome-ignore format: one bubble to a line
export const bubbleLooks = looks<Honour>([
  [Bubble.first, '初出茅庐', '初始赠送的聊天气泡', 0, '#9a7444', '', { free: true }],
  [Bubble.peach, '桃园春色', '主公达到10级', 7, '#d8607e', 'peach', { earned: { lev: 10 } }],
  [Bubble.bamboo, '隆中竹影', '主公达到40级', 14, JADE, 'bamboo', { earned: { lev: 40 } }],
  [Bubble.moon, '月明星稀', '主公达到100级', 30, '#44549c', 'moon', { earned: { lev: 100 } }],
  [Bubble.pass, '军令如山', '解锁高阶战令', 30, TEAL, 'scroll-unfurled', {}],
  [Bubble.arena, '擂鼓三通', '竞技场或段位赛赛季奖励', 7, RED, 'gong', {}],
  [Bubble.league, '旌旗蔽日', '跨服段位赛赛季奖励', 30, AMBER, 'tattered-banner', {}],
  [Bubble.ring, '剑气纵横', '剑门论剑排名奖励', 7, BLUE, 'sword-array', {}],
  [Bubble.teamArena, '玄黄龙吟', '龙战于野赛季奖励', 7, INK, 'dragon-head', {}],
  [Bubble.guild, '与子同袍', '军团战获胜', 3, BLUE, 'flying-flag', {}],
  [Bubble.siege, '烽火连城', '攻城战赛季奖励', 14, '#d04a1c', 'flame', {}],
  [Bubble.warlords, '鹿鸣中原', '群雄逐鹿排名奖励', 7, PURPLE, 'deer-head', {}],
  [Bubble.tomb, '长明古灯', '深入大汉皇陵', 3, '#6a5a3a', 'fire-bowl', {}],
  [Bubble.maze, '血染征袍', '通关单骑救主', 3, '#8c2840', 'bloody-sword', {}],
  [Bubble.tower, '千里单骑', '过关斩将名列前茅', 7, JADE, 'horse-head', {}],
  [Bubble.festival, '火树银花', '节日活动获得', 14, '#d03020', 'asian-lantern', {}],
  [Bubble.beast, '瑞气盈门', '瑞兽供奉排行获得', 14, '#c8941c', 'dragon-spiral', {}],
  [Bubble.wealth, '金玉满堂', 'VIP等级达到6级', 30, '#c8941c', 'two-coins', { earned: { vip_lev: 6 } }],
  [Bubble.lotus, '江南采莲', '礼包码或活动获得', 7, '#3f9c8c', 'lotus', {}],
  [Bubble.snow, '风雪三顾', '礼包码或活动获得', 7, '#5a8cb8', 'snowflake-1', {}],
  [Bubble.adviser, '羽扇纶巾', '填写问卷获得', 30, '#7a6aa8', 'handheld-fan', {}],
]);
