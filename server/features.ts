import { tactics } from '#server/heroes/tactics/tactics';
import { office } from '#server/office/office';
import { premiumFunds } from '#server/tasks/funds';
import { kitDraw } from './activities/festivals/kitDraw';
import { luckBeast } from './activities/festivals/luckBeast';
import { luckyBag } from './activities/festivals/luckyBag';
import { festivalSignIn } from './activities/festivals/signIn';
import { festivalTargetList } from './activities/festivals/targets';
import { festivalTaskList } from './activities/festivals/tasks';
import { yearBeast } from './activities/festivals/yearBeast';
import { eventArrow } from './activities/gifts/arrow';
import { eventBoss } from './activities/gifts/boss';
import { eventCustomGifts } from './activities/gifts/customGifts';
import { eventDraws } from './activities/gifts/draws';
import { eventGoals } from './activities/gifts/goals';
import { eventGoldShop } from './activities/gifts/goldShop';
import { eventLottery } from './activities/gifts/lottery';
import { eventPacks } from './activities/gifts/packs';
import { eventTreasure } from './activities/gifts/treasure';
import { limitedCharges } from './activities/limited/charges';
import { contests } from './activities/limited/contests';
import { limitedDraws } from './activities/limited/draws';
import { freeGifts } from './activities/limited/freeGifts';
import { skinSales } from './activities/limited/skins';
import { limitedStalls } from './activities/limited/stalls';
import { halfYearGift } from './activities/small/halfYear';
import { taxLevy } from './activities/small/levy';
import { newbieTaskList } from './activities/small/newbie';
import { onlineTimeGifts } from './activities/small/onlineGifts';
import { artifacts } from './artifacts/artifacts';
import { artifactHandbook } from './artifacts/handbook';
import { artifactSearch } from './artifacts/search';
import { compose } from './bag/compose/compose';
import { activityCalendar } from './calendar/calendar';
import type { Feature } from './core/feature';
import { fight } from './fight/fight';
import { formation } from './formation/formation';
import { teams } from './formation/teams';
import { heroAttic } from './heroes/attic/attic';
import { equipment } from './heroes/equipment/equipment';
import { conversion } from './heroes/fusion/conversion';
import { heroGrowth } from './heroes/growth';
import { heroes } from './heroes/heroes';
import { horseHandbook } from './heroes/horse/horseHandbook';
import { horses } from './heroes/horse/horses';
import { jade } from './heroes/jade/jade';
import { silkSchemes } from './heroes/silk/schemes';
import { silkBags } from './heroes/silk/silk';
import { skins } from './heroes/skin/skins';
import { souls } from './heroes/soul/souls';
import { treasures } from './heroes/treasure/treasures';
import { dragonVein } from './heroes/vein/dragonVein';
import { divineWeapons } from './heroes/weapon/weapons';
import { city } from './hub/city';
import { tutorial } from './hub/tutorial';
import { campaign } from './idle/campaign';
import { items } from './items/items';
import { diceTravel } from './modes/adventure/dice';
import { heroDispatch } from './modes/adventure/dispatch';
import { treasureHunt } from './modes/adventure/hunt';
import { jadeMine } from './modes/adventure/mine';
import { ladderHours } from './modes/arenas/hours';
import { league } from './modes/arenas/league/league';
import { leaguePass } from './modes/arenas/league/pass';
import { localArena } from './modes/arenas/local';
import { ring } from './modes/arenas/ring';
import { recordSeries } from './modes/arenas/series';
import { teamArena } from './modes/arenas/teamArena';
import { guildActiveness } from './modes/guild/activeness';
import { guildBoss } from './modes/guild/boss/boss';
import { guildDungeon } from './modes/guild/dungeon';
import { guildFete } from './modes/guild/fete';
import { guildHelp } from './modes/guild/help';
import { guildLife } from './modes/guild/life';
import { guildManagement } from './modes/guild/management';
import { guildMembership } from './modes/guild/membership';
import { guildSkills } from './modes/guild/skills';
import { guildWar } from './modes/guild/war/war';
import { eightGates } from './modes/maze/grid';
import { maze } from './modes/maze/maze';
import { mazePass } from './modes/maze/pass';
import { siegeActivity } from './modes/siege/activity';
import { siegePass } from './modes/siege/pass';
import { siegeReports } from './modes/siege/reports';
import { siege } from './modes/siege/siege';
import { siegeTeams } from './modes/siege/teams';
import { tombEvents } from './modes/tomb/events';
import { tomb } from './modes/tomb/tomb';
import { crossWarlords, warlords } from './modes/tournaments/tournaments';
import { assists } from './modes/trials/assists';
import { dungeons } from './modes/trials/dungeons';
import { endlessTrial } from './modes/trials/endless';
import { ranks } from './ranks/ranks';
import { drawCaps } from './recharge/drawCaps';
import { firstCharge } from './recharge/firstCharge';
import { pushedOffers } from './recharge/offers';
import { purchases } from './recharge/purchase';
import { valueShop } from './recharge/valueShop';
import { vip } from './recharge/vip';
import { role } from './role/role';
import { appearance } from './settings/appearance';
import { settings } from './settings/settings';
import { survey } from './settings/survey';
import { recruit } from './shop/recruit';
import { refreshShops } from './shop/refreshShops';
import { shops } from './shop/shops';
import { chat } from './social/chat';
import { friends } from './social/friends';
import { mail } from './social/mail';
import { redPackets } from './social/packets';
import { replayHall } from './social/replays';
import { chatShares } from './social/shares';
import { achievementList } from './tasks/achievements';
import { dailyTaskList } from './tasks/daily';
import { citySignIn, loginRewards } from './tasks/login/loginRewards';
import { battlePass } from './tasks/pass/battlePass';
import { deedRecords } from './tasks/records';
import { returningPlayers } from './tasks/returning/returning';
import { sevenDayTargets } from './tasks/targets/targets';
import { growthFund } from './tasks/welfare/fund';
import { welfareGifts } from './tasks/welfare/gifts';
import { monthCards } from './tasks/welfare/monthCards';
import { privileges } from './tasks/welfare/privileges';
import { signIn } from './tasks/welfare/signIn';
import { time } from './time/time';
import { simulatedPlayers } from './world/simulatedPlayers';

/** Every feature of the server. Hooks run in this order, so list a feature after those that it builds on. */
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

  // divine artifacts
  artifacts,
  artifactHandbook,
  artifactSearch,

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

  // simulated players and rankings
  simulatedPlayers,
  ranks,

  // the activity calendar
  activityCalendar,

  // recharge, VIP and funds
  purchases,
  drawCaps,
  firstCharge,
  valueShop,
  pushedOffers,

  // tasks, passes and welfare
  // At a login, `returningPlayers` must run before `deedRecords`: it settles a returning player's welcome that has
  // ended, and this login must no longer count for that welcome.
  returningPlayers,
  newbieTaskList,
  deedRecords,
  achievementList,
  dailyTaskList,
  battlePass,
  signIn,
  monthCards,
  privileges,
  growthFund,
  welfareGifts,
  loginRewards,
  citySignIn,
  sevenDayTargets,

  // premium funds and VIP, which build on the month cards and the counted deeds
  premiumFunds,
  vip,

  // dungeons, tower, roads, secret realms and the endless trial
  dungeons,
  assists,
  endlessTrial,

  // arena ladders
  ladderHours,
  localArena,
  recordSeries,
  ring,
  teamArena,
  league,
  leaguePass,

  // the guild
  guildMembership,
  guildManagement,
  guildLife,
  guildActiveness,
  guildSkills,
  guildFete,
  guildHelp,
  guildDungeon,
  guildBoss,
  guildWar,

  // the imperial tomb
  tomb,
  tombEvents,

  // the maze and the eight-gate grid
  maze,
  mazePass,
  eightGates,

  // dispatch, treasure hunt, dice and the jade mine
  heroDispatch,
  treasureHunt,
  diceTravel,
  jadeMine,

  // warlords tournaments
  warlords,
  crossWarlords,

  // the siege
  siege,
  siegeTeams,
  siegeReports,
  siegePass,
  siegeActivity,

  // the limited-time hub
  contests,
  limitedCharges,
  freeGifts,
  limitedDraws,
  limitedStalls,
  skinSales,

  // the event gift hub
  eventPacks,
  eventCustomGifts,
  eventGoals,
  eventGoldShop,
  eventDraws,
  eventArrow,
  eventLottery,
  eventTreasure,
  eventBoss,

  // festival hubs
  festivalSignIn,
  festivalTaskList,
  festivalTargetList,
  kitDraw,
  luckBeast,
  luckyBag,
  yearBeast,

  // small activities
  taxLevy,
  onlineTimeGifts,
  halfYearGift,

  // mail, friends, chat and replays
  mail,
  friends,
  chat,
  chatShares,
  redPackets,
  replayHall,

  // settings, looks and service tools
  settings,
  appearance,
  survey,

  // the city and the tutorial
  city,
  tutorial,
];
