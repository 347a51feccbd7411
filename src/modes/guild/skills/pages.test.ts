/*
 * Drives the skill screens through a test client: it taps buttons, feeds in changed replies and
 * compares the texts, pictures and dots with what the player should see. The tests cover separate
 * careers and resets, the price and gain of each level, and the skill line on a hero's attribute
 * screen.
 */
import { expect, test } from 'vitest';
import { heroPort } from '#heroes/roster/heroPort';
import { BASE_ID_CONTRIBUTION } from '#items/PropsConst';
import { openHero } from '#test/support/heroes';
import { dull } from '#test/support/looks';
import { pictureOf, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { resetPrice } from '../GuildConst';

test('军团技能: each career learns skills of its own, and says what a reset gives back', async () => {
  const view = 'gdSkillUi';
  const client = await TestClient.veteranAt(view);
  // Switches to the career's tab before reading, so each call also puts out that career's dot.
  const total = async (career: string) => {
    await client.tap(view, { path: 'tabs', text: career });
    return client.texts(view, 'totalLab').join();
  };
  const dots = () => shown(view, ...[1, 2, 3, 4].map((tab) => `tabs_tab${tab}_redDot`));
  // The screen opens on the first career, whose dot is therefore out already.
  expect(dots()).toEqual([2, 3, 4].map((tab) => `tabs_tab${tab}_redDot`));
  expect(await total('肉盾')).toBe('技能总等级：0');
  expect(dots()).toHaveLength(2);
  expect([shown(view, 'resetBtn'), pictureOf(view, 'emblem')]).toEqual([[], 'jt_icon_jnrd']);
  for (const _ of [1, 2]) await client.tap(view, 'upBtn');
  await client.tap(view, 'resetBtn');
  expect(client.texts('gdSkReUi', 'refund')).toContain('40');
  await client.tap('gdSkReUi', 'closeBtn');
  expect([await total('输出'), await total('肉盾')]).toEqual(['技能总等级：0', '技能总等级：2']);
  expect([1, 3].map((career) => heroPort.guildSkillLevel(career))).toEqual([0, 2]);
  // Makes the reset count 1, so that the dialog opened next must price a second reset at a total
  // level of 2.
  await client.hearChanged(18030, { reset_count: 1 });
  await client.tap(view, 'resetBtn');
  for (const words of [`${resetPrice(1, 2)}元宝`, '肉盾'])
    expect(client.texts('gdSkReUi', 'descLab').join()).toContain(words);
  await client.tap('gdSkReUi', 'okBtn');
  expect(client.texts(view, 'totalLab')).toEqual(['技能总等级：0']);
  // The reset has returned the contribution, so the dots light again.
  expect(dots()).toEqual([1, 2, 4].map((tab) => `tabs_tab${tab}_redDot`));
});

test('军团技能: the next level costs what the screen says, and adds what it says', async () => {
  const view = 'gdSkillUi';
  const client = await TestClient.veteranAt(view);
  const { player } = client;
  const amounts = () => [player.role.coin, player.owned(BASE_ID_CONTRIBUTION)];
  // Twelve upgrades are two full rounds over the six positions, which leaves every skill at level
  // 2.
  for (let level = 0; level < 12; level++) {
    // The price is the part after the last slash in the cost text.
    const price = [1, 2].map((at) => Number(client.texts(view, `cost${at}`).join('').split('/').at(-1)));
    const before = amounts();
    await client.tap(view, 'upBtn');
    // The amounts are listed as coins, then contribution, in the same order as the two cost
    // widgets.
    expect(amounts().map((left, at) => Number(before[at]) - Number(left))).toEqual(price);
  }
  // The thirteenth upgrade opens the third round: position 1 reaches level 3 and position 2 is
  // next, so only the first icon is in colour.
  await client.tap(view, 'upBtn');
  expect(client.texts(view, 'levLab')).toEqual(['Lv.3', ...Array(5).fill('Lv.2')]);
  expect([1, 2, 3].flatMap((at) => client.texts(view, `attr${at}`))).toEqual([
    '攻击加成 1.5%',
    '生命加成 1% +0.5%',
    '物防加成 1%',
  ]);
  const icons = [1, 2, 3].map((at) => `item${at}_icon`);
  expect(dull(view, ...icons)).toEqual(icons.slice(1));
  expect(shown(view, 'item1_selectImg', 'item2_selectImg', 'item3_selectImg')).toEqual(['item2_selectImg']);
  expect(shown(view, 'upBtn', 'fullLab')).toEqual(['upBtn']);
  // Level 40 at all six positions leaves nothing to buy, so the price, the upgrade button and the
  // selection mark must all give way to the full label.
  const pos_lev_list = icons.map((_, index) => ({ pos: index + 1, lev: 40 }));
  await client.hearChanged(18030, {
    list: [{ career: 1, pos_lev_list: [...pos_lev_list, ...[4, 5, 6].map((pos) => ({ pos, lev: 40 }))] }],
  });
  expect(shown(view, 'upBtn', 'fullLab', 'cost1', 'item1_selectImg')).toEqual(['fullLab']);
  expect(dull(view, ...icons)).toEqual([]);
});

test('军团技能: a skill counts for the heroes of its career', async () => {
  const client = await TestClient.veteranAt('gdSkillUi');
  for (const _ of [1, 2]) await client.tap('gdSkillUi', 'upBtn');
  for (const [hero, ...line] of [
    ['关羽', '军团技能等级-输出', 'lv.2', '前往'],
    ['刘备', '军团技能等级-辅助', 'lv.0', '前往'],
  ] as const) {
    await openHero(client, hero, 'attrBtn');
    // Takes the three texts before the last one.
    expect(client.texts('heroAttrbuteShowUi').slice(-4, -1)).toEqual(line);
  }
});
