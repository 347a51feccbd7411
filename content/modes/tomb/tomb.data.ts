/** The questions and messages of the tomb. */
import { Item } from '#content/items/items.data';
import { gain } from '#content/items/rewards';
import type { Outcome } from '#server/modes/tomb/tables';

// biome-ignore format: one question to a line
/** Questions with four answers. The first answer is the right one. */
export const QUESTIONS = [
  ['温酒斩华雄的是谁？', '关羽 张飞 孙坚 赵云'],
  ['长坂坡七进七出，救回幼主的是谁？', '赵云 马超 魏延 关羽'],
  ['谁在当阳桥头一声断喝，吓退曹军？', '张飞 许褚 典韦 周仓'],
  ['草船借箭，是谁定下的计策？', '诸葛亮 周瑜 庞统 鲁肃'],
  ['赤壁之战前，谁向曹操献上连环计？', '庞统 贾诩 郭嘉 陆逊'],
  ['谁甘受苦肉计，诈降曹操？', '黄盖 甘宁 吕蒙 太史慈'],
  ['定军山一战，谁斩了夏侯渊？', '黄忠 魏延 赵云 马超'],
  ['谁白衣渡江，袭取了荆州？', '吕蒙 鲁肃 周瑜 孙策'],
  ['夷陵之战，谁火烧连营？', '陆逊 周瑜 司马懿 孙权'],
  ['逍遥津以八百破十万的是谁？', '张辽 徐晃 张郃 于禁'],
  ['谁拔矢啖睛，再战不退？', '夏侯惇 夏侯渊 典韦 颜良'],
  ['辕门射戟，为刘备解围的是谁？', '吕布 黄忠 太史慈 公孙瓒'],
  ['谁为关羽刮骨疗毒？', '华佗 张角 诸葛亮 荀彧'],
  ['“老骥伏枥，志在千里”出自谁手？', '曹操 刘备 袁绍 蔡文姬'],
  ['谁被称作“江东小霸王”？', '孙策 孙权 孙坚 甘宁'],
  ['谁率百骑夜袭曹营，不折一人？', '甘宁 太史慈 黄盖 马超'],
  ['谁遗计定辽东？', '郭嘉 荀彧 贾诩 李儒'],
  ['诸葛亮七擒七纵的是谁？', '孟获 姜维 魏延 张郃'],
  ['谁自称“天公将军”，发动黄巾起义？', '张角 张宝 张梁 程远志'],
  ['谁裸衣斗马超，人称“虎痴”？', '许褚 典韦 张飞 文丑'],
] as const;

/**
 * Builds one answer to an encounter: `talk` is the player's line, `reply` what follows, and `more`
 * the effect. `more` is spread last, so a `talk` or `reply` inside it would replace the first two
 * arguments.
 */
const choice = (talk: string, reply: string, more: Partial<Outcome>): Outcome => ({ talk, reply, ...more });

/**
 * The encounters for `CellType.talk`. Each choice carries exactly one effect: a buff id, an award
 * or a heal. A heal is a fraction, so 0.3 stands for 30%.
 */
export const TALKS = [
  {
    text: '一位老兵倚着石壁：“我随先帝征战半生，如今只剩这盏灯了。将军为何而来？”',
    outcomes: [
      choice('为匡扶汉室而来', '老兵肃然起敬，传了你一路刀法。', { buff: 21201 }),
      choice('为陵中宝物而来', '老兵叹了口气，把积攒的军饷给了你。', { award: [gain(Item.coin, 30_000)] }),
      choice('只想借个地方歇脚', '老兵添了灯油，众将歇息片刻，伤势好转。', { heal: 0.3 }),
    ],
  },
  {
    text: '一位守灯人拦住去路：“老朽在此炼丹三十载，今日开炉。将军想求什么？”',
    outcomes: [
      choice('求一炉好丹', '老人揭开丹炉，分了你一把。', { award: [gain(Item.growthPill, 40)] }),
      choice('求护身之法', '老人在众将甲上各画了一道符。', { buff: 21501 }),
      choice('求指点一位贤才', '老人掐指一算，递来一枚令牌。', { award: [gain(Item.recruitOrder, 1)] }),
    ],
  },
];

/**
 * The encounters for `CellType.event`. Keep the order in step with `FIND_ICONS`: `tomb.assets.ts`
 * paints the coffin for its first entry and the tripod for its second, so swapping the texts alone
 * would part them from their pictures.
 */
export const FINDS = [
  {
    text: '甬道尽头停着一具石椁，椁盖半开，隐隐透出金光。',
    outcomes: [
      choice('推开椁盖', '椁中并无尸骨，只有几锭元宝。', { award: [gain(Item.gold, 15)] }),
      choice('焚香祭拜', '青烟绕梁，众将只觉身轻如燕。', { buff: 21301 }),
    ],
  },
  {
    text: '一尊铜鼎立在殿中，鼎身铸满铭文，鼎内盛着清水。',
    outcomes: [
      choice('细读铭文', '铭文记着几位古将的事迹。', { award: [gain(Item.fourStarFragment, 5)] }),
      choice('以水洗伤', '清水所过之处，伤口渐渐愈合。', { heal: 0.3 }),
    ],
  },
];
