/*
 * Lays out the victory view for all its variants in one skin. Parts with an `only` list belong to
 * the named states, and FightSuccessUi picks the state by setting currentState; for guildWar, both
 * the target line and the damage row apply.
 */
import { HeadSlot } from '#items/widgets/HeadSlot';
import { bitmapLabel, column, defineSkin, heading, label, picture, row, text, widget } from '#ui';
import { ExpBar } from './ExpBar';
import { RewardReveal } from './RewardReveal';
import { resultFrame } from './resultFrame';

/**
 * A state added here must also be in the view's Variant type. The reward box has no `only` list:
 * it starts hidden, and the view shows it when there are rewards or buffs.
 */
export const skin = defineSkin(
  'fight/FightSuccessUiSkin',
  resultFrame(
    true,
    row(
      { gap: 24, only: ['ordinary'] },
      widget('head', () => new HeadSlot(true)),
      column({ gap: 8, align: 'start' }, label('lvText', { style: 'lightAccent' }), widget('expBar', ExpBar)),
    ),
    label('lbTgt', { style: 'lightLarge', only: ['guildWar'] }),
    row({ gap: 16, only: ['damage', 'guildWar'] }, picture('fight_hurt'), bitmapLabel('hurtBmLab', 'fightnum3_fnt')),
    label('descLab', '旗开得胜，敌军望风而逃！', { style: 'lightHeading', only: ['expedition'] }),
    row(
      'cp30',
      { gap: 8, only: ['yearBeast'] },
      text('获得积分', { style: 'light' }),
      label('cp32', { style: 'lightGood', minWidth: 96 }),
      text('当前难度', { style: 'light' }),
      label('cp33', { style: 'lightAccent', minWidth: 56 }),
      label('cp31', '难度提升', { style: 'light' }),
      label('cp34', { style: 'lightGood' }),
    ),
    column('awardBox', { gap: 8, visible: false }, heading('cp0', '获得奖励'), widget('awards', RewardReveal)),
  ),
);
