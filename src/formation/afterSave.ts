import { ViewMgr } from '#framework';
import { Registry } from '#framework/core/Registry';
import type { AssistChoice } from './records';

export const saySaved = () => ViewMgr.gInst().showTips('保存成功');

/** By `embattleSecType`: how the feature that opened a formation gets its turn once it is saved. Any other says so. */
export const afterSave = new Registry<number, (assist: AssistChoice | undefined) => void>('the after-save sign');
