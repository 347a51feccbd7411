import { expect, test } from 'vitest';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { activityStatus, ViewMgr } from '#framework';
import { promptEntries } from '#hub/city/entries';
import { EPromptType } from '#hub/city/NCityConst';
import { staleRows } from '#test/support/staleRows';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen } from '#test/support/windows';
import { BackpackCtrl } from '../bag/BackpackCtrl';
import { getWays, itemConfigs } from '../tables';
import { EWayType } from '../tips/TipsConst';
import { GetWayCtrl } from './GetWayCtrl';
import { JUMPS } from './jumps';

const shownTexts = (client: TestClient) =>
  ViewMgr.gInst().systemViews.flatMap(({ viewId, visible }) => (viewId && visible ? client.texts('', viewId) : []));

/** A get-way that shares its name with another. */
const IN_THE_MAZE = 10_000;

/** What a player who has followed a get-way of that name finds there. */
// biome-ignore format: a table
const FOUND: Record<string, string> = {
  道具商城: '南北奇货', 将魂商店: '将魂不散', 远征商店: '远征辛苦', 竞技商店: '擂台扬了名', 军团商店: '只认贡献',
  寻宝商店: '压箱底', 战马商店: '好马还得配好料', 攻城商城: '当受上赏', 活动商店: '招贤令',
  集市: '进阶丹', 神兵集市: '专属', 铁匠铺: '一键合成', 太庙: '已放入武将', 铜雀台: '融 合', 武阁: '大师',
  将军府: '招 贤', 武将置换: '置换', 招募: '可得3~5星武将', 征收: '加征商税', 充值: '初出茅庐礼包', VIP特权: '朝廷册封',
  军团副本: '汉室中兴', 军团活跃: '活跃等级', 军团互助: '我的求助', 军团祭祀: '焚香', 军团BOSS: '抢夺记录',
  征战: '104关', 游历: '游历', 铜钱副本: '今日免费次数', 过关斩将: '通关层数', 守卫荆州: '747层', 竞技场: '每日奖励',
  日常任务: '今日活跃', 每日签到: '第7天', 背包: '530', 寻宝: '幸运值', 好友: '友情点', 武将: '上阵', 聊天: '圈子',
  群雄逐鹿: '膜拜', 大汉皇陵: '战力', 九州秘境: '今日免费次数', 搜寻神器: '神器商城', 跨服段位赛: '赛季', 剑门论剑: '我的排名',
  玉石矿场: '特权矿脉', 单骑救主: '第一层', 龙战于野: '每日宝箱', 云游天下: '今日轮次', 龙脉: '龙脉等级', 奇门八卦: '请选择难度',
  限时招募: '次招募', 神器宝阁: '轩辕剑', 蜀道古藏: '终极宝物', 点将台: '心愿武将', 伯乐相马: '战马商店', 天工玉石: '心愿玉石',
  攻城战: '朱雀大营', 攻城战频道: '还没有人说话',
};

/** The same for whoever follows a prompt in the city. */
const PROMPTED: Record<EPromptType, string> = {
  [EPromptType.privateChat]: '还没有私聊的好友',
  [EPromptType.jadeMine]: '特权矿脉',
  [EPromptType.ring]: '我的排名',
  [EPromptType.arena]: '每日奖励',
  [EPromptType.teamArena]: '每日宝箱',
};

test('each get-way and each prompt leads to what it promises', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const ways = getWays.rows().flatMap(({ name, value }) => {
    const found = FOUND[name];
    return found && value !== IN_THE_MAZE ? { name, place: JUMPS[value], found } : [];
  });
  const prompts = Object.entries(PROMPTED).map(([type, found]) => ({
    name: `prompt ${type}`,
    place: promptEntries[Number(type)],
    found,
  }));
  const astray: string[] = [];
  for (const { name, place, found } of [...ways, ...prompts]) {
    await client.visit(place);
    const texts = shownTexts(client);
    if (!texts.some((text) => text.includes(found))) astray.push(`${name}: ${texts.slice(0, 12).join(', ')}`);
    astray.push(...staleRows());
  }
  expect(astray).toEqual([]);

  // The way of the timed activities leads to one that gives the item.
  const runs = (id: number) => CalendarCtrl.gInst().getActivityStatus(id) === activityStatus.open;
  const [key] = Object.entries(getWays.value ?? {}).find(([, { value }]) => JUMPS[value] === 'closed')!;
  const given = itemConfigs
    .rows()
    .find(({ link, events }) => link.includes(',') && link.split(',').includes(key) && events?.some(runs))!;
  for (const each of given.link.split(',')) {
    ViewMgr.gInst().closeAllView();
    GetWayCtrl.gInst().showGetWayUi(given.base_id);
    await client.wait(500);
    await client.tap({ path: 'itemList', text: getWays.row(each)!.name }, 'backpackNormalItemTips');
    expect(isOpen('backpackNormalItemTips'), `${given.name} ${each}`).toBe(false);
  }

  // What is used in one place leads there from the bag.
  const places = new Map(itemConfigs.rows().map(({ openview, base_id }) => [openview, base_id]));
  const ticketsTo = [...places].flatMap(([way, base_id]) => {
    const found = FOUND[getWays.row(way)?.name ?? ''];
    return found ? { base_id, found } : [];
  });
  expect(ticketsTo.length).toBeGreaterThan(2);
  for (const { base_id, found } of ticketsTo.slice(0, 3)) {
    client.command(`获得物品 ${base_id}`);
    ViewMgr.gInst().closeAllView();
    const held = BackpackCtrl.gInst()
      .gBagData()
      .find((entry) => entry.base_id === base_id)!;
    BackpackCtrl.gInst().showItemTips({ ...held, wayType: EWayType.backpack });
    await client.wait(500);
    await client.tap('useBtn', 'backpackNormalItemTips');
    expect(shownTexts(client).join()).toContain(found);
  }
});
