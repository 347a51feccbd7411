import { assign } from '#engine/assign';
import { ResMgr } from '#framework';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { HangupCtrl } from '#idle/HangupCtrl';
import { chapterOf } from '#idle/stageConfig';
import { type ChapterRow, type StageRow, stages } from '#idle/tables';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import { EntityMgr } from '#render/EntityMgr';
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

/** Changes the client's rows of the current stage; the server keeps its own. */
export function spoil(stage: Partial<StageRow>, chapter: Partial<ChapterRow> = {}): void {
  const stageId = HangupCtrl.gInst().getCurStage();
  assign(stages.row(stageId) ?? {}, stage);
  assign(chapterOf(stageId) ?? {}, chapter);
}

/** Makes the client offer a chapter that the server has not opened. */
export function offerChapter(chapter: number): void {
  Reflect.set(HangupCtrl.gInst(), 'needActiveChapterId', chapter);
  HangupCtrl.gInst().comfirmUpdateChanllageView();
}

export const logOut = (): void => LoginCtrl.gInst().backToLogin();

/** What the alert of the idle cap does. */
export const selectCampaign = () => MainCtrl.gInst().selectMainFunc(funcGroup.fight);
