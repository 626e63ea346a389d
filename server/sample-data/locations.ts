import { MODIFICATION_HISTORY, Status, STATUS_HISTORY } from '../../src/models/app-constants/status';
import { ExpectedHazardMaterialModel } from '../../src/models/locations/expected-hazard-material-model';
import { LocationCreateModel } from '../../src/models/locations/location-create-model';
import { TagImageModel } from '../../src/models/locations/location-sections';
import { type Content, document } from '../document.ts';
import { CHECK_PLAN, type PlannedLocation, type PlannedMaterial } from './check-plan.ts';
import { checkDocuments, type Check } from './checks.ts';
import { code, daysAgo } from './values.ts';
import { image, photoFile } from './files.ts';
import { modificationDocuments, MODIFICATIONS } from './modifications.ts';
import { inspectionId, type SampleInspection, type Stage } from './sample-inspections.ts';

/** Which part of the materials has been checked, and which part of their samples analysed. */
const PROGRESS: Record<Stage, { checked: number; analysed: number }> = {
  draft: { checked: 0, analysed: 0 },
  planned: { checked: 0, analysed: 0 },
  'on board': { checked: 0.6, analysed: 0 },
  sampled: { checked: 1, analysed: 0 },
  'at the laboratory': { checked: 1, analysed: 0.5 },
  closed: { checked: 1, analysed: 1 },
  maintained: { checked: 1, analysed: 1 },
};

const MATERIALS = CHECK_PLAN.flatMap(({ materials }) => materials);

/** The locations of an inspection's check plan, their materials, and what has been found of them. */
export function locationDocuments(inspection: SampleInspection): Content[] {
  return CHECK_PLAN.flatMap((location, index) => {
    const id = `${inspectionId(inspection)}-location-${index + 1}`;
    const materials = location.materials.map((material) => materialDocuments(material, location, id, inspection));
    return [...locationDocument(location, id, inspection), ...materials.flat()];
  });
}

function materialId(material: PlannedMaterial, inspection: SampleInspection): string {
  return `${inspectionId(inspection)}-material-${MATERIALS.indexOf(material) + 1}`;
}

function isChecked(material: PlannedMaterial, { stage }: SampleInspection): boolean {
  return MATERIALS.indexOf(material) < MATERIALS.length * PROGRESS[stage].checked;
}

function locationDocument(location: PlannedLocation, id: string, inspection: SampleInspection): Content[] {
  const { section, subSection, deck, zone, place, photo, materials } = location;
  const channel = `INSPECTION_${inspectionId(inspection)}`;
  const cdt = daysAgo(inspection.days, 60 + CHECK_PLAN.indexOf(location) * 4);
  const [compartment_equipment, compartment_equipment_details, components] = place;
  return [
    image(`${id}-photo`, channel, photoFile(photo), { parent_doc_id: inspectionId(inspection), cdt }),
    document(LocationCreateModel, id, channel, {
      cdt,
      user_id: inspection.expert,
      display_uid: code(id, 6),
      inspection_id: inspectionId(inspection),
      status: materials.every((material) => isChecked(material, inspection)) ? Status.COMPLETED : Status.PENDING,
      ihm_inventory: { main_section: section, sub_section: subSection },
      tag: { ...new TagImageModel(), image_id: `${id}-photo` },
      general_details: {
        deck,
        location_zone: zone,
        compartment_equipment,
        compartment_equipment_details,
        components,
      },
      expected_hazard_materials: materials.map((material) => materialId(material, inspection)),
    }),
  ];
}

function materialDocuments(
  material: PlannedMaterial,
  { materials, photo }: PlannedLocation,
  locationId: string,
  inspection: SampleInspection,
): Content[] {
  const id = materialId(material, inspection);
  const number = MATERIALS.indexOf(material) + 1;
  const modification = inspection.stage === 'maintained' ? MODIFICATIONS[number] : undefined;
  const check: Check = {
    ...material,
    id: `${id}-check`,
    materialId: id,
    inspection,
    number,
    cdt: daysAgo(Math.max(inspection.days - 2, 0), number * 9),
    photo,
    isAnalysed: number <= MATERIALS.length * PROGRESS[inspection.stage].analysed,
    isFromModified: false,
    requiredExpert: false,
    isToBeTaken: false,
  };
  const isLeftToExpert = modification?.status === MODIFICATION_HISTORY.REQUESTING_PENDING_EXPERT;
  return [
    document(ExpectedHazardMaterialModel, id, `INSPECTION_${inspectionId(inspection)}`, {
      cdt: daysAgo(inspection.days, 60 + number * 3),
      display_uid: code(id, 6),
      inspection_id: inspectionId(inspection),
      location_id: locationId,
      serial_no: String(materials.indexOf(material) + 1),
      status: isChecked(material, inspection) && !isLeftToExpert ? Status.COMPLETED : Status.PENDING,
      is_modification: isLeftToExpert,
      material_name: material.name,
      doc_analysis_result: material.documents,
      check_procedures: modification?.procedure ?? material.procedure,
      doc_ref: 'General arrangement plan rev. C',
      last_modification_status: modification?.status ?? MODIFICATION_HISTORY.DEFAULT,
      last_history_status: modification?.change ?? STATUS_HISTORY.PENDING,
    }),
    ...(isChecked(material, inspection) ? checkDocuments(check) : []),
    ...(modification ? modificationDocuments(check, locationId, modification) : []),
  ];
}
