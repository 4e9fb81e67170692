/*
 * Makes up names that sound like a given language. For each language there are lists of first
 * names and of pieces for family names; makeName picks a stem and an ending, joins them, and may
 * put a particle in front. Women's family names then go through inFeminine, which changes them for
 * the languages whose endings differ. The lists are kept as single strings and split on first use.
 * All chance comes from the caller's generator, so the number and order of draws here also affect
 * whatever the caller draws next.
 */
import type { Random } from '../Random.ts';

/** First names, and the pieces of which the family names of one language are made: no player is named after anyone. */
interface Naming {
  /**
   * Words are parted by exactly one space, in all of these strings. A second space would add an
   * empty word to the list, which could then be picked as a name.
   */
  readonly men: string;
  readonly women: string;
  /**
   * Stems carry the capital letter and are joined to an ending with nothing in between: 'Thistle'
   * and 'bury' become 'Thistlebury'. Any stem can meet any ending of its language, so a new piece
   * has to fit all of its partners.
   */
  readonly stems: string;
  readonly endings: string;
  /** Words that may stand before the family name. */
  readonly particles?: string;
}

/**
 * The satisfies clause checks each entry against Naming but keeps the exact keys, which a plain
 * type annotation would widen to string. Language is taken from those keys. Adding, removing or
 * moving a word can change the names in every world built from a fixed seed.
 */
const namings = {
  english: {
    men: 'Alfie Toby Callum Reece Ellis Jude Nathan Ollie Rhys Theo Dominic Kieran Leon Jamal Marcus Joel Ethan Isaac',
    women:
      'Maya Tess Orla Freya Jodie Imogen Bryony Keira Nell Phoebe Amara Daisy Holly Skye Jasmine Robyn Erin Lottie',
    stems:
      'Thistle Wether Hather Brack Wend Calver Raven Cold Hexel Salter Winter Fenner Larch Ember Tarn Quarr Thorn Strand',
    endings: 'bury moor wick combe stow croft holme dale thwaite',
  },
  irish: {
    men: 'Cian Oisín Darragh Fionn Tadhg Conor Eoin Lorcan Ruairí Declan Senan Cormac',
    women: 'Aoife Niamh Saoirse Ciara Gráinne Róisín Orlaith Sinéad Clodagh Maeve Áine Éabha',
    stems: 'Drum Kil Carrig Tull Derr Ard Cloon Lis Bally Knock',
    endings: 'beg neagh gannon arty olin avey innan urragh',
  },
  scottish: {
    men: 'Callan Fergus Lewis Struan Ruaridh Angus Finlay Blair Innes Murdo Greig Ewan',
    women: 'Isla Mhairi Eilidh Catriona Skye Ailsa Morven Fiona Iona Kirsty Rhona Lorna',
    stems: 'Strath Inver Kin Dal Loch Muir Auch Cairn Tor Bal',
    endings: 'carrick burn rossie gowan dour mackie tyre loan',
  },
  spanish: {
    men: 'Mateo Nico Rubén Iker Adrián Hugo Álvaro Gonzalo Bruno Joaquín Facundo Emiliano Thiago Marcos Unai Tomás Lautaro Elías',
    women:
      'Lucía Alba Nerea Carla Irene Paula Ainhoa Marina Valentina Camila Jimena Noa Candela Rocío Maite Abril Renata Sol',
    stems: 'Quir Mont Salv Cord Per Tor Ferr Ald Bern Mir Rob Escal Zam Lark Urd Bast',
    endings: 'alde anos ejo uela edo anza igo ares oña iza',
  },
  portuguese: {
    men: 'Tiago Duarte Gonçalo Rafael Afonso Caio Vinícius Davi Otávio Martim Simão Breno Ruan Lourenço Kauã Ícaro',
    women:
      'Beatriz Inês Mariana Luana Jéssica Rafaela Carolina Lara Madalena Bruna Tainá Clarice Leonor Yasmin Débora Iara',
    stems: 'Alv Cast Mour Seix Barr Cerq Lour Nog Quint Tav Vasc Ling',
    endings: 'eiredo adela aredo osal anha edes ariz ujo enca',
  },
  french: {
    men: 'Bastien Mathis Loïc Théo Romain Yanis Clément Maxime Axel Corentin Ismaël Noah Sacha Tanguy Enzo Gaëtan',
    women: 'Manon Chloé Inès Margaux Océane Élise Lola Salomé Maëlle Jade Clémence Naïma Apolline Lison Awa Solène',
    stems: 'Cor Bell Marc Vern Lav Dur Chant Gar Pell Roch Sauv Tourn',
    endings: 'ignac andier ereau ancourt oisin ambert oulet iaud enard',
  },
  german: {
    men: 'Jonas Lukas Finn Moritz Felix Niklas Jannik Emil Leopold Matthis Hannes Valentin Levin Ruben Anton Tilman',
    women: 'Lena Marie Svenja Paulina Johanna Mila Frieda Carlotta Annika Ronja Theresa Jule Merle Greta Leonie Pia',
    stems: 'Brenn Falken Linden Hagen Rohr Eichen Moor Kupfer Winter Birken Grau Hirsch Ahorn Fichten',
    endings: 'bacher auer horst rieder kamp wieser mark brück loher',
  },
  italian: {
    men: 'Luca Matteo Davide Riccardo Edoardo Gianluca Samuele Tommaso Nicolò Alessio Diego Pietro Elia Cristian',
    women: 'Giulia Chiara Martina Elisa Arianna Benedetta Sofia Ginevra Camilla Ilaria Beatrice Noemi Viola Aurora',
    stems: 'Fabbr Cast Morv Rov Cav Lor Mars Pell Quar Tran Zambr Bron',
    endings: 'etti ellani inoli otto azzo ucchi anico erini ogna',
  },
  dutch: {
    men: 'Ilja Daan Sem Jelle Bram Thijs Ruben Joris Wout Stijn Lars Kobe Milan Tibo',
    women: 'Sanne Femke Lieke Fleur Noor Jill Roos Anouk Merel Lotte Yara Britt Elke Jans',
    stems: 'Vanter Hazel Molen Water Ooster Zand Kerk Vliet Duyn Brem Wilgen Heide',
    endings: 'hof kamp veld donk horst laar stra wijk',
    particles: 'van de',
  },
  nordic: {
    men: 'Elias Oskar Viktor Emil Sander Magnus Kasper Jonas Albin Mikkel Henrik Sivert Anton Malte Eirik Noel',
    women: 'Ingrid Elsa Freja Astrid Maja Tuva Signe Emilie Linnea Sofie Vilde Alma Nora Ebba Tilde Sunniva',
    stems: 'Lind Sol Strand Ek Norr Hav Vinter Gran Ask Sten Fjell Birk Elv Rask',
    endings: 'varg vik dal mark gren skog heim lid',
  },
  icelandic: {
    men: 'Arnar Kári Sindri Orri Birkir Jökull Logi Breki Ísak Dagur',
    women: 'Sólveig Hildur Katla Birta Lilja Embla Hekla Freyja Salka Eydís',
    stems: 'Kolbeins Hrafnkels Ásmunds Sturlu Þorgríms Illuga Eyvindar Skarphéðins',
    endings: 'son',
  },
  finnish: {
    men: 'Niko Eetu Aleksi Joona Onni Veikko Miska Tuomas Otso Elmeri',
    women: 'Aino Emmi Venla Siiri Helmi Oona Pihla Kerttu Saana Vilma',
    stems: 'Vuori Kivi Saari Lumi Tuuli Rauta Suvi Hauki Kaski Myrsky',
    endings: 'lainen lahti ranta harju salmi kangas',
  },
  polish: {
    men: 'Tomasz Kacper Bartosz Szymon Mateusz Oskar Igor Wojciech Filip Dawid Olaf Hubert',
    women: 'Zuzanna Oliwia Weronika Natalia Julia Kinga Aleksandra Hanna Gabriela Iga Maja Dorota',
    stems: 'Wrz Brz Kalin Marcz Ostr Podg Radz Strz Wil Zakrz Dębn',
    endings: 'esik alski owicz anek yński uchta owiecki',
  },
  czech: {
    men: 'Ondřej Vojtěch Jakub Matěj Adam Štěpán Marek Radim Lukáš Dominik',
    women: 'Tereza Adéla Barbora Klára Eliška Kristýna Nikola Veronika Markéta Lucie',
    stems: 'Hrad Vond Kopř Malin Sedl Tich Bystř Jahod Smrk Vrab',
    endings: 'ecký ovský anek áček oun ílek',
  },
  balkan: {
    men: 'Anton Luka Marko Filip Petar Jovan Nikola Stefan Ante Tin Žan Dušan',
    women: 'Ana Ivana Petra Milica Jovana Tea Lara Sara Nika Dunja Katja Maša',
    stems: 'Hrast Kovr Bran Smrek Grab Jabl Dragl Ljub Oraš Tisov',
    endings: 'nik ačević anović ojević enić ušić',
  },
  hungarian: {
    men: 'Bence Máté Dominik Levente Zsombor Barnabás Ákos Gergő',
    women: 'Réka Luca Hanna Zsófia Boglárka Eszter Virág Panna',
    stems: 'Kér Bod Szent Fark Mol Var Tór Berek',
    endings: 'esi ázi óczi endi ányi ödi',
  },
  romanian: {
    men: 'Andrei Răzvan Ștefan Vlad Darius Ianis Mihnea Tudor',
    women: 'Ioana Bianca Teodora Mara Ilinca Daria Sorina Ștefania',
    stems: 'Corn Mold Băl Drăg Lup Vas Urs Brad',
    endings: 'ănescu oreanu iceanu uțiu ăraru',
  },
  greek: {
    men: 'Nikos Giorgos Vangelis Christos Stavros Fotis Petros Thanos',
    women: 'Eleni Katerina Danai Ioanna Myrto Anastasia Thalia Despina',
    stems: 'Kast Lef Mavr Rod Xanth Vlah Kour Stam',
    endings: 'anidis oulakis eridis opoulos atzis',
  },
  turkish: {
    men: 'Emre Kerem Baran Yiğit Arda Mert Ozan Deniz Kaan Berkay',
    women: 'Elif Zeynep Melisa Defne Ebru Selin Ece İpek Buse Nehir',
    stems: 'Taze Kara Gün Ak Demir Deniz Kızıl Sarı Uzun Yeşil',
    endings: 'bulut dere tepe ova çınar yurt toprak gök',
  },
  ukrainian: {
    men: 'Bohdan Taras Danylo Yaroslav Artem Nazar Ostap Maksym',
    women: 'Daryna Solomiya Oksana Yuliya Kateryna Zlata Lesya Iryna',
    stems: 'Hryts Lys Mel Zah Tym Vern Kalyn Horob',
    endings: 'alenko yshyn enchuk ovets arenko',
  },
  arabic: {
    men: 'Youssef Ilyas Karim Anis Walid Hamza Nassim Bilal Omar Zakaria Tarek Sofiane',
    women: 'Salma Imane Yasmine Nour Hajar Lina Meriem Rania Sanaa Aya Dounia Farah',
    stems: 'Berk Mezk Rakh Zer Tal Kass Sah Bouk Ghaz Lamr',
    endings: 'aoui ouri adi imi ouane ellah iri',
    particles: 'El Ben',
  },
  westAfrican: {
    men: 'Amadou Cheikh Ousmane Ibrahima Moussa Lamine Serge Franck Boubacar Souleymane Abdou Wilfried',
    women: 'Aminata Fatou Awa Mariama Ramata Aïssata Estelle Nadège Kadiatou Ndèye Carine Adama',
    stems: 'Dial Kant Sang Ndi Bad Soum Kon Mbo Zok Gbar',
    endings: 'enga eba arou abé iako ongo essé ouma',
  },
  nigerian: {
    men: 'Temi Chidi Femi Tunde Emeka Kelechi Segun Ifeanyi Dayo Uche',
    women: 'Ngozi Yetunde Chioma Ebere Tosin Amaka Folake Ifeoma Rasheedat Bisi',
    stems: 'Oyel Okon Chukw Ekw Nwan Olat Ogb Adek Umeh Irob',
    endings: 'aran ekemi okwu anya egbe umola',
  },
  ghanaian: {
    men: 'Kofi Kwame Yaw Kwabena Ebo Fiifi Kojo Nana',
    women: 'Ama Akosua Abena Efua Esi Adwoa Afia Yaa',
    stems: 'Ad Boat Ops Kwart Ans Amp Dart Ofos',
    endings: 'omaa ansu engye uako imah orku',
  },
  southAfrican: {
    men: 'Sipho Thabo Lwazi Kagiso Themba Andile Mandla Tumelo',
    women: 'Thandi Nomvula Lerato Zanele Refilwe Busisiwe Naledi Ayanda',
    stems: 'Ndlo Khu Mthe Siba Zwa Nko Masi Gqo',
    endings: 'mazi mela lwana bethu thini ngwe',
  },
  japanese: {
    men: 'Haruto Sota Ren Kaito Riku Yuto Daiki Takumi Minato Hinata',
    women: 'Hina Aoi Rin Yui Misaki Sakura Mio Kokoro Nanami Akari',
    stems: 'Mina Kawa Mori Taka Aki Hino Nishi Oka Sugi Tani Ura',
    endings: 'se hara zaki numa kura shiro ori gase',
  },
  korean: {
    men: 'Dae-ho Jun-seo Tae-yang Ha-ram Woo-bin Seung-wan Min-gyu Yun-sol',
    women: 'Seo-yun Ha-eun Ji-woo Ye-rin Su-bin Chae-won Da-in Yu-na',
    stems: 'Ryang Maeng Pyo Seok Ban Dan Gil Tak Myeong Eun',
    endings: '',
  },
  chinese: {
    men: 'Haoran Zihan Yichen Junjie Tianyu Rui Mingze Boyu',
    women: 'Yutong Xinyi Meilin Ruoxi Jiahui Lan Siyu Wanting',
    stems: 'Ouyang Shangguan Situ Lian Qiao Ruan Xun Mu Dongfang Bian',
    endings: '',
  },
} satisfies Record<string, Naming>;

/**
 * A new entry in namings becomes a valid language by itself, and a misspelt language in the table
 * of nations fails to compile.
 */
export type Language = keyof typeof namings;

/**
 * Keyed by the whole text and not by language, so one map serves first names, stems, endings and
 * particles alike. It grows no further than the number of different strings in namings.
 */
const lists = new Map<string, readonly string[]>();

function words(text: string): readonly string[] {
  let list = lists.get(text);
  if (!list) {
    list = text.split(' ');
    lists.set(text, list);
  }
  // Every caller gets the same array for the same text, hence the readonly type: a change to it
  // would show up in all later names.
  return list;
}

/** Family names that end differently for women, as the language has it. */
function inFeminine(language: Language, name: string): string {
  // Only the end of the name is looked at, so these rules depend on the endings listed above. A
  // new ending in one of these languages needs a check here.
  switch (language) {
    case 'polish':
      // 'Kalinalski' becomes 'Kalinalska', while names such as 'Kalinowicz' or 'Kalinanek' stay as
      // they are.
      return name.replace(/ki$/, 'ka');
    case 'czech':
      // An adjective only swaps its last letter: 'Hradecký' becomes 'Hradecká'. Other names take
      // 'ová' and first lose an e or í that stands just before the last letter, so 'Malinanek'
      // becomes 'Malinanková', but 'Smrkoun' simply 'Smrkounová'.
      return name.endsWith('ý') ? name.replace(/ý$/, 'á') : `${name.replace(/[eí](?=.$)/, '')}ová`;
    case 'greek':
      // The order matters: 'idis' has to be handled before the plain 'is', or 'Kastanidis' would
      // end as 'Kastanidi' and not 'Kastanidou'. 'Kastoulakis' falls through to the last rule and
      // gives 'Kastoulaki'; 'Kastopoulos' is settled by the first and gives 'Kastopoulou'.
      return name.replace(/os$/, 'ou').replace(/idis$/, 'idou').replace(/is$/, 'i');
    case 'icelandic':
      // The stems already have the form that stands before 'son', so only the second half is
      // exchanged: 'Kolbeinsson' becomes 'Kolbeinsdóttir'.
      return name.replace(/son$/, 'dóttir');
    default:
      return name;
  }
}

/**
 * The family name can also serve alone, as the town of a club in the large season; passing false
 * for isWoman then keeps the basic form.
 */
export function makeName(random: Random, language: Language, isWoman: boolean): { first: string; last: string } {
  // The annotation widens the entry to Naming, so that particles can be read as optional although
  // most languages do not define it.
  const naming: Naming = namings[language];
  // Drawn before the first name. Swapping the two would give other names for the same seed.
  const family = random.pick(words(naming.stems)) + random.pick(words(naming.endings));
  // A language without particles skips the chance as well and uses no draw for it, so giving
  // particles to one more language shifts all later draws of that generator. The space belongs to
  // the particle, so names without one get no leading blank.
  const particle = naming.particles && random.chance(0.3) ? `${random.pick(words(naming.particles))} ` : '';
  // One first name is picked for a man or a woman alike, so the sex does not change how many picks
  // are made.
  return {
    first: random.pick(words(isWoman ? naming.women : naming.men)),
    last: particle + (isWoman ? inFeminine(language, family) : family),
  };
}
