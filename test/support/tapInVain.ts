/*
 * Plays a refusal by hand: the request is caught at `NetMgr`, and a reply built from it is sent
 * back with `res` 0. `sendMsg` must already be a mock.
 */
import { expect, vi } from 'vitest';
import { type ViewId, ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { blank } from '#server/core/messages';
import type { TestClient } from './TestClient';

/** Taps a button and has the server refuse its request. Checks that this changes nothing on the screen. */
export async function tapInVain(client: TestClient, view: ViewId, part: string, window = view): Promise<void> {
  // Texts with a clock, such as 12:05, are left out because they may change by themselves.
  const look = () => [client.texts(view).filter((text) => !/\d:\d/.test(text)), client.redTabs(view)];
  const before = look();
  const send = vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  // The count before the tap is the index of the first request that the tap sends.
  const sent = send.mock.calls.length;
  await client.tap(window, part);
  const { openViews } = ViewMgr.gInst();
  const request = send.mock.calls[sent];
  if (!request) throw new Error(`${part} asks for nothing`);
  const [id, record] = request;
  client.act((player) => player.send(id as 19146, { ...blank(id as 19146), ...record, res: 0, msg: '拒绝' }));
  const opened = ViewMgr.gInst().openViews.filter((each) => !openViews.includes(each));
  expect(opened, `${part}, refused`).toEqual([]);
  // This comes after the check for new windows, which it would otherwise hide.
  ViewMgr.gInst().closeExceptPointView(view);
  expect(look(), `${part}, refused`).toEqual(before);
}
