/*
 * Writes the platform's settings as four JSON files in a single build job: dynamic configuration,
 * server list, notices and version manifest. The values come from the settings and notices
 * modules. The object given to the job reaches its callback as `files`, so a new file needs an
 * entry there as well as a line that writes it.
 */
import { job } from '#content/build/assets';
import { FIGHT_SPEEDS } from '#content/fight/speeds';
import type { VersionManifest } from '#platform/update/patchRules';
import { VERSION_MANIFEST } from '#platform/update/UpdateConst';
import { LOCAL_NOTICES, LOCAL_SERVER_LIST, type ServerListReply } from '#platform/web/replies';
import { notices } from './notices';
import { homeServer, packageVersion, platformId, publisher, timeZone } from './settings';

const dynamicConfig = {
  resPath: 'resource/',
  platformEx: platformId,
  publisher,
  bigItemCount: 10,
  bigNameCount: 1,
  serverNameGroup: ['群雄并起', '逐鹿中原', '赤壁烽火', '三分天下'],
  scale1: FIGHT_SPEEDS[1],
  scale5: FIGHT_SPEEDS[2],
  timeZone,
  guide: 1,
};

const serverList: ServerListReply = {
  success: 1,
  message: { is_white: 0, default_zone: homeServer, server_list: [homeServer] },
};

/**
 * All three versions start out equal, because a fresh package has no patch on top of it.
 */
const manifest: VersionManifest = {
  version: packageVersion,
  tasteVersion: packageVersion,
  baseVersion: packageVersion,
};

export default [
  job('platform settings', { dynamicConfig, serverList, notices, manifest }, (out, files) => {
    out.json('config/global/DynamicConfig.json', files.dynamicConfig, { group: 'preload' });
    out.json(LOCAL_SERVER_LIST, files.serverList);
    out.json(LOCAL_NOTICES, files.notices);
    out.json(VERSION_MANIFEST, files.manifest);
  }),
];
