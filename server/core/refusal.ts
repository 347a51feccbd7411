/** Thrown by `refuse`; the message is what the player reads. */
export class Refusal extends Error {}

/** Ends the request: all that it changed or sent is undone, and the player gets its failure reply with `reason`. */
export function refuse(reason: string): never {
  throw new Refusal(reason);
}

/** A count from a request or a developer command; anything but a whole number in the range is refused. */
export function wholeNumber(value: number | string | undefined, min: number, max = 2 ** 31 - 1): number {
  const number = Number(value);
  return Number.isInteger(number) && number >= min && number <= max ? number : refuse('参数错误');
}

/** The reply of a request that has gone well. */
export const DONE = { res: 1, msg: '' };
