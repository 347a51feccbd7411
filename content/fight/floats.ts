/*
 * Turns a table of words, grouped by tone, into one flat record of pictures by name. The tone
 * chooses the style of the lettering, and a short list of names chooses the larger size. Nothing
 * is drawn until floatWords is called, and its result goes into the sheet of fight pictures.
 */
import { type letterTones, wordArt } from '#content/art/wordArt';

/**
 * Taken from the lettering styles, so the table below must have an entry for each style, even an
 * empty one such as ink. A new style does not compile until it is added there.
 */
type Tone = keyof typeof letterTones;

/**
 * Words that float up, by tone. Gold and green are good for the fighter, purple and red are bad, and blue and silver
 * mean that something failed.
 */
const WORDS: Record<Tone, Record<string, string>> = {
  gold: {
    txt_baoji1: '暴击',
    txt_wudi: '无敌',
    sys_art_zhandou4: '追击',
    sys_art_zhandou8: '复活',
    sys_art_zhandou10: '振奋',
    sys_art_zhandou23: '不屈',
    txt_bx: '浴火重生',
    txt_wfbq: '万夫莫当',
    sys_yujia: '御甲',
    dikshangh: '抵抗伤害',
  },
  orange: {
    nuqi: '怒气',
    txt_zhuoshao: '灼烧',
    sys_art_zhandou7: '引燃',
    sys_art_zhandou3: '携民',
    sys_art_zhandou15: '烈焰焚身',
    sys_art_zhandou16: '伤害提升',
    txtaddatk: '攻击提升',
  },
  green: {
    txt_baoji2: '暴击',
    txt_zhongdu: '中毒',
    sys_art_zhandou17: '剧毒入骨',
    sys_art_zhandou22: '毒发',
    txt_qingchu: '清除',
    sys_art_zhandou12: '驱散',
  },
  blue: {
    nuqilan: '怒气',
    txt_shabi: '闪避',
    sys_art_zhandou2: '鬼谋',
    sys_art_zhandou13: '抵抗',
    sys_art_zhandou21: '减伤提升',
    txtexile: '放逐',
  },
  purple: {
    txt_mabi: '麻痹',
    txt_xuanyun: '眩晕',
    sys_art_zhandou1: '魅惑',
    sys_art_zhandou19: '沉默',
    txtweak: '虚弱',
    txtredhr: '减伤降低',
    txtredatk: '伤害降低',
    txtlink: '铁索连环',
    txt_conf: '混乱',
    txt_jl: '治疗降低',
    txt_fyz: '压制',
  },
  red: {
    sys_art_zhandou18: '追伤',
    fgunqiely: '溅射',
    sys_art_zhandou9: '破绽',
    txt_bbr: '禁止复活',
    txt_bb: '斩杀',
    txtlinkh: '连环',
    txt_tem: '穿透',
    txt_jjm: '反噬',
  },
  silver: { txtfin: '免疫', txt_empty: '虚无' },
  ink: {},
};

/**
 * Holds picture names, not words: txt_baoji2 shows the same word as txt_baoji1 but stays small.
 */
const LARGE = ['txt_baoji1', 'txt_bb'];

/** The words that pop up over fighters. */
export const floatWords = () =>
  Object.fromEntries(
    (Object.keys(WORDS) as Tone[]).flatMap((tone) =>
      Object.entries(WORDS[tone]).map(([name, text]) => {
        // The tone is lost in the flat record, so a name must be unique across tones. Otherwise
        // the later picture wins.
        return [name, wordArt(text, { tone, size: LARGE.includes(name) ? 34 : 26, face: 'heavy' })];
      }),
    ),
  );
