export function assign<Target extends object, Key extends keyof Target>(
  target: Target,
  values: Pick<Target, Key>,
): Target;
export function assign<Target extends object, Key extends keyof Target>(
  target: Target | undefined,
  values: Pick<Target, Key>,
): Target | undefined;

/** Sets several properties at once, if there is a target. Unlike `Object.assign`, it takes only the target's own, each with its type. */
export function assign<Target extends object>(target: Target | undefined, values: object): Target | undefined {
  return target && Object.assign(target, values);
}
