/** The tutorial: its guides in the order in which they follow each other, and what the lantern girl says. */

export interface StepSource {
  /**
   * A key of stories below. If it is set, the step counts as a story and its row can't be skipped.
   */
  story?: number;
  /** What to tap: a view id, a space, and the path of child names. */
  tap?: string;
  /**
   * Goes into the row as story_win, 1 for the city and 2 for the campaign. Every guide sets it on
   * its first step, and 100140 sets it again where its second story moves from the city to the
   * campaign.
   */
  first?: 'city' | 'campaign';
  /**
   * The text shown with a tap. A tap with a bubble becomes step type 2, one without it type 1.
   */
  bubble?: string;
  arrow?: 1 | 2 | 3;
  /**
   * Each guide marks exactly one step with this, and often not the last one. In 100010 it is the
   * free recruitment, with two more taps to follow.
   */
  save?: boolean;
  /**
   * Written as 1 or 0, whereas save is written as 1 or an empty string.
   */
  pause?: boolean;
  /**
   * Matters for taps alone, since story steps are written as unskippable anyway.
   */
  noSkip?: boolean;
  /**
   * Holds no number, because guide.tables hands the voices out in step order. A voiced step added
   * early moves all later ones on by one, and VOICES in guide.assets must grow with it.
   */
  voiced?: boolean;
}

/**
 * Leaves out story and tap, so that a mark can't replace what the step is about. The helpers below
 * merge with Object.assign, whose result goes unchecked here, so this type is what catches a
 * misspelt field.
 */
type Marks = Omit<StepSource, 'story' | 'tap'>;

/**
 * Merges the marks into a new object, so the shared constants below are copied and never changed.
 * If two marks set the same field, the later one wins. For example, tap(building(2), right('…'),
 * noSkip) yields the target ending in func2, the bubble, arrow 2 and noSkip, which becomes an
 * unskippable row of type 2.
 */
const tap = (target: string, ...marks: Marks[]): StepSource => Object.assign({ tap: target }, ...marks);
/**
 * Takes one mark as a required argument, the place for city or campaign. The type accepts any mark
 * there, so a story without a starting place still compiles.
 */
const story = (id: number, first: Marks, ...marks: Marks[]): StepSource =>
  Object.assign({ story: id }, first, ...marks);
/**
 * The three bubble helpers set text and arrow together, so that no bubble goes without its arrow
 * number: 1 for left, 2 for right, 3 for below.
 */
const left = (bubble: string): Marks => ({ bubble, arrow: 1 });
const right = (bubble: string): Marks => ({ bubble, arrow: 2 });
const below = (bubble: string): Marks => ({ bubble, arrow: 3 });
const city: Marks = { first: 'city' };
const campaign: Marks = { first: 'campaign' };
/**
 * These marks are single objects shared by many steps. Merging them is fine, but changing one
 * would change what every later use means.
 */
const save = { save: true };
const pause = { pause: true };
const noSkip = { noSkip: true };
const voiced = { voiced: true };

/**
 * The number is part of the child's name, not an index. As the following steps show, 2 leads to
 * the heroes, 3 to the backpack, 4 to experienceUi, 6 to vipUi and 7 to the campaign's hangupUi.
 */
const tab = (number: number) => `mainUpUi mainDownGroup_funcBtn${number}`;
/**
 * Numbered like the tabs, by child name: 2 is followed by recruitUi, 6 by marketUi, 7 by
 * relicsAdvUi and 10 by arenaUi.
 */
const building = (number: number) => `cityMainUi contentGroup_funcScroll_cityGroup_func${number}`;
const sideButton = (number: number) => `cityMainUi contentGroup_actGroup_act${number}`;
/**
 * Brings a guide that starts in the campaign back to the city, which has to happen before a
 * building or side button can be tapped.
 */
const CITY_TAB = 'mainUpUi mainDownGroup_emptyBtn1';
/**
 * Sits on hangupUi, so a guide that starts in the city taps tab 7 first, as 100050 does, while
 * 100100 starts in the campaign and comes here directly.
 */
const CHALLENGE = 'hangupUi downGroup_challengeBtn';
/**
 * The last step of every guide that uses it. The spelling of the child's name is part of the path
 * and must stay as it is.
 */
const FIGHT = 'embattleUi group_downGroup_chanllageBtn';
/**
 * Needs the hero tab open. The steps after it work on heroMainUi, so it also has to come before
 * LEVEL_UP.
 */
const FIRST_HERO = 'heroSystemUi HeroBagUi_itemGroup_item1';
const LEVEL_UP = 'heroMainUi HeroInfoUi_group_btnGroup';
/**
 * Closes the result of a recruitment; both recruiting guides tap it right after the free button
 * and then leave recruitUi.
 */
const RECRUIT_DONE = 'recruitEffectUi btnGroup_confirmBtn';
/**
 * A shared dialog: it confirms a purchase in the market guide and the hurrying of the dig in the
 * mine guide.
 */
const CONFIRM = 'aletNormalUi group_uiGroup_btnGroup_okBtn';
const REWARD_DONE = 'backpackGetAwardTipsUi uiGroup_guideClose';
/**
 * Reached through tab 4. Guides 100230 and 100221 both pass through here and then part ways.
 */
const TOWER = 'experienceUi RunningManUi_itemGroup';
/**
 * Guide 100250 taps this same spot three times, and what the tap means depends on the state of the
 * mine: open it, hurry the dig, then collect the jade. The steps can't be reordered.
 */
const MINE = 'ysEctUi guideGp_cp30_gp1_gpTch';

/**
 * The place in guideChain decides which guide follows which, while lev is just the level written
 * to the row. The two may disagree: 100260 has level 100 but comes after 100251 with 140. A level
 * below 6 labels the guide as a basic one.
 */
export type GuideSource = [id: number, name: string, lev: number, ...steps: StepSource[]];

// biome-ignore format: one step to a line
export const guideChain: GuideSource[] = [
  [100010, '战将招募', 1,
    story(10001, city, voiced),
    tap(building(2), right('豪杰都在客栈歇脚，快去看看'), noSkip),
    tap('recruitUi bgGroup_freeBtn1', right('头一回招募，分文不取'), save, pause, noSkip),
    tap(RECRUIT_DONE, right('恭喜主公喜得良将！'), noSkip),
    tap('recruitUi retBtn', noSkip)],
  [100020, '战斗一', 1,
    story(10002, city, voiced),
    tap(tab(7)),
    tap(CHALLENGE),
    tap('embattleUi itemGroup_item1', left('点击武将，命他上阵')),
    tap(FIGHT, left('擂鼓，出战！'), save, pause)],
  [100240, '领取通关奖励', 2,
    story(10003, campaign, voiced),
    tap('hangupUi upGroup_guideGroup_bossAwardBtn'),
    tap('hgBossUi gainBtn', left('战利品在此，请主公清点'), save)],
  [100030, '碎片合成', 2,
    story(10004, campaign, voiced),
    tap(tab(3), noSkip),
    tap('backpackSystemUi tabBtn', left('碎片都收在这一页'), noSkip),
    tap('backpackSystemUi DebrisBagUi_itemGroup_item1', right('这位武将的碎片已经集齐'), noSkip),
    tap('backpackDebrisTipsUi uiGroup_btnGroup_hechengBtn', save, pause, noSkip),
    tap(REWARD_DONE, noSkip)],
  [100040, '武将升级一', 2,
    story(10005, city, voiced),
    tap(tab(2)),
    tap(FIRST_HERO),
    tap(LEVEL_UP, left('升级可以提升各项属性'), save),
    tap(LEVEL_UP),
    tap('heroMainUi HeroEquip_tabBtn', left('再给他添些装备')),
    tap('heroMainUi HeroEquip_group_uigroup_putOnBtn'),
    tap('heroMainUi closeBtn', right('装备上身，好不威风！'))],
  [100050, '战斗二', 2,
    story(10006, city, voiced),
    tap(tab(7)),
    tap(CHALLENGE),
    tap('embattleUi itemGroup_item1', right('让新来的武将也上阵')),
    tap(FIGHT, save, pause)],
  [100060, '集市', 2,
    story(10007, campaign, voiced),
    tap(CITY_TAB, right('先回主城')),
    tap(building(6)),
    tap('marketUi itemGroup_item1', below('这件正合用，买下吧')),
    tap(CONFIRM, save),
    tap('marketUi group_backBtn')],
  [100070, '名将招募', 2,
    story(10008, city, voiced),
    tap(building(2), noSkip),
    tap('recruitUi bgGroup_freeBtn3', right('备下厚礼，请名将出山'), save, pause, noSkip),
    tap(RECRUIT_DONE, right('得此一人，胜过千军！'), noSkip),
    tap('recruitUi retBtn', noSkip)],
  [100080, '快速作战', 2,
    story(10009, city, voiced),
    tap(tab(7)),
    tap('hangupUi downGroup_quickBtn', left('兵贵神速，立得挂机收益')),
    tap('hgQuickUi bgGroup_quickBtnGroup', save)],
  [100100, '战斗三', 4,
    story(10011, campaign, voiced),
    tap(CHALLENGE),
    tap('embattleUi itemGroup_item2'),
    tap(FIGHT, save, pause)],
  [100110, 'VIP', 4,
    story(10012, campaign, voiced),
    tap(tab(6), left('朝廷的封赏在这里')),
    tap('vipUi itemGroup_item1', left('先收下这份见面礼'), save),
    tap('vipUi group_guideGroup', left('官阶越高，特权越多')),
    tap('vipUi itemGroup_item2')],
  [100120, '战斗四', 4,
    story(10013, campaign, voiced),
    tap(CHALLENGE, right('乘胜追击！')),
    tap(FIGHT, save, pause)],
  [100130, '武将升级二', 4,
    story(10014, campaign, voiced),
    tap(tab(2)),
    tap(FIRST_HERO),
    tap(LEVEL_UP, left('常来升级，战力才跟得上'), save)],
  [100140, '领取挂机经验', 4,
    story(10015, city, voiced),
    tap(tab(7)),
    tap('hangupUi downGroup_gainHgRect', left('点击收取将士们的战利品'), save, pause),
    story(10016, campaign, voiced),
    tap(CHALLENGE),
    tap(FIGHT)],
  [100150, '日常任务', 6,
    tap('hangupUi upGroup_guideGroup_achieveActBtn', campaign),
    tap('achieveActUi TaskPage_gainBtn', save)],
  [100160, '七天登录', 7,
    tap('cityMainUi contentGroup_upGroup_sevenDays', city),
    tap('sevenLoginUi group_getBtn', save)],
  [100170, '签到', 7,
    tap('cityMainUi contentGroup_upGroup_welfareGroup', city),
    tap('welfareUi SignInUi_itemGroup_item1', save)],
  [100180, '擂台', 8,
    tap(building(10), city),
    tap('arenaUi window_infoGroup_card1_actionBtn', save)],
  [100181, '首充', 10,
    story(10017, city, save, voiced)],
  [100190, '游历', 12,
    story(10020, campaign, voiced),
    tap('hangupUi upGroup_guideGroup_travelGroup'),
    tap('travelUi itemGroup_item1'),
    tap('travelDispatchUi group_oneKeyBtn'),
    tap('travelDispatchUi group_excuteBtn', save)],
  [100200, '日常副本', 15,
    tap(tab(4), city),
    tap('experienceUi DailyDongeon_itemGroup'),
    tap('dailyDungeonSysUi itemGroup_guideGroup_tiaozhanBtn', save)],
  [100230, '过关斩将', 16,
    story(10018, city, voiced),
    tap(tab(4)),
    tap(TOWER),
    tap('runningManUi group_guideClose'),
    tap('runningManChallengeUi group_uiGroup_guideGroup_okBtn'),
    tap(FIGHT, save)],
  [100210, '军团', 18,
    story(10019, city, voiced),
    tap(tab(5), save)],
  [100220, '将军府', 30,
    tap(building(1), city, save),
    tap('generalOfficeSystemUi GeneralOfficeSummonUi_group_btnGroup_item0')],
  [100222, '战法', 95,
    story(10025, city),
    tap(sideButton(9), right('兵书战法都藏在这里')),
    tap('tacMainUi guideGp_guideBtn', left('练出高星武将，便来这里激活'), save)],
  [100221, '四国之路', 100,
    story(10023, city),
    tap(tab(4), save),
    tap(TOWER, right('四国之路由此启程')),
    tap('sCampCopyUi guideGp_cp0_cp14', right('选一国，率本国武将出征'))],
  [100250, '玉石矿场', 125,
    story(10021, city),
    tap(building(7), left('矿场就在城外山中')),
    tap('relicsAdvUi ysGuide_itemGroup'),
    tap(MINE, right('这处矿脉还无人开采')),
    tap('ysEctKcUi guideGp_guideGp2_cp3_c0', right('挑一把矿铲')),
    tap('ysEctKcUi guideGp_guideGp3_cp4', right('这些玉石都可能挖到')),
    tap('ysEctKcUi guideGp_guideGp3_guideBtn', left('开工！'), save),
    tap(MINE, right('等不及的话，可以催工')),
    tap(CONFIRM, below('这一回不用花费')),
    tap(MINE, right('玉石出矿了，快收下'), pause),
    tap(REWARD_DONE, below('记得常来照看矿场'))],
  [100251, '云游天下', 140,
    story(10024, city),
    tap(building(7), left('出了山门便是天下')),
    tap('relicsAdvUi yyGuide_itemGroup'),
    tap('diceUi guideGp_cp21', save)],
  [100260, '龙脉激活', 100,
    story(10022, city),
    tap(sideButton(8), left('龙脉之力，等主公唤醒'), save, noSkip)],
];

// biome-ignore format: one step to a line
/** No guide leads to this one, so only a developer can start it. */
export const retiredGuide: GuideSource = [100090, '膜拜', 4,
  story(10010, campaign),
  tap(CITY_TAB),
  tap(sideButton(3)),
  tap('rankUi group_thisServerRankGroup_content_itemGroup_woshipBtn1', left('每天膜拜还能获得奖励哦~'), save),
  tap('rankUi group_closeBtn')];

/** The lines of each story. Words in 【】 are highlighted. */
export const stories: Record<number, string[]> = {
  10001: [
    '主公可算来了！我叫小灯，是这座戏台的掌灯人。灯一亮，幕上便是整个三国。',
    '如今黄巾四起，天下大乱。要保一方百姓平安，光靠主公一人可不成。',
    '听说【客栈】里来了位壮士，正愁投效无门。我们这就去会会他！',
  ],
  10002: [
    '不好了！探马来报，一股黄巾贼正朝城下杀来。',
    '新来的将军早已摩拳擦掌，正好让他显显身手。',
    '请主公点【征战】，擂鼓出兵！',
  ],
  10003: ['旗开得胜！贼兵丢下辎重，逃得比兔子还快。', '每闯过几关都有【通关奖励】，主公可别忘了领。'],
  10004: [
    '咦，战利品里有些皮影的碎片，眉眼还挺英武。',
    '只要集齐【武将碎片】，小灯就能把它们缀成一员战将。',
    '碎片都收在【背包】里，我们去瞧瞧。',
  ],
  10005: [
    '兵不练不精，将不磨不利。前头的贼将可没那么好对付了。',
    '用铜钱和武将经验给武将【升级】，攻防都会大涨。',
    '再配上一身【装备】，那才叫威风！',
  ],
  10006: ['士别三日，当刮目相看！', '人多力量大，这回把【新武将】也带上阵吧。'],
  10007: ['贼兵一退，城里的商贩也敢开张了。', '【集市】上常有便宜的好东西，去晚了可就没啦。'],
  10008: [
    '主公的威名传开了，连当世名将都慕名而来！',
    '名将心高气傲，须得以厚礼相请。',
    '礼单小灯已经备好，快去【客栈】招募吧。',
  ],
  10009: ['兵法云：兵贵神速。', '用【快速作战】，一眨眼就能拿到一个时辰的战利品，每天还有免费的次数。'],
  10010: ['天下英雄何其多，【排行榜】上见高低。', '去向榜首讨教一番吧，总有一天那位子是主公的。'],
  10011: ['名将在手，还等什么？', '前排挡刀，后排出力。把【名将】排进阵里，再下一城！'],
  10012: ['捷报传到了洛阳，朝廷派人来封赏啦！', '【VIP】官阶越高，特权越多。', '先去把见面礼收下吧。'],
  10013: [
    '再赢一仗就能激活【VIP1】啦！到那时战斗中点左下角，还能【加速】。',
    '贼军阵脚已乱，请主公下令，继续【挑战】！',
  ],
  10014: ['一路打到这里，着实不易！越往前走，贼将可就越强了。', '若是打不过，先回来给武将【升级】，准没错。'],
  10015: [
    '主公在城里歇息的时候，将士们可一刻也没闲着。',
    '哪怕主公不在，他们也会替您攒下【挂机收益】。',
    '我们去前线收一收吧。',
  ],
  10016: [
    '关卡闯得越远，挂机的收益就越丰厚。',
    '招贤、练兵、征战，这出三国大戏怎么唱，全凭主公做主。',
    '小灯就在幕后替您掌着灯。来，趁势再下一城！',
  ],
  10017: ['有位绝世名将，正在城外等一位明主。', '只需一份【首充】的心意，便能请他入帐。'],
  10018: ['昔日关将军千里走单骑，过五关，斩六将。', '【过关斩将】一关难过一关，赏赐也一关厚过一关。', '主公可敢一试？'],
  10019: [
    '一个篱笆三个桩，一个好汉三个帮。',
    '加入【军团】，便能与各路诸侯共讨强敌，同修武艺。',
    '去寻一群意气相投的盟友吧！',
  ],
  10020: ['帐下的武将闲久了，都嚷着要出去走走。', '派他们去【游历】，回来时总会捎些好东西。'],
  10021: [
    '樵夫在城外山中拾到一块美玉！',
    '那里必有【玉石矿场】，玉石可是武将难得的佩饰。',
    '趁别人还没发觉，我们先下手。',
  ],
  10022: [
    '昨夜城下隐有龙吟，司天台说，是地底的【龙脉】快要醒了。',
    '等六名使者练到火候，便可【激活】龙脉，从此一次升级，众将同享。',
    '请主公亲自去看看吧。',
  ],
  10023: ['魏蜀吴群，各有各的英雄路。', '【四国之路】只许同一国的武将出战，正好考校主公的家底。'],
  10024: ['读万卷书，不如行万里路。', '【云游天下】，掷一回骰子走一程，处处都有奇遇。'],
  10025: ['上兵伐谋，光有勇力还不够。', '研习【战法】传授给武将，临阵便多一分胜算。', '兵书已经摆在案头了。'],
};
