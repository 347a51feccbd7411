import { ViewMgr } from '#framework';
import { Registry } from '#framework/core/Registry';
import type { AssistChoice } from './records';

export const saySaved = () => ViewMgr.gInst().showTips('保存成功');

/**
 * What happens once a formation has been saved, by `embattleSecType`: in most modes, the fight begins. Without an
 * entry, the player is just told that the formation has been saved.
 */
export const afterSave = new Registry<number, (assist: AssistChoice | undefined) => void>('the after-save sign');
