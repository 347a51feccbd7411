import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { PlatformMgr } from '#platform/PlatformMgr';

export const state = () => Object.values(EStateGroup).find((id) => StateMgr.gInst().isCurState(id));

export const pay = (productId: number) => PlatformMgr.gInst().pay(productId);

export const switchAccount = () => PlatformMgr.gInst().switchAccount();

export const openUrl = (address: string) => PlatformMgr.gInst().openUrl(address);

export const stored = (...keys: string[]) => keys.map((key) => localStorage.getItem(key));
