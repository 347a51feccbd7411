import { describeExtra } from '#content/skills/describe';
import { type AttrMap, AttrNameConst } from '#framework/role/AttrNameConst';
import type { Extra, Passive } from '#server/fight/tables';

/** The colour of highlighted words. It is readable on parchment and on dark panels. */
const ACCENT = '#e06c14';

const added = (to: string, extras?: readonly Extra[]) => extras && `${to}：${extras.map(describeExtra).join('，')}`;

/** Returns the name of an attribute. Attributes without a name must not appear in a text, so they fail the build. */
function nameOf(attribute: number): string {
  const name = AttrNameConst.GETATTRNAME(attribute);
  if (!name) throw new Error(`Attribute ${attribute} has no name`);
  return name;
}

/** Describes a tactic, based on the rules that the server applies. */
export function describeTactic({ passive = {}, attr }: { passive?: Passive; attr: AttrMap }): string {
  const clauses = [
    passive.anger && `开战时额外获得${passive.anger}点怒气`,
    added('普通攻击', passive.normal),
    added('施放怒气技', passive.rage),
    ...AttrNameConst.GETATTRLISTBYATTR(attr, true).map(
      ({ key, value }) => `${nameOf(key)}+${AttrNameConst.valueText(key, value)}`,
    ),
  ];
  return `${clauses.filter(Boolean).join('；')}。`.replace(/color=#\w+/g, `color=${ACCENT}`);
}
