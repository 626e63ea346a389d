// Texts are stored and compared as they stand here, doubled and trailing blanks included.

export interface Company {
  readonly name: string;
  readonly address: string;
}

/** Hazmat expert companies. */
export const CompanyNameData: readonly Company[] = [
  // Placeholder for the real address.
  { name: 'ZL Solutions Marine & Offshore', address: '14 Zelmar Quay, 00000 PORT ZELMAR' },
  { name: 'Grieg Green AS', address: 'Bryggegata 6, 250, OSLO' },
  { name: 'GSR Services GmbH', address: 'Auf dem Brink 1, 21394 SUDERGELLERSEN' },
  { name: 'Maritime Asbestos Solutions B.V', address: 'BERKELSE POORT 95, 2651 JX, BERKEL EN RODENRIJS' },
  { name: 'Metizoft AS', address: 'Eggesbovegen 40, Pb 104, 6099 Fosnavag, 6092, FOSNAVAG' },
  { name: 'Oesterbaai B.V (Kiwa Oesterbaai)', address: 'Hongkongstraat 5, 3047 BR, ROTTERDAM' },
  { name: 'CTI Marine Services', address: '60 Pandan Loop, Singapore' },
  // Placeholder for the real address.
  { name: 'Lucion Services', address: 'F.A.O. A. N. Other, 1 Example Street, Gateshead, Tyne and Wear, NE0 0XX, UK' },
  // Placeholder for the real address.
  { name: 'Zelmar Exploitation', address: '15 Zelmar Quay, 00000 PORT ZELMAR' },
];

export const hazmatNameData: readonly string[] = CompanyNameData.map(({ name }) => name);

/** Laboratories, each with its address. */
export const LabTypeData: readonly string[] = [
  'CHELAB Srl - Via Fratta, 25 - 31023 RESANA (TV), ITALY',
  'Chemvi Laboratory Sdn. Bhd - Shah Alam, Malaysia',
  'CPS (ZL) laboratory - Shanghai, China',
  'CPS (ZL) laboratory - Istanbul, Turkey',
  'CTI Marine Services laboratory - Shanghai, China',
  'Detect Milieu Services B.V - Koperstraat 2, 2718 RE Zoetermeer, Netherlands',
  // Placeholder for the real address.
  'Eurofins Analyse Pour Le Batiment Ouest - 1 Rue de l Exemple, BP 000, 00000 VILLE EXEMPLE',
  'Eurofins Analyses Pour Le Batiment Sud SAS, 75 Avenue de Pascalet, 30310 VERGEZE - FRANCE',
  'Eurofins Eichrom Sas - Maryse bastie Street, Batiment C - 35170 BRUZ, FRANCE',
  'Eurofins Omegam (ZL) laboratory -  Amsterdam-Duivendrecht, Netherlands',
  'Eurofins - 20 Rue du Kochersberg - 67701 Saverne - France',
  'LUCION Marine Services laboratory - Gateshead, United Kingdom',
  'PiCA - Rudower Chaussee 29 - 12489 Berlin',
  'SYNLAB Analytics & Services B.V, sucursal en Espana, C/ Verge de Guadalupe 18, 08950 Esplugues - Barcelona, Spain',
  'VBM Lab - Industrivej 1 - 9440 Aabybro, Danmark',
];
