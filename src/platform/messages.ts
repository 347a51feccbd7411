import type { PatchItem } from './update/patchRules';

/** The account with which the platform has logged in. */
export interface LoginMsgData {
  isSuccess?: boolean;
  uid: string;
  channelId: string;
  token?: string;
  sign?: string;
  timestamp?: number;
  sdkUid?: string;
}

export interface DeviceInfo {
  channelId: string;
  /** The device id. */
  deviceNum?: string;
  deviceType?: string;
  deviceOS?: string;
  /** The mobile network's operator. */
  telephoneNet?: string;
  /** The type of the network connection. */
  connectWay?: string;
  /** The screen resolution. */
  stageSize?: string;
  ipAddress?: string;
  packageName?: string;
}

/** What the platform is told about a role. */
export interface RoleReportInfo {
  serverId: string;
  serverName: string;
  roleId: string;
  roleName: string;
  roleLv: string;
  /** Unix seconds. */
  roleCreateTime: number;
  roleVip: string;
}

/** The role that pays. Name, level and VIP level are missing until the role's record has arrived. */
export interface PayRoleInfo {
  serverId: string;
  serverName: string;
  roleId: string;
  payUrl: string;
  roleName?: string;
  roleLv?: number;
  roleVip?: string;
}

export interface RoleFields {
  serverID: string;
  serverName: string;
  roleID: string;
  roleName?: string;
  roleLevel?: string | number;
}

export interface PayFields extends RoleFields {
  productId: string;
  productName: string;
  productDesc: string;
  price: number;
  vip?: string;
  payUrl?: string;
  extension?: string;
}

/** A message from the game to the native shell. */
export type NativeRequest =
  | { evtName: 'login' | 'logout' | 'switchAccount' | 'quit' | 'gameQuit' }
  | { evtName: 'activeDevice' | 'deviceInfo' | 'hairSize' | 'clearDir' }
  | ({ evtName: 'pay' } & PayFields)
  | ({
      evtName: 'submitRoleInfo';
      dataType: string | number;
      vipLevel: string;
      roleCTime: string | number;
    } & RoleFields)
  | { evtName: 'updateZip'; updateInfo: PatchItem[]; patchUrl: string }
  | { evtName: 'switchClient'; isNormalVer: boolean }
  | { evtName: 'otherInfo'; itemName: string; content?: string };

/** A message from the native shell to the game. */
export type NativeAnswer =
  | ({ evtName: 'login' | 'switchAccount' } & LoginMsgData)
  | { evtName: 'outSwitch' | 'logout' | 'quit' | 'homeBack' | 'pay' | 'switchClient' }
  | ({ evtName: 'activeDevice' | 'deviceInfo' } & DeviceInfo)
  | { evtName: 'hairSize'; height?: number; isNormal: boolean }
  | { evtName: 'updateZip'; code: number; params?: string }
  | { evtName: 'clearDir'; isSuccess: boolean; isReload?: boolean }
  | { evtName: 'sendGuid'; guidId: string };
