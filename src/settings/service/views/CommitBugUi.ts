/*
 * Shows a form with two categories, a title and a description, and hands the three to
 * `SettingCtrl` on submit. The skin declares the parts by name, and the class reaches them through
 * `parts`. The fields cap their own length, so `commit` tests only for empty text.
 */
import { ViewMgr, ViewUiBase } from '#framework';
import { button, defineSkin, dialog, input, tabStrip } from '#ui';
import { BugKind, MAX_WRITTEN } from '../../SettingConst';
import { SettingCtrl } from '../../SettingCtrl';

const skin = defineSkin(
  'setting/CommitBugSkin',
  dialog(
    { title: '问题反馈' },
    tabStrip('tabs', ['游戏故障', '意见建议']),
    input('titleInput', { width: '100%', prompt: '标题', maxLength: 30 }),
    input('contentInput', {
      width: '100%',
      height: 280,
      multiline: true,
      prompt: '请详细描述',
      maxLength: MAX_WRITTEN,
    }),
    button('commitBtn', '提交', { tone: 'primary' }),
  ),
);

/** The form for bug reports and suggestions. */
export class CommitBugUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.tap(this.parts.commitBtn, this.commit);
  }

  private commit(): void {
    const { tabs, titleInput, contentInput } = this.parts;
    // Index 0 is the fault tab; any other index counts as a suggestion.
    const kind = tabs.selectedIndex === 0 ? BugKind.fault : BugKind.suggestion;
    // The title is checked first, so an empty form shows one tip, and nothing is sent until both
    // fields have text.
    if (!titleInput.text) ViewMgr.gInst().showTips('请输入标题');
    else if (!contentInput.text) ViewMgr.gInst().showTips('请输入内容');
    else SettingCtrl.gInst().send11130(kind, titleInput.text, contentInput.text);
  }
}
