import { clock, host } from '#engine';
import { GameConfig } from '#framework/config/GameConfig';
import { Http } from '#framework/http/Http';
import type { PublisherSettings, ServerEntry } from './replies';

/** How often a request to the publisher is tried. */
export const ATTEMPTS = 3;

export const publisherSettings = (): Partial<PublisherSettings> =>
  GameConfig.gInst().getDynamicValue('publisher') ?? {};

/** Fills the page's own address into an address from the settings. Gives an empty text if the setting is missing. */
export const resolveAddress = (setting = ''): string =>
  setting.replace('{origin}', host.address.origin).replace('{host}', host.address.host);

/** The publisher's host that is told about payments on a server. */
export const payHostOf = (server: ServerEntry): string =>
  resolveAddress(publisherSettings().payHost)
    .replace('{zone}', String(server.zone_id))
    .replace('{platform}', server.platform);

/** The device's time of day in whole Unix seconds. */
export const clientSeconds = (): number => Math.floor(clock.date() / 1000);

export function get(address: string, onReply: (text?: string) => void, onFailure?: () => void): void {
  Http.gInst().httpGet(address, ATTEMPTS, onReply, onFailure);
}
