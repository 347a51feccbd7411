/*
 * Registers the controllers for login, global state, role and red dots, together with two general
 * popups. It has no wiring, since other features listen to these controllers themselves.
 */
import { GlobalCtrl } from '#framework/global/GlobalCtrl';
import { CbAPreUi } from '#framework/popups/CbAPreUi';
import { ETDescUi } from '#framework/popups/ETDescUi';
import { RedCtrl } from '#framework/red/RedCtrl';
import { RoleCtrl } from '#framework/role/RoleCtrl';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import type { Feature } from '../Feature';

const views = {
  comAwardPreUi: CbAPreUi,
  eTDescUi: ETDescUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { LoginCtrl, GlobalCtrl, RoleCtrl, RedCtrl },
  views,
} satisfies Feature;
