/*
 * Shows the target of a fusion on a podium with up to four material slots around it. `show` fills
 * the slots and, after a short pause, has the controller choose material automatically; `refresh`
 * then brings the counts and red dots in line with that choice. When the controller reports a
 * fusion through `EVT7`, copies of the slots burn and fly to the podium. The pending automatic
 * choice and the running effect are the only state kept here.
 */
import { assign } from '#engine/assign';
import { SoundMgr, ViewMgr, Widget } from '#framework';
import { defineSkin, group, label, repeat, roundButton, strip, widget } from '#ui';
import type { MaterialNode } from '../../growth/materials';
import { heroPort } from '../../roster/heroPort';
import { FLIGHT_MS, fly } from '../../widgets/fly';
import { HeroEffect } from '../../widgets/HeroEffect';
import { HeroStarUpItemSlot } from '../../widgets/HeroStarUpItemSlot';
import { Podium } from '../../widgets/Podium';
import type { FuseEntry } from '../HeroFuseConst';
import { HeroFuseCtrl } from '../HeroFuseCtrl';

/**
 * Shared by the slots and their burning copies, so that a copy starts at the size of its slot.
 */
const SLOT_SCALE = 0.72;
const PLACES = [
  { left: 28, top: 22 },
  { right: 28, top: 22 },
  { left: 28, top: 204 },
  { right: 28, top: 204 },
];
/** The pause between the appearance of a fusion target and the automatic choice of its material. */
const AUTO_PUT_MS = 100;
const BURN_MS = 300;

const skin = defineSkin(
  'herofuse/FusionBenchSk',
  widget('podium', Podium, { centerX: 0, bottom: 0, figureScale: 1.5 }),
  repeat('material', PLACES.length, (name, index) =>
    widget(name, HeroStarUpItemSlot, { scale: SLOT_SCALE, ...PLACES[index] }),
  ),
  strip(
    'hintGroup',
    { centerX: 0, bottom: 8, height: 42 },
    label('', '请在下方选择要融合的武将', { style: 'lightAccent' }),
  ),
  roundButton('gthBtn', 'search', { centerX: 140, top: 22 }),
  group('burnGroup', { fill: true, touchable: false }),
);

/** The upper part of the fusion screen in fusion mode: the target, surrounded by its material. */
export class FusionBench extends Widget.of(skin) {
  readonly podium = this.parts.podium;
  private readonly ctrl = HeroFuseCtrl.gInst();
  private cancelAutoPut: (() => void) | undefined;
  private isTween = false;

  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'EVT7', () => {
      // A hidden bench ignores the event, so no effect or sound plays behind another mode.
      if (this.visible) this.burn();
    });
  }

  reset(): void {
    const { material, hintGroup, gthBtn } = this.parts;
    // Stops an automatic choice that is still pending for the previous target, for example when
    // the player switches targets within the 100 ms.
    this.cancelAutoPut?.();
    this.podium.showVacant();
    hintGroup.visible = true;
    for (const part of [...material, gthBtn]) part.visible = false;
  }

  show(target: FuseEntry, nodes: readonly MaterialNode[]): void {
    const { material, hintGroup, gthBtn } = this.parts;
    // Hides every slot first, as the loop below shows only as many as there are nodes. It also
    // cancels the old timer before a new one is set.
    this.reset();
    this.podium.show(target, HeroEffect.entrance);
    hintGroup.visible = false;
    gthBtn.visible = true;
    this.tap(gthBtn, () => heroPort.openTips(target));
    for (const [index, slot] of material.entries()) {
      const node = nodes[index];
      if (!node) break;
      slot.visible = true;
      // The slot opens the choice window for its own node, so the player can change what was
      // chosen automatically.
      slot.updateData(node, () => this.ctrl.opHCUiFun(node));
      slot.setTween();
    }
    this.cancelAutoPut = this.after(AUTO_PUT_MS, () => this.ctrl.autoPut());
  }

  /** Redraws the red dots of the material slots, and how many heroes are chosen for each. */
  refresh(): void {
    const { choice } = this.ctrl;
    if (!choice) return;
    for (const slot of this.parts.material) {
      if (!slot.node) continue;
      slot.setNum(choice.savedFor(slot.node).length, slot.node.num);
      slot.setRed(choice.canFill(slot.node));
    }
  }

  /** Plays the effect of a fusion: copies of the material burn, and fly into the hero. */
  private burn(): void {
    // One effect at a time: the flag is set here and cleared by the timer at the end of this
    // method.
    if (this.isTween) {
      ViewMgr.gInst().showTips('操作过快');
      return;
    }
    this.isTween = true;
    SoundMgr.gInst().playSound('ui/resolve');
    for (const slot of this.parts.material) {
      if (!slot.visible || !slot.node) continue;
      // The slot itself stays in place for the next target, and only the copy flies.
      const copy = assign(new HeroStarUpItemSlot(), { scale: SLOT_SCALE });
      copy.updateData(slot.node);
      // Shows the full count from the node rather than from the choice, where heroes that have
      // been used up no longer count.
      copy.setNum(slot.node.num, slot.node.num);
      copy.playRongHeEffect();
      fly(copy, this.parts.burnGroup, slot, this.podium, { delay: BURN_MS });
    }
    // The copies wait `BURN_MS` before they fly, so the sum is the moment at which they arrive.
    // Only then does the hero play its effect and the next burn become possible.
    this.after(BURN_MS + FLIGHT_MS, () => {
      this.isTween = false;
      this.podium.play(HeroEffect.fused);
    });
  }
}
