import { LabResultsData } from '../../src/models/app-constants/check-results';

const { CONTAINED, NON_CONTAINED, PCHM, CONTAINED_BELOW_THRESHOLD } = LabResultsData;

export interface PlannedMaterial {
  name: string;
  procedure: 'Visual' | 'Sampling';
  /** What the ship's documents say. */
  documents: 'Contained' | 'Not Contained' | 'Unknown';
  /** What the check, or the laboratory, finds. */
  result: LabResultsData;
  quantity: string;
  unit: string;
  /** Share of the material that the laboratory finds, in per cent. */
  content?: string;
  fibres?: string;
  /** The color of a coating. */
  paint?: string;
}

export interface PlannedLocation {
  section: 'Paints and Coating systems' | 'Equipment and Machinery' | 'Structure and Hull';
  subSection: string;
  deck: string;
  zone: string;
  /** Compartment or equipment, with further details and the component in question. */
  place: [compartment: string, details: string, component: string];
  /** Number of the photo on which it is marked. */
  photo: number;
  materials: PlannedMaterial[];
}

type Finding = Partial<Pick<PlannedMaterial, 'content' | 'fibres' | 'paint'>>;

function visual(
  name: string,
  documents: PlannedMaterial['documents'],
  result: LabResultsData,
  quantity: string,
  unit: string,
  finding: Finding = {},
): PlannedMaterial {
  return { name, procedure: 'Visual', documents, result, quantity, unit, ...finding };
}

function sample(...[name, documents, result, quantity, unit, finding]: Parameters<typeof visual>): PlannedMaterial {
  return { ...visual(name, documents, result, quantity, unit, finding), procedure: 'Sampling' };
}

/** Where a surveyor looks for hazardous materials on most ships, and what is usually found there. */
export const CHECK_PLAN: readonly PlannedLocation[] = [
  {
    section: 'Equipment and Machinery',
    subSection: 'Pipe, duct (lagging)',
    deck: 'ER Upper Platform',
    zone: 'Engine Room',
    place: ['Lagging material - steam pipe', 'Steam line to the fuel heater, port side', 'Lagging material'],
    photo: 1,
    materials: [
      sample('Asbestos', 'Unknown', CONTAINED, '18', 'm', { content: '25', fibres: 'Chrysotile' }),
      visual('PFOS', 'Not Contained', NON_CONTAINED, '', ''),
    ],
  },
  {
    section: 'Equipment and Machinery',
    subSection: 'Piping flange gaskets',
    deck: 'ER Lower Platform',
    zone: 'Engine Room',
    place: ['Piping - FO', 'Fuel oil transfer line', 'Gaskets'],
    photo: 2,
    materials: [visual('Asbestos', 'Unknown', PCHM, '42', 'PCS', { fibres: 'Chrysotile' })],
  },
  {
    section: 'Paints and Coating systems',
    subSection: 'Hull coatings',
    deck: 'N/A',
    zone: 'Main Deck',
    place: ['Under water anti-fouling', 'Flat bottom and sides', 'Flat bottom and sides'],
    photo: 8,
    materials: [sample('TBT', 'Not Contained', NON_CONTAINED, '250', 'g')],
  },
  {
    section: 'Equipment and Machinery',
    subSection: 'Boiler, Economiser, Incinerator',
    deck: 'ER Upper Platform',
    zone: 'Engine Room',
    place: ['Steam systems / Aux. Boiler', 'Manhole cover and burner front', 'Gasket for manhole'],
    photo: 3,
    materials: [
      sample('Asbestos', 'Contained', CONTAINED, '4', 'PCS', { content: '60', fibres: 'Chrysotile, Amosite' }),
      visual('RCF', 'Contained', CONTAINED, '12', 'KG'),
    ],
  },
  {
    section: 'Equipment and Machinery',
    subSection: 'Electric equipment',
    deck: 'ER Upper Platform',
    zone: 'Engine Room',
    place: ['Electrical switchboard', 'Main switchboard, engine control room', 'Electrical switches'],
    photo: 4,
    materials: [visual('PCB', 'Not Contained', NON_CONTAINED, '', ''), visual('Mercury', 'Unknown', PCHM, '6', 'PCS')],
  },
  {
    section: 'Equipment and Machinery',
    subSection: 'Electrical cable materials',
    deck: 'Upper Deck',
    zone: 'Accommodation',
    place: ['Electric cabling', 'Cable trunk behind the galley', 'Cable sheathing'],
    photo: 5,
    materials: [
      sample('PBDE', 'Unknown', CONTAINED_BELOW_THRESHOLD, '200', 'g', { content: '0.03' }),
      sample('SCCP', 'Unknown', NON_CONTAINED, '200', 'g'),
    ],
  },
  {
    section: 'Structure and Hull',
    subSection: 'Ceiling, wall and floor (insulation, panel)',
    deck: 'Boat Deck',
    zone: 'Accommodation',
    place: ['Accommodation - Ceiling', 'Officers corridor, starboard', 'Ceiling lining'],
    photo: 9,
    materials: [sample('Asbestos', 'Not Contained', NON_CONTAINED, '150', 'g')],
  },
  {
    section: 'Equipment and Machinery',
    subSection: 'Refrigeration system',
    deck: 'Main Deck',
    zone: 'Accommodation',
    place: ['Ref. Plant - Provision (compressor)', 'Two compressors, R-22', 'Refrigerants'],
    photo: 10,
    materials: [visual('ODS', 'Contained', CONTAINED, '35', 'KG')],
  },
  {
    section: 'Paints and Coating systems',
    subSection: 'Deck coatings',
    deck: 'Main Deck',
    zone: 'Cargo Area',
    place: ['Deck coatings', 'Hatch coaming no. 2, flaking', 'Primer '],
    photo: 7,
    materials: [
      sample('Lead', 'Unknown', CONTAINED, '300', 'g', { content: '0.4', paint: 'Red' }),
      sample('Chromium', 'Unknown', CONTAINED_BELOW_THRESHOLD, '300', 'g', { content: '0.01' }),
    ],
  },
  {
    section: 'Equipment and Machinery',
    subSection: 'Mooring equipment',
    deck: 'Main Deck',
    zone: 'Forepeak',
    place: ['Mooring winch', 'Forward winches, both sides', 'Brake lining'],
    photo: 6,
    materials: [visual('Asbestos', 'Unknown', PCHM, '8', 'PCS', { fibres: 'Chrysotile' })],
  },
  {
    section: 'Structure and Hull',
    subSection: 'Door and window',
    deck: 'Poop Deck',
    zone: 'Accommodation',
    place: ['Accommodation Area', 'Fire doors A-60 of the stairway', 'Door Seal'],
    photo: 12,
    materials: [visual('Asbestos', 'Not Contained', NON_CONTAINED, '', '')],
  },
  {
    section: 'Equipment and Machinery',
    subSection: 'Diesel engine',
    deck: 'ER Lower Platform',
    zone: 'Engine Room',
    place: ['Auxiliary Engine (generator)', 'Generator no. 3, exhaust manifold', 'Exhaust pipe insulation'],
    photo: 11,
    materials: [
      sample('Asbestos', 'Unknown', NON_CONTAINED, '100', 'g'),
      visual('Cadmium', 'Unknown', NON_CONTAINED, '', ''),
    ],
  },
  {
    section: 'Equipment and Machinery',
    subSection: 'Caulks (Sealing putty and Electrical bulkhead penetration packing)',
    deck: 'Upper Deck',
    zone: 'Engine Room',
    place: ['Bulkhead penetrations', 'Cable transit to the steering gear', 'Sealing Putty'],
    photo: 5,
    materials: [sample('PCB', 'Unknown', NON_CONTAINED, '80', 'g')],
  },
  {
    section: 'Structure and Hull',
    subSection: 'Deck covering',
    deck: 'Nav. Bridge Deck',
    zone: 'Bridge',
    place: ['Bridge (Navigation Deck)', 'Floor covering and its screed', 'Subfloor material / floor covering'],
    photo: 14,
    materials: [sample('Asbestos', 'Unknown', CONTAINED, '60', 'm2', { content: '5', fibres: 'Tremolite' })],
  },
  {
    section: 'Equipment and Machinery',
    subSection: 'Valve',
    deck: 'Tanktop ',
    zone: 'Engine Room',
    place: ['Gate valve', 'Sea chest and overboard valves', 'Gland packing'],
    photo: 13,
    materials: [visual('Asbestos', 'Unknown', PCHM, '16', 'PCS', { fibres: 'Chrysotile' })],
  },
  {
    section: 'Structure and Hull',
    subSection: 'Fixed Fire Fighting System',
    deck: 'Upper Deck',
    zone: 'Engine Room',
    place: ['Safety equipment store', 'Foam tank and proportioner', 'Fire retarding sealing'],
    photo: 15,
    materials: [sample('PFOS', 'Contained', CONTAINED, '400', 'KG', { content: '0.6' })],
  },
];
