import { code } from './values.ts';
import { FLEET, type FleetShip, shipId } from './fleet.ts';

/** How far an inspection has come. */
export type Stage = 'draft' | 'planned' | 'on board' | 'sampled' | 'at the laboratory' | 'closed' | 'maintained';

export interface SampleInspection {
  ship: FleetShip;
  stage: Stage;
  /** How long ago it began. */
  days: number;
  /** Login name of the expert. */
  expert: string;
}

/** The inspections of each ship, the oldest first. */
const INSPECTIONS: Record<string, Omit<SampleInspection, 'ship'>[]> = {
  'Norrland Tern': [{ stage: 'maintained', days: 320, expert: 'tess' }],
  'Norrland Heron': [{ stage: 'on board', days: 9, expert: 'emil' }],
  'Norrland Plover': [{ stage: 'closed', days: 160, expert: 'emil' }],
  'Calder Amber': [{ stage: 'planned', days: 3, expert: 'emil' }],
  'Calder Opal': [
    { stage: 'closed', days: 510, expert: 'tess' },
    { stage: 'at the laboratory', days: 22, expert: 'tess' },
  ],
  'Calder Jade': [{ stage: 'draft', days: 1, expert: 'tess' }],
  'Stella Serena': [{ stage: 'at the laboratory', days: 15, expert: 'tess' }],
  'Stella Marina': [{ stage: 'closed', days: 95, expert: 'tess' }],
  'Fulmar Resolve': [{ stage: 'on board', days: 5, expert: 'nils' }],
  'Kestrel Bay': [{ stage: 'sampled', days: 12, expert: 'emil' }],
  'Halcyon Strand': [{ stage: 'closed', days: 700, expert: 'emil' }],
};

export const SAMPLE_INSPECTIONS: readonly SampleInspection[] = FLEET.flatMap((ship) =>
  (INSPECTIONS[ship.name] ?? []).map((inspection) => ({ ...inspection, ship })),
);

export function inspectionId({ ship, days }: SampleInspection): string {
  return `${shipId(ship)}-inspection-${days}`;
}

export function isClosed({ stage }: SampleInspection): boolean {
  return stage === 'closed' || stage === 'maintained';
}

/** The last part of the inspection number, with which sample numbers begin. */
export function inspectionCode(inspection: SampleInspection): string {
  return code(inspectionId(inspection), 3);
}
