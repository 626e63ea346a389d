import { AppConstants } from '../../../models/app-constants';
import { report_case } from '../../../models/app-constants/reports';
import { UserRole } from '../../../models/app-constants/users';
import { ImageModel } from '../../../models/pictures/image-model';
import type { ReportLocationRecord, ReportSourceData } from '../report-data';
import { generateReportObject } from './report-request';
import {
  IN_MAINTENANCE,
  initialLocations,
  maintainedLocations,
  orderOf,
  sampledLocations,
  smallShip,
  stored,
} from './test-ship';

const { WARNINGS } = AppConstants;

const { RCF_REMARK } = WARNINGS;

type Cells = readonly (string | number)[];

/** Writes rows as the server wants them: each with its columns' names, in their order. */
const table =
  (...columns: string[]) =>
  (...rows: Cells[]): object[] =>
    rows.map((cells) => Object.fromEntries(columns.map((column, index) => [column, cells[index]])));

const plan = table(
  'Location / Zone',
  'Compartment or Equipment',
  'Details',
  'Objects to check / Parts of use',
  'Expected Hazardous Materials',
  'Document Analysis Result',
  'Check Procedure',
  'Sample No.',
  'Check Result',
  'Quantity',
  'Quantity_HM',
  'Remarks',
);

const FINDING = ['Location', 'Expected Hazardous Materials', 'Check procedure', 'Sample No.', 'Sample result'];
const PICTURES = ['Compartment Details', 'Sample Location', 'Picture1', 'Picture2'];
const JOB = ['Job No.', 'Job Submit Date'];
const MODIFICATION = ['mod_type', 'final_val', 'hazard_id', 'Modification Type'];
const RISK = ['Quantity', 'Risk Level Assessment', 'Recommended Action', 'Remarks'];
const ACTION = ['Quantity', 'Recommended Action', 'Remarks'];

const asbestos = table(...FINDING, ...RISK, ...PICTURES);
const others = table(...FINDING, ...ACTION, ...PICTURES);
const maintainedAsbestos = table(...MODIFICATION, ...FINDING, ...RISK, ...JOB, ...PICTURES);
const maintainedOthers = table(...MODIFICATION, ...FINDING, ...ACTION, ...JOB, ...PICTURES);

const management = (asbestosRows: object[], otherRows: object[], fibreRows: object[]) => [
  { 'Asbestos Management': asbestosRows },
  { 'All other HazMats (non Asbestos) Management': otherRows },
  { 'Refractory Ceramic Fibre Management': fibreRows },
];

const inventory = (bulkhead: object[]) => [
  {
    'I-1 Paints and Coating Systems containing materials listed in Annex I and Annex II of Regulation (EU) No 1257/2013 on Ship Recycling.':
      [
        {
          'No.': 1,
          'Name of equipment or compartment to which the coating is applied': 'Funnel',
          'Name of paint': 'Red',
          Location: 'Bridge',
          'Deck / Frame number': 'N/A',
          'Additional description': '',
          'Sample No.': '7K2/PB/2',
          'Hazardous Materials': 'Lead',
          'Approximative quantity': 'PCHM - Quantity to be determined KG',
          Remarks: 'Old paint',
        },
      ],
  },
  {
    'I-2 Equipment and Machinery containing materials listed in Annex I and Annex II of Regulation (EU) No 1257/2013 on Ship Recycling.':
      [
        {
          'No.': 1,
          'Name of equipment and machinery': 'Fire pump',
          Location: 'Engine Room',
          'Deck / Frame number': 'Deck 3',
          'Additional description': 'No. 2',
          'Sample No.': '7K2/AS/12',
          'Hazardous Materials': 'Asbestos',
          'Parts where used': 'Gasket',
          'Approximative quantity': '<0.01 KG',
          Remarks: 'Brown',
        },
        {
          'No.': 2,
          'Name of equipment and machinery': 'Fire pump',
          Location: 'Engine Room',
          'Deck / Frame number': 'Deck 3',
          'Additional description': 'No. 2',
          'Sample No.': '7K2/RCF/1',
          'Hazardous Materials': 'RCF',
          'Parts where used': 'Gasket',
          'Approximative quantity': '2 m2',
          Remarks: `${RCF_REMARK}#@#`,
        },
      ],
  },
  {
    'I-3 Structure and Hull containing materials listed in Annex I and Annex II of Regulation (EU) No 1257/2013 on Ship Recycling.':
      bulkhead,
  },
];

const bulkheadEntry = (number: string, quantity: string, remarks: string) => [
  {
    'No.': 1,
    'Name of structural element': 'Bulkhead',
    Location: 'Bridge',
    'Deck / Frame number': 'Deck 8',
    'Additional description': '',
    'Sample No.': number,
    'Hazardous Materials': 'Cadmium',
    'Parts where used': 'Bolts',
    'Approximative quantity': quantity,
    Remarks: remarks,
  },
];

const counts = (sub_section: string, found: Record<string, number>) => ({
  sub_section,
  Asbestos: 0,
  ODS: 0,
  PCB: 0,
  TBT: 0,
  PFOS: 0,
  Cadmium: 0,
  Chromium: 0,
  Mercury: 0,
  Lead: 0,
  PBB: 0,
  PBDE: 0,
  PCN: 0,
  'Radioactive Substances': 0,
  SCCP: 0,
  HBCDD: 0,
  RCF: 0,
  ...found,
});

const FOUND = [
  { location_zone: 'Engine Room', sub_sections: [counts('Pumps', { Asbestos: 1, RCF: 1 })] },
  {
    location_zone: 'Bridge',
    sub_sections: [counts('Hull coatings', { Lead: 1 }), counts('Bulkheads', { Cadmium: 1 })],
  },
];

const checkPlan = (...bulkhead: Cells[]) => [
  {
    'Paints and Coating systems': {
      'Deck coatings': plan(
        [
          'Bridge',
          'Funnel',
          '',
          'Paint layer',
          'Lead',
          '',
          'Visual',
          '7K2/PB/2',
          'PCHM',
          'PCHM - Quantity to be determined KG',
          '',
          'Old paint',
        ],
        [
          'Bridge',
          'Funnel',
          '',
          'Paint layer',
          'PCB',
          '',
          'Sampling',
          '7K2/PCB/3',
          'Not Contained',
          '',
          '',
          'Free of PCB',
        ],
        ['Bridge', 'Funnel', '', 'Paint layer', 'TBT', '', 'Sampling', '', 'Pending', '', '', ''],
        ...bulkhead.map((cells) => [
          'Bridge - #@#Deck 8',
          'Bulkhead',
          '',
          'Bolts',
          'Cadmium',
          '',
          'Sampling',
          ...cells,
        ]),
        [
          'Engine Room - #@#Deck 3',
          'Fire pump',
          'No. 2',
          'Gasket',
          'Asbestos',
          'Unknown',
          'Sampling',
          '7K2/AS/12',
          'Contained',
          '<0.01 KG',
          '3 % content',
          'Brown',
        ],
        [
          'Engine Room - #@#Deck 3',
          'Fire pump',
          'No. 2',
          'Gasket',
          'RCF',
          'Contained',
          'Visual',
          '7K2/RCF/1',
          'Contained',
          '2 m2',
          '',
          RCF_REMARK,
        ],
      ),
    },
  },
];
const INITIAL_PLAN = checkPlan(['7K2/CD/XXX', 'Pending', '5 KG', '', '']);
const MAINTAINED_PLAN = checkPlan(['7K2/CD/20', 'Contained', '2 KG', '', 'Half taken out']);

const GASKET = [
  'Deck 3#@#Engine Room',
  'Asbestos',
  'Sampling',
  '7K2/AS/12',
  'Contained',
  '<0.01 KG',
  'High',
  'None',
  '',
];
const GASKET_PICTURES = ['Fire pump-Gasket-No. 2', 'small-tag', 'small-gasket', 'small-label'];
const BLANKET = ['Deck 3#@#Engine Room', 'RCF', 'Visual', '7K2/RCF/1', 'Contained', '2 m2', 'None', ''];
const BLANKET_PICTURES = ['Fire pump-Gasket-No. 2', 'small-tag', '', ''];
const PAINT = ['#@#Bridge', 'Lead', 'Visual', '7K2/PB/2', 'PCHM', 'PCHM - Quantity to be determined KG', '', ''];
const FREE_PAINT = ['#@#Bridge', 'PCB', 'Sampling', '7K2/PCB/3', 'Not Contained', '', '', 'Free of PCB'];
const PAINT_PICTURES = ['Funnel-Paint layer', '', '', ''];
const CADMIUM = ['Deck 8#@#Bridge', 'Cadmium'];
const CADMIUM_PICTURES = ['Bulkhead-Bolts', '', '', ''];

const sampling = (...cadmium: Cells) =>
  management(
    asbestos([...GASKET, ...GASKET_PICTURES]),
    others([...PAINT, ...PAINT_PICTURES], [...CADMIUM, ...cadmium, ...CADMIUM_PICTURES]),
    others([...BLANKET, ...BLANKET_PICTURES]),
  );
const AT_LABORATORY = sampling('Sampling', '7K2/CD/XXX', 'Pending sample results', '5 KG', '', '');

const FREE = management([], others([...FREE_PAINT, ...PAINT_PICTURES]), []);

const maintainedSampling = (...cadmium: Cells[]) =>
  management(
    maintainedAsbestos([0, 1, 'M1', 'Initial', ...GASKET, '', '', ...GASKET_PICTURES]),
    maintainedOthers(
      [0, 1, 'M3', 'Initial', ...PAINT, '', '', ...PAINT_PICTURES],
      [
        0,
        0,
        'M6',
        'Initial',
        ...CADMIUM,
        'Sampling',
        '7K2/CD/4',
        'Contained',
        '5 KG',
        'None',
        '',
        '',
        '',
        ...CADMIUM_PICTURES,
      ],
      ...cadmium.map((cells) => [...cells, ...CADMIUM_PICTURES]),
    ),
    maintainedOthers([0, 1, 'M2', 'Initial', ...BLANKET, '', '', ...BLANKET_PICTURES]),
  );
const HALVED = [
  'M6',
  'Part removed',
  ...CADMIUM,
  'Visual',
  '7K2/CD/20',
  'Contained',
  '2 KG',
  '',
  '',
  'JOB 5',
  'June 03, 2024',
];
const REDUCED = [
  'M6',
  'Part removed',
  ...CADMIUM,
  'Visual',
  '7K2/CD/21',
  'Contained',
  '1 KG',
  '',
  '',
  '',
  '01 Jul, 2024',
];
const MAINTAINED_FREE = management(
  [],
  maintainedOthers([0, 1, 'M4', 'Initial', ...FREE_PAINT, '', '', ...PAINT_PICTURES]),
  [],
);

const ship = (ihmInventoryNo: string, revisionNo: string, minor = {}) => ({
  shipRequest: {
    vesselName: 'MV Blue Star',
    disctinctiveNo: 'D5AB',
    portOfRegistry: 'Oslo',
    typeOfVessels: 'Tanker',
    grossTonnage: '5200',
    imoNo: '9876543',
    flag: ' French Flag',
    nameOfshipBuilder: 'North Yard',
    nameOfShipOwner: 'Blue Lines',
    dateOfDelivery: '01/02/1999',
    ihmInventoryNo,
    revisionNo,
    shipPhoto: 'small-ship',
    regNo: '4711',
    applicable_regulation: 'EU_SRR',
    ...minor,
  },
});

const CLIENT = {
  clientRequest: {
    clientName: 'Ola Berg',
    clientAddress: '1 Pier',
    clientPostalcodeAndCity: 'Oslo0150',
    clientContact: 'ola@blue.example',
    clientCompany: 'Blue Lines',
    'clientTelephone number': 4712345,
  },
};

const EXPERT = {
  hazmatRequest: {
    hazmatExpertCompanyName: 'Zelmar Exploitation ',
    hazmatExpertAddress: '15 Quay',
    hazmatTelephoneNo: '555',
    hazmatSurveyPeriod: 'January 2024',
    hazmatProjectCordinator: 'Ida Moe',
    hazmatExpert: 'Emil Holm',
    labCompanyName: 'Fibre Lab - 2 Quay,@@Paint Lab - 4 Quay',
  },
};

const SIGNATORIES = {
  signatoriesRequest: {
    signatoriesInitial: 'Mr',
    signatoriesName: 'Emil Holm',
    signatoriesCompany: 'Survey House',
    signatoriesAddress: '3 Quay',
    signatoriesPosition: 'Expert',
    signatoriesDate: '15/01/2024',
    responsible_person: {
      full_name: 'Eva Lind',
      position: 'Chief Officer',
      email: 'eva@blue.example',
      mobile_no: '+47 99',
    },
  },
};

const manual = (
  shipRequest: object,
  inventoryReportdata: object[],
  vscpReportdata: object[],
  contained: object[],
  free: object[],
  isPending: boolean,
) => [
  shipRequest,
  CLIENT,
  EXPERT,
  { documents: ['Plan gnrale (No. 7, dition 2019)', 'Log ()'] },
  SIGNATORIES,
  { inventoryReportdata },
  { vscpReportdata },
  { sampling: contained },
  { drawings: ['plan'] },
  { sampling_not_contained: free },
  { hazmat_per_location: FOUND },
  {
    supporting_documents: [
      'Analysis report collected samples',
      'Accreditation of laboratory',
      'HazMat Expert Certificate',
      'IHM Expert Company Certificate',
      'Paint schedule',
    ],
  },
  { supporting_documents_url: ['analysis.pdf', null, null, null, 'paint.pdf'] },
  { ga_url: 'plan.pdf', use_ga_pdf: true },
  { contains_pending_hazmats: isPending },
];

const inventoryReport = (shipRequest: object, inventoryReportdata: object[], rows: object[], isPending: boolean) => [
  shipRequest,
  { inventoryReportdata },
  { sampling: rows },
  { hazmat_per_location: FOUND },
  { contains_pending_hazmats: isPending },
];

/** The request in the order of its keys, which is part of the format. */
interface Expected {
  readonly names: readonly [reportname: string, reporttype: string, filename: string];
  readonly maintenance?: boolean;
  readonly clientUser?: boolean;
  readonly comment?: string;
  readonly reportdata: object[];
  readonly ihmInventoryNo?: string;
}

const request = ({
  names,
  maintenance = false,
  clientUser = false,
  comment,
  reportdata,
  ihmInventoryNo,
}: Expected) => ({
  projectname: 'Inventory of Hazardous Materials',
  reportname: names[0],
  reporttype: names[1],
  filename: names[2],
  maintenance,
  FetchDataOnServer: false,
  externalInsp: true,
  clientUser,
  clientLogo: 'small-logo',
  comment,
  date: '01 Jul, 2024',
  preview: false,
  reportdata,
  ihmInventoryNo: ihmInventoryNo ?? 'ABC/24/9/7K2',
  zlExploitation: true,
});

const ongoing = ship('ABC/24/9/7K2', '3.0');
const revised = ship('ABC/24/9/7K2_v1', '2.0');
const revisedForClient = ship('ABC/24/9/7K2_v1', '2.0', { minorModRevNo: '3.0' });
const inMaintenance = { maintenance: true, clientUser: true, ihmInventoryNo: 'ABC/24/9/7K2_v1' };

const INITIAL = smallShip(initialLocations());
const INITIAL_WITH_HISTORY = smallShip(initialLocations([]));
const MAINTAINED = smallShip(maintainedLocations(false), IN_MAINTENANCE);
const LIVE = smallShip(maintainedLocations(true), IN_MAINTENANCE);
const SAMPLED = smallShip(sampledLocations(), IN_MAINTENANCE);

const halvedEntry = bulkheadEntry('7K2/CD/20', '2 KG', 'Half taken out');
const reducedEntry = bulkheadEntry('7K2/CD/21', '1 KG', 'More taken out');

describe('the request for a report', () => {
  beforeEach(() => vi.useFakeTimers({ now: new Date('2024-07-01T09:15:00Z') }));
  afterEach(() => vi.useRealTimers());

  it.each<[string, report_case, ReportSourceData, UserRole, Expected]>([
    [
      'a check plan',
      report_case.vscp,
      INITIAL,
      UserRole.EXPERT,
      {
        names: ['Visual Sampling Check Plan (VSCP)', 'vscp', 'MV_Blue Star_VSCP_20240701T0915_v3'],
        reportdata: INITIAL_PLAN,
      },
    ],
    [
      'a risk assessment',
      report_case.risk_assesment,
      INITIAL,
      UserRole.EXPERT,
      {
        names: ['Risk Assessment', 'risk_assessment', 'MV_Blue Star_RISK_ASSESSMENT_20240701T0915_v3'],
        reportdata: [],
      },
    ],
    [
      'an inventory',
      report_case.inventory,
      INITIAL_WITH_HISTORY,
      UserRole.EXPERT,
      {
        names: ['IHM Inventory', 'inventory_v4', 'MV_Blue Star_INVENTORY_20240701T0915_v3'],
        reportdata: inventoryReport(ongoing, inventory([]), AT_LABORATORY, true),
      },
    ],
    [
      'a manual',
      report_case.manual,
      INITIAL_WITH_HISTORY,
      UserRole.EXPERT,
      {
        names: ['PartI', 'manual_v4', 'MV_Blue Star_MANUAL_V4_20240701T0915_v3'],
        reportdata: manual(ongoing, inventory([]), INITIAL_PLAN, AT_LABORATORY, FREE, true),
      },
    ],
    [
      'a sample list',
      report_case.sample,
      INITIAL,
      UserRole.EXPERT,
      {
        names: ['Sample List', 'sample_list', 'MV_Blue Star_SAMPLE_LIST_20240701T0915_v3'],
        reportdata: table('sample_number', 'hazardous_material', 'laboratory_name')(
          ['7K2/PCB/3', 'PCB', 'Fibre Lab - 2 Quay'],
          ['7K2/AS/12', 'Asbestos', 'Fibre Lab - 2 Quay'],
          ['7K2/CD/XXX', 'Cadmium', 'Fibre Lab - 2 Quay'],
        ),
      },
    ],
    [
      'a maintenance inventory',
      report_case.maintenace_inventory,
      MAINTAINED,
      UserRole.CLIENT,
      {
        ...inMaintenance,
        names: ['IHM Inventory', 'inventory_v4', 'MV_Blue Star_INVENTORY_20240701T0915_v2_MOD_v1'],
        reportdata: inventoryReport(
          revised,
          inventory(halvedEntry),
          sampling('Visual', '7K2/CD/20', 'Contained', '2 KG', '', ''),
          false,
        ),
      },
    ],
    [
      'a maintenance manual',
      report_case.maintenance_manual,
      MAINTAINED,
      UserRole.CLIENT,
      {
        ...inMaintenance,
        names: ['PartI', 'manual_v4', 'MV_Blue Star_MANUAL_V4_20240701T0915_v2_MOD_v1'],
        reportdata: manual(
          revisedForClient,
          inventory(halvedEntry),
          MAINTAINED_PLAN,
          maintainedSampling([1, 1, ...HALVED]),
          MAINTAINED_FREE,
          false,
        ),
      },
    ],
    [
      'a list of additional samples',
      report_case.additional_sample_list,
      SAMPLED,
      UserRole.EXPERT,
      {
        names: ['Additional Sample List', 'add_sample_list', 'MV_Blue Star_ADD_SAMPLE_LIST_20240701T0915_v3'],
        reportdata: table(
          'sample_number',
          'hazardous_material',
          'laboratory_name',
        )(['7K2/PB/30', 'Lead', 'Fibre Lab - 2 Quay'], ['7K2/CD/31', 'Cadmium', 'Fibre Lab - 2 Quay']),
      },
    ],
    [
      'a report of additional sampling',
      report_case.report_additional_sample,
      SAMPLED,
      UserRole.EXPERT,
      {
        names: ['Report of Additional Sampling', 'add_sampling_v2', 'MV_Blue Star_ADD_SAMPLING_V2_20240701T0915_v3'],
        maintenance: true,
        reportdata: [
          ship('ABC/24/9/7K2', 'V2.1'),
          SIGNATORIES,
          {
            vscpReportdata: [
              {
                'Paints and Coating systems': {
                  'Deck coatings': plan(
                    [
                      'Bridge - #@#Deck 8',
                      'Bulkhead',
                      '',
                      'Bolts',
                      'Cadmium',
                      '',
                      'Sampling',
                      '7K2/CD/31',
                      'Contained',
                      '4 KG',
                      '',
                      'Plated',
                    ],
                    [
                      'Bridge - #@#Deck 8',
                      'Bulkhead',
                      '',
                      'Bolts',
                      'Lead',
                      '',
                      'Sampling',
                      '7K2/PB/30',
                      'Not Contained',
                      '',
                      '',
                      'New paint',
                    ],
                  ),
                },
              },
            ],
          },
          {
            sampling: management(
              [],
              others([...CADMIUM, 'Sampling', '7K2/CD/31', 'Contained', '4 KG', '', '', ...CADMIUM_PICTURES]),
              [],
            ),
          },
          { hazmat_per_location: [{ location_zone: 'Bridge', sub_sections: [counts('Bulkheads', { Cadmium: 1 })] }] },
          {
            sampling_not_contained: management(
              [],
              others([
                'Deck 8#@#Bridge',
                'Lead',
                'Sampling',
                '7K2/PB/30',
                'Not Contained',
                '',
                '',
                'New paint',
                ...CADMIUM_PICTURES,
              ]),
              [],
            ),
          },
          { contains_pending_hazmats: false },
        ],
      },
    ],
    [
      'the plan that goes with a maintenance manual',
      report_case.maintenance_vscp,
      MAINTAINED,
      UserRole.CLIENT,
      {
        ...inMaintenance,
        names: ['Visual Sampling Check Plan (VSCP)', 'vscp', 'MV_Blue Star_VSCP_20240701T0915_v2_MOD_v1'],
        reportdata: MAINTAINED_PLAN,
      },
    ],
    [
      'a sampling strategy',
      report_case.sampling_strategy,
      INITIAL_WITH_HISTORY,
      UserRole.EXPERT,
      {
        names: ['Sampling Strategy Report', 'strategy_report', 'MV_Blue Star_STRATEGY_REPORT_20240701T0915_v3'],
        comment: 'Sample the gaskets first.',
        reportdata: [
          ongoing,
          CLIENT,
          { documents: ['Plan générale##@##No. 7##@##dition 2019', 'Log##@##'] },
          EXPERT,
          {
            hazmat_per_location: [
              { location_zone: 'Engine Room', sub_sections: [counts('Pumps', { Asbestos: 1 })] },
              {
                location_zone: 'Bridge',
                sub_sections: [counts('Hull coatings', { PCB: 1, TBT: 1 }), counts('Bulkheads', { Cadmium: 1 })],
              },
            ],
          },
          { vscpReportdata: INITIAL_PLAN },
          { contains_pending_hazmats: false },
        ],
      },
    ],
    [
      'a live inventory, with a change that no surveyor has seen',
      report_case.inventory_preview,
      LIVE,
      UserRole.CLIENT,
      {
        ...inMaintenance,
        names: ['IHM Inventory', 'inventory_v4', 'MV_Blue Star_INVENTORY_20240701T0915_v2_MOD_v1'],
        reportdata: inventoryReport(
          revised,
          inventory(reducedEntry),
          sampling('Visual', '7K2/CD/21', 'Contained', '1 KG', '', ''),
          false,
        ),
      },
    ],
    [
      'a live manual',
      report_case.maintenance_manual_preview,
      LIVE,
      UserRole.CLIENT,
      {
        ...inMaintenance,
        names: ['PartI', 'manual_v4', 'MV_Blue Star_MANUAL_V4_20240701T0915_v2_MOD_v1'],
        reportdata: manual(
          revisedForClient,
          inventory(reducedEntry),
          MAINTAINED_PLAN,
          maintainedSampling([1, 0, ...REDUCED], [1, 1, ...HALVED]),
          MAINTAINED_FREE,
          false,
        ),
      },
    ],
  ])('tells all of %s', (_, kind, source, role, expected) => {
    const built = generateReportObject(orderOf(kind, source, role));
    expect(JSON.stringify(built.request, null, 1)).toBe(JSON.stringify(request(expected), null, 1));
    expect(built.lacking).toEqual([]);
  });

  it('names what a manual needs and no server has, each photo once', () => {
    const [engineRoom] = initialLocations([]);
    const [gasket] = engineRoom.materials;
    const photos = ['gasket.jpg', 'label.jpg'].map((filename) => stored(ImageModel, { filename }));
    const samples = gasket.samples.map((sample) => ({ ...sample, photos }));
    const source: ReportSourceData = {
      ...smallShip([{ ...engineRoom, materials: [{ ...gasket, samples }, ...engineRoom.materials] }]),
      shipPhoto: 'fail',
      plans: [stored(ImageModel)],
      planPdf: 'fail',
    };
    const place = ['Location/Zone/Deck : Engine Room', 'Compartment/Equipment : Fire pump'];
    const photo = [...place, 'Sample no : 7K2/AS/12', 'Hazard name : Asbestos'];

    const built = generateReportObject(orderOf(report_case.manual, source));
    expect(built.lacking).toEqual(['shipPhoto', 'plans', 'samplePhotos', 'planPdf']);
    expect(built.missingSamplePhotos).toEqual([
      [...photo, 'File name : gasket.jpg'],
      [...photo, 'File name : label.jpg'],
    ]);
    expect(generateReportObject(orderOf(report_case.sampling_strategy, source)).lacking).toEqual([]);
  });

  it('keeps the rows of documents in which everything is missing, and those after them', () => {
    const bare = { _id: 'bare' };
    const emptyMaterial = {
      material: bare,
      samples: [1, 2].map(() => ({ check: bare, photos: ['fail'], labResult: bare, laboratory: 'fail' })),
      visuals: [],
      history: [],
    };
    const emptyPlace = { location: bare, tagImage: 'fail', oldTagImage: 'fail', materials: [emptyMaterial] };
    const locations = [emptyPlace as unknown as ReportLocationRecord, ...initialLocations([])];

    const { reportdata } = generateReportObject(orderOf(report_case.manual, smallShip(locations))).request;
    const text = JSON.stringify(reportdata);
    expect(text).toContain('"Location / Zone":"","Compartment or Equipment":"","Details":""');
    expect(text).toContain('"Location":"#@#","Expected Hazardous Materials":"","Check procedure":"Sampling"');
    expect(reportdata[5]).toEqual({ inventoryReportdata: inventory([]) });
    expect(reportdata[10]).toEqual({ hazmat_per_location: FOUND });
  });
});
