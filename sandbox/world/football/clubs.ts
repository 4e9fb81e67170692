/*
 * Describes the small football world: its countries, their leagues and the clubs in them, with
 * grounds and colours. A compact table holds one row for each club name, and toClubs turns a
 * country's rows into teams, once for the men and once more where there is a women's league. The
 * lists of leagues and of linked teams are then derived from the finished clubs, so the table is
 * the one place to edit. Ids and ranks follow from the order of the rows, which makes that order
 * part of the data.
 */
import { OnboardingLeagueTypes } from '../../../src/backend/wire/onboarding.ts';
import { ItemColor } from '../../../src/backend/wire/search.ts';

/** The colours of a club, and how they lie on its badge and its shirt. */
export interface Colours {
  /**
   * The three colours are hex strings from the constants below, which are also the keys of
   * searchColours.
   */
  readonly main: string;
  readonly second: string;
  /** The sign on the badge, if it has neither of the two. */
  readonly third: string;
  /**
   * The outline of the badge, the first word of the badge text, such as shield or disc.
   */
  readonly shape: string;
  /**
   * The pattern that fills the badge, such as stripes, halves or plain.
   */
  readonly field: string;
  /**
   * The sign on top of the pattern, or 'none' for a badge without one.
   */
  readonly charge: string;
  /**
   * The pattern of the shirt. It is chosen apart from the badge: Kestrel has a plain badge and a
   * shirt with sleeves.
   */
  readonly shirt: string;
}

export interface League {
  /**
   * Also the leading part of the ids of its clubs, so two leagues must not share one.
   */
  readonly id: number;
  /** At most 15 characters. */
  readonly name: string;
  readonly abbr: string;
  /**
   * The code of the country, as nationByCode takes it in challenges.ts.
   */
  readonly nation: string;
  readonly isWomens: boolean;
}

export interface Club {
  /**
   * Differs between the men and the women of a club, though their names are the same.
   */
  readonly id: number;
  /**
   * One object shared by all teams of the league; the list of leagues depends on that.
   */
  readonly league: League;
  readonly name: string;
  /** At most 15 characters. */
  readonly short: string;
  readonly abbr: string;
  readonly stadium: string;
  /** From 0 for the best of its league. */
  readonly rank: number;
  readonly colours: Colours;
}

/**
 * One country as it is written down. Its nation and the split into men and women are added later,
 * so they aren't repeated for each league.
 */
interface Country {
  readonly nation: string;
  readonly mens: Omit<League, 'nation' | 'isWomens'>;
  /**
   * Left out for a country that has only a men's league; its rows then give one team each instead
   * of two.
   */
  readonly womens?: Omit<League, 'nation' | 'isWomens'>;
  /** Name, short name, abbreviation, stadium, badge (shape, field, sign), shirt, colours. */
  readonly clubs: readonly (readonly [string, string, string, string, string, string, string])[];
}

/**
 * A new colour needs an entry in searchColours too. Shades are merged there: navy, blue and sky
 * all count as blue, wine as red and teal as green. The values must not contain spaces, because
 * the rows join them with spaces and toClubs splits them there.
 */
const RED = '#C8352F';
const CHALK = '#F4F1E8';
const NAVY = '#14213D';
const BLUE = '#1D4E89';
const SKY = '#7FB7E8';
const GOLD = '#F2C14E';
const GREEN = '#1F7A55';
const BLACK = '#191919';
const ORANGE = '#E58A2E';
const WINE = '#7C1F35';
const VIOLET = '#5B3A8C';
const TEAL = '#2A8C8C';
const ROSE = '#E77C96';

/** What searches call the colours. */
export const searchColours: Readonly<Record<string, ItemColor>> = {
  [RED]: ItemColor.RED,
  [CHALK]: ItemColor.WHITE,
  [NAVY]: ItemColor.BLUE,
  [BLUE]: ItemColor.BLUE,
  [SKY]: ItemColor.BLUE,
  [GOLD]: ItemColor.YELLOW,
  [GREEN]: ItemColor.GREEN,
  [BLACK]: ItemColor.BLACK,
  [ORANGE]: ItemColor.ORANGE,
  [WINE]: ItemColor.RED,
  [VIOLET]: ItemColor.VIOLET,
  [TEAL]: ItemColor.GREEN,
  [ROSE]: ItemColor.PINK,
};

/**
 * The rows run from the best men's team to the weakest. Moving a row changes ranks and ids; adding
 * one at the end leaves the ids of the others alone, but can shift the ranks of the women. The
 * seven columns are all strings, so the compiler notices a missing one but not two that are
 * swapped. Ids 15 and 16 are written out, and must stay different from those taken from
 * OnboardingLeagueTypes.
 */
const countries: readonly Country[] = [
  {
    nation: 'gb-eng',
    mens: { id: OnboardingLeagueTypes.ENGLAND_MENS, name: 'Lantern League', abbr: 'LAN' },
    womens: { id: OnboardingLeagueTypes.ENGLAND_WOMENS, name: 'Lantern Women', abbr: 'LANW' },
    clubs: [
      ['Penhallow Town', 'Penhallow', 'PEN', 'Harbour Ground', 'shield stripes none', 'stripes', `${RED} ${CHALK}`],
      ['Kestrel Athletic', 'Kestrel', 'KES', 'Falconer’s Lane', 'diamond plain tower', 'sleeves', `${GOLD} ${NAVY}`],
      ['Thornwick Rovers', 'Thornwick', 'THO', 'Canal Street', 'disc halves ring', 'halves', `${BLUE} ${CHALK}`],
      ['Marlby United', 'Marlby', 'MAR', 'The Brickworks', 'arch chief star', 'yoke', `${WINE} ${SKY}`],
      ['Saltmere Albion', 'Saltmere', 'SAL', 'Lighthouse Road', 'disc plain wave', 'chest', `${SKY} ${NAVY}`],
      ['Wexborough City', 'Wexborough', 'WEX', 'Guildhall Park', 'quarter sash none', 'sash', `${BLACK} ${GOLD}`],
      ['Hexley Vale', 'Hexley Vale', 'HEX', 'Orchard End', 'pennant arc leaf', 'plain', `${GREEN} ${CHALK}`],
      ['Dunmarsh County', 'Dunmarsh', 'DUN', 'Sluice Lane', 'shield chevron none', 'hoops', `${CHALK} ${VIOLET}`],
      ['Port Aldous', 'Port Aldous', 'PAL', 'Chandler’s Wharf', 'arch hoops none', 'pin', `${NAVY} ${ORANGE}`],
      ['Ravenclough', 'Ravenclough', 'RAV', 'Mill Top', 'diamond halves dot', 'stripes', `${BLACK} ${ROSE}`],
    ],
  },
  {
    nation: 'es',
    mens: { id: OnboardingLeagueTypes.SPAIN_MENS, name: 'Liga Meridiana', abbr: 'MER' },
    womens: { id: OnboardingLeagueTypes.SPAIN_WOMENS, name: 'Meridiana Fem.', abbr: 'MERF' },
    clubs: [
      ['Atlético Solmar', 'Solmar', 'SOL', 'Estadio del Faro', 'disc chief wave', 'sash', `${BLUE} ${GOLD} ${CHALK}`],
      ['Real Montejo', 'Montejo', 'MON', 'La Alameda', 'disc arc dot', 'pin', `${SKY} ${CHALK} ${NAVY}`],
      ['Racing Castrovado', 'Castrovado', 'CAS', 'Los Olmos', 'shield stripes none', 'stripes', `${GREEN} ${CHALK}`],
      ['CD Valdecobre', 'Valdecobre', 'VAL', 'Minas Viejas', 'arch plain star', 'plain', `${ORANGE} ${NAVY}`],
      ['UD Peñarroble', 'Peñarroble', 'PNR', 'El Robledal', 'quarter arc leaf', 'halves', `${WINE} ${GOLD}`],
      ['CF Ribaluz', 'Ribaluz', 'RIB', 'Campo de la Ribera', 'pennant halves none', 'hoops', `${CHALK} ${RED}`],
      ['Unión Tardesilla', 'Tardesilla', 'TAR', 'Santa Orosia', 'disc hoops none', 'chest', `${VIOLET} ${CHALK}`],
      ['SD Almenara Norte', 'Almenara N.', 'ALN', 'Las Torres', 'shield plain tower', 'sleeves', `${CHALK} ${TEAL}`],
      ['Naval Cabolobo', 'Cabolobo', 'CAB', 'El Astillero', 'diamond chevron none', 'yoke', `${NAVY} ${SKY}`],
      ['Deportivo Zarcedo', 'Zarcedo', 'ZAR', 'Los Cerezos', 'arch sash none', 'plain', `${ROSE} ${BLACK}`],
    ],
  },
  {
    nation: 'de',
    mens: { id: OnboardingLeagueTypes.GERMANY_MENS, name: 'Eichenliga', abbr: 'EIC' },
    womens: { id: OnboardingLeagueTypes.GERMANY_WOMENS, name: 'Eichenliga F.', abbr: 'EICF' },
    clubs: [
      ['Union Brennach', 'Brennach', 'BRE', 'Waldbühne', 'quarter halves none', 'halves', `${BLACK} ${ORANGE}`],
      ['FC Lindenbrück', 'Lindenbrück', 'LIN', 'Brückenstadion', 'disc plain leaf', 'plain', `${GREEN} ${GOLD}`],
      ['SV Falkenried', 'Falkenried', 'FAL', 'Am Riedweg', 'shield chief star', 'chest', `${RED} ${NAVY}`],
      ['Eintracht Wolfstal', 'Wolfstal', 'WOL', 'Talarena', 'arch chevron none', 'yoke', `${CHALK} ${BLACK}`],
      ['SC Marschhafen', 'Marschhafen', 'MHA', 'Deichstadion', 'disc hoops none', 'hoops', `${BLUE} ${CHALK}`],
      ['Rot-Weiß Kupferhain', 'Kupferhain', 'KUP', 'Hüttenplatz', 'pennant stripes none', 'stripes', `${CHALK} ${RED}`],
      ['TSV Hohenwerda', 'Hohenwerda', 'HOH', 'Bergblick', 'diamond plain ring', 'sleeves', `${VIOLET} ${GOLD}`],
      ['Fortuna Moorwede', 'Moorwede', 'MOO', 'Torfstichweg', 'quarter sash none', 'sash', `${TEAL} ${CHALK}`],
      ['VfB Altenforst', 'Altenforst', 'ALT', 'Forsthausplatz', 'shield arc dot', 'pin', `${GOLD} ${GREEN}`],
      ['Spvg. Grauenstein', 'Grauenstein', 'GRA', 'Steinbruch', 'arch halves tower', 'plain', `${WINE} ${CHALK}`],
    ],
  },
  {
    nation: 'fr',
    mens: { id: OnboardingLeagueTypes.FRANCE_MENS, name: 'Ligue Boréale', abbr: 'BOR' },
    womens: { id: OnboardingLeagueTypes.FRANCE_WOMENS, name: 'Boréale Fém.', abbr: 'BORF' },
    clubs: [
      ['SC Valmère', 'Valmère', 'VME', 'Stade des Écluses', 'arch hoops none', 'hoops', `${GREEN} ${CHALK}`],
      ['Olympique Corvenay', 'Corvenay', 'COR', 'Stade du Belvédère', 'disc chief star', 'plain', `${CHALK} ${BLUE}`],
      ['Étoile Marvigny', 'Marvigny', 'EMA', 'Parc des Tilleuls', 'shield plain star', 'chest', `${NAVY} ${ROSE}`],
      ['AS Brisanne', 'Brisanne', 'BRI', 'Stade de la Digue', 'pennant plain wave', 'sash', `${TEAL} ${CHALK}`],
      ['Racing Montaubel', 'Montaubel', 'MTB', 'Stade Haute-Ville', 'diamond halves none', 'halves', `${RED} ${BLACK}`],
      ['FC Saint-Orvin', 'Saint-Orvin', 'SOR', 'Pré aux Clercs', 'quarter chevron none', 'stripes', `${GOLD} ${BLUE}`],
      ['ES Lavandelle', 'Lavandelle', 'LAV', 'Les Restanques', 'disc arc leaf', 'yoke', `${VIOLET} ${CHALK}`],
      ['RC Pontreval', 'Pontreval', 'PON', 'Stade du Viaduc', 'shield sash none', 'pin', `${CHALK} ${WINE}`],
      ['Stade Ferrandois', 'Ferrandois', 'SFE', 'Les Forges', 'arch stripes none', 'sleeves', `${BLACK} ${SKY}`],
      ['US Granlac', 'Granlac', 'GLA', 'Stade du Rivage', 'disc plain ring', 'plain', `${SKY} ${RED}`],
    ],
  },
  {
    nation: 'it',
    mens: { id: 15, name: 'Lega Ponente', abbr: 'PNT' },
    clubs: [
      ['Castel Rovino', 'Rovino', 'ROV', 'Stadio dei Pini', 'shield chevron none', 'chest', `${WINE} ${SKY}`],
      ['Virtus Montelupa', 'Montelupa', 'VML', 'Campo Grande', 'disc halves none', 'stripes', `${NAVY} ${RED}`],
      ['US Saldoro', 'Saldoro', 'SDO', 'Stadio Le Saline', 'arch plain wave', 'plain', `${GOLD} ${NAVY}`],
      ['Aurora Belforte', 'Belforte', 'AUB', 'Stadio del Colle', 'quarter arc dot', 'yoke', `${ORANGE} ${CHALK}`],
      ['AC Torrenova', 'Torrenova', 'TRN', 'Le Due Torri', 'shield plain tower', 'halves', `${CHALK} ${GREEN}`],
      [
        'Pro Calvagna',
        'Calvagna',
        'CAL',
        'Stadio dei Vigneti',
        'pennant stripes none',
        'stripes',
        `${VIOLET} ${CHALK}`,
      ],
      ['Libertas Ostrano', 'Ostrano', 'OST', 'Lungomare', 'diamond plain star', 'sash', `${SKY} ${CHALK}`],
      ['Fulgor Arzene', 'Arzene', 'FAR', 'Campo San Biagio', 'disc sash none', 'hoops', `${BLACK} ${RED}`],
      ['SS Pietralba Mare', 'Pietralba', 'PIE', 'La Pineta', 'arch chief ring', 'sleeves', `${TEAL} ${GOLD}`],
      ['Nuova Corvara FC', 'Corvara', 'NCO', 'Stadio Alpino', 'quarter hoops none', 'pin', `${RED} ${CHALK}`],
    ],
  },
  {
    nation: 'se',
    mens: { id: 16, name: 'Nordserien', abbr: 'NOR' },
    clubs: [
      ['Norrhamn IF', 'Norrhamn', 'NHA', 'Isbryggan', 'pennant plain star', 'plain', `${CHALK} ${NAVY}`],
      ['Ekfors BK', 'Ekfors', 'EKF', 'Forsvallen', 'shield halves leaf', 'halves', `${GREEN} ${BLACK}`],
      ['IK Stenviken', 'Stenviken', 'STE', 'Stenviksplan', 'disc plain wave', 'chest', `${BLUE} ${GOLD}`],
      ['Solberga FF', 'Solberga', 'SBG', 'Solängen', 'disc arc dot', 'yoke', `${GOLD} ${RED}`],
      ['Vinterdal IL', 'Vinterdal', 'VIN', 'Dalen', 'arch chevron none', 'stripes', `${RED} ${CHALK}`],
      ['Hammarnäs SK', 'Hammarnäs', 'HAM', 'Smedjevallen', 'diamond hoops none', 'hoops', `${BLACK} ${CHALK}`],
      ['Lyngholt BK', 'Lyngholt', 'LYN', 'Lyngparken', 'quarter plain leaf', 'sash', `${VIOLET} ${ROSE}`],
      ['Fjellheim FK', 'Fjellheim', 'FJE', 'Fjellbanen', 'shield chief ring', 'sleeves', `${NAVY} ${SKY}`],
      ['Östervik GIF', 'Östervik', 'OSV', 'Östra Kajen', 'pennant sash none', 'pin', `${TEAL} ${CHALK}`],
      ['Björkedal United', 'Björkedal', 'BJO', 'Björkvallen', 'arch stripes none', 'plain', `${ORANGE} ${BLACK}`],
    ],
  },
];

/**
 * Makes the teams of one league from the rows of its country. Called for the men and for the
 * women, it gives both the same names, grounds and colours, but different ids and ranks.
 */
function toClubs(country: Country, league: League): Club[] {
  return country.clubs.map(([name, short, abbr, stadium, badge, shirt, colours], index) => {
    // The badge needs all three words with one space between them, so a badge without a sign still
    // says 'none'. 'disc halves ring' gives a disc, split in halves, with a ring.
    const [shape, field, charge] = badge.split(' ') as [string, string, string];
    // With two colours the sign takes the second. Solmar gives three, blue, gold and chalk, so its
    // sign is chalk.
    const [main, second, third = second] = colours.split(' ') as [string, string, string?];
    // A club's women are not as strong in their league as its men in theirs.
    const rank = league.isWomens ? (index * 7 + 3) % country.clubs.length : index;
    // The first club of league 15 gets 15 * 100 + 0 + 1 = 1501 and the tenth 1510. There is room
    // for a hundred clubs before the numbers run into those of league 16.
    const id = league.id * 100 + index + 1;
    return {
      id,
      league,
      name,
      short,
      abbr,
      stadium,
      rank,
      colours: { main, second, third, shape, field, charge, shirt },
    };
  });
}

/** All clubs of the small world. A club's men and women are two teams under one name. */
export const clubs: readonly Club[] = countries.flatMap((country) => {
  // The men come before the women in each country. The club helper in challenges.ts takes the
  // first team with a short name, so swapping them would change which team a challenge asks for.
  const { nation, mens, womens } = country;
  return [
    ...toClubs(country, { ...mens, nation, isWomens: false }),
    ...(womens ? toClubs(country, { ...womens, nation, isWomens: true }) : []),
  ];
});

/**
 * The set compares objects, which works because toClubs puts the same league object into all of
 * its clubs. Copying the league for each club would list it ten times. The order is that of the
 * clubs.
 */
export const leagues: readonly League[] = [...new Set(clubs.map(({ league }) => league))];

/** Pairs of a club's men and women, which count as one club for chemistry. */
export const clubLinks: readonly { readonly teamId: number; readonly linkedTeams: readonly number[] }[] = clubs
  .filter(({ league }) => !league.isWomens)
  .flatMap(({ id, name }) => {
    // Matches by full name, so two clubs in different countries must not have the same one, or
    // they would be linked as well. The check of the id keeps a team from being linked to itself.
    const linkedTeams = clubs.filter((other) => other.name === name && other.id !== id).map((other) => other.id);
    // A team without a counterpart gives no entry: those of Lega Ponente and Nordserien are
    // missing here. Entries start from the men's team, so each pair is listed once and not in both
    // directions.
    return linkedTeams.length > 0 ? [{ teamId: id, linkedTeams }] : [];
  });
