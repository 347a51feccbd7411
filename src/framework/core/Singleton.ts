// biome-ignore-all lint/complexity/noThisInStatic: the subclass that was asked is the key
// biome-ignore-all lint/complexity/noStaticOnlyClass: subclasses inherit the static
const instances = new Map<unknown, unknown>();

/** Base of the controllers and managers, each of which has one instance for the whole run. */
export class Singleton {
  /** The one instance of the class, created on the first call. */
  static gInst<Instance>(this: new () => Instance): Instance {
    if (!instances.has(this)) instances.set(this, new this());
    return instances.get(this) as Instance;
  }
}
