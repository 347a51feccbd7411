import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { EFinghtExchangType, ERoundFightType, ChangeKey as Key } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import type { FightRecord } from '#fight/record';
import { GameConfig, ViewMgr } from '#framework';
import { EntityMgr } from '#idle/EntityMgr';
import { Notice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { int64 } from '#net/protocol';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import { cast, recordOf, skillOf } from '#test/support/fightRecords';

const counts = { add_anger: 4, dec_anger: 0, star: 5, lev: 60 };

/** Plays a short fight as if the server had sent it, with changes that the local simulator never makes. */
export function receive(type: keyof typeof ERoundFightType, more?: Partial<FightRecord>): void {
  const record = recordOf(
    [
      cast('L1', skillOf('L1'), {
        R1: [
          [Key.unyield, 1],
          [Key.criticalBlow, -1200],
        ],
        R2: [[Key.lightningMark, 1]],
      }),
      cast('R3', skillOf('R3'), {
        L2: [
          [Key.piercingBlow, -300],
          [Key.anger, -1],
        ],
        R3: [[Key.setShield, 400]],
      }),
      cast('L2', skillOf('L2', true), { R2: [[Key.lightningStrike, -600]], R3: [[Key.execute, -10]] }),
    ],
    { type: ERoundFightType[type], scene_id: 9, ...more },
  );
  for (const { group, hero_list } of record.role_list) {
    for (const hero of hero_list) {
      const deeds = { total_dmg: 300 * hero.pos, total_heal: 0, palsy_count: 1, stun_count: 2, silence_count: 3 };
      record.hero_stat.push({ ...hero, ...counts, ...deeds, group, is_die: 0 });
      assign(hero, { sworn: Number(hero.pos === 1), wake_lev: Number(hero.pos === 2), anger: hero.pos * 2 });
    }
  }
  const artifact = { base_id: Item.growthPill, name: '青釭剑', group: 1, color: 4, change_lev: 0 };
  record.ga_stat.push({ ...counts, ...artifact, exile_count: 0, light_count: 0, kill_count: 0 });
  // Announces the fight, as the feature that asks for one does.
  FightCtrl.gInst().expectFight();
  FightCtrl.gInst().recvFightFrame(record);
}

export const holdRewards = (ids: number[]) =>
  BackpackCtrl.gInst().rewards.route({ notice_type: Notice.fight, list: ids.map((base_id) => ({ base_id, num: 8 })) });

export const tellBossScore = () =>
  FightCtrl.gInst().sendEvent('SET_FIGHT_EXCHANG_TYPE', EFinghtExchangType.guildJg, { value1: 128_400, value2: 96 });

export const lookRecord = (id: number) => FightCtrl.gInst().lookRecord(int64.from(id));
export const askStatistics = (id: number) => FightCtrl.gInst().sd14013(int64.from(id));
export const logOut = () => LoginCtrl.gInst().backToLogin();

export const state = () => ({
  isShown: EntityMgr.gInst().replay.layer.visible,
  heroes: EntityMgr.gInst().replay.field.fighters.heroes.size,
  holdsRecord: FightCtrl.gInst().record !== undefined,
  speed: GameConfig.globalSpeed,
});

const openViews = () => ViewMgr.gInst().systemViews.flatMap(({ visible, viewId }) => (visible && viewId ? viewId : []));

/** Ends the running fight. Returns the views that are open then. */
function endFight(): string {
  const during = openViews().join(' ');
  EntityMgr.gInst().replay.fightPass(true);
  return during === 'mainUpUi' ? openViews().join(' ') : `the fight was covered by ${during}`;
}

/** Plays a fight, and its record twice more. Returns the views that are open after each, and closes them. */
export function watchThrice(type: keyof typeof ERoundFightType, more: Partial<FightRecord>): string[] {
  const before = openViews();
  receive(type, more);
  const ends = [endFight()];
  while (ends.length < 3) {
    FightCtrl.gInst().replayCurRoundFight();
    ends.push(endFight());
  }
  for (const id of openViews()) if (!before.includes(id)) ViewMgr.gInst().closeView(id);
  return ends;
}
