import { ComNormalAlertUi } from '#framework/alert/ComNormalAlertUi';
import { LoadUi } from '#framework/state/LoadUi';
import { ViewLoadUi } from '#framework/view/ViewLoadUi';
import { platformViews } from '#platform/views';

/** The views that are needed before the features have loaded. */
export const startViews = {
  ...platformViews,
  loadUi: LoadUi,
  viewLoadUi: ViewLoadUi,
  aletNormalUi: ComNormalAlertUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof startViews> {}
}
