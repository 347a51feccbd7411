import { ActivityHubUi, type ActivityTab } from '#activities/kinds/ActivityHubUi';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { MidAutumnActivityPage3 } from '../kitDraw/views/MidAutumnActivityPage3';
import { LUCK_BEAST } from '../luckBeast/PropitiousActivityConst';
import { PropitiousActivityPage1 } from '../luckBeast/views/PropitiousActivityPage1';
import { MidAutumnActivityPage1 } from './MidAutumnActivityPage1';
import { MidAutumnActivityPage6 } from './MidAutumnActivityPage6';
import { MidAutumnActivityPage7 } from './MidAutumnActivityPage7';

const tasks = (id: number) => new MidAutumnActivityPage1(id);
const kitDraw = () => new MidAutumnActivityPage3();
const signIn = (id: number) => new MidAutumnActivityPage7(id);

// biome-ignore format: one tab to a line, in the strip's order
const FESTIVAL_TABS: readonly ActivityTab[] = [
  { id: 18, activity: LUCK_BEAST, caption: '瑞兽良缘', page: () => new PropitiousActivityPage1() },
  { id: 1, activity: 1902, caption: '佳节任务', page: tasks },
  { id: 3, activity: 2002, caption: '东汉秘宝', page: kitDraw },
  { id: 8, activity: 5601, caption: '厉兵秣马', page: () => new MidAutumnActivityPage6() },
  { id: 9, activity: 1801, caption: '佳节签到', page: signIn },
];

// biome-ignore format: one tab to a line, in the strip's order
const LUCK_TABS: readonly ActivityTab[] = [
  { id: 1, activity: 1903, caption: '招财进宝', page: tasks },
  { id: 3, activity: 2003, caption: '东汉秘宝', page: kitDraw },
  { id: 9, activity: 1802, caption: '七日祈福', page: signIn },
];

export class MidAutumnActivityMainUi extends ActivityHubUi {
  constructor() {
    super('佳节庆典', EEnterType.midm, FESTIVAL_TABS);
  }
}

export class PropitiousActivityMainUi extends ActivityHubUi {
  constructor() {
    super('瑞兽呈祥', EEnterType.propi, LUCK_TABS);
  }
}
