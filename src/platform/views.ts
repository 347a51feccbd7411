import { DisconnectUi } from './login/views/DisconnectUi';
import { GgSysUi } from './login/views/GgSysUi';
import { LoginBgUi } from './login/views/LoginBgUi';
import { LoginUi } from './login/views/LoginUi';
import { ReconnectUi } from './login/views/ReconnectUi';
import { SelectServerUi } from './login/views/SelectServerUi';
import { ServerListUi } from './login/views/ServerListUi';
import { UpdateUi } from './update/views/UpdateUi';

/** The view classes of the platform layer, by view id. */
export const platformViews = {
  loginBgUi: LoginBgUi,
  loginUi: LoginUi,
  selectServerUi: SelectServerUi,
  serverListUi: ServerListUi,
  ggSysUi: GgSysUi,
  reconnectUi: ReconnectUi,
  disconnectUi: DisconnectUi,
  updateUi: UpdateUi,
};
