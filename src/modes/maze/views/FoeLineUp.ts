/*
 * Shows the heroes of a guard in a fixed grid of slots with the reward row beneath. The slots are
 * created once with the skin and start hidden; `show` then hands each of them its hero and passes
 * the rewards on.
 */
import { EMBATTLE_MAX_COUNT } from '#formation/EmbattleConst';
import { Widget } from '#framework';
import { get20001Data } from '#heroes/roster/heroRecord';
import { HIBarSlot } from '#heroes/widgets/HIBarSlot';
import type { Amount } from '#items/tables';
import { RewardRow } from '#items/widgets/RewardRow';
import type { RecvRecord } from '#net/protocol';
import { defineSkin, heading, repeat, tiles, widget } from '#ui';

const skin = defineSkin(
  'maze/FoeLineUpSk',
  { layout: 'column', gap: 10, height: 540, align: 'center' },
  tiles(
    { columns: 3, gap: 24, lineGap: 8 },
    repeat('item', EMBATTLE_MAX_COUNT, (name) =>
      widget(name, HIBarSlot, { scale: 0.8, visible: false, touchable: false, touchChildren: false }),
    ),
  ),
  heading('', '战胜奖励'),
  widget('rewards', RewardRow),
);

/** The heroes of a guard with their remaining health, and the reward for beating them. */
export class FoeLineUp extends Widget.of(skin) {
  show(heroes: RecvRecord<20206>['enemy_hero_list'], rewards: readonly Amount[]): void {
    // Goes through the slots, not the heroes, so a slot without a hero is updated too, with
    // `undefined`. Heroes beyond `EMBATTLE_MAX_COUNT` get no slot.
    for (const [at, card] of this.parts.item.entries()) {
      const hero = heroes[at];
      card.updateData(hero && { ...get20001Data(hero, false), hpValue: hero.hp, maxHpValue: hero.hp_max });
    }
    this.parts.rewards.show(rewards);
  }
}
