import type { ReportSourceData } from '../report-data';
import type { ReportNumbers } from './report-numbers';
import { getKeyValue } from './values';

export function shipRequest(
  { record, shipPhoto }: ReportSourceData,
  { ihmInventoryNo, revisionNo, minorModRevNo }: ReportNumbers,
) {
  return {
    shipRequest: {
      vesselName: getKeyValue('ship_name', record).trim(),
      disctinctiveNo: getKeyValue('distinctive_n_letter', record),
      portOfRegistry: getKeyValue('port_of_registry', record),
      typeOfVessels: getKeyValue('ship_type', record),
      grossTonnage: getKeyValue('gross_tonnage', record),
      imoNo: getKeyValue('ship_imo_no', record),
      flag: getKeyValue('flag', record),
      nameOfshipBuilder: getKeyValue('ship_builder_name', record),
      nameOfShipOwner: getKeyValue('ship_owner_name', record),
      dateOfDelivery: getKeyValue('date_of_delivery', record),
      ihmInventoryNo,
      revisionNo,
      shipPhoto: getKeyValue('thumb_remote_file_key', shipPhoto),
      regNo: getKeyValue('ship_reg_no', record),
      applicable_regulation: getKeyValue('applicable_regulation', record),
      minorModRevNo,
    },
  };
}

export function clientRequest({ client }: ReportSourceData) {
  return {
    clientRequest: {
      clientName: getKeyValue('contact_name', client),
      clientAddress: getKeyValue('address', client),
      clientPostalcodeAndCity: `${getKeyValue('city', client)}${getKeyValue('postal', client)}`,
      clientContact: getKeyValue('contact', client),
      clientCompany: getKeyValue('company_name', client),
      'clientTelephone number': getKeyValue('telephone_number', client),
    },
  };
}

export function hazmatRequest({ expertCompany, laboratories }: ReportSourceData) {
  return {
    hazmatRequest: {
      hazmatExpertCompanyName: getKeyValue('name', expertCompany),
      hazmatExpertAddress: getKeyValue('address', expertCompany),
      hazmatTelephoneNo: getKeyValue('telephone_number', expertCompany),
      hazmatSurveyPeriod: getKeyValue('survey_period', expertCompany),
      hazmatProjectCordinator: getKeyValue('project_coordinator', expertCompany),
      hazmatExpert: getKeyValue('hazmat_experts', expertCompany),
      labCompanyName: laboratories.map(({ laboratory }) => laboratory).join(',@@'),
    },
  };
}

export function signatoriesRequest({ preparedBy, client }: ReportSourceData) {
  const signatory = preparedBy === 'fail' ? undefined : preparedBy;
  const responsible = getKeyValue('responsible_person', client);
  return {
    signatoriesRequest: {
      signatoriesInitial: signatory?.initials,
      signatoriesName: signatory?.full_name,
      signatoriesCompany: signatory?.company,
      signatoriesAddress: signatory?.address,
      signatoriesPosition: signatory?.position,
      signatoriesDate: signatory?.date_report,
      responsible_person: {
        full_name: getKeyValue('full_name', responsible),
        position: getKeyValue('position', responsible),
        email: getKeyValue('email', responsible),
        mobile_no: getKeyValue('phone_number', responsible),
      },
    },
  };
}
