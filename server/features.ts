import { jade } from './accessories/jade';
import { silkSchemes } from './accessories/schemes';
import { silkBags } from './accessories/silk';
import { compose } from './compose/compose';
import type { Feature } from './core/feature';
import { dragonVein } from './equipment/dragonVein';
import { equipment } from './equipment/equipment';
import { treasures } from './equipment/treasures';
import { divineWeapons } from './equipment/weapons';
import { fight } from './fight/fight';
import { formation } from './formation/formation';
import { tactics } from './formation/tactics';
import { teams } from './formation/teams';
import { heroGrowth } from './heroes/growth';
import { heroes } from './heroes/heroes';
import { city } from './hub/city';
import { tutorial } from './hub/tutorial';
import { campaign } from './idle/campaign';
import { items } from './items/items';
import { horseHandbook } from './mounts/horseHandbook';
import { horses } from './mounts/horses';
import { skins } from './mounts/skins';
import { souls } from './mounts/souls';
import { heroAttic } from './office/attic';
import { conversion } from './office/conversion';
import { office } from './office/office';
import { role } from './role/role';
import { recruit } from './shop/recruit';
import { refreshShops } from './shop/refreshShops';
import { shops } from './shop/shops';
import { time } from './time/time';

/** Every feature of the server. Hooks run in this order, so a feature stands below those that it builds on. */
export const features: readonly Feature[] = [
  // the role and the clock
  role,
  time,
  // items and the bag
  items,
  compose,

  // heroes
  heroes,
  heroGrowth,
  equipment,
  divineWeapons,
  treasures,
  dragonVein,
  silkBags,
  silkSchemes,
  jade,

  // the general's office, conversion and the attic
  office,
  conversion,
  heroAttic,

  // horses, skins and souls
  horseHandbook,
  horses,
  skins,
  souls,

  // formation and fights
  formation,
  teams,
  tactics,
  fight,

  // the idle campaign
  campaign,

  // shops and recruiting
  recruit,
  shops,
  refreshShops,

  // the city and the tutorial
  city,
  tutorial,
];
