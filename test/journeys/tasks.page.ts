import { Item } from '#content/items/items.data';
import { ViewMgr } from '#framework';
import { mapClass } from '#framework/view/viewRegistry';
import { ThresholdPass } from '#kit/pass/ThresholdPass';
import { ThresholdPassUi } from '#kit/pass/ThresholdPassUi';
import { NetMgr } from '#net/NetMgr';
import { AcvCtrl } from '#tasks/AcvCtrl';
import { DAILY_LINKS, LINKS } from '#tasks/links';

interface Link {
  id: number;
  isDaily: boolean;
  route: string;
}

/** The links of all tasks, but only one for each route. */
export function distinctLinks(): Link[] {
  const all = [LINKS, DAILY_LINKS].flatMap((links) =>
    Object.entries(links).map(([id, route]) => ({
      id: Number(id),
      isDaily: links === DAILY_LINKS,
      route: route?.join() ?? '',
    })),
  );
  return all.filter((link) => link.route !== '' && link === all.find(({ route }) => route === link.route));
}

export const follow = ({ id, isDaily }: Link) =>
  isDaily ? AcvCtrl.gInst().taskGoFunc(id) : AcvCtrl.gInst().jumpToFunc(id);

export const closeAll = () => ViewMgr.gInst().closeExceptMainView();

// A pass made for this test, independent of the modes' passes.
const prize = (num: number) => [{ base_id: Item.gold, num }];
const BANNER = 'assets/ui/zhanling/zl_bg_offer3.webp';
const pass: ThresholdPass = new ThresholdPass({
  stepsOf: () => [1, 5, 10, 15, 20, 25, 30].map((need) => ({ need, free: prize(need), advanced: prize(10 * need) })),
  offerOf: () => ({ productId: 1302, banner: BANNER, desc: '解锁进阶奖励', instant: [], later: prize(1060) }),
  claim: (need) => pass.setMarks([{ need, is_reward: 1, is_adv_reward: 0 }]),
});

export function changeTerm(change: { status?: number; is_adv?: number }): void {
  const end_time = NetMgr.gInst().getTime() + 20 * 86_400;
  pass.setTerm({ id: 1, end_time, status: 1, is_adv: 0, points: 12, marks: [], ...change });
}

export function openThresholdPass(): void {
  const look = { title: '段位战令', banner: BANNER, unit: '胜场', timePrefix: '活动剩余：', advanced: '已进阶' };
  mapClass.gzlUi = ThresholdPassUi.bind(undefined, pass, look);
  changeTerm({});
  ViewMgr.gInst().showView('gzlUi');
}
