/*
 * Shows one server of the server list and connects to it on a tap. Each call of dataChanged sets
 * every changing part, also to hidden or empty, so nothing of a previously shown server remains.
 */
import { VRdBase } from '#framework/view/VRdBase';
import { card, defineSkin, group, image, label, row, spacer, tag } from '#ui';
import type { ServerRow } from '../LoginConst';
import { LoginCtrl } from '../LoginCtrl';
import { statusDot } from '../serverRules';

const skin = defineSkin(
  'login/SmallServerItemSkin',
  { width: '100%', solid: true },
  card(
    { gap: 8 },
    image('statusImg'),
    label('bigServerLabel', { style: 'strong' }),
    spacer(),
    row({ gap: 4, align: 'center' }, image('roleImg', 'login_icon_role'), label('roleLvLabel')),
    group('pushImg', tag('', '推荐', { tone: 'red' })),
    group('newImage', tag('', '新', { tone: 'green' })),
  ),
);

/** The row of a server. A tap on the row connects to the server. */
export class SmallServerRender extends VRdBase.of(skin)<ServerRow> {
  protected override dataChanged(server: ServerRow): void {
    const { statusImg, bigServerLabel, roleImg, roleLvLabel, pushImg, newImage } = this.parts;
    // Only a missing level means that the player has no role here. A level of 0 still counts as a
    // role and reads "0级".
    const hasRole = server.roleLv !== undefined;
    statusImg.source = statusDot(server.isMaintain, server.isNew);
    bigServerLabel.text = server.preServerName;
    roleImg.visible = hasRole;
    roleLvLabel.text = hasRole ? `${server.roleLv}级` : '';
    pushImg.visible = server.isRecomed;
    // A server on which the player already has a role is not advertised as new, though its status
    // dot still gets isNew.
    newImage.visible = server.isNew && !hasRole;
    this.addVTapLit(this, () => LoginCtrl.gInst().servers.connectServerFormList(server.serverType, server.index));
  }
}
