import { ModelBase } from '#framework/core/ModelBase';
import type { LoginEvents } from './LoginConst';
import { nameLists, policies } from './tables';

function anyOf(list = ''): string {
  const entries = list.split(',');
  return entries[Math.floor(Math.random() * entries.length)] ?? '';
}

export class LoginModel extends ModelBase<LoginEvents> {
  /** A random role name: a woman's for sex 0, else a man's. */
  getRandomNamedNodeMap(sex: number): string {
    const lists = nameLists.row(1);
    return anyOf(lists?.surname) + anyOf(sex === 0 ? lists?.woman : lists?.male);
  }

  /** Whether the channel has documents for the player to agree to. */
  isHavePoy(channelId: string): boolean {
    return policies.row(channelId) !== undefined;
  }

  getPoyUrl(channelId: string, isService: boolean): string {
    return policies.row(channelId)?.[isService ? 'ser_regulations' : 'privacy_policy'] ?? '';
  }
}
