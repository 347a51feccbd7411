/** Thrown by `refuse`; the message is what the player reads. */
export class Refusal extends Error {}

/** Ends the request. Everything that it changed or sent is undone, and the player is told the `reason`. */
export function refuse(reason: string): never {
  throw new Refusal(reason);
}

/** Reads a count from a request or a developer command. Refuses anything but a whole number from `min` to `max`. */
export function wholeNumber(value: number | string | undefined, min: number, max = 2 ** 31 - 1): number {
  const number = Number(value);
  return Number.isInteger(number) && number >= min && number <= max ? number : refuse('参数错误');
}

/** The result fields of a successful reply. */
export const DONE = { res: 1, msg: '' };
