import { Button } from '../Button';
import { image, label, picture, row, widget } from '../skin/builders';
import type { PropsOf, Stateful } from '../skin/props';
import { defineSkin } from '../skin/Skin';

export type ButtonTone = 'primary' | 'secondary' | 'danger';
type ButtonProps = Stateful<PropsOf<Button>>;

const sizes = {
  small: { minWidth: 136, height: 64, fontSize: 22 },
  medium: { minWidth: 200, height: 72, fontSize: 26 },
  large: { minWidth: 280, height: 88, fontSize: 32 },
} as const;

export type ButtonSize = keyof typeof sizes;

/** The skin of a button. You can also change a button's tone with it: `button.setSkin(buttonSkin('danger'))`. */
export function buttonSkin(tone: ButtonTone, size: ButtonSize = 'medium') {
  const { minWidth, height, fontSize } = sizes[size];
  return defineSkin(
    `theme/${tone}Button`,
    { layout: 'row', minWidth, height, padding: [0, 30, 4], gap: 4, align: 'center', justify: 'center' },
    picture(`ui_button_${tone}`, { fill: true, when: { disabled: { source: 'ui_button_disabled' } } }),
    label('caption', {
      style: tone === 'primary' ? 'buttonDark' : 'buttonLight',
      fontSize,
      when: { disabled: { style: 'buttonLight' } },
    }),
  );
}

/** A button with a caption; it widens for a long one. */
export function button<Name extends string>(
  name: Name,
  caption = '',
  { tone = 'secondary', size, ...props }: Omit<ButtonProps, 'size'> & { tone?: ButtonTone; size?: ButtonSize } = {},
) {
  return widget(name, () => new Button(buttonSkin(tone, size)), { label: caption, ...props });
}

/** The two buttons at the foot of a dialog: `cancelBtn`, and `okBtn` with a caption. */
export const cancelOr = (caption: string, tone: ButtonTone = 'primary') =>
  row({ gap: 40 }, button('cancelBtn', '取消'), button('okBtn', caption, { tone }));

const signs = {
  close: 'sys_btn_guanbi',
  back: 'ui_back',
  help: 'ui_round_help',
  add: 'ui_round_add',
  minus: 'ui_round_minus',
  search: 'ui_round_search',
  refresh: 'ui_round_refresh',
  left: 'ui_page_left',
  right: 'ui_page_right',
} as const;

/** A button that consists of one of the theme's signs, such as a cross or an arrow. */
export function roundButton<Name extends string>(name: Name, sign: keyof typeof signs, props?: ButtonProps) {
  const skin = defineSkin(
    `theme/${sign}Button`,
    { minWidth: 64, minHeight: 64 },
    picture(signs[sign], { center: true, when: { disabled: { alpha: 0.45 } } }),
  );
  return widget(name, () => new Button(skin), props);
}

/** A picture with a caption at its foot, for the entrance to a shop or a ranking, for example. */
export function iconButton<Name extends string>(name: Name, source: string, caption = '', props?: ButtonProps) {
  const skin = defineSkin(
    'theme/IconButton',
    { width: 88, height: 96 },
    image('icon', source, { size: 80, centerX: 0, top: 0 }),
    label('caption', { style: 'newfontStyle1', centerX: 0, bottom: 0 }),
  );
  return widget(name, () => new Button(skin), { label: caption, ...props });
}
