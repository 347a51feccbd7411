import { type DisplayEvents, type DisplayObject, type EventArgs, GREY_MATRIX, Matrix } from '#engine';
import { SoundMgr } from '../sound/SoundMgr';

/** The sounds of a press: `voice1` for buttons, the softer `voice2` for tabs and cards. */
export const EBtnSoundType = { voice1: 'ui/btnclick', voice2: 'ui/viewclick', none: '' } as const;
export type EBtnSoundType = (typeof EBtnSoundType)[keyof typeof EBtnSoundType];

/** The scale, while pressed, of things that shrink under the finger. */
export const scaleValue = 0.95;

const RELEASES = ['touchEnd', 'touchCancel', 'releaseOutside'] as const;

const pressEffects = new WeakMap<DisplayObject, object>();
const listeners = new WeakMap<DisplayObject, Map<keyof DisplayEvents, () => void>>();

/**
 * Adds the press effect: while the player presses the target, it is scaled about its centre. Its own scale, position
 * and layout don't change.
 */
export function rUiClkEft(target: DisplayObject, scale = 1.1, sound: EBtnSoundType = EBtnSoundType.voice1): void {
  uRUiClkEft(target);
  const effect = {};
  pressEffects.set(target, effect);
  const release = () => {
    target.matrix = undefined;
  };
  const press = () => {
    release();
    // Add these listeners only now: most things that can be pressed never are.
    for (const type of RELEASES) target.on(type, release, effect);
    const { x, y, width, height } = target.getBounds();
    const centerX = x + width / 2;
    const centerY = y + height / 2;
    const aboutCenter = new Matrix();
    aboutCenter.setPose(centerX, centerY, 0, scale, scale, centerX, centerY);
    target.matrix = new Matrix().setProduct(target.localMatrix, aboutCenter);
    if (sound) SoundMgr.gInst().playSound(sound);
  };
  target.on('touchBegin', press, effect);
}

/** Removes the press effect. */
export function uRUiClkEft(target: DisplayObject): void {
  const effect = pressEffects.get(target);
  if (!effect) return;
  pressEffects.delete(target);
  target.offOwner(effect);
  target.matrix = undefined;
}

/** Adds a listener to the target. It replaces the one that an earlier call has added for the same event. */
export function addEvtLit<Type extends keyof DisplayEvents>(
  target: DisplayObject,
  type: Type,
  handler: (...args: EventArgs<DisplayEvents[Type]>) => unknown,
  owner?: object,
): void {
  const removers = listeners.get(target) ?? new Map<keyof DisplayEvents, () => void>();
  listeners.set(target, removers);
  removers.get(type)?.();
  removers.set(type, () => target.off(type, handler, owner));
  target.on(type, handler, owner);
}

/** Removes every listener that `addEvtLit` put on the target. */
export function remEvtLit(target: DisplayObject): void {
  for (const remove of listeners.get(target)?.values() ?? []) remove();
  listeners.delete(target);
}

/** Greys the target out. With `normal`, it gets its colours back. It takes taps either way. */
export function setComponentGray(target: DisplayObject, normal: boolean): void {
  target.colorMatrix = normal ? undefined : GREY_MATRIX;
}
