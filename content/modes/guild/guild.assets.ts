/*
 * Declares the jobs that paint the pictures of the guild's screens, with their effects and sounds.
 * The exported list holds two picture sheets, a set of single icon files, the large paintings, and
 * then the effects and sounds. The sheet job and the icon job both read CAREERS and EVENTS, so one
 * edit there changes the badges on the sheet and the icon files together. Numbers in the output
 * names come from positions in these tables, which makes the order of the entries part of the
 * result.
 */
import * as fx from '#content/art/effect/index';
import { icon } from '#content/art/icon';
import { job } from '#content/build/assets';
import { poster } from '#content/kit/poster';
import { recipeOf } from '#content/kit/recipeOf';
import { sound } from '#content/sound/record';
import * as art from '#modes/guild/paintings';
import { cityPicture, compound, DENSITY } from './buildings';
import { chest, flag, postBadge, skillWheel } from './emblems';
import * as paint from './scenery';

const RED = '#a82820';
const BLUE = '#27589a';
const GREEN = '#2c8060';
const PURPLE = '#6a3890';
const AMBER = '#b07018';
const TEAL = '#286c78';
const GOLD = '#f6d070';

/** By career: the emblem's name, its colour and its glyph, and the glyphs of the six skills. */
// biome-ignore format: one career to a line
const CAREERS = [
  ['sc', RED, 'crossed-swords', 'spear-hook', 'tiger-head', 'shoulder-armor', 'cloak', 'bullseye', 'fire-dash'],
  ['kz', PURPLE, 'yin-yang', 'lightning-arc', 'lotus', 'armor-vest', 'magic-shield', 'eye-target', 'whirlwind'],
  ['rd', BLUE, 'round-shield', 'barbed-spear', 'bull', 'chest-armor', 'shield-reflect', 'turtle-shell', 'stone-wall'],
  ['fz', GREEN, 'handheld-fan', 'flute', 'peach', 'ginkgo-leaf', 'healing-shield', 'herbs-bundle', 'teapot'],
] as const;

/** The events' glyphs and colours, by event type from 1. */
// biome-ignore format: a table
const EVENTS = [
  ['siege-tower', RED], ['crossed-swords', BLUE], ['gong', AMBER], ['tattered-banner', PURPLE],
  ['incense', GREEN], ['porcelain-vase', TEAL], ['bull', RED],
] as const;

/**
 * The glyph is drawn at the same DENSITY that both sheets are written with, so a badge needs no
 * scaling of its own.
 */
const badge = (glyph: string, medallion: string, size = 80) =>
  icon(glyph, { color: GOLD, medallion, size, density: DENSITY });

/**
 * The same `input` goes to the job and to `make`, so what a painting is made from is also what its
 * job declares. A painting that needs nothing passes null.
 */
const painting = <Input>(file: string, input: Input, make: (input: Input) => ReturnType<typeof paint.hallScene>) =>
  job(`guild/${file}`, input, (out) => out.image(art.sourceOf(file), make(input)));

/**
 * Shared by the final chest and the fires of the cities; the effect for a raised skill does
 * without it. Each city effect is a pair of flames that moves outwards with its index: 42 to
 * either side for the first, 54 for the second.
 */
const LOOP = { frames: 10, rate: 10 };

export default [
  job('guild/sheet', null, (out) => {
    // The keys become the names on the sheet, and their numbers count from 1. The `jt_icon_jisi`
    // badges take the last three entries of EVENTS, so incense, vase and bull become 1, 2 and 3.
    // An event appended to the table would shift all three.
    const pictures = {
      ...compound(),
      ...Object.fromEntries(
        [RED, BLUE, GREEN, PURPLE, AMBER, TEAL].map((color, index) => [`qizhi${index + 1}`, flag(color)]),
      ),
      ...Object.fromEntries(CAREERS.map(([name, color, glyph]) => [`jt_icon_jn${name}`, badge(glyph, color, 140)])),
      ...Object.fromEntries(
        EVENTS.slice(-3).map(([glyph, color], index) => [`jt_icon_jisi${index + 1}`, badge(glyph, color, 104)]),
      ),
      juntuanzhang: postBadge('团长', RED),
      futuanzhang: postBadge('副团长', PURPLE),
      zhanglao: postBadge('长老', BLUE),
      chengyuan: postBadge('团员', '#6a5a48'),
      jt_pic_wheel: skillWheel(),
      jt_icon_mail: badge('tied-scroll', RED),
      jt_icon_active: badge('flying-flag', GREEN, 104),
      jt_icon_award: badge('open-treasure-chest', RED),
      jt_icon_inspire: badge('gong', AMBER),
      jt_icon_rally: badge('hunting-horn', BLUE),
      jt_icon_record: badge('scroll-unfurled', GREEN),
      jt_icon_baoxiang1: chest(RED, 160),
      jt_icon_baoxiang2: icon('open-treasure-chest', { color: '#c8a070', size: 150, density: DENSITY }),
    };
    out.sheet('assets/ui/guild', pictures, { density: DENSITY });
  }),

  job('guild/war sheet', null, (out) => {
    // The chests pair four colours with the names in BOXIC_SGC by position, so that list needs at
    // least four names, in the order of the prize types from 1 to 4.
    const pictures = {
      ...Object.fromEntries([1, 2, 3].map((kind) => [`jt_pic_cheng${kind}`, cityPicture(kind)])),
      ...Object.fromEntries(
        [RED, PURPLE, BLUE, GREEN].map((color, index) => [art.BOXIC_SGC[index], chest(color, 120)]),
      ),
      jt_pic_qi1: flag(BLUE),
      jt_pic_qi2: flag(RED),
    };
    out.sheet('assets/ui/guildWar3', pictures, { density: DENSITY });
  }),

  job('guild/icons', null, (out) => {
    const write = (path: string, glyph: string, medallion: string) =>
      out.image(`assets/icon/${path}.png`, icon(glyph, { color: '#ffe8a8', medallion, size: 128, density: 1 }), {
        indexed: true,
      });
    // The pattern skips the career's name and emblem, which leaves the six skill glyphs. Both
    // indexes start at 0 and the file names at 1: 'lotus' is the second skill of the second career
    // and becomes `guildSkill/2_2`.
    for (const [career, [, color, , ...glyphs]] of CAREERS.entries()) {
      for (const [pos, glyph] of glyphs.entries()) write(`guildSkill/${career + 1}_${pos + 1}`, glyph, color);
    }
    for (const [index, [glyph, color]] of EVENTS.entries()) write(`guildActive/${index + 1}`, glyph, color);
  }),

  painting(art.HALL_SCENE, null, paint.hallScene),
  painting(art.DUNGEON_SCENE, null, () => paint.stageScene('desert', '#3a2a4a')),
  painting(art.BOSS_SCENE, null, () => paint.stageScene('fire', PURPLE)),
  painting(art.CITY_SCENE, null, paint.cityScene),
  painting(art.WAR_MAP, art.CITY_PLACES, paint.warMap),
  painting(art.FETE_BANNER, ['刘备', '张飞', '关羽'].map(recipeOf), paint.feteBanner),
  painting(art.LIST_BANNER, recipeOf('刘备'), (puppet) =>
    poster({
      title: '结义同袍',
      lines: ['习技能　讨强敌', '互赠五星武将碎片'],
      mood: 'spring',
      color: RED,
      puppet,
      emblem: 'flying-flag',
    }),
  ),

  fx.effect(art.GuildEffect.finalChest, [fx.at(0, 36, fx.embers('#ffe070', 84, 80, 12))], LOOP),
  fx.effect(art.GuildEffect.skillUp, [fx.flash('#ffe9a8', 70), fx.shockwave('#ffc838', 80), fx.sparks('#ffc838', 84)]),
  sound(art.GuildSound.rite, 2.6, (tape) => {
    tape.gong(0, 0.8).bell(0.5, 5).bell(0.9, 8, 0.8).flute(0.4, 3, 0.8, 0.6).flute(1.2, 5, 1.2, 0.6);
  }),
  sound(art.GuildSound.skillUp, 1, (tape) => tape.clang(0, 0.5, 1750).sweep(0.08, 3, 8, 0.05, 0.8).bell(0.34, 10)),
  sound(art.GuildSound.war, 2.2, (tape) => {
    // Eight beats, 0.2 apart, run from 0 to 1.4, so the gong on the next line falls together with
    // the last one.
    for (const [beat, size] of [1, 0.6, 0.6, 1, 0.6, 0.6, 1, 1].entries()) tape.drum(beat * 0.2, size, size);
    tape.gong(1.4, 0.5, 0.5).flute(0.8, -2, 1.2, 0.5);
  }),
  ...art.CITY_EFFECTS.map((id, index) =>
    fx.effect(
      id,
      [-1, 1].map((side) => fx.at(side * (42 + 12 * index), 0, fx.flames('#ff7a28', 30, 40 + 6 * index))),
      LOOP,
    ),
  ),
];
