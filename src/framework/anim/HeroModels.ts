import { ECountryType, EFightShowType } from '../ComCt';
import { RES_SGC } from '../GlobalConst';
import type { PosData, RectData } from '../util/TwVector';
import {
  type HeroModelColumns,
  type HeroQualityColumns,
  hangupModels,
  hangupSkills,
  heroLooks,
  heroModels,
  type ModelRow,
  models,
} from './tables';

/** The three files of a skeletal model. */
export interface ModelFiles {
  bonesDataUrl: string;
  texDataUrl: string;
  texUrl: string;
}

export interface ModelResInfo extends ModelFiles {
  /** The name of the armature in the skeleton file. */
  bonesName: string;
}

/** A frame-animated model for the idle map. */
export interface McModelInfo {
  jsonPath: string;
  texPath: string;
  scale: number;
}

/** How far a hit moves a hero, and for how many ms. */
export interface FightShowInfo {
  pixel: number;
  time: number;
}

const SHOW_COLUMNS = {
  [EFightShowType.fly]: 'fly_params',
  [EFightShowType.air]: 'air_params',
  [EFightShowType.die]: 'die_params',
} as const;

const integers = (text: string | undefined): number[] | undefined =>
  text ? text.split(';').map((part) => Number.parseInt(part, 10)) : undefined;

/** The files of a skeletal model, from its path below the model folder. */
export const modelFiles = (path: string): ModelFiles => ({
  bonesDataUrl: `${RES_SGC}${path}_ske.json`,
  texDataUrl: `${RES_SGC}${path}_tex.json`,
  texUrl: `${RES_SGC}${path}_tex.png`,
});

/**
 * Looks up models, effects and skills of heroes in the tables. If a row is missing, the result is empty: nothing
 * throws.
 */
export class HeroModels {
  /** The key of a hero's look. Without a skin, the look changes at 6 and at 10 stars. */
  getHeroSkinId(heroId: number, star: number, skin: number): number {
    if (skin !== 0) return heroId * 100 + 20 + skin;
    return heroId * 100 + 1 + Number(star >= 6) + Number(star >= 10);
  }

  /** The table row of a hero's look. */
  getHeroQaData(heroId: number, star = 5, skin = 0): HeroQualityColumns | undefined {
    return heroLooks.row(this.getHeroSkinId(heroId, star, skin));
  }

  getHeroBaseData(heroId: number): HeroModelColumns | undefined {
    return heroModels.row(heroId);
  }

  getHeroCountry(heroId: number): number {
    return heroModels.row(heroId)?.realm ?? ECountryType.wei;
  }

  getHeroModelId(heroId: number, star = 5, skin = 0): number {
    return this.getHeroQaData(heroId, star, skin)?.modelId ?? 0;
  }

  getModelResPath(modelId: number): ModelResInfo | undefined {
    const model = models.row(modelId);
    return model && { ...modelFiles(model.filePath), bonesName: String(modelId) };
  }

  getHeroModelRes(heroId: number, star = 5, skin = 0): ModelResInfo | undefined {
    return this.getSkinModelRes(this.getHeroSkinId(heroId, star, skin), skin === 0 ? String(heroId) : undefined);
  }

  /**
   * The model for a hero's look. `key` is the look's number from `getHeroSkinId`, which a player's appearance also
   * stores.
   */
  getSkinModelRes(key: number, bonesName?: string): ModelResInfo | undefined {
    const look = heroLooks.row(key);
    const model = look && this.getModelResPath(look.modelId);
    if (model && bonesName) return { ...model, bonesName };
    return model;
  }

  /** The ids of the effects that accompany the model's animation "free". */
  getHeroFreeEftIds(heroId: number, star = 5, skin = 0): string[] | undefined {
    const ids = this.modelOf(heroId, star, skin)?.free_effects;
    return ids ? ids.split(';') : undefined;
  }

  /** The box around the hero's body, relative to the feet. */
  getHeroRect(heroId: number, star: number, skin: number): RectData {
    const [orgX = 0, orgY = 0, width = 0, height = 0] = integers(this.modelOf(heroId, star, skin)?.rect) ?? [];
    return { orgX, orgY, width, height };
  }

  getModelFightShowInfo(heroId: number, star: number, type: EFightShowType): FightShowInfo | undefined {
    const [pixel, time = 0] = integers(this.getHeroQaData(heroId, star)?.[SHOW_COLUMNS[type]]) ?? [];
    return pixel === undefined ? undefined : { pixel, time };
  }

  /** The two models of a hero on the idle map, seen from the front and from the back. */
  getHangupModelInfos(heroId: number): [front: McModelInfo, back: McModelInfo] | undefined {
    const hero = heroModels.row(heroId);
    return hero && this.getMcModelInfos(hero.hangup_modelId);
  }

  getMcModelInfos(hangupModelId: number): [front: McModelInfo, back: McModelInfo] | undefined {
    const row = hangupModels.row(hangupModelId);
    if (!row) return undefined;
    const side = (path: string) => ({
      jsonPath: `${RES_SGC}${path}.json`,
      texPath: `${RES_SGC}${path}.png`,
      scale: row.scale,
    });
    return [side(row.front_path), side(row.back_path)];
  }

  getHeroHangupSkillId(heroId: number): number {
    return heroModels.row(heroId)?.hangup_skill ?? 0;
  }

  /** How the hero's soldiers attack on the idle map: 0 not at all, 1 at close range, 2 from a distance. */
  getHangupLittleAtkType(heroId: number): number {
    return heroModels.row(heroId)?.hangup_atk ?? 0;
  }

  getHangupSkillDistance(skillId: number): number {
    return hangupSkills.row(skillId)?.distance ?? 0;
  }

  /** The missile effects of an idle-map skill. */
  getHgSkillFlyEffect(skillId: number): number[] | undefined {
    return integers(hangupSkills.row(skillId)?.fly_effect);
  }

  /** How far the effect of an idle-map skill is shifted when it is cast downwards. */
  getHgSkillDownDifferPos(skillId: number): PosData | undefined {
    const [x, y = 0] = integers(hangupSkills.row(skillId)?.down_fix_pos) ?? [];
    return x === undefined ? undefined : { x, y };
  }

  private modelOf(heroId: number, star: number, skin: number): ModelRow | undefined {
    return models.row(this.getHeroModelId(heroId, star, skin));
  }
}
