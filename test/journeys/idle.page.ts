import { clock } from '#engine';
import { ResMgr, ViewMgr } from '#framework';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { EntityMgr } from '#idle/EntityMgr';
import { HangupCtrl } from '#idle/HangupCtrl';
import { chapterOf } from '#idle/stageConfig';
import { type ChapterRow, type StageRow, stages } from '#idle/tables';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import { TILE_FOLDER } from '#render/map/mapFile';

export function mapState() {
  const { formation, enemy, isNormalHging } = EntityMgr.gInst().idle;
  const tiles = [...ResMgr.gInst().usage().remote].filter(([path, uses]) => path.includes(TILE_FOLDER) && uses > 0);
  return {
    at: formation.getCurPos(),
    isWalking: isNormalHging,
    heroes: formation.members.map(({ baseId }) => baseId),
    enemies: enemy.members.map(({ baseId }) => baseId),
    tiles: tiles.map(([path]) => path.slice(path.indexOf(TILE_FOLDER) + TILE_FOLDER.length)),
  };
}

/** Changes the client's rows of the current stage, while the server keeps its own. */
export function spoil(stage: Partial<StageRow>, chapter: Partial<ChapterRow> = {}): void {
  const stageId = HangupCtrl.gInst().getCurStage();
  Object.assign(stages.row(stageId) ?? {}, stage);
  Object.assign(chapterOf(stageId) ?? {}, chapter);
}

/** Makes the client offer a chapter that the server has not opened. */
export function offerChapter(chapter: number): void {
  Reflect.set(HangupCtrl.gInst(), 'needActiveChapterId', chapter);
  HangupCtrl.gInst().comfirmUpdateChanllageView();
}

let told = new Set<string>();
let places = new Set<string>();

/**
 * From now until the next fight has ended, records every stage and level that the screen shows, and where the formation
 * stands while the campaign's screen is hidden and the fight hasn't come yet.
 */
export function noteStanding(): void {
  told = new Set();
  places = new Set();
  let hasBegun = false;
  const look = () => {
    const isFighting = EntityMgr.gInst().getIsFighting();
    if (hasBegun && !isFighting) {
      clock.removeTick(look);
      return;
    }
    hasBegun ||= isFighting;
    if (!hasBegun && !ViewMgr.gInst().getViewByName('hangupUi')?.isShown)
      places.add(JSON.stringify(EntityMgr.gInst().idle.formation.getCurPos()));
    const labels = [
      ViewMgr.gInst().getViewByName('hangupUi')?.parts.stageName,
      ViewMgr.gInst().getViewByName('mainUpUi')?.parts.levLabel,
    ];
    for (const label of labels) if (label?.isShown) told.add(label.text);
  };
  clock.addTick(look);
}

export const standingTold = () => [...told].sort();

export const countPlaces = () => places.size;

export const logOut = (): void => LoginCtrl.gInst().backToLogin();

/** Goes to the campaign, as the question about full gains does. */
export const selectCampaign = () => MainCtrl.gInst().selectMainFunc(funcGroup.fight);
