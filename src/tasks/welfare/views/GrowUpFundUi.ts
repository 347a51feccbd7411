/*
 * Offers the current grade of the growth fund and lists its rewards by level. onShow() requests
 * 30112, and each answer redraws the page from the model: the grade selects the rows and the
 * product, and the player's records decide what is bought and what is claimed. Payment goes
 * through payPort, claims through the controller.
 */
import { assign } from '#engine/assign';
import { RoleCtrl, ViewUiBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { ClaimRow } from '#kit/claim/ClaimRow';
import { stateOf } from '#kit/claim/claimState';
import { payPort } from '#kit/payPort';
import { button, defineSkin, group, label, picture, scrollList } from '#ui';
import { fundGrades } from '../tables';
import { WelfareCtrl } from '../WelfareCtrl';
import { welfarePicture } from './pictures';

const skin = defineSkin(
  'welfare/GrowUpFundSkin',
  { layout: 'column', gap: 8 },
  group(
    { width: 672, height: 220 },
    picture(welfarePicture('fund'), { fill: true }),
    label('descLab', { style: 'outlinedSmall', centerX: 136, top: 104 }),
    button('buyBtn', '', { tone: 'primary', centerX: 136, bottom: 10 }),
  ),
  scrollList('rewards', ClaimRow, { width: '100%', height: '100%', gap: 4 }),
);

/** The page with the growth fund. */
export class GrowUpFundUi extends ViewUiBase.of(skin) {
  private readonly ctrl = WelfareCtrl.gInst();

  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'SCMD_30112', this.draw);
    this.draw();
  }

  override onShow(): void {
    this.ctrl.send30112();
  }

  private draw(): void {
    const { ctrl, parts } = this;
    // Until the first answer arrives, the grade is 0 and nothing counts as bought.
    const { grade = 0, fund_list = [] } = ctrl.model.scmd30112Data ?? {};
    const rows = ctrl.model.getFundListByType(grade);
    // The text and price are equal in all rows of a grade, so the first one will do. If there is
    // none, the button is hidden.
    const [first] = rows;
    const product = fundGrades.row(grade)?.id;
    // The purchase is recognised by its records: a single entry in fund_list locks the button.
    const isBought = fund_list.length > 0;
    parts.descLab.text = first?.text ?? '';
    assign(parts.buyBtn, {
      label: isBought ? '已购买' : `${first?.price ?? 0}元`,
      enabled: !isBought,
      visible: !!first,
    });
    this.tap(parts.buyBtn, () => {
      if (product) payPort.pay(product);
    });
    // State and red dot have different sources. The state compares the player's level with the
    // row's, so a row can look claimable before the purchase, while the dot waits for is_reach
    // from the server. Either kind of tap sends the claim.
    parts.rewards.items = rows.map(({ id, level, award }) => {
      const record = ctrl.model.getFundDataById(id);
      const claim = () => ctrl.send30114(id);
      return {
        title: `达到${level}级可领取`,
        note: itemConfigs.row(award[0]?.base_id ?? 0)?.name,
        rewards: award,
        state: stateOf(RoleCtrl.gInst().level >= level, record?.is_reward === 1),
        isRed: record?.is_reach === 1,
        claim,
        tooEarly: claim,
      };
    });
  }
}
