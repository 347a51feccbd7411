/*
 * Runs the one `HeroCtrl` with the network, the views and the prompts replaced by mocks, and
 * checks what its parts send, ask and announce. `regNetLit` hands its listeners to a map, from
 * which `receive` calls them with a record as if the server had sent it. Requests end up in `sent`
 * and questions in `alerts`, so a test can read both or agree by calling `backFun`. All tests
 * share the controller, so its state and the recorded calls are cleared before each. A test that
 * needs heroes or bag items mocks the lookup and restores it at its end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { treasureId, weaponId } from '#content/heroes/equipment/gearIds';
import { jadeId } from '#content/heroes/jade/jade.data';
import { AlertCtrl, IEquipAttrType, RedCtrl, RoleCtrl, ViewMgr } from '#framework';
import { numbers } from '#framework/util/numbers';
import { type BagItem, BagRed } from '#items/bag/BackpackConst';
import type { ItemExAttr } from '#items/catalogue';
import { PropsCtrl } from '#items/PropsCtrl';
import { NetMgr } from '#net/NetMgr';
import type { RecvId, RecvRecord } from '#net/protocol';
import { useBuiltTables } from '#test/support/tables';
import { bagStock } from '../equipment/bagStock';
import { fightAttrs } from '../growth/attributes';
import { getMoreLevUpData, type Purse } from '../growth/levels';
import { jadeBonuses } from '../jade/jadeRules';
import { jadeKinds } from '../jade/tables';
import type { SilkScheme } from '../silk/schemeRules';
import { Track } from '../treasure/growth';
import { treasureBonuses } from '../treasure/treasureRules';
import { weaponLevels } from '../weapon/tables';
import { strengthenPayment } from '../weapon/weaponRules';
import { HeroConst } from './HeroConst';
import { HeroCtrl } from './HeroCtrl';
import type { HeroData } from './HeroData';

useBuiltTables();

/**
 * Keyed by message id. A second listener for the same id would replace the first, so `receive`
 * reaches just the last one registered.
 */
const handlers = new Map<number, (event: unknown) => void>();
// This mock must be in place before `ctrl.regNetLit()` runs below. Otherwise the map would stay
// empty, and each `receive` would fail on a missing handler.
vi.spyOn(NetMgr.gInst(), 'addNetEventListener').mockImplementation(
  (id, handler) => void handlers.set(id, handler as never),
);
vi.spyOn(ViewMgr.gInst(), 'showView').mockReturnValue(undefined);
/**
 * Returns undefined unless a test overrides it. A test in which the controller has to believe that
 * a request went out must make it return true, as the master level test does for one call.
 */
const sent = vi.spyOn(NetMgr.gInst(), 'sendMsg').mockReturnValue(undefined as never);
const alerts = vi.spyOn(AlertCtrl.gInst(), 'showAlert').mockReturnValue(undefined as never);
const receive = <Id extends RecvId>(id: Id, netData: RecvRecord<Id>) => handlers.get(id)!({ netData });

const ctrl = HeroCtrl.gInst();
ctrl.regNetLit();

const TREASURE = 22002102;
const SILK_BAG = 9030010;

// `mockClear` forgets the recorded calls but keeps the replaced behaviour, so still nothing
// reaches the network. Without it, the call counts below would include those of earlier tests.
beforeEach(() => {
  ctrl.clearCtrlState();
  sent.mockClear();
  alerts.mockClear();
});

// The 10 from message 20066 stays in `passjhNum` until it is used. The test covers two ways back
// to 0: clearing the controller, and opening the popup with `opMgJhUi`.
test('a destiny attribute that has not been announced is not left for the next account', () => {
  receive(20066, { sum_pass_fb: 10 });
  expect(ctrl.destiny.passjhNum).toBe(10);
  ctrl.clearCtrlState();
  expect(ctrl.destiny.passjhNum).toBe(0);
  // Opening the popup counts as the announcement, so the attribute isn't announced twice.
  receive(20066, { sum_pass_fb: 10 });
  const goOn = vi.fn();
  ctrl.destiny.opMgJhUi(10, goOn);
  expect(ctrl.destiny.passjhNum).toBe(0);
  // Even if the popup is closed twice, the callback only runs once.
  for (const _ of [1, 2]) ctrl.destiny.closeMgJh();
  expect(goOn).toHaveBeenCalledOnce();
});

test("the horse handbook's dot is not left for the next account", () => {
  // The dot is held by `RedCtrl`, outside the hero controller, so it goes out only if
  // `clearCtrlState` reaches that far. It is a function because the state has to be read afresh
  // after each step.
  const isRed = () => RedCtrl.gInst().getRedDotIsShow(BagRed.main);
  receive(20063, { horse_book_list: [{ handbood_id: 1, status: 1, horse_id: 31000201, horse_id2: 31000202 }] });
  expect(isRed()).toBe(true);
  ctrl.clearCtrlState();
  expect(isRed()).toBe(false);
});

// An `expire` of 0 marks the skin that the hero has for good, and 99 one that runs out. Of the
// three items used, one matches the permanent skin, and the other two fail on the hero or on the
// permanence.
test('a skin item is offered for sale only when that very hero has the skin for good', () => {
  receive(20045, {
    res: 1,
    msg: '',
    hero_base_id: 205050,
    active_skin_list: [
      { skin_id: 1, expire: 0 },
      { skin_id: 2, expire: 99 },
    ],
  });
  // The array index serves as the bag id. Item 0 raises the question, while items 1 and 2 are used
  // at once with request 17008, which is why the next check expects just those two ids.
  for (const [id, base_id] of [24205050, 24205010, 24205052].entries()) ctrl.skin.clickUseBtn({ id, base_id });
  expect(alerts).toHaveBeenCalledOnce();
  expect(sent.mock.calls).toEqual([1, 2].map((id) => [17008, { id, quantity: 1 }]));
  // Calling `backFun` stands for the player's consent. Only after it does 17017 go out, with item
  // 0 in its list.
  alerts.mock.lastCall![0].backFun!();
  expect(sent.mock.lastCall).toEqual([17017, expect.objectContaining({ list: [{ id: 0, quantity: 1 }] })]);
});

// Message 20049 only notes the prompt. The first `alertGoSk` shows it and uses it up, so the
// second call finds nothing left to show.
test('a prompt that waits for the reward popup shows once, and leads to the strongest of the kind', () => {
  receive(20049, { op_type: 3, base_id: 24205050 });
  expect(alerts).not.toHaveBeenCalled();
  ctrl.skin.alertGoSk();
  ctrl.skin.alertGoSk();
  expect(alerts).toHaveBeenCalledOnce();
  // The strongest hero, with `fc` 9, stands in the middle of the list. Taking simply the first or
  // the last one would give 5 or 7 and fail the test.
  const heroes = [5, 9, 7].map((fc, id) => ({ id, fc, star: 5, base_id: 205050 }) as HeroData);
  const roster = vi.spyOn(ctrl, 'getHeroDataByRealm').mockReturnValue(heroes);
  alerts.mock.lastCall![0].backFun!();
  expect(ctrl.curHDt?.fc).toBe(9);
  roster.mockRestore();
});

test('news of another soul leaves the selected one on show', () => {
  const hero = { id: 1 } as HeroData;
  // Only id 1 leads to a hero. The messages below carry `hero_id` 0, which finds none, so they
  // concern a soul that nobody here wears.
  const roster = vi.spyOn(ctrl, 'getHeroDataByHeroId').mockImplementation((id) => (id === 1 ? hero : undefined));
  const drawn = vi.fn();
  // The third argument of `on` is the listener's context. The mock stands in for it, since the
  // listener makes no use of `this`.
  ctrl.model.on('EVT93', drawn, drawn);
  receive(20700, { active_list: [] });
  ctrl.soul.opAS(hero);
  ctrl.soul.exeASUi();
  // Selects the second entry of the list that was drawn last. That is soul 34000020, while both
  // later messages are about 34000030, so the selection must survive them.
  ctrl.soul.clkASItem(drawn.mock.lastCall![0][1]);
  receive(20702, { soul_id: 34000030, type: 0, expire: 0, hero_id: 0, base_id: 0, red_dot_status: 1 });
  ctrl.soul.exeASUi();
  expect(drawn.mock.lastCall![1]).toMatchObject({ cfg: { soul_id: 34000020 }, eTime: undefined });
  expect(ctrl.soul.sASRed).toBe(true);
  // This message differs from the one before only in `type`. With `red_dot_status` at 1 both
  // times, type 0 lights the dot and type 1 puts it out.
  receive(20702, { soul_id: 34000030, type: 1, expire: 0, hero_id: 0, base_id: 0, red_dot_status: 1 });
  expect(ctrl.soul.sASRed).toBe(false);
  roster.mockRestore();
});

test('a tap too many does not hide the master level that the last one has brought', () => {
  // Builds a hero with two treasures of the same strengthening level. With both at 9 the master
  // level is 0, and with both at 10 it is 1, so the step from 9 to 10 is the one to be announced.
  const atLevel = (value: number) => {
    const exattr = [{ type: IEquipAttrType.sealStren, target: 0, value, desc: '' }];
    const seal_list = [1, 2].map((pos) => ({ id: pos, hero_id: 1, pos, base_id: TREASURE, exattr }));
    return { id: 1, dgnSealList: [], seal_list } as unknown as HeroData;
  };
  const roster = vi.spyOn(ctrl, 'getHeroDataByHeroId').mockReturnValue(atLevel(9));
  const announced = vi.fn();
  ctrl.model.on('EVT89', announced, announced);
  ctrl.treasure.showHeroSealCultivate({ base_id: TREASURE, hero_id: 1, pos: 1 }, Track.strengthen);
  // Only the first tap gets true from `sendMsg`. The second tap gets undefined, so it counts as a
  // request that was not sent.
  sent.mockReturnValueOnce(true);
  ctrl.treasure.cultivate();
  // The hero's new level is already known at the second tap, but the answer 20042 is still to
  // come. If that tap noted the master level anew, it would note 1 instead of 0, and the rise
  // would go unannounced.
  roster.mockReturnValue(atLevel(10));
  ctrl.treasure.cultivate();
  receive(20042, { res: 1, msg: '', hero_id: 1 });
  expect(announced).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ lastLev: 0, curLev: 1 }));
  roster.mockRestore();
});

// Asking for the bags with `gHCSilkDt` can't raise `EVT78` yet, because neither the hero nor the
// scheme holds any. Message 12907 must raise it without a second request from the window. The
// bag's `id` 7 comes back as `silk_id` 7.
test('the bags for a scheme show as soon as the server has named them', () => {
  const listed = vi.fn();
  ctrl.model.on('EVT78', listed, listed);
  ctrl.curHDt = { id: 1, base_id: 205010, jinnang_list: [] } as unknown as HeroData;
  ctrl.schemeEditor.opNewSche({ jinnang_list: [] } as unknown as SilkScheme);
  ctrl.schemeEditor.opSilkCho(1);
  ctrl.choice.gHCSilkDt(0);
  expect(listed).not.toHaveBeenCalled();
  const place = { src_hero_id: 0, src_pos: 0, hero_name: '', src_type: 0, apply_list: [] };
  receive(12907, { jinnang_list: [{ id: 7, base_id: SILK_BAG, ...place }] });
  expect(listed).toHaveBeenCalledExactlyOnceWith([expect.objectContaining({ silk_id: 7 })]);
});

// Hero 1 is the one to be raised, so heroes 2, 3 and 4 are exactly the three that the cost asks
// for. Locking hero 2 leaves two, and the dot must go out.
test('a star-up dot counts only heroes that are free to be used up', () => {
  const heroes = [1, 2, 3, 4].map((id) => ({ id, base_id: 205050, realm: 2, star: 6, lock_status: 0, field_list: [] }));
  const roster = vi.spyOn(ctrl, 'getHeroDataByRealm').mockReturnValue(heroes as unknown as HeroData[]);
  // A `base_id` of 0 names no particular hero, so any hero that matches the realm and the star
  // will do.
  const cost = { items: [], nodes: [{ base_id: 0, num: 3, star: 6, realm: 2, name: '', listIndex: 0 }] };
  const isLit = () => {
    // Restocks before asking, in the same order as `checkHeroSysRed`, so that the lock set between
    // the two calls is taken into account.
    ctrl.materials.restock();
    return ctrl.materials.affords(heroes[0] as unknown as HeroData, cost);
  };
  expect(isLit()).toBe(true);
  heroes[1]!.lock_status = 1;
  expect(isLit()).toBe(false);
  roster.mockRestore();
});

// No hero is being raised here, so all three are chosen and saved for slot 0. Then hero 1 is
// locked and hero 3 leaves the roster. `dropUnfit` has to remove both from the saved choice and
// keep hero 2.
test('chosen star-up material that has gone or come into use counts no longer', () => {
  const heroes = [1, 2, 3].map((id) => ({ id, base_id: 205050, realm: 2, star: 6, lock_status: 0, field_list: [] }));
  const roster = vi.spyOn(ctrl, 'getHeroDataByRealm').mockImplementation(() => heroes as unknown as HeroData[]);
  const node = { base_id: 0, num: 3, star: 6, realm: 2, name: '', listIndex: 0 };
  ctrl.materials.autoChoice(node);
  ctrl.materials.saveStarUpDataByType(0);
  expect(ctrl.materials.savedCount(node)).toBe(3);
  heroes[0]!.lock_status = 1;
  heroes.pop();
  ctrl.materials.dropUnfit([node]);
  expect(ctrl.materials.lossList).toEqual([{ ids: [{ id: 2 }], item_ids: [] }]);
  roster.mockRestore();
});

test('one tap puts on no treasure that makes the hero weaker, be it by refining or by the masters', () => {
  // The id joins position and colour, as in 13 for position 1 and colour 3. The worn treasures get
  // 12 and 22, so a spare of colour 3 never shares an id with them.
  const treasure = (pos: number, color: number, strengthen: number, refine: number) => ({
    id: 10 * pos + color,
    pos,
    base_id: treasureId(2, pos, color),
    exattr: [
      { type: IEquipAttrType.sealStren, target: 0, value: strengthen, desc: '' },
      { type: IEquipAttrType.sealRefine, target: 0, value: refine, desc: '' },
    ],
  });
  const seal_list = [treasure(1, 2, 20, 6), treasure(2, 2, 20, 6)];
  const growth = { base_id: 205050, career: 1, star: 10, stage: 6, lev: 255 };
  // The hero's attributes are worked out from the worn treasures by the game's own rules. With
  // made-up numbers, the comparison with a spare would start from a state that no hero can have.
  const { attr_list } = fightAttrs(growth, treasureBonuses(seal_list, [], 0, 0));
  const hero = { ...growth, attr_list, seal_list, dgnSealList: [] } as unknown as HeroData;
  const bag = vi.spyOn(ctrl.treasure, 'inBag');
  const isWorn = (strengthen: number, refine: number) => {
    // The spare has a better colour than the worn treasure, which has strengthening 20 and
    // refining 6. The third case keeps the refining at 6 and raises only the strengthening, so
    // nothing is lost and the spare is put on.
    bag.mockReturnValue([{ ...treasure(1, 3, strengthen, refine), quantity: 1 } as unknown as BagItem]);
    return ctrl.treasure.bestFor(hero, 1) !== undefined;
  };
  // Neither of the first two treasures is put on. One would lower the fighting power, and the other only the damage
  // rates, which fighting power leaves out.
  expect([isWorn(30, 0), isWorn(60, 0), isWorn(60, 6)]).toEqual([false, false, true]);
  bag.mockRestore();
});

test('nor does it put on a golden jade that has grown less than the red one', () => {
  // The colour doubles as the id, so a result of 6 means the golden jade and 5 a red one from the
  // bag. Undefined means that the worn jade stays.
  const jade = (color: number, lev: number) => ({
    id: color,
    pos: 1,
    base_id: jadeId(1, color),
    quantity: 1,
    exattr: [{ type: IEquipAttrType.ysLev, target: 0, value: lev, desc: '' }],
  });
  const role = vi.spyOn(RoleCtrl.gInst(), 'level', 'get').mockReturnValue(150);
  const bag = vi.spyOn(PropsCtrl.gInst(), 'findGoodsByGroupAndType');
  const growth = { base_id: 205050, career: 1, star: 10, stage: 6, lev: 255 };
  const worn = jade(5, 5);
  const hero = { ...growth, attr_list: fightAttrs(growth, jadeBonuses(worn)).attr_list } as unknown as HeroData;
  const bestOf = (...spares: ReturnType<typeof jade>[]) => {
    bag.mockReturnValue(spares as unknown as BagItem[]);
    return ctrl.jade.gBestYs(1, worn, hero)?.id;
  };
  // The worn red jade has level 5. A golden one at level 0 loses to it in spite of its colour, and
  // one at level 10 wins.
  expect([bestOf(jade(6, 0)), bestOf(jade(6, 10))]).toEqual([undefined, 6]);
  // The golden jade must not hide a red one that is better than the worn one.
  expect(bestOf(jade(6, 0), jade(5, 10))).toBe(5);
  for (const spy of [role, bag]) spy.mockRestore();
});

test('what fits a slot is listed from the best down', () => {
  // Makes one item for each level and uses the level as its id, so the expected id lists below can
  // be read as levels in falling order.
  const grown = (base_id: number, type: number, ...levels: number[]) =>
    levels.map(
      (value) => ({ id: value, base_id, exattr: [{ type, target: 0, value, desc: '' }] }) as unknown as BagItem,
    );
  const hero = { base_id: 205050, realm: 2, weapon_list: [], seal_list: [] } as unknown as HeroData;
  const props = PropsCtrl.gInst();
  const spies = [
    vi.spyOn(props, 'findGoodsByBaseId').mockReturnValue(grown(weaponId(205050), IEquipAttrType.weaponStren, 2, 9, 5)),
    vi.spyOn(props, 'findGoodsByGroupAndType').mockReturnValue(grown(jadeId(1, 3), IEquipAttrType.ysLev, 1, 3, 2)),
    vi.spyOn(ctrl.treasure, 'inBag').mockReturnValue(grown(TREASURE, IEquipAttrType.sealStren, 10, 30, 20)),
  ];
  expect(ctrl.weapon.getShenBingDataList(hero).map(({ item }) => item.id)).toEqual([9, 5, 2]);
  // The worn weapon has level 9, the same as the best one in the bag. An equal weapon is no reason
  // for a red dot.
  const [worn] = grown(weaponId(205050), IEquipAttrType.weaponStren, 9);
  expect(ctrl.weapon.getShenBingChangeRed(worn!)).toBe(false);
  // From here on, the bag reports one of whatever is counted. The stock is the same for both
  // heroes in the next check, so the difference between them comes from the star alone.
  spies.push(vi.spyOn(props, 'findGoodsNum').mockReturnValue(1) as never);
  expect([1, 10].map((star) => ctrl.weapon.hasRed({ ...hero, star }))).toEqual([false, true]);
  expect(ctrl.treasure.getSealDataList(hero, 1).map(({ item }) => item.id)).toEqual([30, 20, 10]);
  // The rows name the item's id `silk_id` even when they list jades.
  expect(ctrl.jade.choiceRows(0, { hero, pos: 1 })?.map(({ silk_id }) => silk_id)).toEqual([3, 2, 1]);
  for (const spy of spies) spy.mockRestore();
});

test('a held level-up counts its price once, though the purse is told before the level', () => {
  const hero = { id: 1, base_id: 205050, career: 1, star: 10, stage: 6, lev: 100, wakeLev: 0 } as HeroData;
  // The price of that many levels from level 100, worked out with an empty purse so that nothing
  // already owned affects it.
  const priceOf = (levels: number) => getMoreLevUpData(1, 100, 100 + levels, { hero_exp: 0, coin: 0 });
  const role = vi.spyOn(RoleCtrl.gInst(), 'getRoleInfo');
  const hold = (purse: Purse) => void role.mockReturnValue(purse as ReturnType<typeof RoleCtrl.prototype.getRoleInfo>);
  hold(priceOf(3));
  const sentAgain = vi.spyOn(NetMgr.gInst(), 'sendAgain').mockReturnValue(true);
  ctrl.levels.send20004(hero);
  ctrl.levels.send20004(hero);
  // The purse holds the price of three levels and two are ordered, so the price of the third is
  // what must remain.
  const left = priceOf(3).hero_exp - priceOf(2).hero_exp;
  expect(ctrl.levels.foresee(hero)).toMatchObject({ hero: { lev: 102 }, purse: { hero_exp: left } });
  // The purse now shows the payment, while the hero's record still says level 100. The foreseen
  // purse has to stay at `left`. Taking the two levels off once more would charge them twice.
  hold({ hero_exp: left, coin: priceOf(3).coin - priceOf(2).coin });
  expect(ctrl.levels.foresee(hero)).toMatchObject({ hero: { lev: 102 }, purse: { hero_exp: left } });
  for (const spy of [role, sentAgain]) spy.mockRestore();
});

test('jade that has grown, and a reforge of three alike, go only after a question', () => {
  const props = PropsCtrl.gInst();
  const extra = (type: number, value: number) => ({ type, target: 0, value, desc: '' });
  const held = vi.spyOn(props, 'findGoodsByBaseId');
  // Nothing is lacking, so a tap gets as far as the question or the request.
  const lacking = vi.spyOn(props, 'findLacking').mockReturnValue(undefined);
  const roster = vi.spyOn(ctrl, 'getHeroDataByHeroId');
  const cultivate = (color: number, ...exattr: ItemExAttr[]) => {
    const worn = { id: 1, hero_id: 1, pos: 2, isDng: false, base_id: jadeId(2, color), exattr };
    roster.mockReturnValue({ id: 1, ysList: [worn] } as unknown as HeroData);
    ctrl.jadeGrowth.opHYsQhUi(worn);
  };
  cultivate(5);
  const spares = [0, 3].map((lev) => ({ exattr: [extra(IEquipAttrType.ysLev, lev)] }) as unknown as BagItem);
  // The spare at level 0 is used up at once with 20070. The one at level 3 has grown, so it leads
  // to a question and sends nothing.
  for (const spare of spares) {
    held.mockReturnValue([spare]);
    ctrl.jadeGrowth.cliSjBtn();
  }
  expect([sent.mock.calls.map(([id]) => id), alerts.mock.calls.length]).toEqual([[20070], 1]);
  const [roll = 0, other = 0] = jadeKinds.row(2)?.rolls ?? [];
  // The first offer has two equal attributes and one other, and is sent with 20073. The second has
  // three alike and raises the question. Neither mock is cleared in between, so the final check
  // also counts the 20070 and the first question.
  for (const third of [other, roll]) {
    const offer = [roll, roll, third].map((value, index) => extra(IEquipAttrType.ysAttr1_t + index, value));
    cultivate(6, extra(IEquipAttrType.ysRankNum, 3), ...offer);
    ctrl.jadeGrowth.cliXlBtn();
  }
  expect([sent.mock.calls.map(([id]) => id), alerts.mock.calls.length]).toEqual([[20070, 20073], 2]);
  for (const spy of [held, lacking, roster]) spy.mockRestore();
});

test('a grown copy is no material for another', () => {
  const held = vi.spyOn(PropsCtrl.gInst(), 'findGoodsByBaseId');
  for (const [base_id, type] of [
    [weaponId(205050), IEquipAttrType.weaponStren],
    [TREASURE, IEquipAttrType.sealRefine],
  ] as const) {
    const grown = { base_id, quantity: 1, exattr: [{ type, target: 0, value: 1, desc: '' }] };
    // Two plain copies and one grown copy lie in the bag, and the stock must be 2. Growth counts
    // whether it comes from strengthening, as for the weapon, or from refining, as for the
    // treasure.
    held.mockReturnValue([{ base_id, quantity: 2, exattr: [] }, grown] as unknown as BagItem[]);
    expect(bagStock(base_id)).toBe(2);
  }
  // There is no red dot for a weapon that the hero can't wear yet, or that has reached the highest level.
  const hero = { base_id: 205050, dgnSbLev: 0, dragon_slot: 0, weapon_list: [] };
  const atTop = { base_id: weaponId(205050), exattr: [{ type: IEquipAttrType.weaponStren, value: 100 }] };
  // The bag mock keeps giving the loop's last answer whatever id is asked for, so the three cases
  // differ only in the star and the worn weapon.
  const calls = [{ star: 5 }, { star: 6 }, { star: 6, weapon_list: [atTop] }].map((state) =>
    ctrl.weapon.hasRed({ ...hero, ...state } as unknown as HeroData),
  );
  expect(calls).toEqual([false, true, false]);
  held.mockRestore();
  // The common material only replaces the copies of the weapon that are missing.
  const dear = numbers(0, 99).find((lev) => (weaponLevels.row(lev)?.num ?? 0) > 1)!;
  const { num } = weaponLevels.row(dear)!;
  // One copy is in stock, so it is paid first and the common material covers the rest. At a price
  // of 3, that would be one copy and two of the common material.
  expect(strengthenPayment(weaponId(205050), dear, 1).slice(0, 2)).toEqual([
    { base_id: weaponId(205050), num: 1 },
    { base_id: HeroConst.HSBOM_SGC, num: num - 1 },
  ]);
});
