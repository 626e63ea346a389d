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
  builder: string;
  owner: keyof typeof OWNERS;
  /** What its picture shows. */
  colours: { hull: string; waterline: string; house: string; funnel: string };
}

export const OWNERS = {
  norrland: {
    company: 'Norrland Lines AB',
    address: 'Skeppsbron 14, 411 21 Gothenburg, Sweden',
    contact: 'Olof Strand',
    email: 'olof.strand@norrland.example',
    surveyCentre: 'GOTH',
    telephone: '+46315550142',
  },
  calder: {
    company: 'Calder Tankers Ltd',
    address: '8 Ropewalk Quay, Hull HU1 2AB, United Kingdom',
    contact: 'Grace Calder',
    email: 'grace.calder@calder.example',
    surveyCentre: 'HULL',
    telephone: '+441482555017',
  },
  tirreno: {
    company: 'Tirreno Ferries S.p.A.',
    address: 'Calata Azzurra 3, 16126 Genoa, Italy',
    contact: 'Marco Riva',
    email: 'marco.riva@tirreno.example',
    surveyCentre: 'GENO',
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
    colours: { hull: '#12355b', waterline: '#8f2d2a', house: '#f4f1ea', funnel: '#e0a526' },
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
    colours: { hull: '#7a2e2a', waterline: '#2f3a40', house: '#f4f1ea', funnel: '#e0a526' },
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
    colours: { hull: '#1f6f5c', waterline: '#8f2d2a', house: '#fbfaf5', funnel: '#e0a526' },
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
    colours: { hull: '#1d1f24', waterline: '#a2382f', house: '#f2ead8', funnel: '#d2691e' },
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
    colours: { hull: '#c25a1b', waterline: '#39424a', house: '#ffffff', funnel: '#1d1f24' },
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
    colours: { hull: '#2c7a68', waterline: '#8f2d2a', house: '#ffffff', funnel: '#d2691e' },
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
    colours: { hull: '#ffffff', waterline: '#1c4f8a', house: '#ffffff', funnel: '#c8202f' },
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
    colours: { hull: '#1c4f8a', waterline: '#c8202f', house: '#ffffff', funnel: '#c8202f' },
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
    colours: { hull: '#d6492a', waterline: '#23303a', house: '#fbe9c6', funnel: '#e0a526' },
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
    colours: { hull: '#3a4f7a', waterline: '#a2382f', house: '#f2ead8', funnel: '#6b7785' },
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
    colours: { hull: '#20242b', waterline: '#8f2d2a', house: '#e9b949', funnel: '#20242b' },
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
    colours: { hull: '#f4f1ea', waterline: '#1f6f5c', house: '#f4f1ea', funnel: '#1f6f5c' },
  },
];

/** The id of the ship's document, with which those of its other documents begin. */
export function shipId({ name }: FleetShip): string {
  return name.toLowerCase().replaceAll(' ', '-');
}

export function shipChannel({ registerNumber, imoNumber }: FleetShip): string {
  return `SHIP_${registerNumber === NON_ZL_SHIP ? imoNumber : registerNumber}`;
}
