import { NetMgr } from '#net/NetMgr';
import { ERecruitType } from '#shop/recruit/RecruitConst';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';

/** A free draw whose request is lost on the way. */
export function drawUnheard(): void {
  const net = NetMgr.gInst();
  const { sendMsg } = net;
  net.sendMsg = () => undefined as never;
  RecruitCtrl.gInst().freeRecruit(ERecruitType.war);
  net.sendMsg = sendMsg;
}
