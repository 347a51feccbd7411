import { ChatChannelName } from '#social/chat/MsgEumn';
import type { ServiceRow } from '../tables';

export const ServiceTabs = { gift: 0, info: 1, contact: 2, community: 3 } as const;

/** The customer service of this distribution channel identifies players by their guid. */
const GUID_CHANNEL = 'qr200260055';

/** The data for a tab of the customer-service window. */
export interface ServiceTab {
  serviceConfig: ServiceRow | null;
  type: number;
  channel: string;
  guid: string;
  zone_name: string;
  name: string;
  accountId: string;
  role_id: number;
}

export const identityLines = ({ zone_name, name, accountId, role_id }: ServiceTab): string[] => [
  `区服名称：${zone_name}`,
  `角色名称：${name}`,
  `账号ID：${accountId}`,
  `角色ID：${role_id}`,
];

/** The official account and the two contact lines of a distribution channel. Empty lines are not shown. */
export function contactLines({ serviceConfig, channel, guid }: ServiceTab, isAllKf: boolean, serviceAccount = '') {
  if (!serviceConfig || !isAllKf) return { official: '', first: '', second: '' };
  const { desc1, desc2, desc3 } = serviceConfig;
  const service = desc2 || `客服官方微信号：${serviceAccount}`;
  const first = channel === GUID_CHANNEL ? `Guid：${guid}` : service;
  return { official: `公众号：${desc1}`, first, second: desc3 };
}

/** The part of a line that its copy button copies. */
export const valueOfLine = (line: string): string => line.split('：')[1] ?? '';

/** A chat message of the reported player. `content` is the raw text with its tokens. */
export interface ChatLine {
  channel: number;
  content: string;
}

export const channelMark = (channel: number): string => `[${ChatChannelName[channel] ?? '聊天'}]`;

/** The text of the ticked messages, to send with a report. */
export const evidenceOf = (name: string, lines: readonly ChatLine[], ticked: ReadonlySet<number>): string =>
  lines
    .map(({ channel, content }, index) => (ticked.has(index) ? `${channelMark(channel)}${name}：${content}\n` : ''))
    .join('');
