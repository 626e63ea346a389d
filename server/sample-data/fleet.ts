import { NON_ZL_SHIP } from '../../src/models/app-constants/document-types';

/** The fictional ships of the sample data. */
export interface FleetShip {
  name: string;
  type: string;
  /** Fails its own check digit, so that it belongs to no real ship. */
  imoNumber: string;
  registerNumber: string;
  flag: string;
  port: string;
  callSign: string;
  grossTonnage: number;
  delivered: string;
  builder: keyof typeof BUILDERS;
  owner: keyof typeof OWNERS;
  /** The company that runs the ship, unless its owner does. */
  manager?: keyof typeof OWNERS;
}

export const BUILDERS = {
  'Halvorsen Yards': {
    address: 'Verftsgata 2, 4013 Stavanger, Norway',
    email: 'newbuildings@halvorsen.example',
    telephone: '+4751555060',
  },
  'Brandt & Sohn Werft': {
    address: 'Am Helgen 11, 26721 Emden, Germany',
    email: 'projekte@brandtwerft.example',
    telephone: '+494921555073',
  },
  'Daesan Heavy Industries': {
    address: '77 Dockside-ro, Ulsan 44032, South Korea',
    email: 'aftersales@daesan.example',
    telephone: '+82525550111',
  },
  'Cantiere San Rocco': {
    address: 'Molo San Rocco 5, 34147 Trieste, Italy',
    email: 'archivio@sanrocco.example',
    telephone: '+390405550126',
  },
} as const;

export const OWNERS = {
  norrland: {
    company: 'Norrland Lines AB',
    address: 'Skeppsbron 14, 411 21 Gothenburg, Sweden',
    contact: 'Olof Strand',
    email: 'olof@norrland.example',
    surveyCentre: 'GOTH',
    district: 'Gothenburg',
    telephone: '+46315550142',
  },
  calder: {
    company: 'Calder Tankers Ltd',
    address: '8 Ropewalk Quay, Hull HU1 2AB, United Kingdom',
    contact: 'Grace Calder',
    email: 'grace@calder.example',
    surveyCentre: 'HULL',
    district: 'Hull',
    telephone: '+441482555017',
  },
  tirreno: {
    company: 'Tirreno Ferries S.p.A.',
    address: 'Calata Azzurra 3, 16126 Genoa, Italy',
    contact: 'Marco Riva',
    email: 'marco@tirreno.example',
    surveyCentre: 'GENO',
    district: 'Genoa',
    telephone: '+390105550198',
  },
} as const;

/** Picture `ship-01.jpg` shows the first ship, `ship-02.jpg` the second, and so on; plans are numbered alike. */
export const FLEET: readonly FleetShip[] = [
  {
    name: 'Norrland Tern',
    type: 'Container ship',
    imoNumber: '9412840',
    registerNumber: 'ZL41072',
    flag: 'Sweden',
    port: 'Gothenburg',
    callSign: 'SNTR',
    grossTonnage: 41200,
    delivered: '18/05/2009',
    builder: 'Halvorsen Yards',
    owner: 'norrland',
  },
  {
    name: 'Norrland Heron',
    type: 'Bulk carrier',
    imoNumber: '9388415',
    registerNumber: 'ZL38841',
    flag: 'Sweden',
    port: 'Gothenburg',
    callSign: 'SNHE',
    grossTonnage: 33050,
    delivered: '02/11/2007',
    builder: 'Halvorsen Yards',
    owner: 'norrland',
  },
  {
    name: 'Norrland Plover',
    type: 'General cargo ship',
    imoNumber: '9275063',
    registerNumber: 'ZL27506',
    flag: 'Finland',
    port: 'Turku',
    callSign: 'OJPL',
    grossTonnage: 8960,
    delivered: '27/03/2003',
    builder: 'Brandt & Sohn Werft',
    owner: 'norrland',
  },
  {
    name: 'Calder Amber',
    type: 'Oil tanker',
    imoNumber: '9506128',
    registerNumber: 'ZL50612',
    flag: 'United Kingdom',
    port: 'Hull',
    callSign: 'MCAM',
    grossTonnage: 62300,
    delivered: '14/09/2011',
    builder: 'Daesan Heavy Industries',
    owner: 'calder',
  },
  {
    name: 'Calder Opal',
    type: 'Chemical tanker',
    imoNumber: '9451770',
    registerNumber: 'ZL45177',
    flag: 'United Kingdom',
    port: 'Hull',
    callSign: 'MCOP',
    grossTonnage: 16800,
    delivered: '06/06/2010',
    builder: 'Daesan Heavy Industries',
    owner: 'calder',
  },
  {
    name: 'Calder Jade',
    type: 'Liquefied gas carrier',
    imoNumber: '9623381',
    registerNumber: 'ZL62338',
    flag: 'Malta',
    port: 'Valletta',
    callSign: '9HCJ',
    grossTonnage: 97400,
    delivered: '21/01/2014',
    builder: 'Daesan Heavy Industries',
    owner: 'calder',
  },
  {
    name: 'Stella Serena',
    type: 'Passenger / Ro-ro cargo ship',
    imoNumber: '9198826',
    registerNumber: 'ZL19882',
    flag: 'Italy',
    port: 'Genoa',
    callSign: 'ISSR',
    grossTonnage: 29800,
    delivered: '30/06/2000',
    builder: 'Cantiere San Rocco',
    owner: 'tirreno',
  },
  {
    name: 'Stella Marina',
    type: 'Passenger ferry',
    imoNumber: '8914509',
    registerNumber: 'ZL91450',
    flag: 'Italy',
    port: 'Naples',
    callSign: 'ISMA',
    grossTonnage: 4100,
    delivered: '12/04/1992',
    builder: 'Cantiere San Rocco',
    owner: 'tirreno',
  },
  {
    name: 'Fulmar Resolve',
    type: 'Supply vessel',
    imoNumber: '9567204',
    registerNumber: 'ZL56720',
    flag: 'Norway',
    port: 'Bergen',
    callSign: 'LFRE',
    grossTonnage: 3250,
    delivered: '09/10/2012',
    builder: 'Brandt & Sohn Werft',
    owner: 'norrland',
  },
  {
    name: 'Kestrel Bay',
    type: 'Product tanker',
    imoNumber: '9330046',
    registerNumber: NON_ZL_SHIP,
    flag: 'Liberia',
    port: 'Monrovia',
    callSign: 'A8KB',
    grossTonnage: 23150,
    delivered: '17/08/2005',
    builder: 'Daesan Heavy Industries',
    owner: 'calder',
  },
  {
    name: 'Port Ellery',
    type: 'Tug boat',
    imoNumber: '9711293',
    registerNumber: 'ZL71129',
    flag: 'Netherlands',
    port: 'Rotterdam',
    callSign: 'PBEL',
    grossTonnage: 495,
    delivered: '03/02/2016',
    builder: 'Brandt & Sohn Werft',
    owner: 'calder',
  },
  {
    name: 'Halcyon Strand',
    type: 'Refrigerated cargo ship',
    imoNumber: '9087352',
    registerNumber: 'ZL08735',
    flag: 'Panama',
    port: 'Panama',
    callSign: '3EHS',
    grossTonnage: 10400,
    delivered: '25/11/1995',
    builder: 'Halvorsen Yards',
    owner: 'tirreno',
  },
];

/** The id of the ship's document, with which those of its other documents begin. */
export function shipId({ name }: FleetShip): string {
  return name.toLowerCase().replaceAll(' ', '-');
}

export function shipChannel({ registerNumber, imoNumber }: FleetShip): string {
  return `SHIP_${registerNumber === NON_ZL_SHIP ? imoNumber : registerNumber}`;
}
