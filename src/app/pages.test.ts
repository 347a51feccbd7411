/*
 * Checks that pressing Enter in a form with a single field sends the same request as clicking its
 * button.
 */
import { expect, test } from 'vitest';
import type { ViewId } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { loseNextRequest, requests } from '#test/support/asked';
import { find } from '#test/support/page/find';
import { TestClient } from '#test/support/TestClient';
import type { TextInput } from '#ui';

test('Enter in the only field of a form does the same as its button', async () => {
  const client = await TestClient.veteranAt('changNameUi');
  const forms: [view: ViewId, field: string, button: string, open?: () => void][] = [
    ['guideNameUi', 'cp5', 'cp4'],
    ['changNameUi', 'nameInput', 'okBtn'],
    ['giftExchangeUi', 'codeInput', 'exchangeBtn'],
    ['serviceSettingUi', 'codeInput', 'mainBtn'],
    ['gdCgeNameUi', 'nameInput', 'okBtn'],
    ['hsBNameUi', 'nameInput', 'okBtn', () => HeroCtrl.gInst().schemes.rename(1)],
  ];
  for (const [view, field, button, open] of forms) {
    const fill = async () => {
      await client.show(view);
      // Only for a form that needs more than `show`: the last row starts a rename of scheme 1.
      open?.();
      client.type(view, field, '常山');
    };
    await fill();
    const asked = await client.requestOf(view, button);
    // The form is set up afresh, since the button's request may have changed or closed it.
    await fill();
    // Without this, `calls[0]` would still be the button's request.
    requests().mockClear();
    loseNextRequest();
    (find({ scope: view, path: field }) as TextInput).emit('submit');
    // If neither way sent a request, the comparison alone would find two equal undefined values
    // and pass.
    expect(asked, view).toBeDefined();
    expect(requests().mock.calls[0], view).toEqual(asked);
  }
});
