// biome-ignore-all lint/complexity/noThisInStatic: the subclass that was asked is the key
// biome-ignore-all lint/complexity/noStaticOnlyClass: subclasses inherit the static
const instances = new Map<unknown, unknown>();

/** The base of controllers and managers. Each class has one instance for as long as the game runs. */
export class Singleton {
  /** The one instance of this class. The first call creates it. */
  static gInst<Instance>(this: new () => Instance): Instance {
    if (!instances.has(this)) instances.set(this, new this());
    return instances.get(this) as Instance;
  }
}
