import { ViewMgr } from './view/ViewMgr';

/** The controllers and managers that are not built yet. Strike one, and the compiler shows every place to wire. */
export type Unbuilt =
  // warlords tournaments
  'WarlordsCtrl' | 'WarlordsKfCtrl';

type Call = `${Unbuilt}.${string}`;

/** Stands where a call into a feature that is not built yet belongs. */
export const pending = {
  /** For a tap that would open the feature. */
  open(_call: Call): void {
    ViewMgr.gInst().showTips('功能暂未开放');
  },

  /** For a question: gives the answer that holds without the feature. */
  value<Value>(_call: Call, answer: Value): Value {
    return answer;
  },

  /** For a notification that nobody hears yet. */
  tell(_call: Call): void {},
};
