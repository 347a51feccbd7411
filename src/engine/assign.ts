/** Sets several properties at once. Unlike `Object.assign`, it takes only the target's own, each with its type. */
export const assign = <Target extends object, Key extends keyof Target>(
  target: Target,
  values: Pick<Target, Key>,
): Target => Object.assign(target, values);
