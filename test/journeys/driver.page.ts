/** Deliberate faults, one for each check that runs in every journey. */
import { clock, stage, Tween } from '#engine';
import { McAni, ViewMgr, ViewUiBase } from '#framework';
import { registerViews } from '#framework/view/viewRegistry';
import { button, defineSkin, group, label } from '#ui';

const skin = defineSkin(
  'test/Careless',
  label('caption', '', { center: true }),
  button('covered', '确定', { x: 100, y: 100 }),
  group('cover', { width: 720, height: 300, solid: true, touchable: true }),
);

/** A view that closes without the usual clean-up. */
class CarelessUi extends ViewUiBase.of(skin) {
  override destroy(): void {
    this.removeFromParent();
  }
}

let view: CarelessUi;

export function open(): void {
  registerViews({ systemExample: CarelessUi });
  view = ViewMgr.gInst().showView('systemExample') as CarelessUi;
}

export function close(): void {
  ViewMgr.gInst().closeView('systemExample');
}

export function write(text: string): void {
  view.parts.caption.text = text;
}

export function throwInTimer(): void {
  clock.after(0, () => JSON.parse('{'));
}

export function leak(): void {
  stage.on('resize', () => {}, view);
  clock.every(1000, () => {}, view);
  Tween.of(view.parts.caption, { loop: true }).to({ x: 10 }, 1000);
  view.addChild(new McAni('assets/effect/ui/1000082.json', 'assets/effect/ui/1000082.png', 'action'));
}
