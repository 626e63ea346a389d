import { Injectable } from '@angular/core';
import { LAB_RESULT } from '../../models/app-constants/check-results';
import * as inventory from './inventory-lists';
import * as material from './material-lists';
import * as ship from './ship-lists';
import * as company from './company-lists';
import * as maintenance from './maintenance-lists';

/** Every fixed list of choices. The lists are shared: copy one before you extend it. */
@Injectable({ providedIn: 'root' })
export class LovHelperProvider {
  readonly InventoryMainSectionLov = inventory.InventoryMainSectionLov;
  readonly inventorySubDataPaints = inventory.inventorySubDataPaints;
  readonly hullCoatings = inventory.hullCoatings;
  readonly inventorySubDataEquipment = inventory.inventorySubDataEquipment;
  readonly inventorySubDataStructure = inventory.inventorySubDataStructure;
  readonly locationZOneData = inventory.locationZOneData;
  readonly paintsData = inventory.paintsData;
  readonly equipmentData = inventory.equipmentData;
  readonly structuresData = inventory.structuresData;
  readonly paintComponenets = inventory.paintComponenets;
  readonly equipmentComponents = inventory.equipmentComponents;
  readonly structureComponents = inventory.structureComponents;

  readonly asbestos = material.asbestos;
  readonly rcf = material.rcf;
  readonly hazardMaterialData = material.hazardMaterialData;
  readonly hazardMaterialDataForReport = material.hazardMaterialDataForReport;
  readonly docresultData = material.docresultData;
  readonly chkProcData = material.chkProcData;
  readonly docRefData = material.docRefData;
  readonly resultData = material.resultData;
  readonly resultData_visual = material.resultData_visual;
  readonly filterTypeData = material.filterTypeData;
  readonly recomendedAction = material.recomendedAction;
  readonly lovPercentage = material.lovPercentage;
  readonly sampleUnitData = material.sampleUnitData;
  readonly labUnitData = material.labUnitData;

  readonly applicableRegulatnData = ship.applicableRegulatnData;
  readonly ShipTypeData = ship.ShipTypeData;
  readonly deckDetailsData = ship.deckDetailsData;
  readonly ClientTypeData = ship.ClientTypeData;
  readonly VSCPTemplateFiles = ship.VSCPTemplateFiles;
  readonly VSCPTemplateLov = ship.VSCPTemplateLov;

  readonly CompanyNameData = company.CompanyNameData;
  readonly hazmatNameData = company.hazmatNameData;
  readonly LabTypeData = company.LabTypeData;

  readonly ihmLibDocumentsNames = maintenance.ihmLibDocumentsNames;
  readonly listData = maintenance.listData;
  readonly historyType = maintenance.historyType;
  readonly libDocType = maintenance.libDocType;
  readonly commentType = maintenance.commentType;

  readonly pending = LAB_RESULT.PENDING;
  readonly contained = LAB_RESULT.CONTAINED;
  readonly notContained = LAB_RESULT.NOT_CONTAINED;
}
