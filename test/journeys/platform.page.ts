import { GameConfig } from '#framework/config/GameConfig';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { PlatformMgr } from '#platform/PlatformMgr';

export const state = () => Object.values(EStateGroup).find((id) => StateMgr.gInst().isCurState(id));

export const pay = (productId: number) => PlatformMgr.gInst().pay(productId);

export const switchAccount = () => PlatformMgr.gInst().switchAccount();

export const channelId = () => PlatformMgr.gInst().getPlatformLoginData()?.channelId;

export const openUrl = (address: string) => PlatformMgr.gInst().openUrl(address);

export const stored = (...keys: string[]) => keys.map((key) => localStorage.getItem(key));

/** Gives the page the version of an older client. */
export function growOld(): void {
  const config: { forceVer: string } = GameConfig;
  config.forceVer = '1.00.80';
}

/** Makes the server refuse the next login request with this id, by naming a zone and a role that do not exist. */
export function spoilNext(spoiled: 10000 | 10006 | 10007): void {
  const nobody = { zoneid: -1, rid: new int64() };
  const net = NetMgr.gInst();
  const send = net.sendMsg;
  net.sendMsg = (command, ...args) => {
    if (command === spoiled) {
      Object.assign(args[0] ?? {}, nobody);
      net.sendMsg = send;
    }
    return Reflect.apply(send, net, [command, ...args]);
  };
}

/** Ends the connection right after the reply to the next login. */
export function endWithLogin(): void {
  const states = StateMgr.gInst();
  const setState = states.setState;
  states.setState = (state) => {
    states.setState = setState;
    states.setState(state);
    NetMgr.gInst().closeSocket();
  };
}
