/** In the page: the second tap of a double tap must not do again what the first has asked for. */
import { RoleCtrl } from '#framework/role/RoleCtrl';
import { wire } from '#test/support/page/wire';

const RECEIPT = 10012;

async function savedText(): Promise<string> {
  const roleId = RoleCtrl.gInst().getRoleInfo()?.rid.dataNum;
  return roleId ? JSON.stringify(await savedState(roleId)) : '';
}

async function sentBy(tap: () => void): Promise<number[]> {
  const from = wire.sent.length;
  tap();
  // A real tap is a task of its own.
  await Promise.resolve();
  return wire.sent.slice(from).filter((id) => id !== RECEIPT);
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
