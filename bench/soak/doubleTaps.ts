/** In the page: the second tap of a double tap must not do again what the first has asked for. */
import { RoleCtrl } from '#framework/role/RoleCtrl';
import { NetMgr } from '#net/NetMgr';
import type { SendArgs, SendId } from '#net/protocol';
import { wire } from '#test/support/page/wire';

const RECEIPT = 10012;

/** What the last tap has asked for, if each tap is to count: another level, say. */
const counting = new Set<number>();
const net = NetMgr.gInst();
const sendAgain = net.sendAgain.bind(net);
net.sendAgain = <Id extends SendId>(command: Id, ...record: SendArgs<Id>) => {
  counting.add(command);
  return sendAgain(command, ...record);
};

async function savedText(): Promise<string> {
  const roleId = RoleCtrl.gInst().getRoleInfo()?.rid.dataNum;
  return roleId ? JSON.stringify(await savedState(roleId)) : '';
}

async function sentBy(tap: () => void): Promise<number[]> {
  const from = wire.sent.length;
  counting.clear();
  tap();
  // A real tap is a task of its own.
  await Promise.resolve();
  return wire.sent.slice(from).filter((id) => id !== RECEIPT && !counting.has(id));
}

/**
 * Taps twice before the game can read any answer, and gives the commands that both taps sent, if the second changed the
 * save. To ask twice for different data is no fault.
 */
export async function spentTwice(tap: () => void): Promise<number[]> {
  const first = await sentBy(tap);
  if (first.length > 0) await wire.exchange();
  const repeated = (await sentBy(tap)).filter((id) => first.includes(id));
  if (repeated.length === 0) return [];
  const before = await savedText();
  await wire.exchange();
  return before === (await savedText()) ? [] : repeated;
}
