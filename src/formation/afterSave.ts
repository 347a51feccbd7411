import { pending, ViewMgr } from '#framework';
import { embattleSecType as Sign } from './EmbattleConst';
import type { AssistChoice } from './records';

type AfterSave = (assist: AssistChoice | undefined) => void;

export const saySaved = () => ViewMgr.gInst().showTips('保存成功');

const forEachRealm = (firstSign: number, action: AfterSave) =>
  Object.fromEntries([0, 1, 2, 3].map((offset) => [firstSign + offset, action]));

/** How the feature that opened a formation gets its turn again once it is saved. Any other sign only says so. */
export const afterSave: Partial<Record<number, AfterSave>> = {
  // The boss challenge starts as the save is sent.
  [Sign.hangup]: () => {},
  [Sign.runningMan]: () => pending.open('DailyDungeonCtrl.inRManFight'),
  ...forEachRealm(Sign.fairyland_wei, () => pending.open('DailyDungeonCtrl.intoFaFight')),
  ...forEachRealm(Sign.singCamp_wei, (_assist) => pending.open('DailyDungeonCtrl.intoScFight')),
  [Sign.guildDungeon]: () => pending.open('GuildCtrl.send18053Msg'),
  [Sign.guildBossJg]: () => pending.open('GldBsCtrl.jgHandler'),
  [Sign.guildBossQd]: () => pending.open('GldBsCtrl.qdHandler'),
  [Sign.gldWr]: () => pending.open('GldWrCtrl.chanllegeHdr'),
  [Sign.actBs]: () => pending.open('ActBsCtrl.send19203'),
  [Sign.hyBoss]: () => pending.open('SwingGiftCtrl.send19314'),
  [Sign.maze]: () => pending.open('MzCtrl.chanllenge'),
  [Sign.qmbg]: () => pending.open('ElrCtrl.chanllenge'),
};
