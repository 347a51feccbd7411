/*
 * Shows a hero's figure for the developer command `mt`, whose parameter arrives in `setData`. The
 * skill button plays the attack, and the actor's attack-frame callback then sends the skill's
 * effects flying. The origin button places the same effects at their starting points and leaves
 * them there. Both ways go through `placeEffects`, which reads the skill and the facing from the
 * current actor.
 */
import { Tween } from '#engine';
import {
  type AnimationNode,
  calculateLineTime,
  discard,
  discardChildren,
  EResHttpItemType,
  GlobalCtrl,
  type PosData,
  ViewUiBase,
} from '#framework';
import { ATTACK } from '#idle/map/HangupFigure';
import { HangupHeroActor } from '#idle/map/HangupHeroActor';
import { aim, MISSILE_SPEED, startOf } from '#idle/map/Missiles';
import { EMovieClipDir } from '#render/EntityConst';
import { effects } from '#skills/tables';
import { button, defineSkin, group, row, scene } from '#ui';
import { PAINTINGS } from '../../paintings';

/** How far an effect flies, both horizontally and vertically. */
const REACH = 200;
/**
 * The `blend_type` of effects whose colours are added to what lies beneath them.
 */
const ADDITIVE = 2;

const skin = defineSkin(
  'test/HgModelTestSkin',
  scene('', PAINTINGS.booth, { fill: true, solid: true }),
  group(
    'stand',
    { center: true, size: 0, touchable: false },
    group('actorGroup'),
    group('originGroup'),
    group('flyingGroup'),
  ),
  row(
    { centerX: 0, bottom: 200, gap: 16 },
    button('skillBtn', '技能', { tone: 'primary' }),
    button('origBtn', '原点'),
    button('closeBtn', '关闭'),
  ),
);

/** The model viewer. It shows a hero's figure on the map, and the flying effects of a map skill. */
export class HgModelTest extends ViewUiBase.of(skin) {
  /**
   * `GmCtrl.closeUi` closes only views for which this is false, so the viewer goes away together
   * with the developer panel.
   */
  override isMainDown = false;
  private actor: HangupHeroActor | undefined;

  constructor() {
    super();
    const { skillBtn, origBtn, closeBtn } = this.parts;
    this.tap(closeBtn, this.onHide);
    this.tap(skillBtn, () => this.actor?.playSkill(ATTACK, () => this.actor?.halt()));
    this.tap(origBtn, () => {
      for (const { node } of this.placeEffects()) this.parts.originGroup.addChild(node);
    });
  }

  /** `text` is "hero id;facing;direction;skill id". Facing 0 is left. Direction 1 shows the back, 2 the front. */
  setData(text: string): void {
    const { res } = GlobalCtrl.gInst();
    const fields = text.split(';');
    // "1;0;2;3" means hero 1, facing left, seen from the front, with skill 3. The facing is
    // compared as text further down, so anything but "0" faces right.
    const [heroId = 0, , dir, skillId = 0] = fields.map((field) => Number.parseInt(field, 10));
    const model = fields.length === 4 && res.getHangupModelInfos(heroId);
    // Without exactly four fields, or without a model for the hero, the figure shown so far stays
    // as it is.
    if (!model) return;
    this.actor?.destroy();
    const actor = this.parts.actorGroup.addChild(new HangupHeroActor());
    this.actor = actor;
    actor.hangupSkillId = skillId;
    actor.wear(model);
    actor.face({ dir: dir === EMovieClipDir.up ? EMovieClipDir.up : EMovieClipDir.down, isRight: fields[1] !== '0' });
    actor.setAtkFrameCallback(() => this.playSkillEffect());
    // Starts loading the effects now, because `placeEffects` leaves out those that are not ready
    // when the skill is played.
    for (const id of res.getHgSkillFlyEffect(skillId) ?? []) res.isEffectExist(id, true);
  }

  protected override onDestroy(): void {
    this.actor?.destroy();
  }

  private playSkillEffect(): void {
    for (const { node, to } of this.placeEffects()) {
      // The duration is worked out from the path and the missile speed, so the effect flies at the
      // map's pace. The node is discarded on arrival, or each attack would leave its effects in
      // the group.
      Tween.of(this.parts.flyingGroup.addChild(node))
        .to(to, calculateLineTime(node, to, MISSILE_SPEED))
        .call(() => discard(node));
    }
  }

  /**
   * Creates the skill's effects at their starting points, and removes the earlier ones. An effect that has not loaded
   * is left out, and starts loading.
   */
  private placeEffects(): { node: AnimationNode; to: PosData }[] {
    const { actor } = this;
    const { res } = GlobalCtrl.gInst();
    // Only resting effects are removed here. Those in `flyingGroup` finish their flight and are
    // discarded by their own tween.
    discardChildren(this.parts.originGroup);
    if (!actor) return [];
    return (res.getHgSkillFlyEffect(actor.hangupSkillId) ?? []).flatMap((id) => {
      const effect = effects.row(id);
      const node = effect && res.isEffectExist(id, true) && res.getAnimation(effect.ani_id, EResHttpItemType.uiEft);
      // An empty array makes `flatMap` skip this id, while the skill's other effects still appear.
      if (!effect || !node) return [];
      const from = startOf(effect, actor);
      // The target lies diagonally ahead of the figure. From (10, 20), facing right and seen from
      // the front, it is (210, 220), because y grows downwards. Seen from the back, it is (210,
      // -180).
      const to = {
        x: from.x + (actor.dirIsRight() ? REACH : -REACH),
        y: from.y + (actor.getIsFront() ? REACH : -REACH),
      };
      aim(node, effect, from, to);
      if (effect.blend_type === ADDITIVE) node.blendMode = 'add';
      return { node, to };
    });
  }
}
