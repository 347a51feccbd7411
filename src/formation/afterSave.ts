import { ViewMgr } from '#framework';
import { Registry } from '#framework/core/Registry';
import type { AssistChoice } from './records';

export const saySaved = () => ViewMgr.gInst().showTips('保存成功');

/**
 * What the feature that opened a formation does once it has been saved, by `embattleSecType`. Without a row the player
 * is just told that it has been saved.
 */
export const afterSave = new Registry<number, (assist: AssistChoice | undefined) => void>('the after-save sign');
