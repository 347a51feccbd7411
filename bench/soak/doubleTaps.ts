/** In the page: checks that the second tap of a double tap does not repeat the first one's request. */
import { RoleCtrl } from '#framework/role/RoleCtrl';
import { NetMgr } from '#net/NetMgr';
import type { SendArgs, SendId } from '#net/protocol';
import { wire } from '#test/support/page/wire';

const RECEIPT = 10012;

/**
 * Commands that the last tap has sent with `sendAgain`. Every tap may send them again, for example to raise another
 * level.
 */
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
  // Let promises continue, as they would between two taps in a browser.
  await Promise.resolve();
  return wire.sent.slice(from).filter((id) => id !== RECEIPT && !counting.has(id));
}

/**
 * Taps twice before the game can read any answer. Returns the commands that both taps have sent, if the second one has
 * changed the save. Asking twice for data changes nothing and is no fault.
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
