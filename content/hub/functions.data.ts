/*
 * Lists the features that open as a role gains levels, with the name, blurb and picture that go
 * with them. guide.assets paints one icon per row and guide.tables writes one level-function row,
 * and both number them by position. Inserting or moving a row therefore renumbers the icons and
 * the table rows behind it together.
 */
import { EFunOpenLevel } from '#framework/GlobalConst';
import { HeroConst } from '#heroes/roster/HeroConst';

/**
 * The glyph is the shape name handed to icon() for the unlock's picture. The level also reaches
 * beyond its own row: guide.tables starts a row's level range at the level two rows earlier, so
 * the order counts as much as the value.
 */
type Unlock = [level: number, name: string, txt: string, glyph: string];

/**
 * What the player unlocks at each role level, from the lowest level up. A row's id is its position in this list, from
 * 1.
 */
export const unlocks: Unlock[] = [
  [EFunOpenLevel.quickFight, '快速作战', '立即获得挂机收益', 'horse-head'],
  [EFunOpenLevel.rank, '排行榜', '看看谁是天下第一', 'vertical-banner'],
  [EFunOpenLevel.recommondBattle, '推荐阵容', '看看名将如何搭配', 'spear-hook'],
  [EFunOpenLevel.tie, '铁匠铺', '合成更精良的装备', 'flat-hammer'],
  [EFunOpenLevel.dailyTask, '日常任务', '每日完成，领取赏赐', 'scroll-unfurled'],
  [EFunOpenLevel.arena, '竞技场', '登上擂台，与各路主公一较高下', 'crossed-sabres'],
  [EFunOpenLevel.crossFight, '跨服战场', '四海争雄，战事逐一开启', 'siege-tower'],
  [EFunOpenLevel.taiMiao, '太庙', '献祭闲置武将，换取将魂', 'cauldron'],
  [EFunOpenLevel.lilian, '历练', '挑战副本，获取养成材料', 'mountain-road'],
  [EFunOpenLevel.guild, '军团', '结交盟友，共讨强敌', 'flying-flag'],
  [EFunOpenLevel.jiangjunfu, '将军府', '寻访贤才，置换武将', 'pagoda'],
  [EFunOpenLevel.dgn, '龙脉', '武将共享等级与装备', 'sea-dragon'],
  [EFunOpenLevel.adventure, '探险', '深入山野，寻访奇珍', 'treasure-map'],
  [HeroConst.HSLIKOPLV_SGC, '锦囊', '身怀妙计，临阵制胜', 'swap-bag'],
  [EFunOpenLevel.fairyland, '九州秘境', '探索秘境，夺取宝物', 'cave-entrance'],
  [HeroConst.HSEALOPLV_SGC, '宝器', '佩戴宝器，强化精炼', 'stamper'],
  [EFunOpenLevel.godAnimal, '神器', '上古神器为全军助阵', 'relic-blade'],
  [80, '攻城战', '四方争霸，攻取洛阳', 'siege-ram'],
  [EFunOpenLevel.tactics, '战法', '研习兵书，传授武将', 'handheld-fan'],
  [EFunOpenLevel.singCamp, '四国之路', '率一国武将闯关', 'yin-yang'],
  [HeroConst.YSPAGE_SGC, '玉石', '美玉傍身，属性大增', 'gem-pendant'],
  [HeroConst.HRS_SGC, '战马', '宝马配英雄', 'cloaked-figure-on-horseback'],
];
