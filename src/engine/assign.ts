export function assign<Target extends object, Key extends keyof Target>(
  target: Target,
  values: Pick<Target, Key>,
): Target;
export function assign<Target extends object, Key extends keyof Target>(
  target: Target | undefined,
  values: Pick<Target, Key>,
): Target | undefined;

/**
 * Sets several properties at once, if there is a target. Unlike `Object.assign`, it accepts only properties that the
 * target has, with values of their types.
 */
export function assign<Target extends object>(target: Target | undefined, values: object): Target | undefined {
  return target && Object.assign(target, values);
}
