import { gLang } from '#framework/config/language';
import { GlobalParam, globalParam } from '#framework/global/tables';
import type { RecvRecord } from '#net/protocol';
import { colorName } from '../equipment/pieces';
import { TREASURE_POSITIONS } from '../equipment/slots';
import type { HeroData } from '../roster/HeroData';
import { capOf, colorOf, levelOf, Track } from '../treasure/growth';
import { weaponLevel } from '../weapon/weaponRules';
import { NotShared } from './DgnConst';

export type VeinRecord = RecvRecord<12601>;

/** What the envoys share. Whatever isn't shared is undefined. */
export interface DgnShareDt {
  /** The colour and star of the shared equipment, such as "红色2". */
  grade?: string;
  weaponLev?: number;
  sealLev?: number;
  destiny?: readonly { color: number; lev: number }[];
}

/** Compares one value of a hero outside the vein and inside it. */
export interface Comparison {
  title: string;
  outside: string;
  inside: string;
}

type ShareFields = Omit<VeinRecord, Exclude<keyof VeinRecord, keyof RecvRecord<12606>>>;

export const shareOf = (record: ShareFields, weaponLev: number): DgnShareDt => ({
  grade: record.share_eqm_status === 1 ? colorName(record.eqm_color) + record.eqm_star : undefined,
  weaponLev: record.share_weapon_status === 1 ? weaponLev : undefined,
  sealLev: record.share_seal_lev_status === 1 ? record.seal_lev : undefined,
  destiny: record.share_destiny_status === 1 ? record.destiny_lev_list : undefined,
});

/**
 * Whether the player's level is high enough to see the treasure levels that the vein shares and, as a second value, the
 * destiny levels.
 */
const gatesAt = (roleLevel: number) =>
  [GlobalParam.shareTreasureLevel, GlobalParam.shareDestinyLevel].map((gate) => roleLevel >= (globalParam(gate) ?? 0));

const levelText = (lev: number | string | undefined) => (lev === undefined ? undefined : gLang(8535, lev));
const gradeText = ({ grade }: DgnShareDt) => grade && gLang(8534, grade);

/** What the vein shares while an envoy keeps its seat. `none` is the text for what isn't shared. */
export function envoyComparison(share: DgnShareDt, roleLevel: number, none: string): Comparison[] {
  const [strengthens, destines] = gatesAt(roleLevel);
  const line = (title: number, inside = none) => ({ title: gLang(title), outside: gLang(8545), inside });
  return [
    line(8542, gradeText(share)),
    line(8543, levelText(share.weaponLev)),
    ...(strengthens ? [line(8555, levelText(share.sealLev))] : []),
    ...(destines ? [line(8556, share.destiny && gLang(8562))] : []),
  ];
}

/** What a hero who isn't an envoy has without the vein, and with its help. */
export function receiverComparison(hero: HeroData, share: DgnShareDt, roleLevel: number, none: string): Comparison[] {
  const [strengthens, destines] = gatesAt(roleLevel);
  const line = (title: string, outside = gLang(8544), inside = none) => ({ title, outside, inside });
  const levels = (title: string, own: number | undefined, lent = 0, prefix = '') =>
    own === undefined ? line(title) : line(title, levelText(prefix + own), levelText(prefix + Math.max(own, lent)));
  const [weapon] = hero.weapon_list;
  const treasureLines = TREASURE_POSITIONS.flatMap((pos) => {
    const treasure = hero.seal_list.find((each) => each.pos === pos);
    const place = gLang(pos === 1 ? 8553 : 8554);
    const kind = treasure?.base_id ?? 0;
    const sealLev = Math.min(share.sealLev ?? 0, capOf(kind, Track.strengthen));
    const destinyLev = share.destiny?.findLast(({ color }) => color === colorOf(kind))?.lev;
    return [
      ...(strengthens ? [levels(place + gLang(8551), treasure && levelOf(treasure, Track.strengthen), sealLev)] : []),
      ...(destines
        ? [
            levels(
              place + gLang(8552),
              treasure && levelOf(treasure, Track.destiny),
              destinyLev,
              colorName(colorOf(kind)),
            ),
          ]
        : []),
    ];
  });
  return [
    hero.eqm_list.length > 0
      ? line(gLang(8540), gLang(8550), gLang(8550))
      : line(gLang(8540), undefined, gradeText(share)),
    levels(gLang(8541), weapon && weaponLevel(weapon), share.weaponLev),
    ...treasureLines,
  ];
}

/** The lines of the share summary, as markup. `envoy` looks up the hero from whom a shared value comes. */
export function summaryLines(
  record: VeinRecord,
  share: DgnShareDt,
  roleLevel: number,
  envoy: (id: number) => { name: string; lev: number } | undefined,
): string[] {
  const [strengthens, destines] = gatesAt(roleLevel);
  const line = (head: number, value: string | undefined, heroId: number, reason: number, lacking: number) => {
    const { name = '', lev = '' } = envoy(heroId) ?? {};
    return (
      gLang(head) + (value ? gLang(8517, value, name, lev) : gLang(reason === NotShared.gearMissing ? lacking : 8518))
    );
  };
  const destiny = share.destiny?.map(({ color, lev }) => `${colorName(color)}${lev}级`).join('');
  return [
    line(8515, gradeText(share), record.eqm_hero_id, record.reason, 8537),
    line(8516, levelText(share.weaponLev), record.weapon_hero_id, record.reason2, 8538),
    ...(strengthens ? [line(8557, levelText(share.sealLev), record.seal_hero_id, record.reason3, 8559)] : []),
    ...(destines ? [line(8558, destiny, record.destiny_hero_id, record.reason4, 8559)] : []),
  ];
}
