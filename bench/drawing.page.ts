/** Counts the calls to the browser's drawing functions. */
const nothing = { drawCalls: 0, textsDrawn: 0, texturesFilled: 0 };

let counts = { ...nothing };

/**
 * Wraps the matching methods on the prototype, so calls through any context are counted, and
 * passes on `this`, the arguments and the result.
 */
function count(kind: keyof typeof counts, prototype: object, names: RegExp): void {
  // Descriptors avoid reading getters such as `canvas`, which throw on the prototype itself. They
  // have no `value`, so they are skipped.
  for (const [name, { value: method }] of Object.entries(Object.getOwnPropertyDescriptors(prototype))) {
    if (typeof method !== 'function' || !names.test(name)) continue;
    Reflect.set(prototype, name, function (this: object, ...args: unknown[]) {
      counts[kind]++;
      return method.apply(this, args);
    });
  }
}

count('drawCalls', WebGL2RenderingContext.prototype, /^draw(Elements|Arrays)/);
count('texturesFilled', WebGL2RenderingContext.prototype, /^tex(Sub)?Image2D$/);
count('textsDrawn', CanvasRenderingContext2D.prototype, /^(fill|stroke)Text$/);

/** Returns the counts since the last call. */
export function take(): typeof counts {
  // The caller keeps the old object, and later calls count in the new one.
  const taken = counts;
  counts = { ...nothing };
  return taken;
}
